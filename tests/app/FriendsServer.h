/*
 * Lets a test play a multiplayer game with no friend at the other end. StartGame() gives the
 * running GameController a strategy for that mode and then requests a game; the session gets its
 * gameplay controller from here. A swap request is only stored, so the test decides when the reply
 * comes by calling Answer itself.
 */
#pragma once

#include "Helps.h"
#include "game/flow/DefaultGameStrategy.h"
#include "game/flow/GameController.h"
#include "screens/session/IMultiplayerManager.h"
#include "screens/session/turns/SinglePlayerGameplayController.h"

/// Stands in for the module of games with friends, for as long as it lives. The computer plays the friend.
class FriendsServer : public engine::Tracked, public quillora::session::IMultiplayerManager {
public:
    /// From the main menu.
    void StartGame() {
        const auto controller = quillora::core::ProjectContext::GetInstance<quillora::game::GameController>();
        controller->AddStrategy(std::make_unique<Strategy>(*controller));
        controller->RequestGameStart(quillora::game::GameMode::Multiplayer, "friends", std::nullopt, false);
    }

    std::unique_ptr<quillora::session::BaseGameplayController> CreateGameplayController() override {
        return std::make_unique<quillora::session::SinglePlayerGameplayController>();
    }
    void RequestGameSwap(const std::string&, const std::string&, const std::u16string& letters,
                         std::function<void(SwapAnswer)> answer) override {
        Letters = letters;
        Answer = answer;
    }
    engine::Event<>& RequestCommandSuccessEvent() override { return Succeeded; }
    void HideNotificationToast() override {}

    engine::Event<> Succeeded;
    // Of the last swap.
    std::u16string Letters;
    // Empty until a swap has been requested; calling it before that throws std::bad_function_call.
    std::function<void(SwapAnswer)> Answer;

private:
    struct Strategy : quillora::game::DefaultGameStrategy {
        using DefaultGameStrategy::DefaultGameStrategy;
        quillora::game::GameMode GameMode() const override { return quillora::game::GameMode::Multiplayer; }
        std::string GetRoomId() const override { return "room"; }
    };

    // Declared last, so that it is destroyed first and the binding is gone before the members
    // above are.
    const Module<IMultiplayerManager> _module{*this};
};
