/*
 * Turns a tab into its open window from any scene, and keeps track of the tab whose window is
 * current. Each Open method wraps its own opening step in Opening, then gives the result to
 * InMenuScene, which runs it at once or passes it to a load of the menu scene. None of them writes
 * _currentTab. That follows the static events of scene loading and of windows opening and closing,
 * so it reflects what happened and not what was asked for.
 */
#include "screens/menus/TabBarManager.h"

#include "engine/base/Log.h"
#include "platform/app/INimboAppController.h"
#include "screens/menus/MainMenuWindowController.h"
#include "shell/scenes/SceneHelper.h"
#include "ui/framework/windows/WindowsManager.h"
#include "ui/kit/Services.h"

namespace quillora::menus {

using kit::FindService;
using shell::ProjectScenes;
using shell::SceneHelper;
using ui::IWindowController;
using ui::IWindowsManager;
using Tab = TabBarManager::Tab;
using Callback = TabBarManager::Callback;

namespace {

// A module that isn't registered claims no window, so its tab is simply never recognised.
template <class Module>
bool BelongsTo(const IWindowController& window) {
    const auto module = FindService<Module>();
    return module && module->IsTabWindow(window);
}

// The main menu is known by its type, the other windows by asking each module in turn. A null
// window, or one that nobody claims, such as a popup, gives Empty.
Tab TabOf(const IWindowController* window) {
    if (!window) return Tab::Empty;
    if (dynamic_cast<const MainMenuWindowController*>(window)) return Tab::Main;
    if (BelongsTo<IDailyChallengeMenu>(*window)) return Tab::DailyChallenge;
    if (BelongsTo<IMultiplayerMenu>(*window)) return Tab::CustomButton1;
    return BelongsTo<IProfileMenu>(*window) ? Tab::Me : Tab::Empty;
}

// For services that an action can't do without: a missing one is logged under `name` and comes
// back as null, so the caller still has to check it.
template <class Service>
engine::Ref<Service> Require(std::string_view name) {
    const auto service = FindService<Service>();
    if (!service) engine::Log::error(fmt::format("{} is null", name));
    return service;
}

// Runs `open`, unless the tab is on top already. It answers whether it could open it.
Callback Opening(Tab tab, std::function<bool(IWindowsManager&)> open, Callback callback) {
    // Everything is captured by value, because the action may run after a scene load, long after
    // the caller has returned.
    return [=] {
        // Looked up when the action runs and not when it is built, as a scene load may lie between
        // the two.
        const auto windows = Require<ui::WindowsManager>("WindowsManager");
        // If the tab is on top already, `open` is skipped and the callback still runs. If the
        // manager is missing or `open` answers false, the callback stays silent.
        if (windows && (TabOf(windows->GetTop()) == tab || open(*windows)) && callback) callback();
    };
}

void InMenuScene(void (*load)(ProjectScenes, Callback), Callback action) {
    // While another scene is on its way, the menu's windows have ended already.
    if (SceneHelper::CurrentScene() == ProjectScenes::Menu && !SceneHelper::IsSceneLoading()) return action();
    // Also reached when the current scene is the menu but a load is under way; the action then
    // goes with the new load.
    load(ProjectScenes::Menu, std::move(action));
}

}  // namespace

TabBarManager::TabBarManager() {
    // A scene load takes the windows with it, so no tab is current until a tab's window opens
    // again.
    SceneHelper::OnSceneLoadingEvent.subscribe(this, [this](ProjectScenes) { _currentTab = Tab::Empty; });
    ui::WindowsManager::OpenWindowStatic.subscribe(this, [this](IWindowController& window, IWindowsManager&) {
        // A window that belongs to no tab, such as a popup, leaves the current tab as it was.
        if (const Tab tab = TabOf(&window); tab != Tab::Empty) _currentTab = tab;
    });
    ui::WindowsManager::WindowClosedStatic.subscribe(this, [this](IWindowController& window, IWindowsManager&) {
        // Compares first, because the next window may open before the old one closes. Going from
        // Main to Me, the opening sets Me, and the later closing of Main no longer matches and
        // leaves Me in place.
        if (TabOf(&window) == _currentTab) _currentTab = Tab::Empty;
    });
}

// The order of the pushes is the order of the bar: with every module present and available it is
// Main, CustomButton1, DailyChallenge, Me.
std::vector<Tab> TabBarManager::GetTabs() const {
    std::vector<Tab> tabs{Tab::Main};
    if (const auto friends = FindService<IMultiplayerMenu>(); friends && friends->IsFeatureAvailable())
        tabs.push_back(Tab::CustomButton1);
    if (const auto daily = FindService<IDailyChallengeMenu>(); daily && daily->IsFeatureShown())
        tabs.push_back(Tab::DailyChallenge);
    if (FindService<IProfileMenu>()) tabs.push_back(Tab::Me);
    return tabs;
}

// A tab without a branch here, such as Empty, does nothing and drops the callback.
void TabBarManager::OnTabClicked(Tab tab, Callback callback) {
    if (tab == _currentTab) return;
    if (tab == Tab::Main) return OpenMainMenu(std::move(callback));
    if (tab == Tab::DailyChallenge) return OpenDc(std::move(callback), {.ResetSelectedMonth = true});
    if (tab == Tab::CustomButton1) return OpenMultiplayer(std::move(callback));
    if (tab == Tab::Me) return OpenMe(std::move(callback));
}

void TabBarManager::OpenMainMenu(Callback callback) {
    const auto open = [](IWindowsManager& windows) {
        using Window = MainMenuWindowController;
        // Goes back to a main menu that is already open instead of opening a second one.
        windows.IsOpened<Window>() ? windows.BackToSelectWindow<Window>() : windows.Open<Window>();
        return true;
    };
    InMenuScene(SceneHelper::LoadSceneAsync, Opening(Tab::Main, open, std::move(callback)));
}

void TabBarManager::OpenDc(Callback callback, const CalendarRequest& request) {
    // The request is copied, since the caller's reference may be gone by the time the scene has
    // loaded. With the calendar on top already, this step is skipped and the request isn't used.
    const auto open = [request](IWindowsManager&) {
        const auto daily = Require<IDailyChallengeMenu>("DailyChallengeWrapper");
        if (daily) daily->OpenCalendar(request);
        return static_cast<bool>(daily);
    };
    InMenuScene(SceneHelper::LoadScene, Opening(Tab::DailyChallenge, open, std::move(callback)));
}

void TabBarManager::OpenMe(Callback callback, std::optional<MeWindowElementType> startSubScreen) {
    // Reported on each call, before it is known whether a scene has to load or the window is on
    // top already. Without the controller the window opens all the same.
    if (const auto app = FindService<platform::INimboAppController>()) app->AppSettingsPressed();
    const auto open = [startSubScreen](IWindowsManager& windows) {
        const auto profile = Require<IProfileMenu>("MeController");
        if (profile) profile->OpenMeWindow(windows, startSubScreen);
        return static_cast<bool>(profile);
    };
    InMenuScene(SceneHelper::LoadScene, Opening(Tab::Me, open, std::move(callback)));
}

void TabBarManager::OpenMultiplayer(Callback callback, std::optional<MultiplayerWindowSettings> settings) {
    const auto open = [settings](IWindowsManager& windows) {
        const auto friends = Require<IMultiplayerMenu>("MultiplayerWrapper");
        if (friends) friends->OpenWindow(windows, settings);
        return static_cast<bool>(friends);
    };
    InMenuScene(SceneHelper::LoadSceneAsync, Opening(Tab::CustomButton1, open, std::move(callback)));
}

}  // namespace quillora::menus
