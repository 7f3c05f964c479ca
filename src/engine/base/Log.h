#pragma once

#include <exception>
#include <string>
#include <string_view>

#include "engine/base/Event.h"
#include "engine/base/Reflect.h"

namespace engine {

enum class LogType { Error, Assert, Warning, Log, Exception };
ENUM_NAMES(LogType, Error, Assert, Warning, Log, Exception)

struct LogEntry {
    LogType type;
    std::string message;
    /// One frame a line: "namespace::Class.Method () (at src/folder/File.cpp:42)". Only errors and exceptions have one.
    std::string stackTrace;
};

/// The one log of the program, safe from any thread. Everything also goes to the standard error stream.
class Log {
public:
    static void info(std::string message) { write(LogType::Log, std::move(message)); }
    static void warning(std::string message) { write(LogType::Warning, std::move(message)); }
    static void error(std::string message) { write(LogType::Error, std::move(message)); }
    /// "<class of the error>: <its text>", with the stack of the place that threw, as far as it is known.
    static void exception(const std::exception& error);
    static void write(LogType type, std::string message);

    /// Raised on the main thread, in the frame after the entry was written at the latest. What a handler logs comes
    /// then.
    static Event<const LogEntry&>& onEntry();
};

/// Runs application code so that an error ends this call only: it is logged and the frame goes on.
template <class F>
bool guarded(F&& call) {
    try {
        call();
        return true;
    } catch (...) {
        logCaughtError();
    }
    return false;
}

}  // namespace engine
