#pragma once

#include <optional>
#include <string>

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

}  // namespace quillora::platform
