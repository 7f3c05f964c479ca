/*
 * Lists the monthly packages between two months that the client names in headers, and hands the
 * packages out. Both ways pick the shipped month with the same function, so the checksum in a list
 * belongs to the file that is served, as long as the count of renewals is the same.
 */
#include "services/DailyMonths.h"

#include "core/extensions/Dates.h"
#include "core/json/Json.h"
#include "modules/daily_challenge/records/ContentRecords.h"
#include "services/AwardIds.h"
#include "services/Bodies.h"

namespace services {

using namespace quillora;
using core::DateTime;
using Months = daily::DailyChallengeBackendResponseModel;

namespace {

constexpr char PackageName[] = "daily/yyyy_MM.qlr";

/// "3_2026".
DateTime monthOf(const HttpRequest& request, const std::string& header) {
    const std::string text(request.header(header));
    // The format wants two digits: "3_2026" has its underscore at index 1 and becomes "03_2026",
    // while "12_2026" stays.
    const auto month = DateTime::ParseExact(text.find('_') == 1 ? "0" + text : text, "MM_yyyy");
    // The limits also bound the loop over the months, to 136 years at most.
    if (!month || month->Year() < 1970 || month->Year() > 2105) throw std::invalid_argument(header + " names no month");
    return *month;
}

/// The shipped month whose puzzles are played; an odd renewal takes those of another one that has 31 days.
int puzzlesOf(DateTime month, int renewals) {
    // Every second renewal brings a month's own puzzles back. In between January takes those of
    // March and all others take January's, so no day is left without one.
    if (renewals % 2 == 0) return month.Month();
    return month.Month() == 1 ? 3 : 1;
}

Months shippedMonths(const Content& content) {
    Months months;
    // Throws when the file is missing, as `value()` does on an empty optional.
    json::FromValue(engine::Value::parse(content.read("daily/shipped_months.json").value()).at("Response"), months);
    return months;
}

}  // namespace

HttpAnswer answerDailyMonths(const Content& content, const HttpRequest& request, const Hosts& hosts, DateTime now,
                             int renewals) {
    const Months shipped = shippedMonths(content);
    const DateTime last = monthOf(request, "x-nimbo-to");
    Months list{.Cdn = hosts, .IsRepeatable = true};
    // Both ends are included; a start after the end gives an empty list.
    for (DateTime month = monthOf(request, "x-nimbo-from"); month <= last; month = month.AddMonths(1)) {
        const std::uint32_t id = cupAwardId(month.Year(), month.Month());
        const auto& package = shipped.Files.at(puzzlesOf(month, renewals) - 1);
        // Grows with each renewal, so the list and its tag change too.
        const auto updatedAt = package.UpdatedAt + renewals;
        list.Files.push_back({id, month.Format(PackageName), package.Crc, updatedAt});
        list.Content.push_back({extensions::ToUnixTimestamp(month), id, id, updatedAt});
    }
    HttpAnswer answer = answerUnlessKnown(request, list);
    // Added after the tag is made: the passing time doesn't alter the tag, and a 304 carries the
    // time as well.
    answer.headers.emplace_back("X-Nimbo-Time", std::to_string(extensions::ToUnixTimestamp(now)));
    return answer;
}

HttpAnswer answerDailyPackage(const Content& content, const std::string& name, int renewals) {
    const auto month = DateTime::ParseExact(name, PackageName);
    // The renewals are already spent on choosing the month, hence the 0. A name that is no month
    // is looked up as it stands.
    return answerFile(content, month ? shippedDailyMonth(puzzlesOf(*month, renewals)) : name, 0);
}

}  // namespace services
