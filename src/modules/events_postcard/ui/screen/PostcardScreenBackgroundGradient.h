/*
 * Colours two gradients from the event's theme, handing them the same two colours in opposite
 * order so that they meet in the centre colour. Initialize stores the event id that the theme
 * lookup needs, so it has to run before SetColors.
 */
#pragma once

#include "modules/events_postcard/PostcardController.h"
#include "modules/events_postcard/ui/Gradients.h"

namespace quillora::postcard {

/// The screen's two halves, from the event's colour for the edges to its colour for the middle.
class PostcardScreenBackgroundGradient : public engine::Component {
public:
    void Initialize(std::uint32_t eventId) {
        _eventId = eventId;
        // With the flag off, the gradients keep their colours until someone calls SetColors.
        if (_isNeedSetColor) SetColors();
    }
    void SetColors() const {
        // If either gradient is missing, neither is painted.
        if (!_gradientTop || !_gradientBottom) return;
        const auto theme = PostcardController::Instance()->Themes().Of(_eventId);
        const engine::Color side = theme.Color(_keyColorSide), center = theme.Color(_keyColorCenter);
        Paint(*_gradientTop, side, center);
        Paint(*_gradientBottom, center, side);
    }

private:
    engine::Ref<widgets::UIGradient> _gradientTop, _gradientBottom;
    bool _isNeedSetColor = true;
    std::string _keyColorSide, _keyColorCenter;
    std::uint32_t _eventId = 0;

    REFLECT(PostcardScreenBackgroundGradient, (engine::Component), _gradientTop, _gradientBottom, _isNeedSetColor,
            _keyColorSide, _keyColorCenter)
};

}  // namespace quillora::postcard
