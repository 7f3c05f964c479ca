#pragma once

#include "services/liveops/LiveOps.h"

namespace services {

/// The service of the paper planes, "/2.0/<advertising id>/<event id>": the leaderboard of a live event, whose start,
/// end and medals are those of its run. An event that isn't published any more is answered with 406.
HttpAnswer answerPaperPlanes(const Content& content, Store& store, const LiveOps& liveOps, const Clock& clock,
                             const HttpRequest& request);

}  // namespace services
