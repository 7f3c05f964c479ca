#pragma once

#include <vector>

#include "screens/menus/MenuModules.h"
#include "ui/framework/controls/tabs/TabBarButton.h"

namespace quillora::menus {

/// Knows the tabs of the menus, and is the way to each from anywhere in the game.
class TabBarManager : public engine::Tracked {
public:
    using Tab = ui::TabBarButtonType;
    using Callback = std::function<void()>;

    TabBarManager();

    /// In the order of the bar. A module that is absent or switched off has none.
    std::vector<Tab> GetTabs() const;
    /// `Empty` while no tab's window is the screen; a popup over one changes nothing.
    Tab CurrentTab() const { return _currentTab; }
    /// The current tab does nothing, and doesn't call back.
    void OnTabClicked(Tab tab, Callback callback = nullptr);

    // Each loads the menu's scene if need be, and calls back once its window is opened or found on top.
    void OpenMainMenu(Callback callback = nullptr);
    void OpenDc(Callback callback, const CalendarRequest& request);
    void OpenMe(Callback callback = nullptr, std::optional<MeWindowElementType> startSubScreen = {});
    void OpenMultiplayer(Callback callback = nullptr, std::optional<MultiplayerWindowSettings> settings = {});

private:
    Tab _currentTab = Tab::Empty;

    REFLECT(TabBarManager, (engine::Tracked))
};

}  // namespace quillora::menus
