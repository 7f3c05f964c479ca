#pragma once

#include "game_data/saves/LocalDataManagerBase.h"

namespace quillora::game {

struct ConsumableItemsData {
    std::uint8_t Hints = 0, Swaps = 0;

    std::string ToString() const { return fmt::format("ConsumableItemsData(Hints={}, Swaps={})", Hints, Swaps); }

    static constexpr auto record =
        describe(ContainerId{12}, ClassId{23}, "ConsumableItemsData", field<1>(&ConsumableItemsData::Hints),
                 field<2>(&ConsumableItemsData::Swaps));
};

/// What the player owns and can use up.
class ConsumableItemsDataManager : public LocalDataManagerBase<ConsumableItemsData> {
public:
    std::uint8_t Hints() const { return Data().Hints; }
    void SetHints(std::uint8_t hints) { Change(&ConsumableItemsData::Hints, hints); }
    std::uint8_t Swaps() const { return Data().Swaps; }
    void SetSwaps(std::uint8_t swaps) { Change(&ConsumableItemsData::Swaps, swaps); }
};

}  // namespace quillora::game
