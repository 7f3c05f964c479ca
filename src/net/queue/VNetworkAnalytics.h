#pragma once

#include "net/queue/VNetworkRequest.h"

namespace quillora::net {

struct VNetworkAnalytics {
    static constexpr std::string_view ModuleVersion = "2.1.1";

    /// The answer to the request's attempt could not be taken.
    static void RequestError(const VNetworkRequest& request);
    static void InvalidHeader(const engine::WebRequest& request, const std::string& key,
                              const std::optional<std::string>& value, std::string_view message);
};

}  // namespace quillora::net
