#pragma once

#include <utility>

#include "game/model/config/BalanceConfig.h"

namespace quillora::game {

/// The computer as the opponent of one game.
class BotData {
public:
    explicit BotData(const BotConfig& botConfig) : _botConfig(botConfig) {}

    BotType Type() const { return _botConfig.Difficulty; }
    /// What its moves should score, as parts of the best move.
    std::pair<float, float> MovePercentageRange() const {
        if (Type() == BotType::Custom) return {0.5f, 0.5f};
        return {static_cast<float>(_botConfig.BestScorePercentMin) / 100,
                static_cast<float>(_botConfig.BestScorePercentMax) / 100};
    }

private:
    const BotConfig _botConfig;
};

}  // namespace quillora::game
