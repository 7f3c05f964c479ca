#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/base/AtEnd.h"

namespace engine {

class FileBatch;

/// Sees to it that what the player has reached gets to the disk, and whole. For the main thread.
class Saves {
public:
    /// Writes what there is to save at that moment; false when the disk refuses it.
    using Write = std::function<bool()>;

    /// Everything is saved below the folder.
    explicit Saves(const std::filesystem::path& folder);
    ~Saves();

    /// Writes now. What the disk refuses waits, and is tried again at each pause, return and end of the program. A
    /// later save of the same name takes its place.
    void save(const std::string& name, Write write);
    /// For a first try that has failed on another thread.
    void saveLater(const std::string& name, Write write);
    /// A whole file, in a folder made for it if need be. Throws with the reason when it has to be tried again.
    void saveFile(const std::filesystem::path& path, std::span<const std::byte> content);
    /// What isn't there counts as removed. Throws with the reason when it has to be tried again.
    void removeFile(const std::filesystem::path& path);
    /// What waits under that name is no longer wanted.
    void forget(const std::string& name);

    /// One deed: all that is saved or removed until the result ends is on the disk then, or, after a kill, nothing of
    /// it. When the disk refuses a part, all of it waits, and is tried again as one also when any of its names is
    /// saved. Keep a deed within one call, as everybody's saves wait for its end.
    [[nodiscard]] AtEnd together();
    /// Whether that name is saved together with others now, so that no other thread may write it.
    bool isTogether(const std::string& name) const;
    /// At a pause, a return and the end.
    void repeatFailed();

private:
    using Deed = std::map<std::string, Write>;

    void reserveRoom() const;
    void change(const std::filesystem::path& path, std::function<void()> change);
    void repeat(const Deed& deed);
    void finish();

    const std::filesystem::path _reserve;  // its room is a deed's when there is no other
    std::unique_ptr<FileBatch> _batch;
    Deed _deed;                  // in the batch
    std::vector<Deed> _waiting;  // each for itself; a save that belongs to no other is a deed of its own
};

}  // namespace engine
