/*
 * Gathers the wallets of the events into one widget and binds the provider that does it in the
 * container. WidgetsContext waits for the modules it depends on, packs its fields into Looks and
 * binds the provider. Each later request asks the events for their wallets anew, and gets widget
 * data only if one of them holds something.
 */
#include "app/modules/events/WalletsWidgetProvider.h"

#include "app/modules/events/EventsCoreWrapper.h"
#include "shell/ads/RewardedInitializer.h"
#include "shell/scenes/SceneHelper.h"
#include "ui/framework/windows/WindowsManager.h"
#include "ui/kit/Services.h"

namespace quillora::app {

namespace {

// The width is 0 when there is no top window or it has no view.
float FullScreenWidth() {
    const ui::IWindowController* top = shell::SceneHelper::TopWindow();
    const engine::Object* view = top ? top->GetView() : nullptr;
    return view ? view->rect().rectangle().width : 0;
}

}  // namespace

WalletsWidgetProvider::WalletsWidgetProvider(engine::Ref<EventsCoreWrapper> events,
                                             engine::Ref<widgets::RewardedManager> rewarded, Looks looks)
    : _eventsCoreWrapper(std::move(events)), _rewardedManager(std::move(rewarded)), _looks(std::move(looks)) {}

std::optional<widgets::NimboWidgetDataPair> WalletsWidgetProvider::TryGetWidget(game::GameMode gameMode) {
    auto wallets = _eventsCoreWrapper->PublicApi().Ui.GetWalletsList(static_cast<int>(gameMode));
    // A wallet with nothing earned and a StartAmount of 0 holds nothing; a StartAmount of 1 is
    // enough. One such wallet brings the widget, and the empty ones then go along with it. An
    // empty list gives no widget.
    const auto holdsAnything = [](const widgets::NimboWalletDataPair& wallet) {
        return wallet.HasEarned() || (wallet.Data && wallet.Data->StartAmount >= 1);
    };
    if (std::ranges::none_of(wallets, holdsAnything)) return std::nullopt;
    // Looks the manager up at each call, so the widget data doesn't hold on to one.
    const auto windows = [] { return kit::FindService<ui::WindowsManager>().get(); };
    // The wallets are moved away here, so the check above has to come first.
    const auto data = std::make_shared<widgets::NimboWalletsWidgetData>(
        _looks.Id, std::move(wallets), widgets::NimboWalletWidgetRewardedData{_rewardedManager}, nullptr,
        widgets::NimboWidgetAnalyticsData(), windows, nullptr, FullScreenWidth(), _looks.OverrideSorting,
        _looks.SortingOrder);
    data->EnableForceAnimationKillLogic = true;
    return widgets::NimboWidgetDataPair{_looks.Widget, data};
}

WidgetsContext::WidgetsContext() {
    // OnContainerInitialize takes both from the container and calls the initializer for its
    // manager, so they must be ready before it.
    DependOn<EventsCoreWrapper, shell::RewardedInitializer>();
}

void WidgetsContext::OnContainerInitialize() {
    const WalletsWidgetProvider::Looks looks{_walletsWidget,
                                             {_widgetsSystemId, _widgetsSubsystemId, _nimboWalletItemId},
                                             _overrideWalletsWidgetWindowSorting,
                                             _walletsWidgetWindowSortingOrder};
    Container().Bind<game::IWalletsWidgetProvider>(std::make_shared<WalletsWidgetProvider>(
        Get<EventsCoreWrapper>(), Get<shell::RewardedInitializer>()->Manager(), looks));
}

}  // namespace quillora::app
