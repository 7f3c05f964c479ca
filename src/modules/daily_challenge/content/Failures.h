#pragma once

#include <memory>

#include "core/app/FallbackData.h"

namespace quillora::daily {

using Failure = std::shared_ptr<const core::IFallbackData>;

/// Of the request for the list of months.
struct ContentFallbackData : core::ServerFallbackData {
    ContentFallbackData(core::ServerFallbackData server, int time1s)
        : ServerFallbackData(std::move(server)), Time1s(time1s) {}

    int Time1s;  ///< whole seconds since it was made
};

/// Of the download of one package from one host.
struct PackageFallbackData : core::IFallbackData {
    PackageFallbackData(core::ServerFallbackData server, std::uint32_t fileId)
        : InternalFallBackData(std::move(server)), FileId(fileId) {}
    int Code() const override { return 0; }
    std::string ToString() const override;

    core::ServerFallbackData InternalFallBackData;
    std::uint32_t FileId;
};

}  // namespace quillora::daily
