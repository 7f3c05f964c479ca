#pragma once

#include "engine/draw/Image.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Routine.h"

namespace quillora::book {

/// A hand that comes and taps something, again and again.
class EventsBookStoryTutorialHand : public engine::Component {
public:
    /// One that taps already goes on. It waits so many seconds before each round.
    void StartAnimation(engine::Ref<engine::RectTransform> target, float delay = 0);
    void StopAnimation();
    /// Above what has that place among the canvases.
    void ConfigureSortingOrder(int order);
    /// What it taps may lie elsewhere now.
    void OnOrientationChanged();

private:
    engine::Ref<engine::Image> _image;
    engine::Ref<engine::RectTransform> _target;
    engine::Animation _tutorialHandSequence{this};

    REFLECT(EventsBookStoryTutorialHand, (engine::Component), _image)
};

}  // namespace quillora::book
