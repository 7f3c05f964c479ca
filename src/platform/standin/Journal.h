#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "engine/base/Value.h"

namespace quillora::platform::standin {

/// What the game and the plug-ins said to each other, in "native.jsonl" in the application's data folder. Each line is
/// an object with the time and either a call, its arguments and its answer, or a message and its data:
///
///     {"time":"2026-12-26T10:15:30.250Z","call":"AnalyticsPlugin.AnalyticsSendEvent","arguments":["level_end",{"count":5}]}
class Journal {
public:
    static void Write(std::vector<engine::Value::Member> line);
    /// JSON in a text becomes part of the line.
    static engine::Value Readable(const engine::Value& value);

    // For tests, of this run.
    static std::vector<engine::Value> Lines();
    /// The arguments of each call of a method, such as "AdsPlugin.ShowBanner".
    static std::vector<engine::Value> Calls(std::string_view method);
    /// The parameters of each analytics event of that name.
    static std::vector<engine::Value> Events(std::string_view eventId);
};

}  // namespace quillora::platform::standin
