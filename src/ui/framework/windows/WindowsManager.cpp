/*
 * Makes, keeps and ends the windows of one canvas and tells listeners what becomes of them.
 * Opening and going back run through `Navigate` to the `NavigationStack`, and the window that
 * comes up passes `ReportOpened` on its way to the caller. `GetController` makes a window on
 * demand, taking its template from the first catalog in `_settings` that has one.
 * `_viewTypesPerSettings` notes which catalog supplied what, so that `RemoveSceneSettings` can end
 * those windows later. Listeners may end a window in the middle of a call, hence the `Ref` checks
 * between events.
 */
#include "ui/framework/windows/WindowsManager.h"

#include <algorithm>
#include <stdexcept>

#include <fmt/format.h>
#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/ui/Layout.h"
#include "ui/framework/layout/CanvasScalerUtil.h"

namespace quillora::ui {

using engine::Template;
using engine::TypeInfo;

engine::Event<IWindowController&, IWindowsManager&> WindowsManager::OpenWindowStatic;
engine::Event<IWindowController&, IWindowsManager&> WindowsManager::WindowClosedStatic;
engine::Event<NimboScreenOrientation> WindowsManager::OrientationChangedStatic;

void WindowsManager::Initialize(engine::Ref<localization::ILocalizationListener> localization) {
    // Passes `_settings` by copy, so the full overload can unload and then assign the list back.
    Initialize(_settings, std::move(localization));
}

void WindowsManager::Initialize(std::vector<engine::Ref<UiSceneSettingsBase>> settings,
                                engine::Ref<localization::ILocalizationListener> localization,
                                std::shared_ptr<core::IDeviceTypeProvider> deviceTypeProvider) {
    // The old windows have to go while the old stack still exists; below, `_stack` is replaced.
    Unload();
    _orientation = GetOrientation();
    _settings = std::move(settings);
    _localizationProvider = std::move(localization);
    _deviceTypeProvider = deviceTypeProvider ? deviceTypeProvider : std::make_shared<core::DeviceTypeProvider>();
    _stack = std::make_unique<NavigationStack>(*this);
    _stack->WindowClosed = [this](IWindowController& controller) {
        // Taken before the first event, as one of its listeners may destroy the window; the static
        // event is then left out, since `controller` would dangle.
        const engine::Ref window(&controller);
        engine::guarded([&] { _windowClosed.raise(controller); });
        if (window) engine::guarded([&] { WindowClosedStatic.raise(controller, *this); });
    };
    if (auto* listener = get<IBackButtonListener>()) listener->SetBackClick([this] { OnBackButtonClick(); });
    _isInitialized = true;
}

void WindowsManager::Unload() {
    if (_stack) _stack->Unload();
    while (!_windowControllers.empty()) {
        // `UnloadController` erases the entry itself, so the loop starts from the first one each
        // time instead of holding an iterator. The copy keeps the controller's owner alive during
        // the call.
        const Window window = _windowControllers.begin()->second;
        if (window.Controller)
            UnloadController(*window.Controller);
        else
            _windowControllers.erase(_windowControllers.begin());
    }
    for (const WindowViewInstance& view : std::exchange(_windowViews, {}))
        if (view.Instance) view.Instance->Unload();
    _viewTypesPerSettings.clear();
}

// ---- Opening and closing

NavigationStack& WindowsManager::Navigate() {
    if (!_stack) throw std::logic_error(fmt::format("{} WindowsManager is not initialized", Tag));
    return *_stack;
}

// Raises the manager's own event before the static one and returns null when a listener has ended
// the window, so callers must check the result.
IWindowController* WindowsManager::ReportOpened(engine::Ref<IWindowController> controller) {
    // Any listener may end the window.
    if (controller) _openWindow.raise(*controller);
    if (controller) OpenWindowStatic.raise(*controller, *this);
    return controller.get();
}

IWindowController* WindowsManager::Open(const TypeInfo& type, bool isPopup, WindowTransition transition) {
    return ReportOpened(Navigate().Push(type, isPopup, std::move(transition)));
}

IWindowController* WindowsManager::OpenWith(const TypeInfo& type, const GiveValue& giveValue, bool isPopup,
                                            WindowTransition transition) {
    return ReportOpened(Navigate().Push(type, giveValue, isPopup, std::move(transition)));
}

IWindowController* WindowsManager::Back(WindowTransition transition) {
    return ReportOpened(Navigate().Pop(std::move(transition), true));
}

IWindowController* WindowsManager::Back(int count, WindowTransition transition) {
    return ReportOpened(Navigate().Pop(count, std::move(transition)));
}

IWindowController* WindowsManager::BackToSelectWindow(const TypeInfo& type, WindowTransition transition) {
    return ReportOpened(Navigate().BackToSelectedWindow(type, std::move(transition)));
}

bool WindowsManager::Close(const TypeInfo& type, bool withOpenPrevious) {
    return Navigate().Close(type, withOpenPrevious);
}

bool WindowsManager::CloseTopmost(bool withOpenPrevious) {
    return Navigate().Pop(nullptr, withOpenPrevious) != nullptr;
}

void WindowsManager::CloseAll() {
    Navigate().CloseAll();
}

void WindowsManager::OnBackButtonClick() {
    const IWindowController* top = GetTop();
    if (!top || !top->IsSubscribed()) return;
    // Called through a copy, because the action may replace `_onEscape` while it runs. An empty
    // function means `Back`, whereas an action with an empty body, the default of
    // `BackKeyOverride::Take`, is still set and so blocks the key.
    if (const auto onEscape = _onEscape)
        onEscape();
    else
        Back();
}

// ---- The screen

NimboScreenOrientation WindowsManager::GetOrientation() {
    return core::ScreenUtils::IsLandscape() ? NimboScreenOrientation::Landscape : NimboScreenOrientation::Portrait;
}

void WindowsManager::onRectChanged() {
    // Size changes before `Initialize` are passed over, as `Initialize` reads the orientation
    // itself.
    if (_isInitialized) UpdateOrientation();
}

void WindowsManager::UpdateOrientation() {
    const NimboScreenOrientation orientation = GetOrientation();
    if (orientation == _orientation) return;
    // Stored before the events, so that a window opened by a listener gets a view for the new
    // orientation. Scale and layout also come first, so that listeners measure the new sizes.
    _orientation = orientation;
    if (auto* scaler = get<CanvasScalerUtil>()) scaler->ApplyReferenceResolution();
    engine::Layout::rebuildNow(object());
    _orientationChanged.raise(orientation);
    OrientationChangedStatic.raise(orientation);
}

// ---- Making windows

IWindowController* WindowsManager::GetController(const TypeInfo& type) {
    // An entry whose controller has gone counts as missing and is overwritten below. A failed
    // attempt isn't stored, so the next call tries again.
    if (const auto found = _windowControllers.find(&type);
        found != _windowControllers.end() && found->second.Controller)
        return found->second.Controller.get();
    if (!type.is<IWindowController>())
        throw std::invalid_argument(fmt::format("{} {} not implements IWindowController", Tag, type.shortName()));
    const Window window = type.is<IWindowViewController>() ? MakeViewController(type) : MakeWindow(type);
    if (window.Controller) _windowControllers[&type] = window;
    return window.Controller.get();
}

WindowsManager::Window WindowsManager::MakeWindow(const TypeInfo& type) {
    const std::shared_ptr<void> made = type.create();
    if (!made) {
        engine::Log::error(
            fmt::format("{} IWindowController: {} hasn't public parameterless constructor", Tag, type.shortName()));
        return {};
    }
    // `made` points to the start of the concrete object, which needn't be where its
    // `IWindowController` part lies, hence the cast through the type information.
    auto& controller = *static_cast<IWindowController*>(type.cast(made.get(), engine::typeOf<IWindowController>()));
    const TypeInfo& viewType = controller.ViewType();
    AbstractWindowView* view = FindView(viewType, _orientation);
    if (!view) {
        const Template* found = GetWindow(viewType);
        if (!found) return {};
        view = &MakeView(viewType, *found);
    }
    InitController(controller, view);
    return {&controller, made};
}

void WindowsManager::InitController(IWindowController& controller, AbstractWindowView* view) {
    try {
        controller.Init(*this, view, _localizationProvider);
    } catch (...) {
        if (engine::Object* shown = controller.GetView()) shown->destroy();  // it would cover the others
        throw;
    }
}

WindowsManager::Window WindowsManager::MakeViewController(const TypeInfo& type) {
    for (const auto& settings : _settings) {
        const Template* found = settings ? settings->GetViewController(type, IsTablet()) : nullptr;
        if (!found) continue;
        auto* controller = found->instantiate(&object()).get<IWindowController>();
        _viewTypesPerSettings[settings.get()].insert(&controller->ViewType());
        InitController(*controller, nullptr);
        return {controller, nullptr};
    }
    engine::Log::error(fmt::format("{} No prefab of type: {}", Tag, type.shortName()));
    return {};
}

Template* WindowsManager::GetWindow(const TypeInfo& type) {
    for (const auto& settings : _settings) {
        Template* found = settings ? settings->GetView(type, IsTablet(), _orientation) : nullptr;
        if (!found) continue;
        _viewTypesPerSettings[settings.get()].insert(&type);
        return found;
    }
    engine::Log::error(fmt::format("{} No prefab of type: {} for orientation: {}", Tag, type.shortName(),
                                   engine::enumName(_orientation)));
    return nullptr;
}

AbstractWindowView* WindowsManager::FindView(const TypeInfo& type, NimboScreenOrientation orientation) const {
    const auto found = std::find_if(_windowViews.begin(), _windowViews.end(), [&](const WindowViewInstance& view) {
        return view.Instance && view.Type == &type && Overlap(view.Orientation, orientation);
    });
    return found == _windowViews.end() ? nullptr : found->Instance.get();
}

AbstractWindowView& WindowsManager::MakeView(const TypeInfo& type, const Template& view) {
    auto& made = view.instantiate<AbstractWindowView>(&object());
    made.Init();
    _windowViews.push_back({&type, &made, _orientation});
    return made;
}

IWindowView* WindowsManager::GetView(const TypeInfo& type) {
    const Template* found = GetWindow(type);
    if (!found) return nullptr;
    // Looks by the template's orientation, not the screen's: a view made in portrait is found
    // again after a turn to landscape if the template's orientation overlaps portrait.
    // `MakeWindow` compares with the current screen instead.
    AbstractWindowView* view = FindView(type, OrientationOf(*found));
    return view ? view : &MakeView(type, *found);
}

void WindowsManager::UnloadController(IWindowController& controller) {
    const auto found = std::find_if(_windowControllers.begin(), _windowControllers.end(),
                                    [&](const auto& window) { return window.second.Controller == &controller; });
    // Takes a share from the map's entry, so that erasing it doesn't destroy the controller before
    // `Unload`. Stays null for a component and for a controller that isn't in the map.
    std::shared_ptr<void> owner;
    if (found != _windowControllers.end()) {
        owner = found->second.Owner;
        _windowControllers.erase(found);
    }
    std::erase_if(_windowViews, [&](const WindowViewInstance& view) {
        return !view.Instance || &view.Instance->object() == controller.GetView();
    });
    controller.Unload();
    // It may be one of its own calls that ends it.
    if (owner) engine::app().post([owner] {});
}

// ---- Catalogs

void WindowsManager::AddUiSceneSettings(UiSceneSettingsBase& settings) {
    // Adding a catalog twice changes nothing. A new one goes last, so its templates are used only
    // where earlier catalogs have none.
    if (std::find(_settings.begin(), _settings.end(), &settings) == _settings.end()) _settings.emplace_back(&settings);
}

void WindowsManager::RemoveSceneSettings(UiSceneSettingsBase& settings) {
    if (std::erase(_settings, &settings) == 0) return;
    // Matching goes by view type, not by template: a type noted under two catalogs loses its
    // windows when either is removed.
    const auto types = std::move(_viewTypesPerSettings[&settings]);
    _viewTypesPerSettings.erase(&settings);

    const bool hadTop = GetTop();
    // Collected first, because unloading may remove entries from the map being walked. The
    // references show which windows an earlier unload has already ended.
    std::vector<engine::Ref<IWindowController>> controllers;
    for (const auto& [type, window] : _windowControllers)
        if (window.Controller && types.contains(&window.Controller->ViewType()))
            controllers.push_back(window.Controller);
    for (const auto& controller : controllers)
        if (controller) _stack->Unload(*controller);
    // Views for the other way to hold the device.
    std::erase_if(_windowViews, [&](const WindowViewInstance& view) {
        if (!types.contains(view.Type)) return false;
        if (view.Instance) view.Instance->Unload();
        return true;
    });
    if (!hadTop) return;
    // Only a change of the top is reported. Say A lies under B and B's catalog goes: if `GetTop`
    // is null after the unload, the window that `ReturnToUppermost` returns raises the open
    // events. If only A's catalog goes and B stays on top, nothing is raised.
    const bool isTopGone = !GetTop();
    IWindowController* top = _stack->ReturnToUppermost();
    if (isTopGone) ReportOpened(top);
}

// `|=` evaluates its right side even when `any` is already true, so every catalog gets the
// replacement; with `||` the work would stop at the first that takes it. Null catalogs are
// skipped.
template <class F>
bool WindowsManager::Replace(const F& replace) {
    bool any = false;
    for (const auto& settings : _settings) any |= settings && replace(*settings);
    return any;
}
bool WindowsManager::ReplacePrefab(const TypeInfo& type, Template& prefab, bool isTablet) {
    return Replace([&](auto& settings) { return settings.ReplacePrefab(type, prefab, isTablet); });
}
bool WindowsManager::ReplaceView(const TypeInfo& type, Template& view, bool isTablet) {
    return Replace([&](auto& settings) { return settings.ReplaceView(type, view, isTablet); });
}
bool WindowsManager::ReplaceViewController(const TypeInfo& type, Template& viewController, bool isTablet) {
    return Replace([&](auto& settings) { return settings.ReplaceViewController(type, viewController, isTablet); });
}

}  // namespace quillora::ui
