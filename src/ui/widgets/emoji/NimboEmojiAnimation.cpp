/*
 * Builds a face's choreography as one sequence from the steps in its template. Each value given in
 * a step becomes a tween for each of the step's parts, placed at the step's start time.
 */
#include "ui/widgets/emoji/NimboEmojiAnimation.h"

#include "engine/draw/Graphic.h"
#include "engine/motion/Tween.h"

namespace quillora::widgets {

namespace {

void Insert(engine::Sequence& whole, const EmojiStep& step, const engine::Ref<engine::RectTransform>& part) {
    const auto insert = [&](auto tween) {
        // A time of 0.2 to 0.5 starts at 0.2 and lasts 0.3 seconds.
        whole.insert(step.time.x, tween.over(step.time.y - step.time.x).ease(step.ease));
    };
    // Targets are worked out now, while the sequence is built, so offsets don't add up over the
    // steps: a later x of 0 brings the part back to where it stood.
    if (step.x) insert(engine::moveX(part, part->anchoredPosition().x + *step.x));
    if (step.y) insert(engine::moveY(part, part->anchoredPosition().y + *step.y));
    if (step.turn) insert(engine::rotate(part, part->rotation().z + *step.turn));
    if (step.scale) insert(engine::scale(part, *step.scale));
    if (step.squash) insert(engine::scaleY(part, *step.squash));
    if (step.alpha) insert(engine::fade(part->get<engine::Graphic>(), *step.alpha));
    if (step.shown) whole.callAt(step.time.x, [part, shown = *step.shown] { part->object().setActive(shown); });
}

}  // namespace

engine::Sequence NimboEmojiAnimation::PlayAnimation(std::function<void()> onComplete) {
    engine::Sequence whole = engine::sequence().wait(_length).ease(_ease).of(&object());
    for (const EmojiStep& step : _steps)
        for (const auto& part : step.parts) Insert(whole, step, part);
    if (onComplete) whole.onCompleted(std::move(onComplete));
    return whole;
}

void NimboEmojiAnimation::SaveInitialState() {
    for (const EmojiStep& step : _steps)
        for (const auto& part : step.parts)
            if (std::ranges::find(Elements, part) == Elements.end()) Elements.push_back(part);
    // The base saves one state per element, so the list has to be complete by now.
    NimboEmojiAnimationBase::SaveInitialState();
}

}  // namespace quillora::widgets
