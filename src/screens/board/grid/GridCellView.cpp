/*
 * Moves a letter cell between reset, empty and filled, and runs its hint mark and drop highlight.
 * The view keeps the flags, while its content holds the pooled letter and the hint animator. Init
 * must come first, as it hands the content the dependencies from which letters are later drawn.
 * Both the empty and the filled state start from DisableAll, so nothing of the former state is
 * carried over.
 */
#include "screens/board/grid/GridCellView.h"

#include "engine/motion/Tween.h"
#include "screens/board/pools/GameViewPools.h"
#include "ui/kit/DesignConstants.h"

namespace quillora::board {

using kit::DesignConstants::MainCurve_25_01_25_1;

void CellViewContent::Initialize(BoardDependencies& dependencies, game::GridPosition position) {
    _dependencies = &dependencies;
    const game::CellConfigData* cell = dependencies.GameInstance->LevelConfig().GetCell(position);
    // A missing cell and one whose letter is 0 are treated alike: the unused picture shows, and
    // the cell can't count as given even if it is marked as prefilled.
    const bool hasLetter = cell && cell->Letter != 0;
    _isGiven = hasLetter && cell->IsPreFilled;
    _hollow->setActive(hasLetter);
    _unused->setActive(!hasLetter);
    _autoScale->Apply();
    _cellHintAnimator->Initialize(dependencies, position);
}

FilledCellState& CellViewContent::SetupFilledState() {
    // Gives back the letter still held before the reference is overwritten; otherwise that one
    // would never return to its pool.
    ReleaseFilledState();
    _filledState = &_dependencies->PoolsContainer->CellFilledStatePool().Get(object());
    _filledState->Init(*_dependencies, _isGiven);
    return *_filledState;
}

void CellViewContent::ReleaseFilledState() {
    if (!_filledState) return;
    _filledState->Disable();
    _dependencies->PoolsContainer->CellFilledStatePool().ReleaseHeld(_filledState);
}

void GridCellView::Init(BoardDependencies& dependencies, game::GridPosition position) {
    _gridPosition = position;
    _highlightImage->setAlpha(0);
    _highlightImage->object().setActive(false);
    _content->Initialize(dependencies, position);
}

const engine::Label* GridCellView::Letter() const {
    const auto* filled = _content->FilledState();
    return filled ? &filled->Letter() : nullptr;
}

void GridCellView::DisableAll() {
    _canPlaceLetter = _isHint = false;
    _content->HintAnimator().Clear();
    _content->ReleaseFilledState();
}

void GridCellView::ApplyEmptyState() {
    DisableAll();
    // Must follow the reset, which has just cleared this flag. A filled cell leaves it cleared.
    _canPlaceLetter = true;
}

void GridCellView::ApplyFilledState(const std::string& letter, bool animated) {
    DisableAll();
    _content->SetupFilledState().Apply(letter, animated);
}

void GridCellView::AnimateWordCompleted(float delay) {
    if (auto* filled = _content->FilledState()) filled->AnimateWordCompleted(delay);
}

void GridCellView::SetIsLastMove(bool isLastMove) {
    if (auto* filled = _content->FilledState()) filled->SetIsLastMove(isLastMove);
}

void GridCellView::AppearAsHint(bool silent) {
    // The flag makes a repeated call do nothing, so a running mark isn't started anew.
    if (!std::exchange(_isHint, true)) _content->HintAnimator().AppearAsHint(silent);
}

void GridCellView::HideHintVisual() {
    if (std::exchange(_isHint, false)) _content->HintAnimator().HideHintVisual();
}

void GridCellView::ShowHighlight() {
    _highlightImage->object().setActive(true);
    _highlightTween.play(fade(_highlightImage, 1).over(_showHighlightDuration).ease(MainCurve_25_01_25_1));
}

void GridCellView::HideHighlight() {
    // The image stays active through the delay and the fade, and is switched off only at the end.
    _highlightTween.play(fade(_highlightImage, 0)
                             .over(_hideHighlightDuration)
                             .after(_hideHighlightDelay)
                             .ease(MainCurve_25_01_25_1)
                             .onCompleted([this] { _highlightImage->object().setActive(false); }));
}

}  // namespace quillora::board
