/*
 * Declares the source of the wallets widget and the module context that sets it up. The context
 * holds the template, the id and the sorting as reflected fields. It copies them once into Looks,
 * which the provider then keeps unchanged.
 */
#pragma once

#include "app/modules/ModuleContext.h"
#include "game/flow/GameModules.h"
#include "ui/widgets/wallets/NimboWalletsWidgetController.h"

namespace quillora::app {

class EventsCoreWrapper;

/// One widget for the game-end window with the wallets of all running events.
class WalletsWidgetProvider : public engine::Tracked, public game::IWalletsWidgetProvider {
public:
    struct Looks {
        engine::TemplateOf<widgets::AbstractWidgetController> Widget;
        widgets::NimboWidgetId Id;
        bool OverrideSorting = false;
        int SortingOrder = 0;
    };

    WalletsWidgetProvider(engine::Ref<EventsCoreWrapper> events, engine::Ref<widgets::RewardedManager> rewarded,
                          Looks looks);

    // None when no wallet has earned or started with anything; otherwise each call makes new
    // widget data.
    std::optional<widgets::NimboWidgetDataPair> TryGetWidget(game::GameMode gameMode) override;

private:
    const engine::Ref<EventsCoreWrapper> _eventsCoreWrapper;
    const engine::Ref<widgets::RewardedManager> _rewardedManager;
    // A copy, so later changes to the context's fields don't reach a provider that is already
    // bound.
    const Looks _looks;

    REFLECT(WalletsWidgetProvider, (engine::Tracked, game::IWalletsWidgetProvider))
};

class WidgetsContext : public ModuleContext {
public:
    WidgetsContext();

protected:
    void OnContainerInitialize() override;

private:
    engine::TemplateOf<widgets::AbstractWidgetController> _walletsWidget;
    // Together they make up the widget's Id, in the order system, subsystem, item.
    std::uint32_t _widgetsSystemId = 0, _widgetsSubsystemId = 0, _nimboWalletItemId = 0;
    bool _overrideWalletsWidgetWindowSorting = false;
    int _walletsWidgetWindowSortingOrder = 0;

    REFLECT(WidgetsContext, (ModuleContext), _walletsWidget, _widgetsSystemId, _widgetsSubsystemId, _nimboWalletItemId,
            _overrideWalletsWidgetWindowSorting, _walletsWidgetWindowSortingOrder)
};

}  // namespace quillora::app
