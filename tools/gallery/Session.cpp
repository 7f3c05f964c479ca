// What cheers the player on during a game and after it.

#include "engine/base/Registration.h"
#include "engine/motion/Routine.h"
#include "screens/session/game_end/WinScreenController.h"
#include "screens/session/reactions/ReactionView.h"
#include "screens/session/turns/OpponentAvatarBubbleView.h"
#include "ui/framework/windows/WindowsManager.h"

namespace gallery {

using namespace quillora;

/// Stands beside a reaction's view and shows one type again and again.
class ReactionViewExample : public engine::Component {
    void onStarted() override { start(Repeat()); }
    engine::Routine Repeat() {
        while (true) {
            get<session::ReactionView>()->Show(*_settings->GetReaction(_reaction), nullptr);
            co_await engine::seconds(3);
        }
    }

    engine::Ref<session::ReactionSettings> _settings;
    board::ReactionType _reaction = board::ReactionType::None;

    REFLECT(ReactionViewExample, (engine::Component), _settings, _reaction)
};

/// Stands beside the dots of a friend who thinks without end.
class ThinkingExample : public engine::Component {
    void onStarted() override { get<session::OpponentAvatarBubbleView>()->StartAnimation(); }

    REFLECT(ThinkingExample, (engine::Component))
};

/// Stands beside a windows manager and opens the end of a game with a friend.
class GameEndExample : public engine::Component {
    void onStarted() override {
        auto& manager = *get<ui::WindowsManager>();
        manager.Initialize(nullptr);
        manager.Open<session::WinScreenController>(
            {.UserScore = _userScore,
             .OpponentScore = _opponentScore,
             .UserName = "Ada Reed",
             .OpponentName = "Theo",
             .GameMode = game::GameMode::Multiplayer,
             .ButtonSettings = {{game::WinScreenButton::Button2, "common_continue"}}},
            false);
    }

    int _userScore = 0, _opponentScore = 0;

    REFLECT(GameEndExample, (engine::Component), _userScore, _opponentScore)
};

const engine::Registered<ReactionViewExample> reactionViewExample;
const engine::Registered<ThinkingExample> thinkingExample;
const engine::Registered<GameEndExample> gameEndExample;

}  // namespace gallery
