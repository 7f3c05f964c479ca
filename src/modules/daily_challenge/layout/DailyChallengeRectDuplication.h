/*
 * Copies the placement of one rectangle to another, at the start and whenever this object's own
 * rectangle changes. The values are relative to each one's parent.
 */
#pragma once

#include "engine/object/RectTransform.h"

namespace quillora::daily {

/// Keeps one rectangle placed like another.
class DailyChallengeRectDuplication : public engine::Component {
protected:
    void onStarted() override { Copy(); }
    void onRectChanged() override { Copy(); }

private:
    void Copy() {
        // Pivot and anchors go first, because position and size are measured from them.
        _targetRect->setPivot(_currentRect->pivot());
        _targetRect->setAnchors(_currentRect->anchorMin(), _currentRect->anchorMax());
        _targetRect->setAnchoredPosition(_currentRect->anchoredPosition());
        _targetRect->setSizeDelta(_currentRect->sizeDelta());
    }

    engine::Ref<engine::RectTransform> _currentRect, _targetRect;

    REFLECT(DailyChallengeRectDuplication, (engine::Component), _currentRect, _targetRect)
};

}  // namespace quillora::daily
