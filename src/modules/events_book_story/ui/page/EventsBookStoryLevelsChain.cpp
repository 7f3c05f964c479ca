/*
 * Shows a page's levels on a fixed row of badges, a group at a time, and fades the row out. The
 * chain picks the group and gives each badge its state; the badge switches between three faces.
 * Hiding leaves scale and alpha at 0, and the next SetProgress restores both.
 */
#include "modules/events_book_story/ui/page/EventsBookStoryLevelsChain.h"

namespace quillora::book {

void EventsBookStoryLevelElement::Show(engine::Object& face) {
    rect().setScale(1);
    _canvasGroup->setAlpha(1);
    for (const auto& each : {_locked, _finished, _inProgress}) each->setActive(each == &face);
}

void EventsBookStoryLevelElement::SetLockedState(int level) {
    _lockedText->setText(std::to_string(level));
    Show(*_locked);
}

void EventsBookStoryLevelElement::SetInProgressState(float progress, int level) {
    constexpr float LeastProgress = 0.1f;
    _inProgressText->setText(std::to_string(level));
    _progressBar->object().setActive(progress >= LeastProgress);
    // Below a tenth the ring is hidden and keeps its old value.
    if (progress >= LeastProgress) _progressBar->SetProgress(progress);
    Show(*_inProgress);
}

void EventsBookStoryLevelElement::JoinHideAnimationTo(engine::Sequence& sequence, float duration) {
    sequence.join(engine::scale(this, 0.f).over(duration)).join(engine::fade(_canvasGroup, 0).over(duration));
}

void EventsBookStoryLevelsChain::SetProgress(int currentLevel, float currentProgress, int levelsCount,
                                             bool pageFinished) {
    // There must be at least one badge, as the count is a divisor.
    const int badges = static_cast<int>(_levelElements.size()), rest = levelsCount % badges;
    // The last levels fill all badges too.
    const bool isEnd = rest != 0 && currentLevel >= levelsCount - rest;
    // With 5 badges and 12 levels, index 6 shows levels 6 to 10; from index 10 on, the row moves
    // back to show 8 to 12.
    const int first = isEnd ? levelsCount - badges : currentLevel - currentLevel % badges;
    for (int i = 0; i < badges; ++i) {
        const int level = first + i;
        if (pageFinished || level < currentLevel)
            _levelElements[i]->SetFinishedState();
        else if (level > currentLevel)
            _levelElements[i]->SetLockedState(level + 1);
        else
            _levelElements[i]->SetInProgressState(currentProgress, level + 1);
    }
    for (const auto& segment : _segments) segment->setAlpha(1);
    if (_segments.empty()) return;
    // A finished page has its index one past the last level, so 5 levels on 5 badges must not seem
    // to have others before them.
    _segments.front()->object().setActive(pageFinished ? currentLevel > badges : currentLevel >= badges);
    _segments.back()->object().setActive(currentLevel < levelsCount - (rest != 0 ? rest : badges));
}

engine::Sequence EventsBookStoryLevelsChain::CreateHideAnimation(float elementsDuration, float segmentsDuration) {
    auto all = engine::sequence();
    for (const auto& element : _levelElements) element->JoinHideAnimationTo(all, elementsDuration);
    for (const auto& segment : _segments) all.join(engine::fade(segment, 0).over(segmentsDuration));
    return all;
}

}  // namespace quillora::book
