#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <string_view>

namespace engine {

/// Small texts under keys that outlive the program. They reach the disk on `save`, when the program is paused and at
/// its end; a file that was broken off or damaged never takes the place of a good one.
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

private:
    void load();

    std::filesystem::path _file;
    std::map<std::string, std::string, std::less<>> _texts;
    bool _changed = false;
};

}  // namespace engine
