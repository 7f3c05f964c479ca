#pragma once

#include "engine/base/Log.h"

namespace quillora::net {

/// Calls what a caller has left to be called, if anything. Its errors stay there.
template <class Callback, class... Arguments>
void Call(const Callback& callback, const Arguments&... arguments) {
    if (callback) engine::guarded([&] { callback(arguments...); });
}

}  // namespace quillora::net
