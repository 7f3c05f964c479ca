/*
 * Holds the running height and the steps that layout calculators share. The height starts at the
 * top of the layout and sinks with each band or space, so the order of the calls is the order on
 * the screen. The results gather in Layout, which the caller takes when all steps are done.
 */
#pragma once

#include "screens/board/layout/GameScreenLayoutConfig.h"
#include "screens/board/layout/LayoutBuildStrategies.h"

namespace quillora::board {

/// One pass down the screen: each step places a band below the one before and writes its rectangles.
class GameScreenLayoutCalculatorBase {
public:
    explicit GameScreenLayoutCalculatorBase(const GameScreenLayoutBuildStrategySetup& setup)
        : _setup(setup),
          _width(setup.LayoutWidth),
          _centerX(setup.LayoutWidth / 2),
          _currentBuildHeight(setup.LayoutHeight) {
        Layout.GridSize = setup.GridSize;
        Layout.LayoutRect = {0, 0, setup.LayoutWidth, setup.LayoutHeight};
    }

    void ApplySpace(float height) { _currentBuildHeight -= height; }

    void ApplyNavigationPanel() {
        using Config = GameScreenLayoutConfig;
        const LayoutRect row = TakeBand(Config::NavigationPanelHeight);
        Layout.BackButtonRect = PartOf(row, 0, Config::BackButtonWidth);
        Layout.SettingsButtonRect = PartOf(row, _width - Config::SettingsButtonWidth, Config::SettingsButtonWidth);
        // The logo starts at the top of the row but has its own height, so it need not end where
        // the row does.
        Layout.GameLogoRect = {_centerX - Config::GameLogoWidth / 2, row.y, Config::GameLogoWidth,
                               Config::GameLogoHeight};
    }

    GameScreenLayoutData Layout;

protected:
    /// As wide as the layout.
    LayoutRect TakeBand(float height) {
        // At a current height of 800, a band of 60 covers 800 down to 740, and the next one starts
        // at 740.
        const LayoutRect band{0, _currentBuildHeight, _width, height};
        _currentBuildHeight -= height;
        return band;
    }
    static LayoutRect PartOf(LayoutRect band, float x, float width) { return {x, band.y, width, band.height}; }

    /// Square cells from the grid's top left corner.
    void SetGrid(LayoutRect grid, float cell) {
        Layout.GridRect = grid;
        // Rows are the outer loop because cells are looked up at columns * Y + X.
        for (int row = 0; row < _setup.GridSize.y; ++row)
            for (int column = 0; column < _setup.GridSize.x; ++column)
                Layout.CellRects.push_back({grid.x + cell * column, grid.y - cell * row, cell, cell});
    }

    const GameScreenLayoutBuildStrategySetup _setup;
    const float _width, _centerX;
    float _currentBuildHeight;
};

}  // namespace quillora::board
