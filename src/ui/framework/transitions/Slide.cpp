/*
 * Moves a window's rect by a tween on unscaled time, either from the negated way to zero or out to
 * the way itself.
 */
#include "ui/framework/transitions/Slide.h"

#include "engine/motion/Tween.h"

namespace quillora::ui {

using engine::RectTransform;
using engine::Vec2;

void Slide::In(RectTransform& content, std::function<void()> onComplete) const {
    engine::move(content, Vec2())
        .from(-Way)
        .over(Duration)
        .ease(Ease)
        .unscaled()
        .onCompleted(std::move(onComplete))
        .play(&content);
}

void Slide::Out(engine::Object& window, RectTransform& content, std::function<void()> onComplete) const {
    // On top, so that the leaving window uncovers the one below.
    window.setAsLastSibling();
    // The rect goes back to zero only after `onComplete`, which must be callable; it is checked
    // again because that call may have ended the window.
    const auto finish = [content = engine::Ref<RectTransform>(&content), onComplete = std::move(onComplete)] {
        onComplete();
        if (content) content->setAnchoredPosition({});
    };
    engine::move(content, Way).over(Duration).ease(Ease).unscaled().onCompleted(finish).play(&content);
}

}  // namespace quillora::ui
