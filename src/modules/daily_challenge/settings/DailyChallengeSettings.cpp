/*
 * Works out where the calendar begins and loads the two optional assets that the settings refer
 * to.
 */
#include "modules/daily_challenge/settings/DailyChallengeSettings.h"

#include "modules/daily_challenge/DailyChallengeTimeManager.h"
#include "modules/daily_challenge/tutorial/DailyChallengeTutorialPages.h"

namespace quillora::daily {

core::DateTime DailyChallengeSettings::ChooseFirstMonth() const {
    // Counts back from now: with the default of 3, a start in May gives a moment in February.
    if (!_useStaticData) return DailyChallengeTimeManager::Now().AddMonths(-_monthBeforeInstallDate);
    // The earlier date wins, so an install date in the future can't put the first month after
    // today.
    return std::min(core::DateTime(_installDateYear, _installDateMonth, 1), DailyChallengeTimeManager::Today());
}

DailyChallengeTutorialPages* DailyChallengeSettings::TutorialPages() const {
    // The reference is typed as plain settings, so the cast checks the loaded asset; one of
    // another type throws `std::bad_cast` instead of giving null.
    return _tutorialPagesDefault3D ? &dynamic_cast<DailyChallengeTutorialPages&>(_tutorialPagesDefault3D.load())
                                   : nullptr;
}

DailyChallengeLocalContentSettings* DailyChallengeSettings::LocalContentSettings() const {
    return _localContentSettingsAndroidProd ? &_localContentSettingsAndroidProd.load() : nullptr;
}

}  // namespace quillora::daily
