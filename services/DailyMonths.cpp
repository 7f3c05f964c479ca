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
    const auto month = DateTime::ParseExact(text.find('_') == 1 ? "0" + text : text, "MM_yyyy");
    if (!month || month->Year() < 1970 || month->Year() > 2105) throw std::invalid_argument(header + " names no month");
    return *month;
}

Months shippedMonths(const Content& content) {
    Months months;
    json::FromValue(engine::Value::parse(content.read("daily/shipped_months.json").value()).at("Response"), months);
    return months;
}

}  // namespace

HttpAnswer answerDailyMonths(const Content& content, const HttpRequest& request, const Hosts& hosts, DateTime now) {
    const Months shipped = shippedMonths(content);
    const DateTime last = monthOf(request, "x-nimbo-to");
    Months list{.Cdn = hosts, .IsRepeatable = true};
    for (DateTime month = monthOf(request, "x-nimbo-from"); month <= last; month = month.AddMonths(1)) {
        const std::uint32_t id = cupAwardId(month.Year(), month.Month());
        const auto& package = shipped.Files.at(month.Month() - 1);
        list.Files.push_back({id, month.Format(PackageName), package.Crc, package.UpdatedAt});
        list.Content.push_back({extensions::ToUnixTimestamp(month), id, id, package.UpdatedAt});
    }
    HttpAnswer answer = answerUnlessKnown(request, list);
    answer.headers.emplace_back("X-Nimbo-Time", std::to_string(extensions::ToUnixTimestamp(now)));
    return answer;
}

HttpAnswer answerDailyPackage(const Content& content, const std::string& name) {
    const auto month = DateTime::ParseExact(name, PackageName);
    return answerFile(content, month ? shippedDailyMonth(month->Month()) : name, 0);
}

}  // namespace services
