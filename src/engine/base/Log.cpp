#include "engine/base/Log.h"

#include <cstdio>

#include "engine/app/Application.h"

namespace engine {

Event<const LogEntry&>& Log::onEntry() {
    static Event<const LogEntry&> event;
    return event;
}

std::string Log::stackTrace() { return {}; }

void Log::write(LogType type, std::string message) {
    fmt::print(stderr, "[{}] {}\n", enumName(type), message);
    LogEntry entry{type, std::move(message), type == LogType::Error ? stackTrace() : std::string()};
    if (Application::exists() && !app().isMainThread())
        app().post([entry = std::move(entry)] { onEntry().raise(entry); });
    else
        onEntry().raise(entry);
}

void Log::exception(const std::exception& error) { write(LogType::Exception, error.what()); }

}  // namespace engine
