/*
 * Filters months by the fields they need, where zero means not set, and reports a missing one with
 * an error type that tells the service's months from the shipped ones.
 */
#include "modules/daily_challenge/content/Validator.h"

#include "modules/daily_challenge/DailyChallengeAnalytics.h"

namespace quillora::daily {

using Events = DailyChallengeAnalytics;

namespace {

bool IsSet(std::string_view field, std::uint32_t value, Events::ErrorType type) {
    if (value == 0) Events::DailyChallengeError(Events::ErrorCode::ContentIsNotValid, fmt::format("{}=0", field), type);
    return value != 0;
}

}  // namespace

bool Validator::ValidateBackendResponse(DailyChallengeBackendResponseModel& response, bool useCustomQlr) {
    if (response.Cdn.empty() || response.Files.empty()) return false;
    // A month with Date 0 is dropped. With FileId 0 it is dropped too, unless custom packages are
    // in use, when FileId isn't even looked at. AwardId 0 is only reported.
    std::erase_if(response.Content, [&](const DailyChallengeBackendContentModel& content) {
        constexpr auto type = Events::ErrorType::dc_content;
        if (!IsSet("Date", content.Date, type)) return true;
        IsSet("AwardId", content.AwardId, type);  // a month without a cup can still be played
        return !useCustomQlr && !IsSet("FileId", content.FileId, type);
    });
    return !response.Content.empty();
}

bool Validator::IsValidContent(const DailyChallengeBackendContentModel& content) {
    constexpr auto type = Events::ErrorType::dc_content_local;
    return IsSet("Date", content.Date, type) && IsSet("FileId", content.FileId, type);
}

}  // namespace quillora::daily
