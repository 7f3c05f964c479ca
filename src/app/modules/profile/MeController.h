/*
 * Declares the profile tab's controller and the source of its badge. The controller owns the
 * sender of the window's state, the provider that opens the window and the badge logic; calls from
 * the menus are passed on to these parts, and clicks come back out as an event.
 */
#pragma once

#include "app/modules/profile/MeWindowProvider.h"

namespace quillora::app {

/// Whether the profile's tab has news.
class MeBadgesController : public engine::Tracked {
public:
    explicit MeBadgesController(engine::Ref<awards::AwardsManager> awardsManager);

    // Computed from the awards at each call, so nothing has to be kept in step here.
    bool ShowBadgeOnTab() const;
    engine::Event<> OnBadgesStateChanged;

private:
    engine::Ref<awards::AwardsManager> _awardsManager;
};

/// The game's side of the profile tab.
class MeController : public engine::Tracked, public menus::IProfileMenu {
public:
    MeController(const MeServices& services, const MeWindowContentSettings& content,
                 engine::Ref<menus::MeNestedContentPrefabsSettings> pages,
                 engine::TemplateOf<ui::ToastController> toast, engine::TemplateOf<ui::TabBarController> tabBar);

    IMeWindowProvider& MeWindowProvider() { return _meWindowProvider; }
    // The method has the same name as its type and hides it inside this class, hence the app::
    // qualifier here and on the fields.
    app::MeBadgesController& MeBadgesController() { return _meBadgesController; }
    /// With the entry that was pressed, and the one before it.
    engine::Event<MeWindowElementType, MeWindowElementType> ElementClick;

    bool IsTabWindow(const ui::IWindowController& window) const override;
    void OpenMeWindow(ui::IWindowsManager& windows, std::optional<MeWindowElementType> startSubScreen) override {
        _meWindowProvider.OpenMeWindow(windows, startSubScreen);
    }
    void RequestContentUpdate() override { _meWindowAppStateSender.RequestUpdate().raise(); }

private:
    void OnElementClicked(MeWindowElementType type, MeWindowElementType previous);
    void OnFocusChanged(bool focused);

    engine::Ref<game::DudurazarAnalytics> _dudurazarAnalytics;
    // Must stay above the provider: members are initialized in the order of their declaration, and
    // the provider's constructor is given this one.
    MeWindowAppStateSender _meWindowAppStateSender;
    app::MeWindowProvider _meWindowProvider;
    app::MeBadgesController _meBadgesController;

    REFLECT(MeController, (engine::Tracked, menus::IProfileMenu))
};

}  // namespace quillora::app
