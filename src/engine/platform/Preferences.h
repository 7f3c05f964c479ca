#pragma once

#include <cstdint>
#include <filesystem>
#include <map>
#include <string>
#include <string_view>

#include "engine/platform/Tasks.h"

namespace engine {

/// Small texts under keys that outlive the program. They reach the disk within a second, and at once on `save`, when
/// the program is paused and at its end; a file that was broken off or damaged never takes the place of a good one.
class Preferences {
public:
    explicit Preferences(std::filesystem::path file);
    ~Preferences() { save(); }

    const std::string* find(std::string_view key) const;  ///< none when nothing is stored under the key
    void set(std::string_view key, std::string text);
    void remove(std::string_view key);
    void clear();
    /// False when it could not be written; it is tried again at the next occasion.
    bool save();
    /// Saves on another thread, unless nothing has changed since the last try.
    void saveNews();

private:
    void load();
    std::string fileContent() const;

    std::filesystem::path _file;
    std::map<std::string, std::string, std::less<>> _texts;
    std::uint64_t _version = 0, _triedVersion = 0, _savedVersion = 0;
    Task<bool> _writing;  // the tried version
};

}  // namespace engine
