#pragma once

// What an event's templates put into the common popups.

#include "engine/draw/Image.h"
#include "modules/common/pictures/PictureLease.h"
#include "modules/events_core/ui/popups/PopupContent.h"
#include "ui/widgets/gradients/UIGradient.h"

namespace quillora::preparation {

class EventPreparationFinishPopupContent : public events::CommonFinishPopupContent {
public:
    float ShowAndGetHeight() override { return _height; }

private:
    float _height = 156;

    REFLECT(EventPreparationFinishPopupContent, (events::CommonFinishPopupContent), _height)
};

/// The medal of a won event, on the same object as its `EventPreparationFinishPopupContent`.
class EventPreparationAwardsPopupContent : public engine::Component {
protected:
    void onEnabled() override;
    void onDestroyed() override { _award.Release(); }

private:
    void Show(modules::PictureLease award);

    engine::Ref<engine::Object> _loading, _noInternet;
    engine::Ref<engine::Image> _image;

    modules::PictureLease _award;

    REFLECT(EventPreparationAwardsPopupContent, (engine::Component), _loading, _noInternet, _image)
};

/// A picture on a gradient. It keeps its template's colours unless the event's theme has all three.
class EventPreparationPromoContent : public events::CommonPromoPopupContent {
public:
    float ShowAndGetHeight() override;

private:
    float _height = 156;
    engine::Ref<widgets::UIGradient> _gradient;
    engine::Ref<engine::Image> _frame;
    std::string _colorKeyTop, _colorKeyBottom, _colorKeyFrame;

    REFLECT(EventPreparationPromoContent, (events::CommonPromoPopupContent), _height, _gradient, _frame, _colorKeyTop,
            _colorKeyBottom, _colorKeyFrame)
};

class EventPreparationPromoWithGradientContent : public events::CommonPromoPopupWithGradientContent {
public:
    float ShowAndGetHeight() override;

private:
    float _height = 220;
    engine::Ref<engine::Image> _background;
    std::string _backgroundColorKeyTop;

    REFLECT(EventPreparationPromoWithGradientContent, (events::CommonPromoPopupWithGradientContent), _height,
            _background, _backgroundColorKeyTop)
};

}  // namespace quillora::preparation
