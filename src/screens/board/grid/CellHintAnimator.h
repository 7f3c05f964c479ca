/*
 * Holds one animator for each supported look and a pointer to the one in use, so that a cell can
 * change its style without being replaced. The pointer is null until Initialize and again after
 * Dispose.
 */
#pragma once

#include "screens/board/grid/StyledCellHintAnimators.h"
#include "screens/board/styles/StyledSettings.h"

namespace quillora::board {

/// Hands everything on to the animator of the window's style. Marks are put below its object.
class CellHintAnimator : public engine::Component, public ICellHintAnimator {
public:
    void Initialize(BoardDependencies& dependencies, game::GridPosition position) override;
    void AppearAsHint(bool silent) override;
    void HideHintVisual() override;
    void Clear() override;
    void Dispose() override;

private:
    // Needs the dependencies and the position, so Initialize stores both before calling it.
    void UpdateImplementation();

    DefaultCellHintAnimator _default{*this};
    ClassicBlueHintAnimator _classicBlue{*this};
    BlueHintAnimator _blue{*this};
    SandHintAnimator _sand{*this};
    // Holds the addresses of the animators above, which live as long as this component.
    const StyledObjectSettings<ICellHintAnimator*> _stylesProvider{&_default,
                                                                   {{GameWindowStyle::ClassicBlue, &_classicBlue},
                                                                    {GameWindowStyle::Blue, &_blue},
                                                                    {GameWindowStyle::Sand, &_sand}}};
    // Reflected here because _classicBlue is not; Initialize copies it over.
    ClassicBlueHintAnimator::ArrowColors _classicBlueArrows;

    engine::Ref<BoardDependencies> _dependencies;
    // Not owned: it points to one of the members above.
    ICellHintAnimator* _implementation = nullptr;
    game::GridPosition _gridPosition;
    engine::Subscription _styleChanges;

    REFLECT(CellHintAnimator, (engine::Component), _classicBlueArrows)
};

}  // namespace quillora::board
