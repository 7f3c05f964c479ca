#pragma once

#include <array>
#include <span>

#include "core/di/Initialize.h"
#include "game/analytics/ScreenTracker.h"
#include "game/model/GameTypes.h"
#include "game/model/analytics/GameHandledException.h"
#include "game/model/level/GridPosition.h"

namespace quillora::game {

class GameInstance;
class SaveDataManager;
struct GameInstanceAnalyticsData;

/// The numbers of finished matches and submitted moves that have an event of their own.
struct Analytics {
    static constexpr std::array<unsigned, 18> SolvedNMatches{1,   2,   3,   5,   10,  20,  30,  50,  75,
                                                             100, 150, 200, 250, 300, 350, 400, 450, 500};
    static constexpr std::array<unsigned, 6> EveryNMatches{5, 10, 30, 50, 75, 100};
    static constexpr std::array<unsigned, 10> SubmittedNMoves{1, 2, 3, 5, 10, 20, 30, 50, 75, 100};
};

/// The catalogue of the game's analytics events, one operation for each. Wherever a game is asked for, it may be none.
class DudurazarAnalytics : public core::VInitializeBase {
public:
    /// Those with an empty value are left out.
    using Extras = std::vector<std::pair<std::string, std::string>>;
    using Text = std::string_view;
    using Counters = GameInstanceAnalyticsData;

    DudurazarAnalytics();

    // Screens. The main windows need not send their own "g_screen", see `ScreenTracker`.
    void SendScreen(Text screen, Text placement, const Extras& extras = {});
    void SendToastScreen(Text screen, Text placement, Text roomId);
    void SendScreenAction(Text screen, Text action, const Extras& extras = {});
    void SendToastScreenAction(Text screen, Text action);
    void SendSettingsDisplay(Text placement);
    void SendSettingsAction(Text placement, Text action);
    void SendChangeLanguageAction(Text placement, Text locale);

    // Tutorials and hints.
    void SendTutorialDisplay(Text screen, Text locale);
    void SendTutorialAction(Text screen, Text locale);
    void SendTutorialFinish(Text locale);
    void SendHintNeeded(const GameInstance* game);
    void SendHintAdd(Text reason, const GameInstance* game);
    void SendHintAdd(Text reason, Text locale, std::uint32_t contentId, Text levelId, GameMode mode, Text roomId);
    void SendHintUse(const GameInstance* game);
    void SendTipsTapped(GridPosition position);

    // The course of a game.
    /// Attached to every later event, whoever sends it.
    void SetCommonParams(const std::string& gameId, GameMode mode, std::uint32_t gameNumber);
    void SendGameStart(Text placement, const GameInstance* game);
    void SendGameContinue(Text placement, const GameInstance* game, const Counters* counters);
    void SendGameQuit(const GameInstance* game, const Counters* counters);
    /// Both after the match has been counted; its milestones follow. The second is for a game with a friend.
    void SendGameFinish(const GameInstance* game, const Counters& counters);
    void SendGameFinish(Text locale, Text roomId, std::uint32_t levelId, int levelNumber, int userScore,
                        int opponentScore, const Counters& counters);
    void SendGameFirstMove(const GameInstance* game, const Counters& counters);
    void SendGameMistake(const GameInstance* game, const Counters& counters, int tilesPlacedThisTurn,
                         int mistakesThisTurn, Text wordsMistaken);
    /// `type` is "in" or "out".
    void SendGameZoom(const GameInstance* game, Text type, float zoomScale);
    void SendGameMove(const GameInstance* game, const Counters& counters, int tilesPlaced, int tilesPlacedRight,
                      int wordsPlaced, std::span<const std::u16string> wordsRight,
                      std::span<const std::u16string> wordsWrong, std::u16string_view tiles,
                      std::u16string_view tilesWrong);
    void SendGameMessage(Text messageType, const GameInstance* game, Text value = {});

    // Milestones, after the move or the match has been counted.
    void TryToSendSubmittedWords();
    void TryToSendMatchCompleted();

    void SendLevelsUpdateNeeded(Text fileName);
    void SendLevelsUpdateCompleted(Text fileName);

    static std::string GetAnalyticsGameMode(GameMode mode);
    /// "en_us" for "en-US".
    static std::string FormatLocaleForAnalytics(Text locale);

protected:
    void OnInitialize() override;

private:
    engine::Ref<SaveDataManager> _saveDataManager;
    ScreenTracker _screens;

    REFLECT(DudurazarAnalytics, (core::VInitializeBase))
};

}  // namespace quillora::game
