#pragma once

#include "engine/object/Component.h"

namespace quillora::game {

/// Shows a small count as a row of pictures.
class LivesBarBase : public engine::Component {
public:
    virtual void SetCount(int count) = 0;

    REFLECT(LivesBarBase, (engine::Component))
};

}  // namespace quillora::game
