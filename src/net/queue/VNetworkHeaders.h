#pragma once

#include "net/queue/VNetworkRequestModel.h"
#include "platform/app/INimboAppController.h"

namespace quillora::net {

struct VNetworkHeaders {
    /// The caller's headers, then those that every request of the game has. False when one of the caller's can't be
    /// sent and the strategy gives the request up for it.
    static bool AssignHeaders(engine::WebRequest& request, const Headers& headers,
                              const platform::INimboAppController& appController,
                              const IVNetworkHeaderStrategy& strategy);
};

}  // namespace quillora::net
