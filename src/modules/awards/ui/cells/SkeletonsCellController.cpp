/*
 * Colours a cell's placeholders and moves them between three looks: shapes with a sweeping
 * highlight, still shapes with the no-wifi icon, and nothing.
 */
#include "modules/awards/ui/cells/SkeletonsCellController.h"

#include "engine/motion/Tween.h"
#include "modules/awards/ui/Palette.h"

namespace quillora::awards {

void SkeletonsCellController::Activate() {
    _noWifiIcon->setColor(Palette::awards_cell_no_wifi);
    for (const auto& piece : _skeletons) {
        piece->Background->setColor(Palette::awards_cell_skeleton);
        piece->ImgMove->setColor(Palette::awards_cell_skeleton_light);
    }
}

void SkeletonsCellController::SetState(StubCellState state) {
    // Stores the new state and compares the old one in a single step; setting `Loading` twice does
    // not restart the sweeps.
    if (std::exchange(_currentState, state) == state) return;
    _noWifiIcon->setEnabled(state == StubCellState::NoWifi);
    // `NoWifi` keeps the grey shapes standing without their highlight, while `Off` and `None`
    // clear them fully.
    state == StubCellState::Loading ? StartSweeps() : StopSweeps(state != StubCellState::NoWifi);
}

void SkeletonsCellController::StartSweeps() {
    engine::Sequence sweeps = engine::sequence();
    for (const auto& piece : _skeletons) {
        piece->Activate();
        // Each sweep starts at its own delay within one sequence that repeats as a whole, so the
        // pieces keep their distance in time.
        sweeps.insert(piece->Delay, engine::moveX(piece->ImgMove, piece->To).from(piece->From).over(piece->Duration));
    }
    _skeletonSequence.play(sweeps.forever());
}

void SkeletonsCellController::StopSweeps(bool fully) {
    _skeletonSequence.stop();
    for (const auto& piece : _skeletons) piece->Deactivate(fully);
}

}  // namespace quillora::awards
