/*
 * Plays the gift's flight as one sequence on the component's own rectangle. Reset puts it over the
 * real box and makes it visible; GetSequence then builds the movement, which ends with the
 * pictures faded out. Reset is therefore needed before each run.
 */
#include "modules/events_preparation/ui/effects/EventPreparationGiftBoxAnimation.h"

#include "engine/motion/Tween.h"

namespace quillora::preparation {

void EventPreparationGiftBoxAnimation::Reset(const engine::RectTransform& giftBox) {
    object().setActive(true);
    rect().setPosition(giftBox.position());
    // Set in world terms because the two boxes may have different parents.
    rect().setWorldRotation(giftBox.worldRotation());
    rect().setScale(1);
    for (const auto& graphic : _graphics) graphic->setColor({1, 1, 1, 1});
}

engine::Motion EventPreparationGiftBoxAnimation::GetSequence(
    const engine::Ref<engine::RectTransform>& target,
    const engine::Ref<EventPreparationComplexParticleSystem>& particles) const {
    // Times below are counted in steps of 1/59 second. A move from 10 to 15 starts at about 0.17 s
    // and lasts about 0.08 s.
    constexpr float Step = 1.f / 59;
    const engine::Ref<engine::RectTransform> box = &rect();
    const float height = box->height();
    auto all = engine::sequence();
    const auto rotate = [&](int from, int to, float angle) {
        all.insert(from * Step, engine::rotate(box, angle).over((to - from) * Step));
    };
    const auto scale = [&](int from, int to, engine::Vec3 size) {
        all.insert(from * Step, engine::scale(box, size).over((to - from) * Step));
    };
    // Relative to where the box is by then, in box heights: -0.15 lowers a box 200 high by 30.
    const auto rise = [&](int from, int to, float heights) {
        all.insert(from * Step, engine::moveY(box, heights * height).relative().over((to - from) * Step));
    };

    // It gathers itself and hops over...
    rotate(0, 10, 10), scale(0, 10, {1.28f, 1.28f, 1.28f});
    rotate(10, 15, 0), scale(10, 15, {0.85f, 0.85f, 0.85f}), rise(10, 15, -0.15f);
    // The target's place is read now, while the sequence is built; moving the target later does
    // not change the flight.
    all.insert(15 * Step, engine::moveInWorld(box, target->position().xy()).over(10 * Step));
    scale(15, 18, {0.8f, 1.14f, 0.88f}), scale(18, 25, {1, 1, 1});
    // ... lands, and jumps up...
    rise(25, 35, -0.24f), scale(25, 30, {0.8f, 1.14f, 0.88f}), scale(30, 35, {1.15f, 0.83f, 1});
    rise(35, 45, 0.69f), scale(35, 45, {1.39f, 2.08f, 1.49f});
    rise(45, 50, -0.36f), scale(45, 50, {2, 2, 2});
    // ... shakes, and bursts.
    scale(50, 63, {2.29f, 1.78f, 1.43f});
    rotate(50, 53, -8.74f), rotate(53, 57, 9.7f), rotate(57, 60, -8.74f), rotate(60, 63, -4.37f), rotate(63, 66, 0);
    scale(63, 66, {1, 1, 1});
    rise(66, 70, 0.77f), scale(66, 70, {2.34f, 2.28f, 2.5f});
    // The box's place is read when this step is reached, not while building. By then the rises
    // since landing add up to 0.86 of a height.
    all.callAt(70 * Step, [box, particles] {
        particles->rect().setPosition(box->position());
        particles->Play();
    });
    rise(70, 80, 0.32f);
    for (const auto& graphic : _graphics) all.insert(70 * Step, engine::fade(graphic, 0).over(10 * Step));
    // The pictures are gone by step 80, but these keep the sequence running to step 91, about 1.54
    // s. Whatever is appended starts after that.
    scale(81, 83, {2.74f, 2.71f, 2.6f}), scale(83, 86, {3.13f, 2.5f, 2.71f}), scale(86, 91, {3.34f, 2.48f, 3});
    return all;
}

}  // namespace quillora::preparation
