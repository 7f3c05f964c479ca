#pragma once

#include <optional>
#include <string>

#include "core/json/Json.h"

namespace quillora::platform {

/// The state in a message such as {"state":"closed"}, by the name of the enumeration's member. None when the message
/// says something else; it comes from outside.
template <class State>
std::optional<State> ReadState(const std::string& data) {
    try {
        const engine::Value message = engine::Value::parse(data);
        const engine::Value* state = message.find("state");
        return state && state->isString() ? engine::enumValue<State>(state->asString()) : std::nullopt;
    } catch (const engine::ValueError&) {
        return std::nullopt;
    }
}

}  // namespace quillora::platform
