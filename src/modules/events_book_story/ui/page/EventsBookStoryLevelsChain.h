/*
 * Declares a row of level badges and the badge itself. The chain works with level indexes from 0
 * and hands its badges numbers from 1; the hide animation is built here but left to the caller to
 * play.
 */
#pragma once

#include "engine/motion/Tween.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"
#include "modules/common/progress/ProgressRing.h"

namespace quillora::book {

/// A level's badge.
class EventsBookStoryLevelElement : public engine::Component {
public:
    void SetLockedState(int level);
    void SetInProgressState(float progress, int level);
    void SetFinishedState() { Show(*_finished); }
    void JoinHideAnimationTo(engine::Sequence& sequence, float duration);

private:
    // The face must be one of the three below, as it is matched by address; any other would hide
    // them all.
    void Show(engine::Object& face);

    engine::Ref<engine::CanvasGroup> _canvasGroup;
    engine::Ref<engine::Object> _locked, _finished, _inProgress;
    engine::Ref<engine::Label> _lockedText, _inProgressText;
    engine::Ref<modules::ProgressRing> _progressBar;

    REFLECT(EventsBookStoryLevelElement, (engine::Component), _canvasGroup, _locked, _finished, _inProgress,
            _lockedText, _inProgressText, _progressBar)
};

/// The levels around the current one, as many as there are badges.
class EventsBookStoryLevelsChain : public engine::Component {
public:
    // The current level is an index from 0, and equals the count once all levels are done.
    void SetProgress(int currentLevel, float currentProgress, int levelsCount, bool pageFinished);
    engine::Sequence CreateHideAnimation(float elementsDuration, float segmentsDuration);

private:
    // In the order of their levels, lowest first.
    std::vector<engine::Ref<EventsBookStoryLevelElement>> _levelElements;
    std::vector<engine::Ref<engine::CanvasGroup>>
        _segments;  ///< between the badges, before the first and after the last

    REFLECT(EventsBookStoryLevelsChain, (engine::Component), _levelElements, _segments)
};

}  // namespace quillora::book
