#pragma once

#include "platform/standin/Journal.h"

/// One parameter of every failure that a module has reported in this run; with a second one, "first/second".
inline std::vector<std::string> failuresOf(std::string_view module, std::string_view parameter,
                                           std::string_view second = {}) {
    std::vector<std::string> all;
    for (const engine::Value& report : quillora::platform::standin::Journal::Events("game_handled_exception")) {
        if (report.at("module").asString() != module) continue;
        all.push_back(report.at(parameter).asString());
        if (!second.empty()) all.back() += "/" + report.at(second).asString();
    }
    return all;
}
