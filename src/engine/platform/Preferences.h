#pragma once

#include <filesystem>

namespace engine {

/// Small values that outlive the program.
class Preferences {
public:
    explicit Preferences(std::filesystem::path file) : _file(std::move(file)) {}

private:
    std::filesystem::path _file;
};

}  // namespace engine
