#pragma once

#include "engine/draw/Image.h"
#include "engine/motion/Motion.h"

namespace quillora::preparation {

/// A hand that comes and presses something, again and again.
class EventPreparationTutorialHand : public engine::Component {
public:
    /// On the parent's middle. One that plays already goes on.
    void StartAnimation(engine::RectTransform& parent, float delay);
    void StopAnimation();
    /// Above what has that place among the canvases.
    void ConfigureSortingOrder(int order);

private:
    void Reset();

    engine::Ref<engine::Image> _image;
    engine::Animation _tutorialHandSequence{this};

    REFLECT(EventPreparationTutorialHand, (engine::Component), _image)
};

}  // namespace quillora::preparation
