#pragma once

#include <map>
#include <optional>

#include "engine/base/Event.h"
#include "engine/base/Math.h"
#include "game/model/GameTypes.h"
#include "ui/widgets/WidgetData.h"

namespace quillora::ui {
class IWindowController;
}

namespace quillora::game {

enum class WinScreenButton { None, Button1WithLevelNumber, Button2, Button3WithoutBackground };
ENUM_NAMES(WinScreenButton, None, Button1WithLevelNumber, Button2, Button3WithoutBackground)

/// The colours of the game-end window. A live event brings its own.
struct EventWinScreenData {
    engine::Color GradientTop, GradientCenter, GradientBottom, OverlayTop, OverlayBottom, ButtonFill, Shadow;
};

using WinScreenSubscribeDelegate = std::function<void(const widgets::WidgetTerminationRequestDelegate&)>;

/// What the game-end window is opened with.
struct WinScreenSettings {
    enum class WindowType { Win, Lose, Tie };

    int UserScore = 0, OpponentScore = 0;
    std::string UserName, OpponentName;  ///< empty when the game has no names
    game::GameMode GameMode = game::GameMode::Default;
    bool IsInterstitial = false;                            ///< one may be shown before the window's content
    std::vector<widgets::NimboWidgetDataPair> WidgetPairs;  ///< in the order they are shown
    std::optional<EventWinScreenData> EventData;            ///< none: the template's colours
    std::function<void(ui::IWindowController&, WinScreenButton)> OnButtonClick;
    std::map<WinScreenButton, std::string> ButtonSettings;  ///< the key of each label; other buttons are hidden
    /// Connect the window to the modules that take their widgets back; may be none.
    WinScreenSubscribeDelegate InternalSubscribe, InternalUnsubscribe;

    WindowType Type() const {
        if (UserScore == OpponentScore) return WindowType::Tie;
        return UserScore > OpponentScore ? WindowType::Win : WindowType::Lose;
    }
};

}  // namespace quillora::game
