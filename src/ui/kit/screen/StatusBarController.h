#pragma once

#include "core/log/Tag.h"
#include "platform/ads/IAdsManager.h"
#include "platform/utils/NimboUtils.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::kit {

/// Gives the device's status bar the state that the top window asks for, and hides it over advertisements.
class StatusBarController : public core::VInitializeBase {
public:
    static inline const log::Tag LogTag{"[StatusBarController]"};

    StatusBarController() { DependOn<platform::INimboUtils, platform::IAdsManager>(); }

protected:
    void OnInitialize() override;

private:
    void OnWindowOpened(ui::IWindowController& window, ui::IWindowsManager& manager);
    void OnAdStateChanged(platform::AdState state);
    void SetStatusBarState(platform::StatusBarStyle statusBarStyle, bool isEnable);
    void ShowStatusBar(bool value, bool forceToAction);

    engine::Ref<platform::INimboUtils> _utils;

    REFLECT(StatusBarController, (core::VInitializeBase))
};

}  // namespace quillora::kit
