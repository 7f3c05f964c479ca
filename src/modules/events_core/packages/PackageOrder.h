#pragma once

#include "modules/events_core/analytics/AnalyticsTypes.h"
#include "modules/events_core/config/SubControllerNetwork.h"

namespace quillora::events {

using EventPackageDownloadCallback = std::function<void(PackageCallbackReason)>;

/// What a caller wants of a download. Either callback may be none.
struct PackageOrder {
    /// Of the event that asks. A good download leaves its address and its time there.
    std::shared_ptr<AnalyticsEventMeta> Meta;
    /// May come before the call returns. A download that has failed is tried again in the next session, and then this
    /// comes again.
    EventPackageDownloadCallback OnDone;
    /// An attempt has failed, and another follows.
    EventPackageDownloadCallback OnAttemptFailed;
    /// A version that is in use stays so until the next start.
    bool UseColdUpdate = false;
    /// It waits for the next session.
    bool IsOnNewSession = false;
};

}  // namespace quillora::events
