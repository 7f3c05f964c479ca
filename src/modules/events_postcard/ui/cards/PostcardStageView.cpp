/*
 * Builds one postcard and runs its effects. Initialize derives the state from the level progress,
 * and that state decides the rest: only a playing postcard gets cells, and only a complete one is
 * animated by SetupAnimation. Resize comes after Initialize, since it divides the card among the
 * cells made there. Fading, the finished postcard's animation and the win animation run
 * independently of each other.
 */
#include "modules/events_postcard/ui/cards/PostcardStageView.h"

#include "engine/motion/Tween.h"
#include "modules/events_postcard/PostcardController.h"
#include "modules/events_postcard/event/PostcardEvent.h"
#include "modules/events_postcard/ui/PostcardAnimationUtils.h"

namespace quillora::postcard {

namespace {
constexpr float AsideAlpha = 0.2f;
constexpr float DrawnBackScale = 0.4f, DrawBackSeconds = 0.33f, SpringSeconds = 0.5f;
}  // namespace

PostcardLevelView* PostcardStageView::Initialize(const PostcardStageSetup& setup, std::uint32_t stageNumber,
                                                 bool alreadySelected) {
    PostcardEvent& ev = setup.Ev;
    _counter->Initialize(PostcardController::Instance()->Localization(), ev.EventId());
    if (_missClickButton) _missClickButton->onClick.subscribe(this, setup.OnMissClick);
    _levelImage->setSprite(ev.GetCustomAward(stageNumber));
    InitializeAnimation(ev.EventId(), stageNumber);

    auto levels = ev.Progress().GetStageLevelProgressDatas(stageNumber);
    const std::size_t solved = std::ranges::count_if(levels, &PostcardLevelProgressData::IsComplete);
    const std::uint32_t current = ev.Progress().CurrentStageIndex();
    // Normally the current stage is played. A later one is played only if no earlier postcard gave
    // a cell: with current 2 and stage 2 fully solved, stage 3 is played, and stage 4 is then told
    // that a cell exists and stays locked.
    const bool isPlayed = stageNumber == current || (stageNumber > current && !alreadySelected);
    // The last postcard stays the current one when it is done.
    SetState(solved == levels.size() ? StageState::Complete : isPlayed ? StageState::Playing : StageState::Locked);
    if (_state != StageState::Locked) _counter->Activate(solved, levels.size());
    return _state == StageState::Playing ? CreateCells(setup, std::move(levels)) : nullptr;
}

void PostcardStageView::InitializeAnimation(std::uint32_t eventId, std::uint32_t stageNumber) {
    // The postcard's own animation takes precedence; the game's controller is then never fetched,
    // so at most one of the two is set.
    if (_postcardAnimation) return _postcardAnimation->Initialize({eventId, stageNumber});
    _animationData = {_background, _levelImage, Constants::EventTypeId, eventId, stageNumber};
    _gameAnimation = PostcardController::Instance()->PostcardAnimationController();
    if (_gameAnimation) _gameAnimation->Initialize();
}

void PostcardStageView::SetState(StageState state) {
    _state = state;
    _cardLockedGO->setActive(state == StageState::Locked);
    _cardUnlockedGO->setActive(state != StageState::Locked);
    _counter->SetActiveState(state != StageState::Locked);
}

PostcardLevelView* PostcardStageView::CreateCells(const PostcardStageSetup& setup,
                                                  std::vector<PostcardLevelProgressData> levels) {
    PostcardLevelView* firstOpen = nullptr;
    for (auto& level : levels) {
        auto& cell = setup.LevelViewPrefab.instantiate(&_gridLayout->object());
        cell.Initialize(std::move(level), *this, setup.OnLevelClick);
        _levelViews.emplace_back(&cell);
        // The level has been moved into the cell by now, so it is the cell that is asked.
        if (!firstOpen && !cell.Level().IsComplete()) firstOpen = &cell;
    }
    return firstOpen;
}

void PostcardStageView::Resize(float cardSize) {
    rect().setSizeDelta({cardSize, cardSize});
    if (_state != StageState::Playing) return;
    // A playing postcard has at least one unsolved level, so this is never zero. Ten cells give a
    // root of about 3.16 and thus 4 columns; nine give exactly 3.
    const float across = std::ceil(std::sqrt(static_cast<float>(_levelViews.size())));
    // What is left for cells in one row once the gaps are taken out. With a card of 300, size
    // deltas of -20 and -20, 3 columns and spacing 5, it is 300 - 20 - 20 - 10 = 250; side insets
    // of 10 each then make cells (250 - 20) / 3, about 76.7 wide. Heights start from the same
    // room, so the grid is treated as square.
    const float room = cardSize + _cardUnlockedGO->rect().sizeDelta().x + _gridLayout->rect().sizeDelta().x -
                       (across - 1) * _gridLayout->spacing().x;
    const engine::Insets inset = _gridLayout->padding();
    const engine::Vec2 cellSize{(room - inset.left - inset.right) / across, (room - inset.top - inset.bottom) / across};
    _gridLayout->setConstraint(engine::GridLayoutGroup::Constraint::FixedColumnCount);
    _gridLayout->setConstraintCount(static_cast<int>(across));
    _gridLayout->setCellSize(cellSize);
    for (const auto& cell : _levelViews) cell->Resize(cellSize);
}

void PostcardStageView::DropCover(const std::string& levelId) {
    // Locked and complete postcards have no cells, so for them the loop does nothing.
    for (const auto& cell : _levelViews)
        if (cell->Level().LevelId == levelId) cell->DropCover(*_cardUnlockedGO);
}

void PostcardStageView::SetUpAlpha(bool isShow) {
    // Ending the old fade first lets the comparison below see a settled alpha and not one halfway.
    // Raycasts switch at once, even when no fade is needed.
    _fade.complete();
    _canvasGroup->setBlocksRaycasts(isShow);
    const float alpha = isShow ? 1 : AsideAlpha;
    if (_canvasGroup->alpha() == alpha) return;
    _fade.play(engine::fade(_canvasGroup, alpha).over(PostcardAnimationUtils::MoveDuration).unscaled());
}

void PostcardStageView::SetupAnimation(bool isShow) {
    if (_state != StageState::Complete) return;
    isShow ? StartAnimation() : StopAnimation();
}

void PostcardStageView::StartAnimation() {
    if (_postcardAnimation) _postcardAnimation->StartAnimation();
    if (_gameAnimation) _gameAnimation->StartAnimation(_animationData);
}

// Also called from onDisabled in whatever state, so a stop can come without a start before it.
void PostcardStageView::StopAnimation() {
    if (_postcardAnimation) _postcardAnimation->StopAnimation();
    if (_gameAnimation) _gameAnimation->StopAnimation(_animationData);
}

void PostcardStageView::onDestroyed() {
    if (_postcardAnimation) _postcardAnimation->FinalizeAnimation();
    if (_gameAnimation) _gameAnimation->FinalizeAnimation(_animationData);
}

void PostcardStageView::StartWinAnimation(std::function<void()> onAnimationFinished) {
    // A negative delay counts as none. With a delay of 1 second the callback comes after 1 + 0.33
    // + 0.5 = 1.83 seconds.
    _win.play(engine::sequence()
                  .wait(std::max(0.f, PostcardController::Instance()->PostcardWinDelay()))
                  .append(engine::scale(_winAnimationRoot, DrawnBackScale).over(DrawBackSeconds))
                  .append(engine::scale(_winAnimationRoot, 1.f).over(SpringSeconds).ease(engine::outBack))
                  .fixedSteps()
                  .onCompleted(std::move(onAnimationFinished)));
}

}  // namespace quillora::postcard
