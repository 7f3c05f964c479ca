#pragma once

#include "engine/base/Ref.h"
#include "game/model/bots/MatchResults.h"
#include "game/model/config/BalanceConfig.h"

namespace quillora::game {

constexpr BotType GetDecreasedValue(BotType type) {
    return type == BotType::Hard || type == BotType::Custom ? BotType::Medium : BotType::Easy;
}
constexpr BotType GetIncreasedValue(BotType type) {
    return type == BotType::Hard || type == BotType::Medium ? BotType::Hard : BotType::Medium;
}

/// What the player has reached in the current language.
class IOpponentProgress {
public:
    virtual ~IOpponentProgress() = default;
    virtual std::vector<MatchResult> MatchResults() const = 0;  ///< of all completed games, the latest last
    virtual BotType CurrentBotType() const = 0;                 ///< the opponent of the next game
    virtual void SetCurrentBotType(BotType type) = 0;
    /// Writes it when something has changed, or always.
    virtual void Save(bool force) = 0;
};

/// Chooses the opponent of the next game by the latest results.
class BotDifficultyUpdateCommand {
public:
    BotDifficultyUpdateCommand(IOpponentProgress& progress, BotType lastGameBotType,
                               const BotDifficultyAdjustmentConfig& adjustment)
        : _progress(progress), _lastGameBotType(lastGameBotType), _adjustment(adjustment) {}

    /// After the result of the last game has been added.
    void Execute();

private:
    IOpponentProgress& _progress;
    const BotType _lastGameBotType;
    const BotDifficultyAdjustmentConfig _adjustment;
};

struct BotDifficultyProvider {
    /// The same choice for given results, when nobody knows whom the player met last.
    static BotType GetCurrentBotType(std::span<const MatchResult> matchResults, BotType currentBotType,
                                     const BotDifficultyAdjustmentConfig& adjustment);
};

}  // namespace quillora::game
