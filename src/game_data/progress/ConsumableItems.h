/*
 * Saves how many hints and swaps the player has, each in a single byte. The setters take an int
 * and bring it into range before they store it.
 */
#pragma once

#include "game_data/saves/LocalDataManagerBase.h"

namespace quillora::game {

struct ConsumableItemsData {
    std::uint8_t Hints = 0, Swaps = 0;

    /// What doesn't fit stops at the nearest count that does.
    static std::uint8_t ToCount(int count) { return static_cast<std::uint8_t>(std::clamp(count, 0, 255)); }

    std::string ToString() const { return fmt::format("ConsumableItemsData(Hints={}, Swaps={})", Hints, Swaps); }

    static constexpr auto record =
        describe(ContainerId{12}, ClassId{23}, "ConsumableItemsData", field<1>(&ConsumableItemsData::Hints),
                 field<2>(&ConsumableItemsData::Swaps));
};

/// What the player owns and can use up.
class ConsumableItemsDataManager : public LocalDataManagerBase<ConsumableItemsData> {
public:
    std::uint8_t Hints() const { return Data().Hints; }
    // Clamping comes before narrowing: 300 is kept as 255, where a plain cast would give 44, and
    // -1 becomes 0.
    void SetHints(int hints) { Change(&ConsumableItemsData::Hints, ConsumableItemsData::ToCount(hints)); }
    std::uint8_t Swaps() const { return Data().Swaps; }
    void SetSwaps(int swaps) { Change(&ConsumableItemsData::Swaps, ConsumableItemsData::ToCount(swaps)); }
};

}  // namespace quillora::game
