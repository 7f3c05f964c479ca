/*
 * Runs the lesson on the first hint as one routine. While touches are locked, the letters fly back
 * to the hand; then the screen darkens except for the hinted cells, the hand and the hint button,
 * and a tooltip points at one cell. Slots without a hint stay disabled during the wait for the
 * player's move. Hiding removes the holes at once, but gives back slots, tiles and banner only
 * after a delay.
 */
#include "screens/session/tutorial/HintMoveTutorial.h"

#include "core/extensions/Delays.h"
#include "screens/board/clues/HintsEnlarger.h"
#include "screens/board/grid/GridCellView.h"
#include "screens/board/grid/GridView.h"
#include "screens/board/input/GameWindowButtonsContainer.h"
#include "screens/board/tiles/DraggableLetter.h"
#include "screens/board/tiles/LetterSlot.h"
#include "screens/board/tiles/UserLetterHandBehaviour.h"
#include "screens/session/GameInstanceDependencies.h"
#include "shell/ads/DudurazarAdsManager.h"

namespace quillora::session {

namespace {

using game::GridPosition;

constexpr std::string_view Screen = "hint";
constexpr float StartDelay = 0.1f, TilesReturnDuration = 0.65f;
/// The tooltip points at the hinted cell that is nearest to this one, near the thumb.
constexpr GridPosition TooltipCell{5, 6};

}  // namespace

void HintMoveTutorial::InitInternal() {
    _highlights.Initialize(Dependencies());
}

void HintMoveTutorial::ShowInternal() {
    // Kept in a member, not in the routine, because the banner must stay away until RestoreBoard,
    // which runs after the routine has ended.
    _withoutBanner = Dependencies().AdsManager->KeepBannerAway();
    start(Explain());
    SendDisplay(Screen);
}

engine::Routine HintMoveTutorial::Explain() {
    // Declared first and so destroyed last: the holds and guards below are released before it, on
    // the early return too.
    const auto shown = HideAtEnd();
    auto deaf = ScreenLocker->Hold();
    co_await engine::seconds(StartDelay);
    co_await Dependencies().ResetZoom();
    Dependencies().UserLetterHandBehaviour->ReturnAllLettersToHand(board::HandReturnAnimationType::Fly);
    // The letters need this time to land; only then are the hand's tiles raised and its highlight
    // measured.
    co_await engine::seconds(TilesReturnDuration);

    std::vector<GridPosition> hintedCells;
    for (const auto& slot : Dependencies().GridView->LetterSlots()) {
        slot->IsEnabled = slot->CellView().IsHint();
        if (slot->IsEnabled) hintedCells.push_back(slot->GridPosition());
    }
    // With no cell to go to, the player could never end it.
    if (hintedCells.empty()) co_return;

    Visual().BlackoutController().ShowBlackout();
    AddHighlights(hintedCells);
    for (const auto& tile : Hand()) tile->ApplyTutorialLayer();
    // With hinted cells (1, 2) and (6, 8) the second is taken, being nearer to (5, 6). On a tie
    // the first in slot order wins. The range must not be empty, which the return above ensures.
    const GridPosition nearest =
        std::ranges::min(hintedCells, {}, [](GridPosition cell) { return GridPosition::Distance(cell, TooltipCell); });
    Visual().Tooltip().Show([this, nearest] { return Layout().GetCellRectOnLayout(nearest); },
                            TutorialTooltipType::HintMove);
    const auto buttons = Dependencies().ButtonsContainer->Hold();
    _hintsEnlarger->Disable();
    // Bound to the routine's scope, so the enlarger comes back when the routine's locals are
    // destroyed.
    const engine::AtEnd enlarger([this] { _hintsEnlarger->Enable(); });

    // Touches are let through only now that the overlay stands; the wait below would never end
    // with the lock still held.
    deaf.end();
    co_await WaitForPlayerMove(true, Hand());
    SendAction(Screen);
}

void HintMoveTutorial::AddHighlights(std::span<const GridPosition> hintedCells) {
    TutorialBlackoutController& blackout = Visual().BlackoutController();
    for (const GridPosition cell : hintedCells)
        _shapes.push_back(blackout.AddShape([this, cell] { return CellHighlight(cell); }));

    _shapes.push_back(blackout.AddShape([this] {
        const HintMoveHighlights& look = _highlights.Data();
        engine::Insets margin = look.HandHighlightMargin;
        // Inset takes a positive margin off a side, so the negated one moves the lower edge
        // outwards: 12 lets the hole reach 12 further down.
        margin.bottom = -margin.bottom;
        return TutorialShapeSetup{GetHandHighlight().Inset(margin), look.HandHighlightCornerRadius};
    }));

    _shapes.push_back(blackout.AddShape([this] {
        const HintMoveHighlights& look = _highlights.Data();
        const board::LayoutRect button = GetHintButtonRect();
        // Follows the button's present size: 120 wide where the layout says 100 gives 1.2, and
        // radii of 40 and 10 then make a diameter of 60.
        const float scale = button.width / Layout().HintButtonRect.width;
        const float diameter = scale * (look.HintButtonHighlightRadius + look.HintButtonExtraRadius);
        const engine::Vec2 center = button.Center() + engine::Vec2(-look.HintButtonOffset.x, look.HintButtonOffset.y);
        // The rectangle starts at its top left corner with y pointing up, hence minus for x and
        // plus for y.
        return TutorialShapeSetup{.Rect = {center.x - diameter / 2, center.y + diameter / 2, diameter, diameter},
                                  .ShapeType = ShapeType::Circle};
    }));
}

TutorialShapeSetup HintMoveTutorial::CellHighlight(GridPosition cell) const {
    const HintMoveHighlights& look = _highlights.Data();
    board::LayoutRect hole = Layout().GetCellRectOnLayout(cell);
    hole.x -= look.HighlightCellOffset.x;
    hole.y += look.HighlightCellOffset.y;
    // The last column has a padding of its own, and the last row gets none below: in a grid 11
    // wide, column 9 takes the normal padding and column 10 that of the edge.
    hole.width += cell.X + 1 < Layout().GridSize.x ? look.HighlightPaddingRightNormal : look.HighlightPaddingRightEdge;
    if (cell.Y + 1 < Layout().GridSize.y) hole.height += look.HighlightPaddingBottomNormal;
    return {hole, look.HighlightCornerRadius};
}

void HintMoveTutorial::HideInternal() {
    stopRoutines();
    // The list is emptied as it is read, so hiding again removes no hole twice.
    for (const int shape : std::exchange(_shapes, {})) Visual().BlackoutController().RemoveShape(shape);
    Visual().BlackoutController().HideBlackout();
    extensions::InvokeAction(*this, [this] { RestoreBoard(); }, RestoreDelay, true);
}

void HintMoveTutorial::RestoreBoard() {
    _withoutBanner.end();
    for (const auto& slot : Dependencies().GridView->LetterSlots()) slot->IsEnabled = true;
    for (const auto& tile : Hand()) tile->RemoveTutorialLayer();
}

}  // namespace quillora::session
