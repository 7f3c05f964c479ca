/*
 * Fills three ready-made popup descriptions with text keys and pairs each with the reason that
 * analytics knows it by. No state is kept, so each call returns a value of its own that the caller
 * may change.
 */
#include "modules/daily_challenge/settings/DailyChallengeNimboPopupData.h"

namespace quillora::daily {

using Reason = DailyChallengeAnalytics::PopupReason;

namespace {

// The second field is the button's action, which stays null until someone attaches one.
ui::NimboPopupButtonData Button(std::string textKey) {
    return {std::move(textKey), nullptr};
}

}  // namespace

DailyChallengeNimboPopupData DailyChallengeNimboPopupDataProvider::GetNoInternetPopupData() {
    return {{Constants::NoInternetPopupTitle, Constants::NoInternetPopupText,
             DailyChallengeAnalytics::NoInternetPopupId, Button(Constants::PopupButtonOk)},
            Reason::no_internet};
}

DailyChallengeNimboPopupData DailyChallengeNimboPopupDataProvider::GetSmthWrongPopupData() {
    // The only one of the three with a second button, so two actions have to be attached here.
    return {
        {Constants::SmthWrongPopupTitle, Constants::SmthWrongPopupText, DailyChallengeAnalytics::DownloadErrorPopupId,
         Button(Constants::PopupButtonOk), Button(Constants::SmthWrongPopupButton)},
        Reason::no_content};
}

DailyChallengeNimboPopupData DailyChallengeNimboPopupDataProvider::GetTimeErrorPopupData() {
    return {{Constants::DatePopupTitle, Constants::DatePopupText, DailyChallengeAnalytics::WrongTimePopupId,
             Button(Constants::PopupButtonOk)},
            Reason::incorrect_date};
}

}  // namespace quillora::daily
