#pragma once

#include "engine/motion/Motion.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"

namespace quillora::preparation {

/// A bubble with a text that points at something, keeps inside its parent, and goes by itself.
class EventPreparationTooltip : public engine::Component {
public:
    bool IsShown() const { return _isShown; }
    /// `text` is shaped already. The offset is in canvas units.
    void ShowTooltip(const std::string& text, engine::Vec2 worldPosition, engine::Vec2 additionalOffset = {});
    void HideTooltip();

protected:
    void onCreated() override { _tooltipCanvasGroup->setAlpha(0); }

private:
    /// The body moves along the arrow, so that both stay inside.
    void KeepInside();

    engine::Ref<engine::RectTransform> _contentRectTransform;  ///< the body; the arrow stands on this object
    engine::Ref<engine::CanvasGroup> _tooltipCanvasGroup;
    engine::Ref<engine::Label> _text;
    engine::Vec2 _positionOffset, _padding{12, 8};  ///< ... of the text in the body
    float _offsetFromParentSide = 8, _arrowOffset = 12, _maxWidth = 240;

    bool _isShown = false;
    engine::Animation _sequence{this};

    REFLECT(EventPreparationTooltip, (engine::Component), _contentRectTransform, _tooltipCanvasGroup, _text,
            _positionOffset, _padding, _offsetFromParentSide, _arrowOffset, _maxWidth)
};

}  // namespace quillora::preparation
