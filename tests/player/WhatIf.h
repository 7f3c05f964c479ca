#pragma once

#include <functional>
#include <string>

/// Does something in a copy of the running program, which ends then, while the game itself waits and goes on as if
/// nothing had happened. Answers what the copy said, or how it broke down.
std::string whatIf(const std::function<std::string()>& deed);
