#pragma once

#include <filesystem>
#include <span>
#include <string>
#include <vector>

namespace quillora::events {

/// Files below one folder. Nothing throws: false comes with the reason. A file is saved beside the old one and then
/// takes its place, so that one of the two is always there, whole. What a full disk refuses is saved when it has room.
class FilesRoot {
public:
    /// Without a folder everything fails.
    explicit FilesRoot(std::filesystem::path directory) : _directory(std::move(directory)) {}

    const std::filesystem::path& Directory() const { return _directory; }
    bool IsFileExists(const std::string& filePath) const;
    bool TryGetFileBytes(const std::string& filePath, std::vector<std::byte>& bytes, std::string& error) const;
    bool TrySaveFile(const std::string& filePath, std::span<const std::byte> bytes, std::string& error) const;
    /// What isn't there counts as removed.
    bool TryRemoveFile(const std::string& filePath, std::string& error) const;
    /// Over what is there.
    bool TryMove(const std::string& subPathFrom, const std::string& subPathTo, std::string& error) const;
    /// With all in it; the empty path is the root itself.
    bool TryRemoveDirectory(const std::string& path, std::string& error) const;

private:
    bool Try(const std::string& path, std::string& error,
             const std::function<void(const std::filesystem::path&)>& operation) const;

    std::filesystem::path _directory;
};

/// Where the live events keep their files: what can be downloaded again, and what only the device has.
struct PathFilesUtils {
    // The framework's own.
    static FilesRoot Downloadable();
    static FilesRoot Syncable();
    // An event type's.
    static FilesRoot Downloadable(const std::string& moduleDirectory);
    static FilesRoot Syncable(const std::string& moduleDirectory);
    /// With those above it; true also when it is there already. False comes with the reason.
    static bool CreateDirectory(const std::filesystem::path& fullPath, std::string& error);
};

/// The two folders of one event type.
class CommonEventBinaryFilesProvider {
public:
    void Initialize(std::string moduleDirectory) { _moduleDirectory = std::move(moduleDirectory); }
    const std::string& ModuleDirectory() const { return _moduleDirectory; }

    FilesRoot Downloadable() const { return PathFilesUtils::Downloadable(_moduleDirectory); }
    FilesRoot Syncable() const { return PathFilesUtils::Syncable(_moduleDirectory); }

private:
    std::string _moduleDirectory;
};

}  // namespace quillora::events
