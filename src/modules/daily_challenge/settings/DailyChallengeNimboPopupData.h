#pragma once

#include "modules/daily_challenge/DailyChallengeAnalytics.h"
#include "ui/framework/popups/NimboPopupData.h"

namespace quillora::daily {

/// Tells why a day can't be played. Whoever shows it gives the buttons their actions.
struct DailyChallengeNimboPopupData : ui::NimboPopupData {
    DailyChallengeAnalytics::PopupReason Reason;
};

struct DailyChallengeNimboPopupDataProvider {
    static DailyChallengeNimboPopupData GetNoInternetPopupData();
    static DailyChallengeNimboPopupData GetSmthWrongPopupData();
    static DailyChallengeNimboPopupData GetTimeErrorPopupData();
};

}  // namespace quillora::daily
