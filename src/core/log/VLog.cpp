/*
 * Keeps three separate things: the set of tags declared by making a Tag, the switches by tag, and
 * log texts gathered by level. Switching a tag doesn't declare it, and a tag without a switch
 * counts as off.
 */
#include "core/log/VLog.h"

#include <set>
#include <stdexcept>

namespace quillora::log {

namespace {
std::set<std::string>& declaredTags() {
    // Made on first use, as Tag constants in other source files may be built before this one's
    // statics.
    static std::set<std::string> tags;
    return tags;
}
}  // namespace

VLog& VLog::GetCurrent() {
    static VLog current;
    return current;
}

void VLog::Save(VLog& settings) {
    // Emptied first, or a second save would list the tags twice.
    settings._serialized.clear();
    for (const auto& [tag, enabled] : settings._logs) settings._serialized.push_back({tag, enabled});
}

bool VLog::IsLogEnabled(const std::string& tag) const {
    const auto found = _logs.find(tag);
    return found != _logs.end() && found->second;
}

std::vector<std::string> VLog::LogTags() {
    return {declaredTags().begin(), declaredTags().end()};
}

Tag::Tag(std::string_view text) : std::string_view(text) {
    declaredTags().emplace(text);
}

void StringBuilderLog::Log(const std::string& message, engine::LogType logType) {
    // A number outside the enumeration has no name.
    if (engine::enumName(logType).empty()) throw std::out_of_range("logType");
    if (logType == engine::LogType::Error) Append(logType, message);
    if (logType == engine::LogType::Assert) Append(engine::LogType::Log, message);
}

std::string StringBuilderLog::GetLog(engine::LogType logType) const {
    if (engine::enumName(logType).empty()) throw std::out_of_range("logType");
    const auto found = _texts.find(logType);
    return found == _texts.end() ? std::string() : found->second;
}

std::string StringBuilderLog::GetLog() const {
    using enum engine::LogType;
    return GetLog(Exception) + GetLog(Error) + GetLog(Assert) + GetLog(Warning) + GetLog(Log);
}

}  // namespace quillora::log
