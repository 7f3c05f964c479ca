/*
 * Turns the server's flat field and its letter codes into grid positions and text; values that
 * don't fit are skipped or blanked, not reported.
 */
#include "app/modules/multiplayer/Converter.h"

namespace quillora::app {

using multiplayer::GameState;

std::vector<game::GridPosition> Converter::GetFilledCells(const GameState& state) {
    std::vector<game::GridPosition> cells;
    // The smaller bound guards against a field shorter than its stated size, and a Width of 0
    // never reaches the division. With a Width of 5, index 7 becomes (2, 1).
    for (std::size_t i = 0; i < std::min(state.Field.size(), std::size_t(state.Width) * state.Height); ++i)
        if (state.Field[i] != GameState::EmptyCell && state.Field[i] != GameState::BlockedCell)
            cells.emplace_back(static_cast<int>(i) % state.Width, static_cast<int>(i) / state.Width);
    return cells;
}

std::u16string Converter::GetHand(const GameState& state, game::PlayerType player) {
    const auto& codes = player == game::PlayerType::User ? state.Hand : state.OpponentHand;
    std::u16string hand;
    for (const std::int32_t code : codes) {
        // The code must fit in one UTF-16 unit and be no surrogate: 0x41 is kept, while 0, 0xd800
        // and 0x10000 become u'\0'. The places after it keep their index.
        const bool isLetter = code > 0 && code <= 0xffff && (code < 0xd800 || code > 0xdfff);
        hand += isLetter ? static_cast<char16_t>(code) : u'\0';
    }
    return hand;
}

}  // namespace quillora::app
