#pragma once

#include <compare>
#include <cstdint>

namespace quillora::game {

/// One run of a live event; zeros stand for none.
struct EventKey {
    std::uint32_t Type = 0, Id = 0;

    friend auto operator<=>(const EventKey&, const EventKey&) = default;
};

}  // namespace quillora::game
