#pragma once

#include <utility>

#include "engine/base/Ref.h"

namespace engine {

/// The function for whoever keeps it longer than `owner` lives: once that is destroyed, calling it does nothing.
///
///     _ads->Show(placement, engine::whileAlive(this, [this](bool isEarned) { Close(isEarned); }));
template <class Owner, class F>
auto whileAlive(Owner* owner, F function) {
    return [owner = Ref<const Tracked>(owner), function = std::move(function)](auto&&... args) mutable {
        if (owner) static_cast<void>(function(std::forward<decltype(args)>(args)...));
    };
}

}  // namespace engine
