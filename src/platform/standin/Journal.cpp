/*
 * Appends each call or message as one line of JSON to a file, and reads the lines back for tests.
 * Write() holds a lock while Open() finds the stream and the line goes out. Calls() filters
 * Lines(), and Events() filters Calls(). Readers open the file on their own and see the latest
 * line because Write() flushes.
 */
#include "platform/standin/Journal.h"

#include <fstream>
#include <mutex>

#include "core/time/VTime.h"
#include "engine/app/Application.h"

namespace quillora::platform::standin {

namespace {

// 16 MiB. Checked only when the file is opened, so it can grow past this during a run.
constexpr std::uintmax_t MaxBytes = 16 << 20;

std::filesystem::path File() {
    return engine::app().settings().data / "native.jsonl";
}

std::string Now() {
    const core::DateTime now = core::VTime::UtcNow();
    // 10000 ticks make a millisecond: 2505000 ticks past the second give 250.
    return fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}.{:03}Z", now.Year(), now.Month(), now.Day(), now.Hour(),
                       now.Minute(), now.Second(), now.Ticks() / 10000 % 1000);
}

/// The file of the running application, which tests change.
std::ofstream& Open() {
    static std::filesystem::path opened;
    static std::ofstream stream;
    const auto file = File();
    if (opened == file && stream) return stream;
    std::error_code missing;
    // On a missing file file_size() returns the largest number, so the error must be checked too.
    if (std::filesystem::file_size(file, missing) > MaxBytes && !missing)
        std::filesystem::rename(file, std::filesystem::path(file).replace_extension("old.jsonl"), missing);
    stream = std::ofstream(file, std::ios::app);
    std::filesystem::permissions(file, std::filesystem::perms(0600), missing);  // the player's ids are in it
    opened = file;
    return stream;
}

}  // namespace

void Journal::Write(std::vector<engine::Value::Member> line) {
    // Without an application there is no data folder to write to.
    if (!engine::Application::exists()) return;
    std::erase_if(line, [](const auto& member) { return member.value.isNull(); });
    line.insert(line.begin(), {"time", Now()});
    static std::mutex mutex;
    std::lock_guard lock(mutex);
    Open() << engine::Value::object(std::move(line)).text() << std::endl;
}

engine::Value Journal::Readable(const engine::Value& value) {
    // Only a text that begins as an object is tried; lists and numbers stay text.
    if (!value.isString() || !value.asString().starts_with('{')) return value;
    try {
        return engine::Value::parse(value.asString());
    } catch (const engine::ValueError&) {
        return value;
    }
}

std::vector<engine::Value> Journal::Lines() {
    std::vector<engine::Value> lines;
    std::ifstream file(File());
    // A missing file gives no lines, but a line that isn't JSON throws.
    for (std::string line; std::getline(file, line);) lines.push_back(engine::Value::parse(line));
    return lines;
}

std::vector<engine::Value> Journal::Calls(std::string_view method) {
    std::vector<engine::Value> calls;
    // Lines of messages have no "call" and are passed over.
    for (const engine::Value& line : Lines())
        if (const auto* call = line.find("call"); call && call->asString() == method)
            calls.push_back(line.at("arguments"));
    return calls;
}

std::vector<engine::Value> Journal::Events(std::string_view eventId) {
    std::vector<engine::Value> events;
    for (const engine::Value& arguments : Calls("AnalyticsPlugin.AnalyticsSendEvent"))
        if (arguments.items().at(0).asString() == eventId) events.push_back(arguments.items().at(1));
    return events;
}

}  // namespace quillora::platform::standin
