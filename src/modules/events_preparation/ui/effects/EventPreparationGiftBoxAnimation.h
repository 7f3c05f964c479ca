#pragma once

#include "engine/draw/Graphic.h"
#include "engine/motion/Motion.h"
#include "modules/events_preparation/ui/effects/EventPreparationComplexParticleSystem.h"

namespace quillora::preparation {

/// A gift that leaves its place, jumps on the scene and bursts.
class EventPreparationGiftBoxAnimation : public engine::Component {
public:
    /// Over the given one, as if it were that. It keeps its own parent, as the given one's may cut off what leaves it.
    void Reset(const engine::RectTransform& giftBox);
    /// Ends invisible, with the particles in the air.
    engine::Motion GetSequence(const engine::Ref<engine::RectTransform>& target,
                               const engine::Ref<EventPreparationComplexParticleSystem>& particles) const;

private:
    std::vector<engine::Ref<engine::Graphic>> _graphics;

    REFLECT(EventPreparationGiftBoxAnimation, (engine::Component), _graphics)
};

}  // namespace quillora::preparation
