/*
 * Writes each entry to stderr before handing it to the subscribers, so the text does not depend on
 * what a handler does. While the application exists, handlers run on its main thread.
 */
#include "engine/base/Log.h"

#include <cstdio>

#include "engine/app/Application.h"
#include "engine/base/StackTrace.h"

namespace engine {

namespace {

void raise(const LogEntry& entry) {
    static bool raising = false;
    // Captures a copy, because the caller's entry may be gone when the post runs. Posting also
    // keeps a handler that logs from recursing; without an application such a nested entry reaches
    // no handler.
    const auto later = [&entry] { app().post([entry] { raise(entry); }); };
    if (Application::exists() && (!app().isMainThread() || raising)) return later();
    if (raising) return;
    raising = true;
    Log::onEntry().raise(entry);
    raising = false;
}

void write(LogEntry entry) {
    // `fmt::print` throws where the errors go to a file on a full disk.
    const std::string lines = fmt::format("[{}] {}\n{}{}", enumName(entry.type), entry.message, entry.stackTrace,
                                          entry.stackTrace.empty() ? "" : "\n");
    std::fwrite(lines.data(), 1, lines.size(), stderr);
    raise(entry);
}

}  // namespace

Event<const LogEntry&>& Log::onEntry() {
    static Event<const LogEntry&> event;
    return event;
}

void Log::write(LogType type, std::string message) {
    const bool traced = type == LogType::Error || type == LogType::Assert;
    engine::write({type, std::move(message), traced ? currentStack() : std::string()});
}

void Log::exception(const std::exception& error) {
    std::string type = readableName(typeid(error).name());
    // Without a colon, rfind gives npos, and npos + 1 wraps to 0, so the whole name stays.
    type.erase(0, type.rfind(':') + 1);
    engine::write({LogType::Exception, type + ": " + error.what(), stackOfThrow(error)});
}

void logCaughtError() {
    try {
        // Throws the current exception again to learn its type; outside a `catch` this would
        // terminate the program.
        throw;
    } catch (const std::exception& error) {
        Log::exception(error);
    } catch (...) {
        Log::error("An unknown error ended a call");
    }
}

}  // namespace engine
