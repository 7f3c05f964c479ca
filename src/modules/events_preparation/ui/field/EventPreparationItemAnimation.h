#pragma once

#include "engine/draw/Image.h"
#include "engine/motion/Tween.h"
#include "modules/events_preparation/ui/field/FieldSettings.h"

namespace quillora::preparation {

/// How an item comes and goes: motions to be placed in a sequence of the screen's.
class EventPreparationItemAnimation {
public:
    using Handler = engine::Motion::Handler;

    static std::unique_ptr<EventPreparationItemAnimation> Create(engine::Image& image,
                                                                 const EventPreparationItemSettings& settings);
    virtual ~EventPreparationItemAnimation() = default;

    virtual engine::Motion GetSimpleShowTween() const = 0;
    virtual engine::Motion GetSimpleHideTween() const = 0;
    // Of events that ask for the old animations.
    virtual engine::Motion GetOldShowTween() const = 0;
    virtual engine::Motion GetOldHideTween() const = 0;

    struct Entrance {
        engine::Ref<engine::Material> Flash;  ///< a copy of it lights the item up
        float Delay = 0;
        Handler PlayEffect;  ///< at the moment for sparkles
    };
    virtual engine::Motion GetShowTween(const Entrance& entrance) const = 0;
    virtual engine::Motion GetHideTween(float delay, const Handler& playEffect) const = 0;
    /// In the place of an item that has gone.
    virtual engine::Motion GetReplaceTween(const Entrance& entrance) const = 0;

protected:
    EventPreparationItemAnimation(engine::Image& image, engine::Color color) : _image(&image), _color(color) {}

    engine::Tween<engine::Color> ColorTo(engine::Color color, float duration) const;
    Handler SetAlpha(float alpha) const;

    const engine::Ref<engine::Image> _image;
    const engine::Color _color, _clear = _color.withAlpha(0);
};

}  // namespace quillora::preparation
