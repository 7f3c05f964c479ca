#pragma once

#include "localization/components/LocalizedTmpTextFieldV2.h"
#include "screens/menus/settings/ProfileSwitch.h"
#include "screens/menus/settings/SubSettingsContext.h"
#include "screens/menus/settings/content/NestedPages.h"

namespace quillora::menus {

class SubSettingsContentController;

/// The page with the player's switches and the way to the languages. A new switch is a row with a `ProfileSwitch`.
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
    void ShowSwitches();
    void SetLocaleDescriptionText(std::string key);

protected:
    void OnSubContentClosing(SubContentController& controller) override;

private:
    std::vector<ProfileSwitch*> Switches() const { return object().allInChildren<ProfileSwitch>(); }

    std::vector<engine::Ref<engine::Object>> _vibrationObjects, _animatedReactionsObjects;
    engine::Ref<engine::Button> _languageButton;
    engine::Ref<localization::LocalizedTmpTextFieldV2> _selectedLanguageText;
    std::shared_ptr<SubSettingsContentController> _controller;

    REFLECT(SubSettingsContent, (ContainerWindowContent), _vibrationObjects, _animatedReactionsObjects, _languageButton,
            _selectedLanguageText)
};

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

    std::string Placement() const { return std::string(_settings.Placement()); }
    void OnLanguageButton();
    void OpenSubWindow(std::string_view screenId);
    void OnSubContentClosing(SubContentController& controller);

private:
    void ShowLanguage();

    SubWindowOpener _subWindowOpener;
    SubSettingsWindowSettings _settings;
};

}  // namespace quillora::menus
