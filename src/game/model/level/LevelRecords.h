#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "storage/record/Record.h"

// A level file is a bundle with two of these records: a LevelBundleRecord under `levelBundleName`, and under the name
// that it gives a LevelBundleDataRecord.
namespace quillora::game {

inline constexpr char levelBundleName[] = "assets/data/levelbundle.asset";

/// Where the word of a clue begins, seen from its cell.
enum class HintDirection : std::uint8_t { Undefined, Right, Bottom, Both };

struct LevelBundleRecord {
    std::int32_t Width = 0, Height = 0;  ///< in cells
    std::string LevelBundleDataPath;

    static constexpr auto record =
        describe(ContainerId{101}, ClassId{101}, "LevelBundle", field<1>(&LevelBundleRecord::Width),
                 field<2>(&LevelBundleRecord::Height), field<3>(&LevelBundleRecord::LevelBundleDataPath));
};

/// A letter, a clue, a picture as a clue, two clues or, with none of these, an unused cell.
struct LevelCellRecord {
    char16_t Letter = 0;
    HintDirection Direction = HintDirection::Undefined;
    std::string Text;         ///< the clue; of two, the one whose word begins to the right
    std::string TextOfBelow;  ///< the second clue
    std::string Icon;         ///< name of the picture in the level file

    static constexpr auto record = describe(ClassId{103}, "LevelCell", field<1>(&LevelCellRecord::Letter),
                                            field<2>(&LevelCellRecord::Direction), field<3>(&LevelCellRecord::Text),
                                            field<4>(&LevelCellRecord::TextOfBelow), field<5>(&LevelCellRecord::Icon));
};

struct PrefilledDataRecord {
    std::uint8_t Difficulty = 0;
    std::vector<std::uint16_t> PrefilledCells;  ///< the letters that start open, each as row * 256 + column

    static constexpr auto record = describe(ClassId{104}, "PrefilledData", field<1>(&PrefilledDataRecord::Difficulty),
                                            storage::array<2>(&PrefilledDataRecord::PrefilledCells));
};

struct LevelBundleDataRecord {
    std::vector<LevelCellRecord> Cells;  ///< row by row, without the corner cell
    std::vector<PrefilledDataRecord> PrefilledVariants;

    static constexpr auto record =
        describe(ContainerId{102}, ClassId{102}, "LevelBundleData", storage::array<1>(&LevelBundleDataRecord::Cells),
                 storage::array<2>(&LevelBundleDataRecord::PrefilledVariants));
};

}  // namespace quillora::game
