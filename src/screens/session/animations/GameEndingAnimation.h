#pragma once

#include "engine/ui/Canvas.h"
#include "screens/board/BoardDependencies.h"
#include "screens/board/moves/MoveEffects.h"

namespace quillora::session {

/// After the last move a shine sweeps over the full grid, everything around it leaves, and a plain layer closes the
/// screen. It stays so.
class GameEndingAnimation : public engine::Component, public board::IGameEndingAnimation {
public:
    void Initialize(board::BoardDependencies& dependencies) override { _dependencies = &dependencies; }
    engine::Routine Animate() override;
    void Animate_Debug() { start(Animate()); }

private:
    using Group = engine::Ref<engine::CanvasGroup>;

    engine::Ref<engine::Canvas> _canvas;
    Group _loadingCanvasGroup;
    engine::Ref<engine::RectTransform> _shineRectTransform, _shineMoveTarget;
    // Each of these may be missing.
    Group _backButtonCanvasGroup, _gameTitleCanvasGroup, _settingsButtonCanvasGroup;
    Group _userScoreCanvasGroup, _opponentScoreCanvasGroup, _vsTextCanvasGroup;
    Group _swapButtonCanvasGroup, _submitButtonCanvasGroup, _hintButtonCanvasGroup, _userHandIsEmptyLabel;

    engine::Ref<board::BoardDependencies> _dependencies;
    engine::Animation _animation{this};

    REFLECT(GameEndingAnimation, (engine::Component, board::IGameEndingAnimation), _canvas, _loadingCanvasGroup,
            _shineRectTransform, _shineMoveTarget, _backButtonCanvasGroup, _gameTitleCanvasGroup,
            _settingsButtonCanvasGroup, _userScoreCanvasGroup, _opponentScoreCanvasGroup, _vsTextCanvasGroup,
            _swapButtonCanvasGroup, _submitButtonCanvasGroup, _hintButtonCanvasGroup, _userHandIsEmptyLabel)
};

}  // namespace quillora::session
