#pragma once

#include "engine/motion/Motion.h"
#include "engine/object/RectTransform.h"

namespace quillora::kit {

/// Lifts a rectangle above the soft keyboard while that shows.
class ContentMoverByKeyboard : public engine::Component {
protected:
    void onStarted() override { _originalAnchoredPos = _contentRect->anchoredPosition(); }
    void onUpdate() override;

private:
    void MoveAbove(float keyboardHeight);
    void MoveTo(engine::Vec2 position, float delay);

    engine::Ref<engine::RectTransform> _contentRect;
    bool _isMargin = false;  ///< leave as much room below the content as beside it
    float _moveDuration = 0.3f, _delayBeforeShow = 0.1f, _delayBeforeHide = 0.5f;
    bool _showDummyKeyboard = false;       ///< act as if one showed, to try a layout
    float _showDummyKeyboardHeight = 600;  ///< in pixels

    engine::Vec2 _originalAnchoredPos;
    bool _keyboardWasVisible = false;
    engine::Animation _moveTween{this};

    REFLECT(ContentMoverByKeyboard, (engine::Component), _contentRect, _isMargin, _moveDuration, _delayBeforeShow,
            _delayBeforeHide, _showDummyKeyboard, _showDummyKeyboardHeight)
};

}  // namespace quillora::kit
