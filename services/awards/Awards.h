#pragma once

// The two services of the awards. A request that can't be read throws.

#include "core/time/DateTime.h"
#include "services/Content.h"
#include "services/Store.h"

namespace services {

/// Every medal and the cup of every month up to the end of next year, in the client's language, unless it has that.
HttpAnswer answerAwardsCatalog(const Content& content, const HttpRequest& request, const Hosts& hosts,
                               quillora::core::DateTime now);
/// The ids of cups such as "0324" and of medals such as "event_7" and "tournament_3_1". Others are left out.
HttpAnswer answerAwardsMigration(const HttpRequest& request);
/// A POST adds to a player's awards; a GET tells those that came after the mark that the client sends.
HttpAnswer answerUserAwards(Store& store, const HttpRequest& request);

}  // namespace services
