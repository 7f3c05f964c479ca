/*
 * Turns a drawing of a grid into a game that can be played in a test. LevelData makes the level's
 * record, Setup puts it into a complete setup with default balance and a medium bot, and Moves
 * reads the right letters back from the running game. GameTest supplies the application that such
 * a game needs, built anew for each test, so each one starts from the same seed.
 */
#pragma once

#include <gtest/gtest.h>

#include "core/extensions/Unicode.h"
#include "engine/app/Application.h"
#include "game/model/GameInstance.h"

namespace quillora::game::test {

/// The grid as it is drawn, with "#" for clue cells, small letters for those given and capitals for those to be found.
inline LevelBundleDataRecord LevelData(const std::vector<std::u16string>& rows) {
    LevelBundleDataRecord data;
    // Despite its name, PrefilledCells takes the cells that the player has to fill.
    auto& open = data.PrefilledVariants.emplace_back().PrefilledCells;
    for (int y = 0; y < static_cast<int>(rows.size()); ++y)
        for (int x = 0; x < static_cast<int>(rows[y].size()); ++x) {
            const char16_t drawn = rows[y][x];
            const bool isOpen = drawn >= u'A' && drawn <= u'Z';
            if (isOpen) open.push_back(GridPosition(x, y).Encoded());
            // The record has no entry for the top left cell, so a 5 by 4 drawing gives 19 cells
            // and should start with a clue. Small letters are 32 above their capitals: 'o' is 111
            // and becomes 79, 'O'.
            if (x || y) data.Cells.push_back({.Letter = drawn == u'#' ? u'\0' : isOpen ? drawn : char16_t(drawn - 32)});
        }
    return data;
}

inline GameInstanceSetup Setup(const std::vector<std::u16string>& rows) {
    GameInstanceSetup setup;
    // The first row sets the width, so a drawing needs at least one row and rows of equal length.
    const engine::Vec2i size{static_cast<int>(rows[0].size()), static_cast<int>(rows.size())};
    setup.LevelConfig = std::make_shared<LevelConfig>(kelda::vexa::VexaLevel{1, 1, 0}, 1, size, LevelData(rows), "1");
    setup.BalanceConfig = std::make_shared<BalanceConfig>(BalanceConfig::CreateDefault());
    setup.BotConfig = setup.BalanceConfig->BotsConfig->GetBotConfig(BotType::Medium);
    return setup;
}

/// Lets the game draw its chance from the same numbers each time.
class GameTest : public testing::Test {
protected:
    static engine::ApplicationSettings Seeded() {
        engine::ApplicationSettings settings;
        settings.seed = 1;
        return settings;
    }
    engine::Application _app{Seeded()};
};

inline std::vector<LetterMove> Moves(const GameInstance& game, std::initializer_list<std::pair<int, int>> cells) {
    std::vector<LetterMove> moves;
    for (const auto& [x, y] : cells)
        moves.push_back({game.Grid[GridPosition(x, y)].CorrectLetter, -1, GridPosition(x, y)});
    return moves;
}

}  // namespace quillora::game::test
