#pragma once

#include <exception>
#include <string>

namespace engine {

/// The calls that led to the log, one a line:
///
///     quillora::core::VUpdater.Update () (at src/core/VUpdater.cpp:42)
std::string currentStack();

/// The same for the place that threw the error; empty when that is long ago.
std::string stackOfThrow(const std::exception& error);

/// From now on a crash writes its stack to the standard error stream before the program ends.
void reportCrashes();

/// Of a type or function, from what the compiler calls it.
std::string readableName(const char* mangled);

}  // namespace engine
