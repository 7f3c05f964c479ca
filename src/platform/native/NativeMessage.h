#pragma once

#include <optional>
#include <string>

#include "engine/app/Application.h"
#include "engine/base/Reflect.h"

namespace quillora::platform {

/// A text member of a message such as {"state":"closed"}. None when the message says something else; it comes from
/// outside.
std::optional<std::string> ReadText(const std::string& data, std::string_view member);

/// The state in such a message, by the name of the enumeration's member.
template <class State>
std::optional<State> ReadState(const std::string& data) {
    const auto state = ReadText(data, "state");
    return state ? engine::enumValue<State>(*state) : std::nullopt;
}

/// Runs the action at the start of the next frame, if its owner is still there.
template <class Owner, class Action>
void PostToMain(Owner* owner, Action action) {
    engine::app().post([owner = engine::Ref<Owner>(owner), action = std::move(action)] {
        if (owner) action();
    });
}

}  // namespace quillora::platform
