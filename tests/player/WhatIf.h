#pragma once

#include <functional>
#include <string>
#include <vector>

/// Does each of these in a copy of the running program, which ends then, while the game itself waits and goes on as if
/// nothing had happened. Answers what the copies said, or how they broke down.
std::vector<std::string> whatIf(const std::vector<std::function<std::string()>>& deeds);
