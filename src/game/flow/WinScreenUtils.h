#pragma once

#include "game/flow/WinScreenSettings.h"

namespace quillora::game {

/// What the openers of the game-end window put into its settings.
struct WinScreenUtils {
    /// The wallet, the tournament's, and then those of the live events by their kind.
    static std::vector<widgets::NimboWidgetDataPair> GetWidgets(GameMode gameMode);
    /// The colours of a game that belongs to no event.
    static EventWinScreenData GetEventData();
};

}  // namespace quillora::game
