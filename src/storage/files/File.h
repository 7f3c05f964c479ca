#pragma once

#include <filesystem>
#include <span>

#include "storage/Bytes.h"

namespace quillora::storage {

/// The whole file. Throws a std::system_error.
Bytes ReadFile(const std::filesystem::path& path);

/// A file in the making: it takes its place whole, or never. It outlives the program at once, but a power cut only
/// after some seconds: waiting for the disk would cost the player frames.
class NewFile {
public:
    /// Writes the bytes beside the place. Throws a std::system_error.
    NewFile(const std::filesystem::path& path, std::span<const std::byte> bytes);
    ~NewFile();
    NewFile(const NewFile&) = delete;

    /// Makes the write time later than that of another file, whatever became of the device's clock meanwhile.
    void MakeNewerThan(const std::filesystem::path& other);
    /// Puts the file in its place; one that stands there is replaced.
    void Commit();

private:
    std::filesystem::path _path, _unfinished;
};

}  // namespace quillora::storage
