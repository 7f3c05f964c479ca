/*
 * Each content reports a fixed height that its template can set, and the promo ones also take
 * colours from the event's theme when bound. The theme is searched by the keys kept in the
 * template.
 */
#pragma once

// What an event's templates put into the common popups.

#include "engine/draw/Image.h"
#include "modules/events_core/ui/components/EventBinding.h"
#include "modules/events_core/ui/popups/PopupContent.h"
#include "ui/widgets/gradients/UIGradient.h"

namespace quillora::stages {

class StagedFinishPopupContent : public events::CommonFinishPopupContent {
public:
    float ShowAndGetHeight() override { return _height; }

private:
    // Stands unless the template gives another height.
    float _height = 156;

    REFLECT(StagedFinishPopupContent, (events::CommonFinishPopupContent), _height)
};

/// A picture on a gradient. It keeps its template's colours unless the event's theme has all three.
class StagedPromoContent : public events::CommonPromoPopupContent, public events::EventBound {
public:
    float ShowAndGetHeight() override { return _height; }

private:
    // Uses the gradient and the frame without a null check once the colours are found, so the
    // template must set both.
    void OnBound() override;

    float _height = 156;
    engine::Ref<widgets::UIGradient> _gradient;
    engine::Ref<engine::Image> _frame;
    std::string _colorKeyTop, _colorKeyBottom, _colorKeyFrame;

    // Lists the fields by name: one that is added or renamed above must be changed here as well.
    REFLECT(StagedPromoContent, (events::CommonPromoPopupContent), _height, _gradient, _frame, _colorKeyTop,
            _colorKeyBottom, _colorKeyFrame)
};

// Takes a single colour from the theme, for the background; if the key is not found, the
// template's colour stays.
class StagedPromoWithGradientContent : public events::CommonPromoPopupWithGradientContent, public events::EventBound {
public:
    float ShowAndGetHeight() override { return _height; }

private:
    void OnBound() override;

    float _height = 220;
    engine::Ref<engine::Image> _background;
    std::string _backgroundColorKeyTop;

    REFLECT(StagedPromoWithGradientContent, (events::CommonPromoPopupWithGradientContent), _height, _background,
            _backgroundColorKeyTop)
};

}  // namespace quillora::stages
