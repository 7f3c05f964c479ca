#include "platform/app/NimboCrashlytics.h"

#include <charconv>
#include <regex>
#include <sstream>

#include "engine/object/Object.h"
#include "platform/native/AndroidInvoker.h"

namespace quillora::platform {

namespace {

constexpr std::size_t KeyLength = 100;

engine::Ref<NimboCrashlytics> active;
int spamCount = 2;

std::shared_ptr<INimboExceptionLogger>& Logger() {
    static std::shared_ptr<INimboExceptionLogger> logger = std::make_shared<NimboExceptionLoggerAndroid>();
    return logger;
}

std::string Trimmed(const std::string& text) {
    const auto first = text.find_first_not_of(" \t\r\n");
    return first == std::string::npos ? "" : text.substr(first, text.find_last_not_of(" \t\r\n") - first + 1);
}

/// What tells one failure from another: the stack from its first frame outside the engine, whose checks throw for all.
std::string_view KeyOf(std::string_view stacktrace) {
    for (std::string_view rest = stacktrace;;) {
        const auto end = rest.find('\n');
        if (rest.substr(0, end).find("(at src/engine/") == std::string_view::npos) return rest.substr(0, KeyLength);
        if (end == std::string_view::npos) return stacktrace.substr(0, KeyLength);
        rest.remove_prefix(end + 1);
    }
}

int LineNumber(const std::string& digits) {
    int line = 0;
    if (std::from_chars(digits.data(), digits.data() + digits.size(), line).ec != std::errc())
        throw std::overflow_error("The line number " + digits + " is too large");
    return line;
}

/// Each frame has a class, a method and, if the first line shows where it is, a file and a line.
engine::Value Frames(const std::string& stacktrace) {
    static const std::regex withoutFile(R"(([^\s]+)\.([^\s\.]+)\s?\(.*\))");
    static const std::regex withFile(R"(([^\s]+)\.([^\s\.]+)\s?\(.*\) .*[/|\\](.+):(\d+))");

    auto frames = engine::Value::array();
    const std::regex* pattern = nullptr;
    std::istringstream lines(stacktrace);
    for (std::string line; std::getline(lines, line);) {
        if (!pattern) pattern = std::regex_search(line, withFile) ? &withFile : &withoutFile;
        std::smatch found;
        if (!std::regex_search(line, found, *pattern)) {
            if (frames.items().empty()) break;
            continue;
        }
        const bool hasFile = found.size() > 3 && found[3] != "<filename unknown>";
        frames.add(engine::Value::object({{"class", found[1].str()},
                                          {"method", found[2].str()},
                                          {"file", found[hasFile ? 3 : 1].str()},
                                          {"line", found.size() > 4 ? LineNumber(found[4]) : 0}}));
    }
    return frames;
}

}  // namespace

void NimboExceptionLoggerAndroid::LogException(const std::string& message, const std::string& stacktrace) {
    const auto colon = message.find(':');
    const std::string name = colon == std::string::npos ? "Exception" : Trimmed(message.substr(0, colon));
    const std::string reason = colon == std::string::npos ? message : Trimmed(message.substr(colon + 1));
    AndroidInvoker::CallStatic(AndroidModule::Crashlytics, "LogGameboxException", AndroidInvoker::NoLogTag,
                               engine::Value::object({{"message", name + " : " + reason + ". " + stacktrace},
                                                      {"stackTrace", Frames(stacktrace)}}));
}

void NimboCrashlytics::onCreated() {
    if (active) return;
    active = this;
    spamCount = _spamCount;
    object().keepAcrossScenes();
    engine::Log::onEntry().subscribe(this, [this](const engine::LogEntry& entry) {
        const bool isError = entry.type == engine::LogType::Error && _errorAsNonFatal;
        if (isError || entry.type == engine::LogType::Exception) LogException(entry.message, entry.stackTrace);
    });
}

void NimboCrashlytics::LogException(const std::string& message, const std::string& stacktrace) {
    static std::unordered_map<std::size_t, int> exceptions;
    const int count = ++exceptions[std::hash<std::string_view>()(KeyOf(stacktrace))];
    if (count == 1)
        Implementation().LogException(message, stacktrace);
    else if (count == spamCount)
        Implementation().LogException("[spam] " + message, stacktrace);
}

INimboExceptionLogger& NimboCrashlytics::Implementation() {
    return *Logger();
}
void NimboCrashlytics::SetImplementation(std::shared_ptr<INimboExceptionLogger> implementation) {
    Logger() = std::move(implementation);
}

}  // namespace quillora::platform
