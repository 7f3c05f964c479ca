#pragma once

#include "platform/standin/Journal.h"

/// One text parameter of every analytics event of that name in this run.
inline std::vector<std::string> reported(const char* event, const char* parameter) {
    std::vector<std::string> values;
    for (const engine::Value& each : quillora::platform::standin::Journal::Events(event))
        values.push_back(each.find(parameter) ? each.find(parameter)->asString() : "");
    return values;
}
