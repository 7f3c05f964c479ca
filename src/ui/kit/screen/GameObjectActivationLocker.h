#pragma once

#include "engine/object/Component.h"
#include "shell/locks/Holders.h"

namespace quillora::kit {

/// Its object is seen exactly while nobody wants it hidden. It works on an object that has never been active too.
class GameObjectActivationLocker : public engine::Component {
public:
    void SetGameObjectActive(bool value, shell::Holder requester) {
        value ? _hiders.Remove(requester) : _hiders.Add(requester);
        object().setActive(!_hiders.Any());
    }

private:
    shell::Holders _hiders;

    REFLECT(GameObjectActivationLocker, (engine::Component))
};

}  // namespace quillora::kit
