#pragma once

#include <vector>

#include "engine/motion/Motion.h"
#include "engine/ui/Canvas.h"
#include "screens/board/BoardDependencies.h"

namespace quillora::session {

/// How the panels around the grid make way for an advertisement, and how they come back.
class IGsInterAnimator {
public:
    using Groups = std::vector<engine::Ref<engine::CanvasGroup>>;

    virtual ~IGsInterAnimator() = default;
    virtual engine::Sequence PlayStartGsInter() const = 0;
    virtual engine::Sequence PlayEndGsInter() const = 0;
};

/// All fade together; the upper ones return first.
class DefaultGsInterAnimator : public IGsInterAnimator {
public:
    engine::Sequence PlayStartGsInter() const override;
    engine::Sequence PlayEndGsInter() const override;

private:
    Groups _topPanelsCanvasGroups, _bottomPanelsCanvasGroups;

    REFLECT(DefaultGsInterAnimator, (), _topPanelsCanvasGroups, _bottomPanelsCanvasGroups)
};

/// The tiles shrink away and return one by one, while scores and names slide into their places.
class GsUi2InterAnimator : public IGsInterAnimator {
public:
    engine::Sequence PlayStartGsInter() const override;
    engine::Sequence PlayEndGsInter() const override;

private:
    Groups _hideCanvasGroups, _letters, _scoreObjects;
    engine::Ref<engine::CanvasGroup> _userName, _opponentName;

    REFLECT(GsUi2InterAnimator, (), _hideCanvasGroups, _letters, _scoreObjects, _userName, _opponentName)
};

/// Plays the animator that belongs to the window's style, one motion at a time.
class GsInterAnimator : public engine::Component {
public:
    void Initialize(board::BoardDependencies& dependencies);
    engine::Playing PlayStartGsInter() { return _tween.play(Implementation().PlayStartGsInter()); }
    engine::Playing PlayEndGsInter() { return _tween.play(Implementation().PlayEndGsInter()); }
    void Dispose() { _tween.stop(); }

private:
    const IGsInterAnimator& Implementation() const;

    DefaultGsInterAnimator _defaultAnimator;
    GsUi2InterAnimator _gsUi2Animator;

    engine::Ref<board::BoardDependencies> _dependencies;
    engine::Animation _tween{this};

    REFLECT(GsInterAnimator, (engine::Component), _defaultAnimator, _gsUi2Animator)
};

}  // namespace quillora::session
