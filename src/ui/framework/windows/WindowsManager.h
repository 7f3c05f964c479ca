#pragma once

#include <map>
#include <memory>
#include <set>
#include <vector>

#include "core/log/Tag.h"
#include "core/screen/ScreenUtils.h"
#include "engine/object/Component.h"
#include "ui/framework/templates/UiSceneSettingsBase.h"
#include "ui/framework/windows/AbstractWindowView.h"
#include "ui/framework/windows/BackButtonListener.h"
#include "ui/framework/windows/IWindowsManager.h"
#include "ui/framework/windows/NavigationStack.h"

namespace quillora::ui {

/// Stands on the canvas of a scene; its windows are the canvas's children. The scene's context calls `Initialize` and
/// binds it in the service container, as `WindowsManager`.
class WindowsManager : public engine::Component, public IWindowsManager, public IControllersFactory {
public:
    static inline const log::Tag Tag{"[NimboUI]"};

    /// With the catalogs that the scene lists. The localization is optional.
    void Initialize(engine::Ref<localization::ILocalizationListener> localization);
    /// Ends all windows there are first. Without a provider the device itself says whether it is a tablet.
    void Initialize(std::vector<engine::Ref<UiSceneSettingsBase>> settings,
                    engine::Ref<localization::ILocalizationListener> localization,
                    std::shared_ptr<core::IDeviceTypeProvider> deviceTypeProvider = nullptr);
    bool IsInitialized() const { return _isInitialized; }
    engine::Canvas* Canvas() const { return get<engine::Canvas>(); }

    // For any scene's manager: each follows the event of the same name of the manager itself.
    static engine::Event<IWindowController&, IWindowsManager&> OpenWindowStatic;
    static engine::Event<IWindowController&, IWindowsManager&> WindowClosedStatic;
    static engine::Event<NimboScreenOrientation> OrientationChangedStatic;

    using IWindowsManager::BackToSelectWindow;
    using IWindowsManager::Close;
    using IWindowsManager::GetController;
    using IWindowsManager::GetView;
    using IWindowsManager::IsOpened;
    using IWindowsManager::Open;

    engine::Event<IWindowController&>& OpenWindow() override { return _openWindow; }
    engine::Event<IWindowController&>& WindowClosed() override { return _windowClosed; }
    engine::Event<NimboScreenOrientation>& OrientationChanged() override { return _orientationChanged; }
    NimboScreenOrientation Orientation() const override { return _orientation; }
    /// Of the screen at this moment.
    static NimboScreenOrientation GetOrientation();

    const std::function<void()>& OnEscape() const override { return _onEscape; }
    void SetOnEscape(std::function<void()> onEscape) override { _onEscape = std::move(onEscape); }

    IWindowController* GetTop() const override { return _stack ? _stack->GetTop() : nullptr; }
    bool IsTopPopup() const { return _stack && _stack->IsTopPopup(); }
    bool IsOpened(const engine::TypeInfo& type) const override { return _stack && _stack->IsOpened(type); }

    IWindowController* Open(const engine::TypeInfo& type, bool isPopup, WindowTransition transition = nullptr) override;
    IWindowController* Back(WindowTransition transition = nullptr) override;
    IWindowController* Back(int count, WindowTransition transition = nullptr) override;
    IWindowController* BackToSelectWindow(const engine::TypeInfo& type, WindowTransition transition) override;
    bool Close(const engine::TypeInfo& type, bool withOpenPrevious) override;
    bool CloseTopmost(bool withOpenPrevious = true) override;
    /// At once, without animations.
    void CloseAll();

    // Windows and their templates.
    bool IsTablet() const { return _deviceTypeProvider->IsTablet(); }
    IWindowController* GetController(const engine::TypeInfo& type) override;
    void UnloadController(IWindowController& controller) override;
    IWindowView* GetView(const engine::TypeInfo& type) override;

    void AddUiSceneSettings(UiSceneSettingsBase& settings) override;
    void RemoveSceneSettings(UiSceneSettingsBase& settings) override;
    // In every catalog, for windows that are made from now on. False when none has one of the type.
    bool ReplacePrefab(const engine::TypeInfo& type, engine::Template& prefab, bool isTablet);
    bool ReplaceView(const engine::TypeInfo& type, engine::Template& view, bool isTablet);
    bool ReplaceViewController(const engine::TypeInfo& type, engine::Template& viewController, bool isTablet);

    void Unload() override;

protected:
    IWindowController* OpenWith(const engine::TypeInfo& type, const GiveValue& giveValue, bool isPopup,
                                WindowTransition transition) override;
    void onRectChanged() override;

private:
    struct Window {
        engine::Ref<IWindowController> Controller;
        std::shared_ptr<void> Owner;  ///< none when it is a component
    };
    struct WindowViewInstance {
        const engine::TypeInfo* Type;  ///< that was asked for
        engine::Ref<AbstractWindowView> Instance;
        NimboScreenOrientation Orientation;  ///< of the screen when it was made
    };

    /// For every change of windows: it also ends the back key's override. Throws before `Initialize`.
    NavigationStack& Navigate();
    IWindowController* ReportOpened(engine::Ref<IWindowController> controller);
    void OnBackButtonClick();
    void UpdateOrientation();

    Window MakeWindow(const engine::TypeInfo& type);
    Window MakeViewController(const engine::TypeInfo& type);
    void InitController(IWindowController& controller, AbstractWindowView* view);
    engine::Template* GetWindow(const engine::TypeInfo& type);
    AbstractWindowView* FindView(const engine::TypeInfo& type, NimboScreenOrientation orientation) const;
    AbstractWindowView& MakeView(const engine::TypeInfo& type, const engine::Template& view);
    template <class F>
    bool Replace(const F& replace);

    std::vector<engine::Ref<UiSceneSettingsBase>> _settings;
    std::map<const engine::TypeInfo*, Window> _windowControllers;
    std::vector<WindowViewInstance> _windowViews;
    /// The types of the views that came from each catalog.
    std::map<const UiSceneSettingsBase*, std::set<const engine::TypeInfo*>> _viewTypesPerSettings;
    std::unique_ptr<NavigationStack> _stack;
    std::shared_ptr<core::IDeviceTypeProvider> _deviceTypeProvider;
    engine::Ref<localization::ILocalizationListener> _localizationProvider;
    std::function<void()> _onEscape;
    bool _isInitialized = false;
    NimboScreenOrientation _orientation = NimboScreenOrientation::Portrait;
    engine::Event<IWindowController&> _openWindow, _windowClosed;
    engine::Event<NimboScreenOrientation> _orientationChanged;

    REFLECT(WindowsManager, (engine::Component, IWindowsManager), _settings)
};

}  // namespace quillora::ui
