/*
 * Chooses between a progress widget, a promo widget and none, from a module's set-up, the game
 * mode and whether the event has progress.
 */
#include "ui/widgets/WidgetSelectionHelper.h"

#include <algorithm>

namespace quillora::widgets {

WidgetSelectionHelper::WidgetType WidgetSelectionHelper::GetWidgetType(const NimboWidgetSetup* setup, int gameMode,
                                                                       bool eventHasProgress) {
    if (!setup) return WidgetType::None;
    // With the list {1, 2}, game mode 2 gives the type and 3 gives `None`.
    const auto ifAdmitted = [gameMode](const NimboWidgetSetup::GameModes& modes, WidgetType type) {
        return !modes || std::ranges::count(*modes, gameMode) > 0 ? type : WidgetType::None;
    };
    const WidgetType progress = ifAdmitted(setup->GameModeForProgressWidget, WidgetType::Progress);
    const WidgetType promo = ifAdmitted(setup->GameModeForPromoWidget, WidgetType::Promo);
    switch (setup->WidgetProviderMode) {
        case WidgetProviderMode::ForcePromo:
            return promo;
        case WidgetProviderMode::ForceProgress:
            return progress;
        case WidgetProviderMode::CheckGameMode:
            // Progress wins where both are admitted; promo is the fallback.
            return progress == WidgetType::None ? promo : progress;
        case WidgetProviderMode::CheckEventProgress:
            // There is no fallback here: an event with progress whose progress widget isn't
            // admitted gets `None`, even if promo is.
            return eventHasProgress ? progress : promo;
    }
    return WidgetType::None;
}

}  // namespace quillora::widgets
