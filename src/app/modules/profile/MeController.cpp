/*
 * Connects the profile's window, its badge and the app's events. Clicks on its entries are
 * reported to analytics and then passed on, a return of focus asks for fresh content, and changes
 * in the awards become one badge event. That event carries no value, so listeners ask
 * ShowBadgeOnTab for the current answer.
 */
#include "app/modules/profile/MeController.h"

#include "core/extensions/Delays.h"
#include "core/time/Updaters.h"
#include "game/analytics/DudurazarAnalytics.h"
#include "modules/awards/AwardsManager.h"
#include "screens/menus/settings/SettingsActions.h"
#include "ui/widgets/profile/MeWindowController.h"

namespace quillora::app {

MeBadgesController::MeBadgesController(engine::Ref<awards::AwardsManager> awardsManager)
    : _awardsManager(std::move(awardsManager)) {
    // Takes whatever arguments the awards' events bring and drops them, so one handler fits all
    // three.
    const auto tell = [this](auto...) { OnBadgesStateChanged.raise(); };
    _awardsManager->UnwatchedCountChanged.subscribe(this, tell);
    // A completed cup and a catalog that describes more awards raise the count without that event.
    _awardsManager->AwardsCountChanged.subscribe(this, tell);
    _awardsManager->OnCatalogUpdated.subscribe(this, tell);
}

bool MeBadgesController::ShowBadgeOnTab() const {
    return _awardsManager->GetTotalUnwatched() > 0;
}

MeController::MeController(const MeServices& services, const MeWindowContentSettings& content,
                           engine::Ref<menus::MeNestedContentPrefabsSettings> pages,
                           engine::TemplateOf<ui::ToastController> toast,
                           engine::TemplateOf<ui::TabBarController> tabBar)
    : _dudurazarAnalytics(services.Analytics),
      _meWindowAppStateSender(services, content, std::move(pages)),
      _meWindowProvider(_meWindowAppStateSender, services.TabBar, std::move(toast), std::move(tabBar)),
      _meBadgesController(services.Awards) {
    // The sender is a member initialized before this body, so its events can be subscribed to
    // here.
    _meWindowAppStateSender.ElementClick.subscribe(this, &MeController::OnElementClicked);
    services.App->GameboxFocusChanged().subscribe(this, &MeController::OnFocusChanged);
}

bool MeController::IsTabWindow(const ui::IWindowController& window) const {
    // The cast gives null for other windows, while classes derived from MeWindowController count
    // as the tab's too.
    return dynamic_cast<const widgets::MeWindowController*>(&window) != nullptr;
}

void MeController::OnElementClicked(MeWindowElementType type, MeWindowElementType previous) {
    // Analytics come first, with the screen's id read before any listener of ElementClick can
    // react.
    menus::SettingsAnalytics::SendSettingsElementAction(*_dudurazarAnalytics, _meWindowAppStateSender.ScreenId(), type);
    ElementClick.raise(type, previous);
}

// Meanwhile the support desk may have answered, or the privacy region changed.
void MeController::OnFocusChanged(bool focused) {
    const auto update = [self = engine::Ref(this)] {
        if (self) self->RequestContentUpdate();
    };
    // Only gaining focus matters. The update goes through the coroutine manager, which is why the
    // action checks its reference before using the controller.
    if (focused) extensions::InvokeAction(*core::CoroutineManager::Instance(), update, 0);
}

}  // namespace quillora::app
