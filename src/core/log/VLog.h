#pragma once

#include <exception>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "core/log/Tag.h"
#include "engine/base/Log.h"

namespace quillora::log {

/// Debug lines. This build writes none, so a call costs nothing.
struct VDebug {
    static constexpr std::string_view DevLog = "DEV_LOG";
    static constexpr std::string_view ErrorLog = "ERROR_LOG";

    static void Log(std::string_view) {}
    static void LogWarning(std::string_view) {}
    static void LogError(std::string_view) {}
    static void LogException(const std::exception&) {}
    static void LogD(std::string_view, std::string_view) {}
    static void LogW(std::string_view, std::string_view) {}
    static void LogE(std::string_view, std::string_view) {}
};

/// Switches of debug logging by tag, such as "[ads]". Whoever writes debug lines asks `IsLog` first.
class VLog {
public:
    struct LogPair {
        std::string Key;
        bool Value;
    };

    /// False for every tag in this build.
    static constexpr bool IsLog(std::string_view) { return false; }
    static VLog& GetCurrent();
    static VLog GetSavedLog() { return {}; }
    static void SetLog(const std::string& tag, bool isEnable) { GetCurrent().SetLogEnabled(tag, isEnable); }
    static void Save() { Save(GetCurrent()); }
    static void Save(VLog& settings);

    void SetLogEnabled(const std::string& tag, bool isEnabled) { _logs[tag] = isEnabled; }
    bool IsLogEnabled(const std::string& tag) const;
    const std::vector<LogPair>& Serialized() const { return _serialized; }

    /// Every declared tag once, sorted.
    static std::vector<std::string> LogTags();
    /// Declares the names of an enumeration's members.
    template <class E>
    static void DeclareTags() {
        for (const auto& member : enumMembers(static_cast<E*>(nullptr))) Tag{member.name};
    }

private:
    std::map<std::string, bool> _logs;
    std::vector<LogPair> _serialized;
};

class INimboLogger {
public:
    virtual ~INimboLogger() = default;
    virtual void Log(const std::string& message) = 0;
    virtual void LogWarning(const std::string& message) = 0;
    virtual void LogError(const std::string& message) = 0;
    virtual void LogAssert(const std::string& message) = 0;
    virtual void LogException(const std::exception& error) = 0;
};

/// Collects lines in memory, one text for each level.
class StringBuilderLog : public INimboLogger {
public:
    void Log(const std::string& message) override { Append(engine::LogType::Log, message); }
    void LogWarning(const std::string& message) override { Append(engine::LogType::Warning, message); }
    void LogError(const std::string& message) override { Append(engine::LogType::Error, message); }
    void LogAssert(const std::string& message) override { Append(engine::LogType::Assert, message); }
    void LogException(const std::exception& error) override { Append(engine::LogType::Exception, error.what()); }
    /// Errors keep their level, assertions become plain lines, the rest is dropped.
    void Log(const std::string& message, engine::LogType logType);

    std::string GetLog(engine::LogType logType) const;
    /// Exceptions, errors, assertions, warnings and plain lines, in this order.
    std::string GetLog() const;

private:
    void Append(engine::LogType type, const std::string& line) { _texts[type] += line + "\n"; }
    std::map<engine::LogType, std::string> _texts;
};

/// Passes everything but assertions on to the engine's log.
class GameboxLog : public INimboLogger {
public:
    void Log(const std::string& message) override { engine::Log::info(message); }
    void LogWarning(const std::string& message) override { engine::Log::warning(message); }
    void LogError(const std::string& message) override { engine::Log::error(message); }
    void LogAssert(const std::string&) override {}
    void LogException(const std::exception& error) override { engine::Log::exception(error); }
};

}  // namespace quillora::log
