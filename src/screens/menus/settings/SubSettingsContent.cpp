/*
 * Shows the player's switches and the chosen language, either in the profile window or in a
 * settings window. The content handles objects and buttons, while its controller decides what is
 * visible, sends the reports and opens the languages. OnInit has to come first, because
 * subscribing, showing and hiding all go through the controller it sets. The language button uses
 * the opener if the host gave one and otherwise pushes a nested page, whose closing refreshes the
 * language shown here.
 */
#include "screens/menus/settings/SubSettingsContent.h"

#include "game/analytics/DudurazarAnalytics.h"
#include "game_data/profile/UserProfileManager.h"
#include "screens/menus/settings/LanguageContent.h"
#include "shell/config/ConfigController.h"
#include "shell/locales/LocaleProvider.h"
#include "shell/services/VibrationManager.h"
#include "ui/kit/Services.h"

namespace quillora::menus {

using kit::FindService;
using Screens = shell::Constants::ScreenId;

namespace {

// This and the two helpers below return a reference, so their service must already exist when they
// are called.
game::UserProfileManager& Profile() {
    return *FindService<game::UserProfileManager>();
}
game::DudurazarAnalytics& Analytics() {
    return *FindService<game::DudurazarAnalytics>();
}
shell::SoundManager& Sound() {
    return *FindService<shell::SoundManager>();
}

// Needs a positive reload time and a style from 1 to 3. Style 2 with a reload time of 5 gives
// true; style 4, or a reload time of 0, gives false.
bool HasAnimatedReactions() {
    using shell::ConfigController;
    using Params = shell::ExtendedParams;
    const auto& config = *FindService<platform::IConfigController>();
    const int style =
        ConfigController::GetOverrideConfigValue(config, Params::ReactionStyle, Params::ReactionStyleDefaultValue);
    const int reloadTime = ConfigController::GetOverrideConfigValue(config, Params::ReactionReloadTime,
                                                                    Params::ReactionReloadTimeDefaultValue);
    return reloadTime > 0 && style >= 1 && style <= 3;
}

}  // namespace

void SubSettingsContent::OnInit(const std::any& data) {
    // The pointer form of any_cast gives null instead of throwing when the type differs or `data`
    // is empty. The type must match exactly: a shared pointer to a base class would not be
    // recognised.
    if (const auto* given = std::any_cast<std::shared_ptr<SubSettingsContentController>>(&data)) {
        _controller = *given;
        // A controller that is handed in was initialised by its window, so OnInit is not run on it
        // again.
        return;
    }
    _controller = std::make_shared<SubSettingsContentController>(*this);
    _controller->SetSettings({SubSettingsContextType::Me});
    _controller->OnInit();
}

void SubSettingsContent::OnSubscribe() {
    for (ProfileSwitch* each : Switches()) each->Subscribe(_controller->Placement());
    // OnSubscribe runs again each time the last nested page closes. Clearing first keeps a single
    // handler, so one click cannot open the languages twice.
    _languageButton->onClick.clear();
    _languageButton->onClick.subscribe(this, [this] { _controller->OnLanguageButton(); });
}

// Runs also when a first nested page is pushed over this one, so the switches and the language
// button do not react beneath it.
void SubSettingsContent::OnUnsubscribe() {
    for (ProfileSwitch* each : Switches()) each->Unsubscribe();
    _languageButton->onClick.clear();
}

void SubSettingsContent::ShowLogic() {
    object().setActive(true);
    _controller->OnShow();
}

void SubSettingsContent::HideLogic() {
    // The base takes down the nested pages without animation before this page is deactivated.
    ContainerWindowContent::HideLogic();
    object().setActive(false);
    _controller->OnHide();
}

void SubSettingsContent::OnSubContentClosing(SubContentController& controller) {
    _controller->OnSubContentClosing(controller);
}

void SubSettingsContent::SetVisibilityForVibrationToggle(bool state) {
    for (const auto& part : _vibrationObjects) part->setActive(state);
}

void SubSettingsContent::SetVisibilityForReactionsToggle(bool state) {
    for (const auto& part : _animatedReactionsObjects) part->setActive(state);
}

void SubSettingsContent::ShowSwitches() {
    for (ProfileSwitch* each : Switches()) each->Show();
}

void SubSettingsContent::SetLocaleDescriptionText(std::string key) {
    _selectedLanguageText->SetKey(std::move(key));
    // The new name can differ in size from the old one, so the row around it is laid out again at
    // once.
    engine::Layout::rebuildNow(*_selectedLanguageText->object().parent());
}

void SubSettingsContentController::OnInit() {
    Content().SetVisibilityForReactionsToggle(HasAnimatedReactions());
    // The question of support is asked of the concrete class. Any other implementation makes the
    // cast give null, and the toggle is hidden.
    const auto* vibration = dynamic_cast<shell::VibrationManager*>(FindService<shell::IVibrationManager>().get());
    Content().SetVisibilityForVibrationToggle(vibration && vibration->IsVibrationSupported());
    Content().ShowSwitches();
}

void SubSettingsContentController::OnOpen() {
    // Options reports the display here and Me in OnShow, so one context never reports from both
    // places.
    if (_settings.ContextType == SubSettingsContextType::Options)
        Analytics().SendSettingsDisplay(_settings.Placement());
}

void SubSettingsContentController::OnShow() {
    ContentControllerBase::OnShow();
    Content().ShowSwitches();  // the page in the other host may have changed them
    ShowLanguage();
    if (_settings.ContextType == SubSettingsContextType::Me) Analytics().SendSettingsDisplay(_settings.Placement());
}

void SubSettingsContentController::ShowLanguage() {
    const shell::LocaleSettings& locale = FindService<shell::LocaleProvider>()->GetSettings(Profile().Locale());
    // Passes a localization key, not a finished name; the text field resolves it.
    Content().SetLocaleDescriptionText(locale.MeSettings.LanguageNameLocalizationKey);
}

void SubSettingsContentController::OnLanguageButton() {
    Sound().PlayButtonClick();
    Analytics().SendSettingsAction(_settings.Placement(), Screens::LanguageSettings);
    // In a window of the settings the opener leads to a separate window; in the profile window
    // there is none and the page is nested here.
    _subWindowOpener ? _subWindowOpener(Screens::LanguageSettings) : OpenSubWindow(Screens::LanguageSettings);
}

void SubSettingsContentController::OpenSubWindow(std::string_view screenId) {
    // The languages are the only nested page known here, and any other id is ignored.
    if (screenId != Screens::LanguageSettings) return;
    Content().OpenSubContent<LanguageContent>(MeWindowNestedContentType::SelectLanguage, [this](LanguageContent& page) {
        return std::make_shared<LanguageContentController>(page, _settings.ContextType);
    });
}

void SubSettingsContentController::OnSubContentClosing(SubContentController& controller) {
    Sound().PlayButtonClick();
    // The player may have picked another language on that page, so the label is read from the
    // profile again. Other pages leave it as it is.
    if (dynamic_cast<LanguageContentController*>(&controller)) ShowLanguage();
}

}  // namespace quillora::menus
