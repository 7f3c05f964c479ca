#pragma once

#include <map>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Event.h"
#include "screens/board/styles/StyledSettings.h"

namespace quillora::board {

class GridStaticCellsBuilder;

/// The colours of the clue cells in one style.
struct HintBackgroundStyleSettings {
    engine::Color DefaultColor;  ///< without a palette
    std::vector<engine::Color> ColorsPool;
    int ZeroCellColorIndex = 0;
    int FirstRowStartIndex = 0, FirstColumnStartIndex = 0;

    /// Of the grid's corner; the default colour when its index is outside the palette.
    engine::Color ZeroCellColor() const;

    REFLECT(HintBackgroundStyleSettings, (), DefaultColor, ColorsPool, ZeroCellColorIndex, FirstRowStartIndex,
            FirstColumnStartIndex)
};

class HintBackgroundStylesConfig : public engine::Settings {
public:
    const HintBackgroundStyleSettings& GetStyleSettings(GameWindowStyle style) const { return _styles.GetData(style); }

private:
    StyledObjectSettings<HintBackgroundStyleSettings> _styles;

    REFLECT(HintBackgroundStylesConfig, (engine::Settings), _styles)
};

/// The first row and column walk through the palette; inner clues differ from those around them as far as it reaches.
class GridHintsBackgroundColorProvider {
public:
    /// By encoded position.
    using Colors = std::map<std::uint16_t, engine::Color>;

    GridHintsBackgroundColorProvider(const HintBackgroundStyleSettings& settings, engine::Vec2i gridSize)
        : _styleSettings(settings), _gridSize(gridSize) {}

    /// For the whole first row and column, and for these inner clues.
    Colors GetColors(const std::vector<game::GridPosition>& hintPositions) const;

private:
    std::vector<int> Walk(int length, int startIndex) const;
    engine::Color ColorAt(int index) const;

    const HintBackgroundStyleSettings& _styleSettings;
    engine::Vec2i _gridSize;
};

/// Colours all clues whenever a style is applied.
class HintBackgroundsController : public engine::Component {
public:
    void Initialize(BoardDependencies& dependencies);
    void Dispose();
    void UpdateBackgrounds();

private:
    engine::Ref<GridStaticCellsBuilder> _gridStaticCellsBuilder;
    engine::Ref<HintBackgroundStylesConfig> _hintBackgroundStylesConfig;
    engine::Ref<BoardDependencies> _dependencies;
    engine::Subscription _styleChanges;

    REFLECT(HintBackgroundsController, (engine::Component), _gridStaticCellsBuilder, _hintBackgroundStylesConfig)
};

}  // namespace quillora::board
