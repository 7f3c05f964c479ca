#pragma once

#include "engine/base/Math.h"
#include "engine/draw/Texture.h"
#include "game/model/level/GridPosition.h"
#include "game/model/level/LevelRecords.h"
#include "game/model/level/VexaLevel.h"

namespace engine {
class AssetSource;
}

namespace quillora::game {

/// A letter, a clue, two clues or an unused cell.
struct CellConfigData {
    GridPosition Position;
    char16_t Letter = 0;      ///< 0 for none
    bool IsPreFilled = true;  ///< the letter is shown from the start
    std::string TextHint1, TextHint2;
    int Hint1Direction = 0;  ///< the first clue's word runs to the right: 0, or down: 1
    engine::Ref<engine::Sprite> ImageHint;

    bool IsHint() const { return !TextHint1.empty() || IsImageHint(); }
    bool IsTextHint() const { return !TextHint1.empty() && TextHint2.empty(); }
    bool IsDoubleTextHint() const { return !TextHint1.empty() && !TextHint2.empty(); }
    bool IsImageHint() const { return static_cast<bool>(ImageHint); }
};

/// One playable level as its file describes it.
class LevelConfig {
public:
    /// `file` has the pictures of the clues. Throws a std::invalid_argument with the reason when the level can't be
    /// played to its end.
    LevelConfig(const kelda::vexa::VexaLevel& vexaData, std::uint8_t quality, engine::Vec2i size,
                const LevelBundleDataRecord& levelData, std::string analyticsId, engine::AssetSource* file = nullptr);

    const kelda::vexa::VexaLevel VexaData;
    const std::uint8_t Quality;  ///< of the level file that was read
    const engine::Vec2i Size;    ///< in cells
    const std::string AnalyticsId;

    std::uint32_t LevelId() const { return VexaData.LevelId; }
    std::string LevelName() const { return std::to_string(LevelId()); }

    /// Row by row, without the corner cell.
    const std::vector<CellConfigData>& Cells() const { return _cells; }
    /// None for the corner and outside the grid.
    const CellConfigData* GetCell(GridPosition position) const;
    /// How many letters the players have to find.
    int OpenCellsCount() const;

private:
    std::vector<CellConfigData> _cells;
};

}  // namespace quillora::game
