/*
 * Adds the tournament's analytics, title and content height to the paged tutorial popup, and
 * adapts its slides to the app's settings. The base popup drives the pages and calls in here on
 * opening, on a change of page and on closing. Reports need a tournament, hence the checks of
 * IsSettingsValid before its name is read.
 */
#include "modules/tournaments/ui/popups/TournamentsTutorialPopUpVc.h"

#include "modules/common/text/LabelText.h"
#include "modules/tournaments/TournamentsAnalytics.h"
#include "modules/tournaments/backend/AppInfoProvider.h"
#include "modules/tournaments/ui/Tournaments.h"

namespace quillora::tournaments {

using A = TournamentsAnalytics;
constexpr A::PopupType Type = A::PopupType::tr_onboarding;

// Steps are reported from 1, so opening counts as seeing step 1.
void TournamentsTutorialPopUpVc::OnOpen() {
    if (IsSettingsValid()) A::TournamentScreenWithStep(Settings().Tournament->Name(), Type, Settings().Placement, 1);
}

void TournamentsTutorialPopUpVc::ShowLogic(std::function<void()> onComplete) {
    SlidedPopUpVc::ShowLogic(std::move(onComplete));
    PlaceAmongCanvases(*_windowCanvas, Settings());
    // ShowTranslated returns the text's size; a title 50 high gives a content height of 450 with
    // the default 400.
    const float title = modules::ShowTranslated(*_titleText, "tournaments_tutorial_title").y;
    _content->setHeight(title + _contentHeightExceptHeader);
}

void TournamentsTutorialPopUpVc::SendOnBoardingStep(int page, int previousPage) {
    if (page == previousPage || !IsSettingsValid()) return;
    const std::string& name = Settings().Tournament->Name();
    // The step left is reported before the step entered: from 1 to 2 sends Continue for 1, then
    // the screen for 2.
    A::TournamentScreenActionWithStep(name, Type, previousPage < page ? A::CloseAction::Continue : A::CloseAction::back,
                                      previousPage);
    A::TournamentScreenWithStep(name, Type, Settings().Placement, page);
}

void TournamentsTutorialPopUpVc::ClosePopUp() {
    if (IsSettingsValid())
        A::TournamentScreenActionWithStep(Settings().Tournament->Name(), Type, A::CloseAction::ok,
                                          static_cast<int>(Settings().Pages->Pages.size()));
    SlidedPopUpVc::ClosePopUp();
}

void TournamentsTutorialPopUpVc::RequestButtonSound() {
    PlayClick();
}

void TutorialSlideConfigurator::onStarted() {
    const auto& app = Tournaments().AppInfoProvider();
    const auto& keys = app.Settings().TutorialDescKey;
    // Without a key for this slide, or with an empty one, the text keeps the key it already has.
    if (_text && _slideIndex < static_cast<int>(keys.size()) && !keys[_slideIndex].empty())
        _text->SetKeyProperty(keys[_slideIndex]);
    // Opposite conditions, so a slide that has both pictures shows just one.
    if (_stars) _stars->setActive(app.Settings().TutorialIsStars);
    if (_cup) _cup->setActive(!app.Settings().TutorialIsStars);
}

}  // namespace quillora::tournaments
