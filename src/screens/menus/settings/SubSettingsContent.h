#pragma once

#include "localization/components/LocalizedTmpTextFieldV2.h"
#include "screens/menus/settings/SubSettingsContext.h"
#include "screens/menus/settings/content/NestedPages.h"
#include "ui/kit/buttons/NimboToggle.h"

namespace quillora::menus {

class SubSettingsContentController;

/// The page with the player's switches and the way to the languages.
class SubSettingsContent : public ContainerWindowContent {
public:
    /// Takes a `std::shared_ptr<SubSettingsContentController>`. With anything else it is in the profile window and
    /// makes its own.
    void OnInit(const std::any& data) override;
    void OnSubscribe() override;
    void OnUnsubscribe() override;
    void ShowLogic() override;
    void HideLogic() override;
    void OnUnload() override {}
    void OnOrientationChanged() override {}

    void SetVisibilityForVibrationToggle(bool state);
    void SetVisibilityForReactionsToggle(bool state);
    void SetDefaultTogglesValue(bool sound, bool music, bool haptic, bool autolock, bool animatedReactions);
    void SetLocaleDescriptionText(std::string key);

protected:
    void OnSubContentClosing(SubContentController& controller) override;

private:
    engine::Ref<kit::NimboToggle> _soundToggle, _musicToggle, _vibrationToggle, _autolockToggle,
        _animatedReactionsToggle;
    std::vector<engine::Ref<engine::Object>> _vibrationObjects, _animatedReactionsObjects;
    engine::Ref<engine::Button> _languageButton;
    engine::Ref<localization::LocalizedTmpTextFieldV2> _selectedLanguageText;
    std::shared_ptr<SubSettingsContentController> _controller;

    REFLECT(SubSettingsContent, (ContainerWindowContent), _soundToggle, _musicToggle, _vibrationToggle, _autolockToggle,
            _animatedReactionsToggle, _vibrationObjects, _animatedReactionsObjects, _languageButton,
            _selectedLanguageText)
};

/// Writes every switch through to the player's profile at once.
class SubSettingsContentController : public ContentControllerBase<SubSettingsContent> {
public:
    using SubWindowOpener = std::function<void(std::string_view screenId)>;

    /// Without an opener the languages are a page pushed over this one.
    explicit SubSettingsContentController(SubSettingsContent& content, SubWindowOpener subWindowOpener = nullptr)
        : ContentControllerBase(content), _subWindowOpener(std::move(subWindowOpener)) {}

    void SetSettings(const SubSettingsWindowSettings& settings) { _settings = settings; }
    void OnInit() override;
    void OnOpen();
    void OnShow() override;

    void OnSoundToggle(bool on);
    void OnMusicToggle(bool on);
    void OnVibrationToggle(bool on);
    void OnAutolockToggle(bool on);
    void OnAnimatedReactionsToggle(bool on);
    void OnLanguageButton();
    void OpenSubWindow(std::string_view screenId);
    void OnSubContentClosing(SubContentController& controller);

private:
    void ShowSwitches();
    void ShowLanguage();
    void ReportSwitch(std::string_view name, bool on) const;

    SubWindowOpener _subWindowOpener;
    SubSettingsWindowSettings _settings;
};

}  // namespace quillora::menus
