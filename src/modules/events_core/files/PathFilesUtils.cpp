/*
 * Carries out file operations below one folder and turns their failures into false with a text.
 * Reading, saving, moving and removing go through Try, which joins the path to the folder and
 * takes an empty error text as success. Saves and removals of files are left to the application's
 * saves(), while moves and removals of folders work on the file system directly. An empty module
 * directory gives a root without a folder.
 */
#include "modules/events_core/files/PathFilesUtils.h"

#include "core/app/ApplicationUtils.h"
#include "engine/app/Application.h"
#include "engine/platform/Files.h"
#include "engine/platform/Saves.h"
#include "modules/events_core/Constants.h"

namespace quillora::events {

namespace fs = std::filesystem;
using utils::ApplicationUtils;

bool FilesRoot::Try(const std::string& path, std::string& error,
                    const std::function<void(const fs::path&)>& operation) const {
    // Also clears what the caller's string held before, which would otherwise count as a failure.
    error = _directory.empty() ? "Submodule path is null" : path.empty() ? "File path is null" : "";
    try {
        // An operation can fail in two ways: by throwing, or by writing into this same error
        // string, which it captures by reference.
        if (error.empty()) operation(_directory / path);
    } catch (const std::runtime_error& failure) {
        // std::filesystem::filesystem_error arrives here too, as it derives from runtime_error.
        error = failure.what();
    }
    return error.empty();
}

bool FilesRoot::IsFileExists(const std::string& filePath) const {
    std::error_code unknown;
    // The overload with an error code doesn't throw. A folder of that name gives false.
    return !_directory.empty() && fs::is_regular_file(_directory / filePath, unknown);
}

bool FilesRoot::TryGetFileBytes(const std::string& filePath, std::vector<std::byte>& bytes, std::string& error) const {
    return Try(filePath, error, [&](const fs::path& file) {
        if (fs::exists(file))
            bytes = engine::loadFile(file);
        else
            error = "File not exists";
    });
}

bool FilesRoot::TrySaveFile(const std::string& filePath, std::span<const std::byte> bytes, std::string& error) const {
    return Try(filePath, error, [&](const fs::path& file) { engine::app().saves().saveFile(file, bytes); });
}

bool FilesRoot::TryRemoveFile(const std::string& filePath, std::string& error) const {
    return Try(filePath, error, [](const fs::path& file) { engine::app().saves().removeFile(file); });
}

bool FilesRoot::TryMove(const std::string& subPathFrom, const std::string& subPathTo, std::string& error) const {
    return Try(subPathTo, error, [&](const fs::path& to) {
        // Try has joined only the destination, so the source is joined here.
        const fs::path from = _directory / subPathFrom;
        if (!IsFileExists(subPathFrom)) {
            error = fmt::format("from file not exists. path: '{}'", from.string());
            return;
        }
        // A rename doesn't create the destination's folder, so it has to be there first.
        if (!PathFilesUtils::CreateDirectory(to.parent_path(), error)) return;
        // Flushed before the rename, so that the new name isn't given to contents still on their
        // way to the disk.
        engine::flushFile(from);
        fs::rename(from, to);
        // A save of this path that still waits for room on the disk could otherwise be written
        // later over the file just moved in.
        engine::app().saves().forget(to);
    });
}

bool FilesRoot::TryRemoveDirectory(const std::string& path, std::string& error) const {
    // Try refuses an empty path, so the root passes its own. Joining an absolute path to the
    // folder gives that path alone.
    return Try(path.empty() ? _directory.string() : path, error,
               [](const fs::path& folder) { fs::remove_all(folder); });
}

FilesRoot PathFilesUtils::Downloadable() {
    return Downloadable(Constants::ModuleDirectory);
}

FilesRoot PathFilesUtils::Syncable() {
    return Syncable(Constants::ModuleDirectory);
}

FilesRoot PathFilesUtils::Downloadable(const std::string& moduleDirectory) {
    return FilesRoot(moduleDirectory.empty() ? "" : fs::absolute(ApplicationUtils::OpsResources() / moduleDirectory));
}

FilesRoot PathFilesUtils::Syncable(const std::string& moduleDirectory) {
    return FilesRoot(moduleDirectory.empty() ? ""
                                             : fs::absolute(ApplicationUtils::OpsSaveDirectory() / moduleDirectory));
}

bool PathFilesUtils::CreateDirectory(const fs::path& fullPath, std::string& error) {
    std::error_code failure;
    fs::create_directories(fullPath, failure);
    // A folder that exists already sets no failure, so the text stays empty and the answer is
    // true.
    error = fullPath.empty() ? "Directory is null or empty" : failure ? failure.message() : "";
    return error.empty();
}

}  // namespace quillora::events
