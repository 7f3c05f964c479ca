#pragma once

#include "modules/daily_challenge/records/ContentRecords.h"

namespace quillora::daily {

/// Each fault of a month's entry is reported.
struct Validator {
    /// Drops the months that can't be used. False when nothing is left to play.
    static bool ValidateBackendResponse(DailyChallengeBackendResponseModel& response, bool useCustomQlr);
    /// Of a month that ships with the game.
    static bool IsValidContent(const DailyChallengeBackendContentModel& content);
};

}  // namespace quillora::daily
