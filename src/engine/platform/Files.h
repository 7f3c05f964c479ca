#pragma once

#include <cerrno>
#include <cstddef>
#include <filesystem>
#include <map>
#include <optional>
#include <span>
#include <string>
#include <system_error>
#include <thread>
#include <vector>

namespace engine {

/// The whole file. Throws with the reason when there is none or it can't be read.
std::vector<std::byte> loadFile(const std::filesystem::path& path);
/// None when there is no such file or it can't be read.
std::optional<std::vector<std::byte>> readFile(const std::filesystem::path& path);

/// Puts the file in place of an older one in a single step: whatever happens meanwhile, one of the two is there, whole.
/// Throws with the reason when that fails.
void replaceFile(const std::filesystem::path& path, std::span<const std::byte> content);

/// With those above it. Throws with the reason when it fails.
void createFolders(const std::filesystem::path& path);

/// What isn't there counts as removed. Throws with the reason when it fails.
void removeFile(const std::filesystem::path& path);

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
    /// While there is a `FileBatch`, when that is committed.
    void putInPlace();

private:
    explicit NewFile(const std::filesystem::path& path);

    std::filesystem::path _path, _temporary;
    int _file;
};

/// Changes of several files that take effect in one step. While it exists, files that are put in place or removed, on
/// any thread, wait beside their places, and who reads or lists them finds the old ones. There is one at a time.
class FileBatch {
public:
    FileBatch();
    /// Without a commit everything stays as it was, but for what other threads have saved meanwhile.
    ~FileBatch();
    FileBatch(const FileBatch&) = delete;

    /// Whether there is one now. From any thread.
    static bool isOpen();
    /// The disk has refused one of this thread's files, for want of room or because it fails.
    bool isRefused() const { return _isRefused; }
    /// Waits for the disk. Throws when that fails, and then nothing has changed.
    void commit();

    /// Once at a start, before anybody reads: all files that matter lie in that folder, which may have had another
    /// place before. Does what is left undone of the last commits.
    static void begin(const std::filesystem::path& folder);
    /// Does what the disk has refused of a commit after its list was written, as far as it lets it now; answers why not
    /// all. No such file changes otherwise before.
    static std::error_code finish();

private:
    friend class NewFile;
    friend void createFolders(const std::filesystem::path& path);
    friend void removeFile(const std::filesystem::path& path);
    enum class Kind { Replaced, Removed };
    struct Change {
        Kind kind;
        std::thread::id by;
    };
    using Changes = std::map<std::filesystem::path, Change>;

    /// The new file for that place, or none to remove what is there. False when there is no batch, so that the caller
    /// does it now. During a commit it waits for its end.
    static bool join(const std::filesystem::path& path, const std::filesystem::path& newFile = {});
    [[noreturn]] static void fail(const std::filesystem::path& path,
                                  std::error_code reason = {errno, std::generic_category()});
    /// What is listed will be done, by this run or the next. Waits until the list and the files are on the disk.
    static void list(const Changes& changes, std::vector<std::filesystem::path> files = {});
    static std::error_code apply(const std::filesystem::path& path, Kind kind);

    const std::thread::id _owner = std::this_thread::get_id();
    Changes _changes;
    bool _isRefused = false;

    inline static std::filesystem::path _folder;
    inline static Changes _listed;  // in the folder's file "batch"
};

}  // namespace engine
