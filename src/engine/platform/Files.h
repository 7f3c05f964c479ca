#pragma once

#include <cstddef>
#include <filesystem>
#include <optional>
#include <span>
#include <vector>

namespace engine {

/// The whole file. Throws with the reason when there is none or it can't be read.
std::vector<std::byte> loadFile(const std::filesystem::path& path);
/// None when there is no such file or it can't be read.
std::optional<std::vector<std::byte>> readFile(const std::filesystem::path& path);

/// Puts the file in place of an older one in a single step: whatever happens meanwhile, one of the two is there, whole.
/// Throws with the reason when that fails.
void replaceFile(const std::filesystem::path& path, std::span<const std::byte> content);

/// Waits until the file, or the names in a folder, are on the disk. False when that fails.
bool flushFile(const std::filesystem::path& path);

/// The steps of `replaceFile`, for those who don't need them all. A file that is not put in its place vanishes.
class NewFile {
public:
    /// Of the name that it has until then. No other file may end like that.
    static constexpr char Suffix[] = ".~new~";

    /// Writes the content beside the place.
    NewFile(const std::filesystem::path& path, std::span<const std::byte> content);
    ~NewFile();
    NewFile(const NewFile&) = delete;

    /// Waits for the disk, which takes some frames. Without it the file outlives the program, but a power cut only
    /// after some seconds.
    void flush();
    /// Makes the write time later than that of another file, whatever became of the device's clock meanwhile.
    void makeNewerThan(const std::filesystem::path& other);
    void putInPlace();

private:
    explicit NewFile(const std::filesystem::path& path);
    [[noreturn]] void fail() const;

    std::filesystem::path _path, _temporary;
    int _file;
};

}  // namespace engine
