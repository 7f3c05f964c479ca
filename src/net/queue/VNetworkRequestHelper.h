#pragma once

#include "engine/base/Event.h"
#include "engine/object/Component.h"

namespace quillora::net {

/// The request queue's place in the scene: calls it once a frame and runs its routines.
class VNetworkRequestHelper : public engine::Component {
public:
    static constexpr char Name[] = "[NTWK]RequestHelper";

    engine::Event<> OnUpdate;

protected:
    void onUpdate() override { OnUpdate.raise(); }

private:
    REFLECT(VNetworkRequestHelper, (engine::Component))
};

}  // namespace quillora::net
