/*
 * Connects the two buttons of the rating window to the callbacks in its settings, and keeps the
 * pressed tint in step with the theme. Open stores the settings and prepares the view; OnSubscribe
 * leads both buttons to Answer, which takes the callback from the settings at the moment of the
 * press. The view follows theme changes only from ShowLogic to HideLogic.
 */
#include "ui/widgets/rate_us/RateUsWindow.h"

#include "sound/PlaybackController.h"
#include "ui/framework/windows/IWindowsManager.h"
#include "ui/widgets/rate_us/ThemeSettingsRateUs.h"

namespace quillora::widgets {

void RateUsWindowView::Subscribe(std::function<void()> onYes, std::function<void()> onNo) {
    _yesButton->onClick.subscribe(std::move(onYes));
    _noButton->onClick.subscribe(std::move(onNo));
}

void RateUsWindowView::OnUnsubscribe() {
    _yesButton->onClick.clear();
    _noButton->onClick.clear();
}

void RateUsWindowView::SetLocalization(const engine::Ref<localization::LocalizationControllerBase>& texts,
                                       const engine::Ref<localization::TmpFontsControllerBase>& fonts) {
    for (const auto& field : {_title, _description, _yesText, _noText}) field->SetLocalization(texts, fonts);
}

void RateUsWindowView::SetSortingOrder(int order) {
    if (order == 0) return;
    _canvas->setOverrideSorting(true);
    _canvas->setSortingOrder(order);
}

void RateUsWindowView::ShowLogic(std::function<void()> onComplete) {
    ui::ThemeManager::OnThemeChanged.subscribe(this, &RateUsWindowView::OnThemeChanged);
    // The subscription only brings later changes, so the present theme is applied once before the
    // window is shown.
    OnThemeChanged();
    AbstractWindowView::ShowLogic(std::move(onComplete));
}

void RateUsWindowView::HideLogic(std::function<void()> onComplete) {
    ui::ThemeManager::OnThemeChanged.unsubscribe(this, &RateUsWindowView::OnThemeChanged);
    AbstractWindowView::HideLogic(std::move(onComplete));
}

void RateUsWindowView::OnThemeChanged() {
    // Starts from the present tints, because setTints takes the whole set and only the pressed one
    // is to change.
    engine::ControlTints tints = _noButton->tints();
    ui::ThemeManager::GetColorStatic(RateThemeColorsKey::image_button_no_pressed, tints.pressed);
    _noButton->setTints(tints);
}

void RateUsWindowController::Open(const RateUsWindowSettings& settings) {
    _settings = settings;
    // The settings must bring a LocalizationFacade; it is needed at once.
    RateUsLocalizationFacade& facade = *settings.LocalizationFacade;
    _localization = &facade.LocalizationListener();
    View().SetLocalization(facade.CurrentController(), facade.CurrentFontsController());
    View().SetSortingOrder(settings.SortingOrder);
}

void RateUsWindowController::OnSubscribe() {
    View().Subscribe([this] { Answer(_settings.OnYes); }, [this] { Answer(_settings.OnNo); });
    Manager().SetOnEscape([] {});
}

// The callback comes by value, so it stays alive while it runs even if `_settings` changes or
// goes. Nothing of the controller is used after it.
void RateUsWindowController::Answer(std::function<void(RateUsAnalytics::Placement)> callback) {
    if (callback) callback(_settings.Placement);
    sound::PlaybackController::PlaySound(RateUsConstants::ClickSoundId);
}

}  // namespace quillora::widgets
