#pragma once

#include "engine/base/Event.h"
#include "engine/object/Component.h"

namespace quillora::game {

/// Tells the moments of its object's life to those who are no components.
class ActivationEventComponent : public engine::Component {
public:
    engine::Event<> OnActivated, OnDeactivated;
    engine::Event<> OnUpdate;  ///< every frame in between

protected:
    void onEnabled() override { OnActivated.raise(); }
    void onUpdate() override { OnUpdate.raise(); }
    void onDisabled() override { OnDeactivated.raise(); }

    REFLECT(ActivationEventComponent, (engine::Component))
};

}  // namespace quillora::game
