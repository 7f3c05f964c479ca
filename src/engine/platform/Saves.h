#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <span>
#include <string>

#include "engine/base/AtEnd.h"

namespace engine {

class FileBatch;

/// Sees to it that what the player has reached gets to the disk, and whole. For the main thread.
class Saves {
public:
    /// Writes what there is to save at that moment; false when that fails.
    using Write = std::function<bool()>;

    /// Everything is saved below the folder.
    explicit Saves(std::filesystem::path folder);
    ~Saves();

    /// Writes now. What fails is written again at each pause, return and end of the program until there is room. A
    /// later save of the same name takes its place.
    void save(const std::string& name, Write write);
    /// For a first try that has failed on another thread.
    void saveLater(const std::string& name, Write write) { _failed.insert_or_assign(name, std::move(write)); }
    /// A whole file, in a folder made for it if need be. Throws with the reason when it has to be tried again.
    void saveFile(const std::filesystem::path& path, std::span<const std::byte> content);
    /// What isn't there counts as removed. Throws with the reason when it fails.
    void removeFile(const std::filesystem::path& path);
    /// What was to be saved under that name is no longer wanted.
    void forget(const std::string& name);

    /// One deed: all that is saved or removed until the result ends is on the disk then, or, after a kill, nothing of
    /// it. Nor is anything when the disk refuses a part; it then goes with whatever is saved next. Keep a deed within
    /// one call, as everybody's saves wait for its end.
    [[nodiscard]] AtEnd together();
    /// Whether a save belongs to others, so that no other thread may write it later.
    bool isTogether() const { return _batch || _isDeedWaiting; }
    /// At a pause, a return and the end.
    void repeatFailed();

private:
    void finish();

    const std::filesystem::path _folder;
    std::unique_ptr<FileBatch> _batch;
    std::map<std::string, Write> _saved;   // in the batch
    std::map<std::string, Write> _failed;  // to be written again
    bool _isDeedWaiting = false;           // those that failed belong together
};

}  // namespace engine
