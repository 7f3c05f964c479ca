#pragma once

#include "engine/assets/Template.h"
#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"
#include "screens/board/moves/MoveEffects.h"

namespace quillora::session {

/// A border that lights up around cells, and a counter that takes their points to the scoreboard.
class HighlightAnimation : public engine::Component {
public:
    using Cells = std::vector<engine::Ref<board::GridCellView>>;

    /// Nothing is shown for no cells or no points.
    engine::Routine HighlightCells(Cells cells, int score);
    void UpdateVisual(int score);
    engine::Routine PlayAnimation();
    bool IsAnimating() const { return _tween.isActive(); }

    engine::Ref<engine::RectTransform> FlyTarget;

protected:
    void onCreated() override { _defaultCounterPosition = _counterTransform->anchoredPosition(); }

private:
    engine::Ref<engine::CanvasGroup> _borderCanvasGroup, _counterCanvasGroup, _shadowCanvasGroup;
    engine::Ref<engine::Image> _borderImage, _counterBackImage;
    engine::Ref<engine::Label> _counterText;
    engine::Ref<engine::RectTransform> _counterTransform;
    engine::Color _positiveScoreColor, _negativeScoreColor;

    engine::Vec2 _defaultCounterPosition;
    engine::Animation _tween{this};

    REFLECT(HighlightAnimation, (engine::Component), _borderCanvasGroup, _counterCanvasGroup, _shadowCanvasGroup,
            _borderImage, _counterBackImage, _counterText, _counterTransform, _positiveScoreColor, _negativeScoreColor)
};

/// Plays any number of highlights at once, and keeps those that have ended for the next words.
class GridHighlightController : public engine::Component, public board::IGridHighlightController {
public:
    void HighlightCells(HighlightAnimation::Cells cells, int score) override;

private:
    engine::Ref<engine::RectTransform> _flyTarget;
    engine::Ref<engine::Template> _highlightTemplate;
    std::vector<engine::Ref<HighlightAnimation>> _animationPool;

    REFLECT(GridHighlightController, (engine::Component, board::IGridHighlightController), _flyTarget,
            _highlightTemplate)
};

}  // namespace quillora::session
