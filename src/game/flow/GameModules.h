#pragma once

#include <optional>
#include <vector>

#include "engine/base/Event.h"
#include "game/model/GameTypes.h"
#include "ui/framework/transitions/IWindowTransition.h"
#include "ui/widgets/WidgetData.h"

namespace quillora::game {

// What the strategies ask of modules. The game runs without any of them.

class IGameTournaments {
public:
    virtual ~IGameTournaments() = default;
    virtual bool IsTournamentActive() const = 0;
    virtual void OpenLeaderboard(std::function<void()> completed, ui::WindowTransition transition) = 0;
    /// With the user's score.
    virtual void LevelCompleted(int points) = 0;
    /// Its progress or its promotion.
    virtual std::optional<widgets::NimboWidgetDataPair> GetWinScreenWidget(GameMode gameMode) = 0;

    REFLECT(IGameTournaments, ())
};

class IGameLiveEvents {
public:
    virtual ~IGameLiveEvents() = default;
    /// Of the event that is being played; answers false when there is none.
    virtual void OpenEventScreen(const std::string& placement, std::function<void(bool)> answer) = 0;
    /// An event wants its widget taken off the screen.
    virtual engine::Event<const widgets::NimboWidgetId&>& WidgetTerminationRequest() = 0;
    virtual std::vector<widgets::NimboWidgetDataPair> GetWinScreenWidgetsList(GameMode gameMode) = 0;
    /// What an event plays before the game-end window. Calls back at its end, or at once when there is nothing.
    virtual bool TryShowPreWinScreenAnimation(std::function<void()> callback) = 0;

    REFLECT(IGameLiveEvents, ())
};

class IWalletsWidgetProvider {
public:
    virtual ~IWalletsWidgetProvider() = default;
    /// None while all wallets are empty.
    virtual std::optional<widgets::NimboWidgetDataPair> TryGetWidget(GameMode gameMode) = 0;

    REFLECT(IWalletsWidgetProvider, ())
};

}  // namespace quillora::game
