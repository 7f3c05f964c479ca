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
using Switches = SubSettingsContentController;
using Screens = shell::Constants::ScreenId;

namespace {

game::UserProfileManager& Profile() {
    return *FindService<game::UserProfileManager>();
}
game::DudurazarAnalytics& Analytics() {
    return *FindService<game::DudurazarAnalytics>();
}
shell::SoundManager& Sound() {
    return *FindService<shell::SoundManager>();
}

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
    if (const auto* given = std::any_cast<std::shared_ptr<Switches>>(&data)) {
        _controller = *given;
        return;
    }
    _controller = std::make_shared<Switches>(*this);
    _controller->SetSettings({SubSettingsContextType::Me});
    _controller->OnInit();
}

void SubSettingsContent::OnSubscribe() {
    _soundToggle->Subscribe(std::bind_front(&Switches::OnSoundToggle, _controller));
    _musicToggle->Subscribe(std::bind_front(&Switches::OnMusicToggle, _controller));
    _vibrationToggle->Subscribe(std::bind_front(&Switches::OnVibrationToggle, _controller));
    _autolockToggle->Subscribe(std::bind_front(&Switches::OnAutolockToggle, _controller));
    _animatedReactionsToggle->Subscribe(std::bind_front(&Switches::OnAnimatedReactionsToggle, _controller));
    _languageButton->onClick.clear();
    _languageButton->onClick.subscribe(this, [this] { _controller->OnLanguageButton(); });
}

void SubSettingsContent::OnUnsubscribe() {
    for (const auto& toggle : {_soundToggle, _musicToggle, _vibrationToggle, _autolockToggle, _animatedReactionsToggle})
        toggle->Unsubscribe();
    _languageButton->onClick.clear();
}

void SubSettingsContent::ShowLogic() {
    object().setActive(true);
    _controller->OnShow();
}

void SubSettingsContent::HideLogic() {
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

void SubSettingsContent::SetDefaultTogglesValue(bool sound, bool music, bool haptic, bool autolock,
                                                bool animatedReactions) {
    _soundToggle->SetStartValue(sound);
    _musicToggle->SetStartValue(music);
    _vibrationToggle->SetStartValue(haptic);
    _autolockToggle->SetStartValue(autolock);
    _animatedReactionsToggle->SetStartValue(animatedReactions);
}

void SubSettingsContent::SetLocaleDescriptionText(std::string key) {
    _selectedLanguageText->SetKey(std::move(key));
    engine::Layout::rebuildNow(*_selectedLanguageText->object().parent());
}

void SubSettingsContentController::OnInit() {
    Content().SetVisibilityForReactionsToggle(HasAnimatedReactions());
    const auto* vibration = dynamic_cast<shell::VibrationManager*>(FindService<shell::IVibrationManager>().get());
    Content().SetVisibilityForVibrationToggle(vibration && vibration->IsVibrationSupported());
    ShowSwitches();
}

void SubSettingsContentController::OnOpen() {
    if (_settings.ContextType == SubSettingsContextType::Options)
        Analytics().SendSettingsDisplay(_settings.Placement());
}

void SubSettingsContentController::OnShow() {
    ContentControllerBase::OnShow();
    ShowSwitches();  // the page in the other host may have changed them
    ShowLanguage();
    if (_settings.ContextType == SubSettingsContextType::Me) Analytics().SendSettingsDisplay(_settings.Placement());
}

void SubSettingsContentController::ShowSwitches() {
    const game::UserProfileManager& profile = Profile();
    Content().SetDefaultTogglesValue(profile.IsSound(), profile.IsMusic(), profile.IsVibration(), profile.IsAutolock(),
                                     profile.IsAnimatedReactions());
}

void SubSettingsContentController::ShowLanguage() {
    const shell::LocaleSettings& locale = FindService<shell::LocaleProvider>()->GetSettings(Profile().Locale());
    Content().SetLocaleDescriptionText(locale.MeSettings.LanguageNameLocalizationKey);
}

void SubSettingsContentController::ReportSwitch(std::string_view name, bool on) const {
    Analytics().SendSettingsAction(_settings.Placement(), fmt::format("{}_{}", name, on ? "on" : "off"));
}

void SubSettingsContentController::OnSoundToggle(bool on) {
    constexpr auto reason = shell::MuteReasonType::DisabledInSettings;
    if (on) Sound().PlayButtonSwitch();
    on ? Sound().RemoveSoundMuteReason(reason) : Sound().AddSoundMuteReason(reason);
    Profile().SetSound(on);
    ReportSwitch("sound", on);
}

void SubSettingsContentController::OnMusicToggle(bool on) {
    Sound().PlayButtonSwitch();
    Profile().SetMusic(on);
}

void SubSettingsContentController::OnVibrationToggle(bool on) {
    Sound().PlayButtonSwitch();
    Profile().SetVibration(on);
    ReportSwitch("vibration", on);
}

void SubSettingsContentController::OnAutolockToggle(bool on) {
    Sound().PlayButtonSwitch();
    Profile().SetAutolock(on);
    ReportSwitch("autolock", on);
}

void SubSettingsContentController::OnAnimatedReactionsToggle(bool on) {
    Sound().PlayButtonSwitch();
    Profile().SetAnimatedReactions(on);
    ReportSwitch("animated_reactions", on);
}

void SubSettingsContentController::OnLanguageButton() {
    Sound().PlayButtonClick();
    Analytics().SendSettingsAction(_settings.Placement(), Screens::LanguageSettings);
    _subWindowOpener ? _subWindowOpener(Screens::LanguageSettings) : OpenSubWindow(Screens::LanguageSettings);
}

void SubSettingsContentController::OpenSubWindow(std::string_view screenId) {
    if (screenId != Screens::LanguageSettings) return;
    Content().OpenSubContent<LanguageContent>(MeWindowNestedContentType::SelectLanguage, [this](LanguageContent& page) {
        return std::make_shared<LanguageContentController>(page, _settings.ContextType);
    });
}

void SubSettingsContentController::OnSubContentClosing(SubContentController& controller) {
    Sound().PlayButtonClick();
    if (dynamic_cast<LanguageContentController*>(&controller)) ShowLanguage();
}

}  // namespace quillora::menus
