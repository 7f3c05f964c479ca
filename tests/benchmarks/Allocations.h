#pragma once

#include <cstdint>

/// How often the program has asked for memory since it began, from any of its libraries written in C++.
std::uint64_t allocations();
