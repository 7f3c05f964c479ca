#pragma once

#include "screens/menus/settings/SettingsContent.h"
#include "shell/utils/BoolWrapper.h"
#include "ui/framework/windows/AbstractWindowController.h"

namespace quillora::menus {

struct SettingsWindowSettings {
    std::string Placement;  ///< the id of the screen that opens it
};

class SettingsWindowView : public ui::AbstractWindowView {
public:
    SettingsContent& Content() const { return *_content; }

protected:
    void OnUnsubscribe() override { _content->OnUnsubscribe(); }
    void ShowLogic(std::function<void()> onComplete) override;

private:
    engine::Ref<SettingsContent> _content;

    REFLECT(SettingsWindowView, (ui::AbstractWindowView), _content)
};

/// The first window of the settings. Only its done button closes it, not the back key.
class SettingsWindowController : public ui::AbstractWindowController<SettingsWindowView>,
                                 public ui::IOpen<SettingsWindowSettings> {
public:
    /// Opens it as the device has it. `placement` is the id of the screen below.
    static void OpenOver(ui::IWindowsManager& windows, std::string placement);

    /// "options"; "settings" is the page of switches, `SubSettingsWindowController`.
    std::string ScreenId() const override;
    void Open(const SettingsWindowSettings& settings) override;

    // The entries.
    void OnSubSettings();
    void OnHowToPlay();
    void OnHelpButton();
    void OnNewMessageButton();
    void OnAboutGameButton();
    void OnPrivacyRightsButton();
    void OnPrivacyPreferencesButton();
    void OnDoneButton();

protected:
    void OnSubscribe() override;
    void OnUnsubscribe() override;
    void OnShow(bool playAnimation, std::function<void()> onComplete) override;

private:
    void RefreshUnreadMessages();
    void ZendeskUnreadMessageUpdate(int count);

    SettingsWindowSettings _settings;
    engine::Subscriptions _subscriptions;
    shell::BoolWrapper _helpLock, _ticketsLock, _privacyLock;

    REFLECT(SettingsWindowController, (ui::AbstractWindowControllerBase))
};

}  // namespace quillora::menus
