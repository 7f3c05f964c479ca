/*
 * Gives two compile-time text tags, one for games, one for bots.
 */
#pragma once

#include <string_view>

namespace quillora::game {

struct GameLogs {
    static constexpr std::string_view Tag = "[Game]";
};
struct BotLogs {
    static constexpr std::string_view Tag = "[Bot]";
};

}  // namespace quillora::game
