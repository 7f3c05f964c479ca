/*
 * Builds the motions by which an item appears, disappears or takes another's place. The factory
 * chooses by animation type between things that blink or bounce under a flash and lights that
 * fade. A getter only builds a motion, and the caller decides when it plays. The bounce is worked
 * out from the picture's size during building, so the item must have been sized by then.
 */
#include "modules/events_preparation/ui/field/EventPreparationItemAnimation.h"

#include "modules/events_preparation/ui/field/EventPreparationEffectsHelper.h"

namespace quillora::preparation {

namespace {

constexpr float Frame = 1.f / 60;

/// How large it is when its shorter side has grown by so much.
float ScaleFor(const engine::Image& image, float growth) {
    const engine::Vec2 size = image.rect().size();
    const float side = std::min(size.x, size.y);
    // A shorter side of 100 gives 108 / 100 = 1.08 for a growth of 8 and 0.97 for -3, so large and
    // small pictures bounce by the same number of units. An empty rectangle keeps its scale, as
    // there is nothing to divide by.
    return side > 0 ? (side + growth) / side : 1;
}

/// Things flash and bounce.
class ObjectAnimation final : public EventPreparationItemAnimation {
public:
    ObjectAnimation(engine::Image& image, engine::Color color) : EventPreparationItemAnimation(image, color) {}

    engine::Motion GetSimpleShowTween() const override {
        return ColorTo(_color, 0.4f).ease(engine::outSine).onStarted(SetAlpha(0));
    }
    engine::Motion GetSimpleHideTween() const override {
        return ColorTo(_clear, 0.4f).ease(engine::outSine).onStarted(SetAlpha(_color.a));
    }
    engine::Motion GetOldShowTween() const override { return Blink(0, _color, _clear); }
    engine::Motion GetOldHideTween() const override { return Blink(_color.a, _clear, _color); }

    engine::Motion GetShowTween(const Entrance& entrance) const override {
        const Flash flash(*_image, entrance.Flash);
        // After the delay come 20 frames of growing, 20 of shrinking below full size, 20 back to
        // it and 20 for the light to go down: 80 frames, about 1.33 seconds. The light rises and
        // falls twice, and the effect plays at frame 40.
        return engine::sequence()
            .after(entrance.Delay)
            .call(flash.PutOn())
            .append(ColorTo(_color, 20 * Frame))
            .join(engine::scale(_image, Up()).over(20 * Frame))
            .join(flash.Brighten(20 * Frame))
            .append(engine::scale(_image, Down()).over(20 * Frame))
            .join(flash.Dim(20 * Frame))
            .call(entrance.PlayEffect)
            .append(engine::scale(_image, 1.f).over(20 * Frame))
            .join(flash.Brighten(20 * Frame))
            .append(flash.Dim(20 * Frame))
            .onEnded(flash.TakeOff());
    }

    engine::Motion GetHideTween(float delay, const Handler& playEffect) const override {
        // The effect plays at frame 40, when the picture is largest and opaque white. The last
        // part takes 35 frames, not 25, because the second fade waits 15 for the first and then
        // runs for 20. The picture ends at 0.8 of its size, so whoever shows it again must set the
        // scale back.
        return engine::sequence()
            .after(delay)
            .append(engine::scale(_image, Down()).over(15 * Frame))
            .join(ColorTo(FadeColor, 15 * Frame))
            .append(engine::scale(_image, Up()).over(25 * Frame))
            .join(ColorTo({1, 1, 1, 1}, 25 * Frame))
            .call(playEffect)
            .append(engine::scale(_image, 0.8f).over(25 * Frame))
            .join(ColorTo(FadeColor, 15 * Frame))
            .join(ColorTo(_clear, 20 * Frame).after(15 * Frame));
    }

    engine::Motion GetReplaceTween(const Entrance& entrance) const override {
        const Flash flash(*_image, entrance.Flash);
        // The effect comes at frame 20 here, when the picture is largest. The light needs 35
        // frames to go down and the scale only 20, so the motion lasts 55 frames after the delay.
        return engine::sequence()
            .after(entrance.Delay)
            .call(flash.PutOn())
            .append(ColorTo(_color, 20 * Frame))
            .join(engine::scale(_image, Up()).over(20 * Frame))
            .join(flash.Brighten(20 * Frame))
            .call(entrance.PlayEffect)
            .append(engine::scale(_image, 1.f).over(20 * Frame))
            .join(flash.Dim(35 * Frame))
            .onEnded(flash.TakeOff());
    }

private:
    static constexpr engine::Color FadeColor{0.8f, 0.8f, 0.8f, 0.8f};

    float Up() const { return ScaleFor(*_image, 8); }
    float Down() const { return ScaleFor(*_image, -3); }

    engine::Motion Blink(float startAlpha, engine::Color first, engine::Color second) const {
        auto blinks = engine::sequence().call(SetAlpha(startAlpha));
        // Five steps of 0.4 seconds make two seconds. Even steps go to the first colour, and as
        // the number is odd the last one does too: a show ends in the full colour, a hide in the
        // clear one.
        for (int i = 0; i < 5; ++i) blinks.append(ColorTo(i % 2 == 0 ? first : second, 0.4f).ease(engine::outSine));
        return blinks;
    }

    /// A light of its own, which the picture wears for the length of the motion.
    class Flash {
    public:
        // The material to return to is noted when the motion is built, not when it starts. The
        // light is a copy, so colouring it leaves the given material as it was.
        Flash(engine::Image& image, const engine::Ref<engine::Material>& material)
            : _image(&image),
              _before(image.material()),
              _light(EventPreparationEffectsHelper::CopyMaterial(material)) {}

        Handler PutOn() const {
            return [image = _image, light = _light] {
                image->setMaterial(light.get());
                image->setAlpha(0);
            };
        }
        Handler TakeOff() const {
            return [image = _image, light = _light, before = _before] {
                // Only while the picture still wears this light: a material put on it meanwhile,
                // as by a change of lighting, stays.
                if (image && image->material() == light.get()) image->setMaterial(before);
            };
        }
        engine::Motion Brighten(float duration) const {
            return LightTo({207 / 255.f, 207 / 255.f, 207 / 255.f, 1}, duration);
        }
        // Half grey is neutral in the usual overlay blending, so the flash fades away before its
        // material is taken off.
        engine::Motion Dim(float duration) const { return LightTo({0.5f, 0.5f, 0.5f, 1}, duration); }

    private:
        engine::Motion LightTo(engine::Color color, float duration) const {
            return EventPreparationEffectsHelper::GetColorTween(_light.get(), {LightingOverlayType::Overlay, color},
                                                                duration, engine::linear);
        }

        engine::Ref<engine::Image> _image;
        engine::Ref<engine::Material> _before;
        std::shared_ptr<engine::Material> _light;
    };
};

/// Light only fades.
class LightingAnimation final : public EventPreparationItemAnimation {
public:
    LightingAnimation(engine::Image& image, engine::Color color) : EventPreparationItemAnimation(image, color) {}

    engine::Motion GetSimpleShowTween() const override { return ColorTo(_color, 1).onStarted(SetAlpha(0)); }
    engine::Motion GetSimpleHideTween() const override { return ColorTo(_clear, 1).onStarted(SetAlpha(_color.a)); }
    engine::Motion GetOldShowTween() const override {
        return ColorTo(_color, 1).after(1).ease(engine::outSine).onStarted(SetAlpha(0));
    }
    engine::Motion GetOldHideTween() const override {
        return ColorTo(_clear, 1).after(1).ease(engine::outSine).onStarted(SetAlpha(_color.a));
    }
    engine::Motion GetShowTween(const Entrance&) const override {
        return ColorTo(_color, 0.5f).ease(engine::outSine).onStarted(SetAlpha(0));
    }
    // The delay and the effect passed in play no part for a light: it waits one second and fades
    // for one.
    engine::Motion GetHideTween(float, const Handler&) const override { return GetOldHideTween(); }
    engine::Motion GetReplaceTween(const Entrance& entrance) const override { return GetShowTween(entrance); }
};

}  // namespace

std::unique_ptr<EventPreparationItemAnimation> EventPreparationItemAnimation::Create(
    engine::Image& image, const EventPreparationItemSettings& settings) {
    if (settings.AnimationType() == AnimationType::Lighting)
        return std::make_unique<LightingAnimation>(image, settings.Color());
    return std::make_unique<ObjectAnimation>(image, settings.Color());
}

// The colour carries its alpha, so one tween both tints and fades. The clear colour differs from
// the shown one in alpha alone.
engine::Tween<engine::Color> EventPreparationItemAnimation::ColorTo(engine::Color color, float duration) const {
    return engine::tween(_image, &engine::Graphic::color, &engine::Graphic::setColor, color).over(duration);
}

EventPreparationItemAnimation::Handler EventPreparationItemAnimation::SetAlpha(float alpha) const {
    // Holds the picture and not this object, so the handler doesn't depend on how long the object
    // lives.
    return [image = _image, alpha] { image->setAlpha(alpha); };
}

}  // namespace quillora::preparation
