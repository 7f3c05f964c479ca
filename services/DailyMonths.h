#pragma once

#include "core/time/DateTime.h"
#include "services/Content.h"

// The service of the daily challenge. Every year has the puzzles of the twelve months that the build makes from the
// pool, so a day that was begun without the service goes on with it.
namespace services {

/// Among the build's assets; January is 1.
inline std::string shippedDailyMonth(int month) {
    return "Quillora/com.quillora.dailychallenge/android/" + std::to_string(month);
}

/// The months that the client asks for, unless it has just that list. Each renewal corrects them: every day has another
/// puzzle.
HttpAnswer answerDailyMonths(const Content& content, const HttpRequest& request, const Hosts& hosts,
                             quillora::core::DateTime now, int renewals);
/// A month's package on a content host, such as "daily/2026_03.qlr".
HttpAnswer answerDailyPackage(const Content& content, const std::string& name, int renewals);

}  // namespace services
