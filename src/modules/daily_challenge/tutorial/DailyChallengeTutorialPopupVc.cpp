/*
 * Runs the tutorial popup: it translates the texts, hands the pages to the pager and fits the
 * popup to their height. `Open` has to come before `ShowLogic`, which uses the settings and the
 * width that it leaves behind.
 */
#include "modules/daily_challenge/tutorial/DailyChallengeTutorialPopupVc.h"

#include "modules/daily_challenge/results/ResultServices.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::daily {

namespace {

using Keys = Constants::Localization;

std::string ShapedText(const std::string& key) {
    return widgets::Shaped(widgets::Translate(key));
}

modules::PageText GetTranslation(const std::string& key) {
    return {ShapedText(key), widgets::IsArabic()};
}

}  // namespace

void DailyChallengeTutorialPopupVc::OnInit() {
    _pager->Stepped.subscribe(this, [] { results::PlayClick(); });
    _pager->DonePressed.subscribe(this, [this] {
        results::PlayClick();
        Manager().Back();
    });
}

void DailyChallengeTutorialPopupVc::Open(const DailyChallengeTutorialSettings& settings) {
    _settings = settings;
    // The width comes from the parent and is fixed first, because the pages are laid out with it.
    _scaler->ConfigureWidth(rect().parent());
    _pager->SetButtonTexts(ShapedText(Keys::TutorialNext), ShapedText(Keys::TutorialDone));
}

void DailyChallengeTutorialPopupVc::ShowLogic(std::function<void()> onComplete) {
    PopupVcBase::ShowLogic(std::move(onComplete));
    // Showing the pages also measures them, so the popup's height can't be set before this call.
    const float pagesHeight =
        _pager->Show({_settings.Pages->Pages, GetTranslation}, _scaler->Width(), _settings.StartIndex);
    // The title is shown inside the call because its height depends on the translated text.
    _scaler->ConfigureHeight(modules::ShowTranslated(*_title, Keys::TutorialTitle).y, pagesHeight);
}

void DailyChallengeTutorialPopupVc::OnSubscribe() {
    _pager->Subscribe();
    // Set at each subscription, so that the back key reaches the pager and not the windows
    // manager's own handling.
    Manager().SetOnEscape([this] { _pager->MoveToPreviousSlide(); });
}

void DailyChallengeTutorialPopupVc::OnUnsubscribe() {
    _pager->Unsubscribe();
}

}  // namespace quillora::daily
