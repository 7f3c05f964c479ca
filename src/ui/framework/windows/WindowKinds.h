#pragma once

#include <algorithm>
#include <span>
#include <string_view>

#include "engine/base/Reflect.h"

namespace quillora::ui {

/// Whether a class, or one that it derives from, bears one of the names; for windows of layers above the caller's.
inline bool IsNamedLike(const engine::TypeInfo& type, std::span<const std::string_view> names) {
    return std::ranges::count(names, type.shortName()) > 0 ||
           std::ranges::any_of(type.bases(), [&](const auto& base) { return IsNamedLike(*base.type, names); });
}

}  // namespace quillora::ui
