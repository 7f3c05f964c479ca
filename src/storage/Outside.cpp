/*
 * Hands out one shared `Outside`, whose `send` writes an event and its parameters to the log as a
 * single warning.
 */
#include "storage/Outside.h"

#include "engine/base/Log.h"

namespace quillora::storage {

Outside& Outside::current() {
    static Outside outside{.send = [](const HandledException& event) {
        std::string line = "game_handled_exception";
        for (const auto& [name, value] : event.parameters) line += fmt::format(" {}={}", name, value);
        engine::Log::warning(std::move(line));
    }};
    return outside;
}

}  // namespace quillora::storage
