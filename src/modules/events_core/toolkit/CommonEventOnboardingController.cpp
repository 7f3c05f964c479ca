/*
 * Moves a player's onboarding step forward and passes each change on to be saved and reported.
 * Each public method checks the current step first, so repeated or late calls do nothing. `Update`
 * is the one place where the state changes.
 */
#include "modules/events_core/toolkit/CommonEventOnboardingController.h"

#include "modules/events_core/analytics/EventsCoreAnalytics.h"

namespace quillora::events {

void CommonEventOnboardingController::Enter(const std::string& stepText) {
    if (_comboStruct.GeneralStep == None) Update({Entered, _comboStruct.TutorialStep}, stepText);
}

void CommonEventOnboardingController::OpenEventScreen() {
    // At most one of the two applies in a call, since the first leads to `Screen` and not to
    // `GameFinish`.
    if (_comboStruct.GeneralStep == Entered) Advance(Screen);
    if (_comboStruct.GeneralStep == GameFinish) Advance(ScreenAgain);
}

void CommonEventOnboardingController::OpenTutorial() {
    if (_comboStruct.GeneralStep == Screen) Advance(Tutorial);
}

void CommonEventOnboardingController::ChangeTutorialSlide(int index) {
    // `index` counts from 0 and the saved page from 1. Index 1 after page 1 saves page 2 and
    // reports "3.2"; the same index again stops here, as 2 > 1.
    if (_comboStruct.GeneralStep != Tutorial || _comboStruct.TutorialStep > index) return;
    Update({Tutorial, std::uint16_t(index + 1)}, fmt::format("{}.{}", int(Tutorial), index + 1));
}

void CommonEventOnboardingController::LevelStarted() {
    // A player may start a level without having seen the screen or the tutorial, so any earlier
    // step will do.
    if (_comboStruct.GeneralStep < GameStart) Advance(GameStart);
}

void CommonEventOnboardingController::LevelFinished() {
    if (_comboStruct.GeneralStep < GameFinish) Advance(GameFinish);
}

void CommonEventOnboardingController::Update(OnboardingComboStruct steps, const std::string& stepText) {
    _comboStruct = steps;
    if (_onStepsUpdated) _onStepsUpdated(steps.Value());
    if (!stepText.empty()) EventsCoreAnalytics::Onboarding(_meta, stepText, ScreenAgain);
}

}  // namespace quillora::events
