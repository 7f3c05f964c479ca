#pragma once

#include <optional>
#include <vector>

#include "engine/base/Reflect.h"

namespace quillora::widgets {

enum class WidgetProviderMode { ForcePromo, ForceProgress, CheckGameMode, CheckEventProgress };
ENUM_NAMES(WidgetProviderMode, ForcePromo, ForceProgress, CheckGameMode, CheckEventProgress)

/// How a module offers its widgets in one of its modes.
struct NimboWidgetSetup {
    /// No list admits every game mode, an empty one none.
    using GameModes = std::optional<std::vector<int>>;

    int SetupMode = 0;  ///< a module takes the first set-up with its own mode
    GameModes GameModeForProgressWidget, GameModeForPromoWidget;
    widgets::WidgetProviderMode WidgetProviderMode = widgets::WidgetProviderMode::ForcePromo;
    bool EnableRewardedForWalletWidget = false;

    REFLECT(NimboWidgetSetup, (), SetupMode, GameModeForProgressWidget, GameModeForPromoWidget, WidgetProviderMode,
            EnableRewardedForWalletWidget)
};

struct WidgetSelectionHelper {
    enum class WidgetType { None, Progress, Promo };

    /// Which widget an item of a module gets after a game of that mode. The set-up may be missing.
    static WidgetType GetWidgetType(const NimboWidgetSetup* setup, int gameMode, bool eventHasProgress);
};

}  // namespace quillora::widgets
