/*
 * Flies the opponent's letters into the grid and hands them over to the cells.
 * ProcessMoveCoroutine borrows a pooled tile for each letter, staggers the flights through
 * StartMoveWithDelay, waits for them all, then lets the tiles fade while its callback fills the
 * cells below. Tiles go back to the pool cleared, also when the routine is stopped halfway, unless
 * the view is no longer active.
 */
#include "screens/board/moves/OpponentView.h"

#include "core/di/ProjectContext.h"
#include "engine/base/AtEnd.h"
#include "engine/motion/Tween.h"
#include "screens/board/grid/GridCellView.h"
#include "screens/board/tiles/SettleLetter.h"
#include "shell/services/SoundManager.h"
#include "ui/kit/DesignConstants.h"

namespace quillora::board {

using namespace engine;

namespace {
// FlightSeconds is also the gap between two starts, so a letter sets off when the one before it
// lands.
constexpr float FlightSeconds = 0.4f, RestSeconds = 0.3f, HideSeconds = 0.3f;
constexpr short RaisedOrder = 10;  // above the letters that have landed
constexpr Ease Curve = kit::DesignConstants::MainCurve_25_01_25_1;
}  // namespace

// Clears first, as a pooled tile may be reused. The sound comes at 0.25 s, shortly before the
// landing, and the remaining 0.15 s make up the 0.4 s of the flight.
Routine OpponentLetterView::PlayMove(Ref<RectTransform> moveTarget, std::string letterText) {
    constexpr float SoundMoment = 0.25f;
    Clear();
    // It doesn't become a child of the cell, where the grid's mask would hide the first part of its way.
    rect().setSize(moveTarget->size());
    _letterText->setText(std::move(letterText));
    // Kept for PlayHide, which settles the letter into this cell and so must not run before
    // PlayMove.
    _cell = moveTarget;

    _sortingComponent->SetDynamicOffset(RaisedOrder);
    _animation.play(sequence()
                        .append(scale(this, 1.f).from(0.5f).over(0.1f).ease(Curve))
                        .join(fade(_canvasGroup, 1).over(0.05f).ease(Curve))
                        .join(moveInWorld(this, moveTarget->worldRectangle().center()).over(FlightSeconds).ease(Curve))
                        .onCompleted([this] { _sortingComponent->SetDynamicOffset(0); }));
    co_await tweenSeconds(SoundMoment);
    core::ProjectContext::GetInstance<shell::SoundManager>()->PlayBotPlacement();
    co_await tweenSeconds(FlightSeconds - SoundMoment);
}

Routine OpponentLetterView::PlayHide() {
    _sortingComponent->SetDynamicOffset(RaisedOrder);
    _animation.play(sequence()
                        .append(fade(_canvasGroup, 0).over(HideSeconds).ease(Curve))
                        .join(SettleLetter(*_letterText, _cell->get<GridCellView>()).over(HideSeconds).ease(Curve)));
    co_await tweenSeconds(HideSeconds);
    Clear();
}

// The animation is stopped first, or a running tween would write over the values set here.
void OpponentLetterView::Clear() {
    _animation.stop();
    rect().setAnchoredPosition({});
    rect().setScale(0);
    _sortingComponent->SetDynamicOffset(0);
    _canvasGroup->setAlpha(0);
    _letterText->setText("");
}

// With three letters the flights start at 0, 0.4 and 0.8 s, the last lands at 1.2 s, and after the
// rest the fade runs from 1.5 to 1.8 s.
Routine OpponentView::ProcessMoveCoroutine(std::vector<OpponentMoveAnimationData> moves,
                                           std::function<void()> onHideStart) {
    std::vector<Ref<OpponentLetterView>> letters;
    std::vector<RoutineHandle> running;
    // Declared after the two lists that it captures by reference, so it is destroyed, and runs,
    // before they are.
    const AtEnd putAway([&] {
        if (!object().activeInHierarchy()) return;  // the screen is going
        // Stopped before the release, so that no routine moves a tile that the pool has back.
        for (RoutineHandle& flight : running) flight.stop();
        for (const auto& letter : letters) {
            letter->Clear();
            _opponentLettersPool->Release(*letter);
        }
    });
    for (std::size_t i = 0; i < moves.size(); ++i) {
        letters.emplace_back(&_opponentLettersPool->Get(_lettersContainer->object(), false));
        running.push_back(start(StartMoveWithDelay(i * FlightSeconds, letters.back(), moves[i])));
    }
    for (const RoutineHandle& flight : running) co_await flight;
    co_await tweenSeconds(RestSeconds);

    // From here on the list holds the fades, so these are what putAway stops.
    running.clear();
    for (const auto& letter : letters) running.push_back(start(letter->PlayHide()));
    if (onHideStart) onHideStart();
    for (const RoutineHandle& hiding : running) co_await hiding;
}

Routine OpponentView::StartMoveWithDelay(float delay, Ref<OpponentLetterView> view,
                                         OpponentMoveAnimationData moveAnimation) {
    if (delay > 0) co_await tweenSeconds(delay);
    co_await view->PlayMove(moveAnimation.Target, moveAnimation.Letter);
}

}  // namespace quillora::board
