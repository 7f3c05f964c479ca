#include "engine/platform/Files.h"

#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <fstream>
#include <future>
#include <mutex>
#include <sstream>
#include <stdexcept>
#include <system_error>

namespace engine {

namespace fs = std::filesystem;

std::vector<std::byte> loadFile(const fs::path& path) {
    const auto fail = [&](std::errc reason) {
        throw fs::filesystem_error("Can't read", path, std::make_error_code(reason));
    };
    if (fs::is_directory(path)) fail(std::errc::is_a_directory);
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    if (!file) fail(std::errc(errno));
    std::vector<std::byte> content(static_cast<std::size_t>(file.tellg()));
    file.seekg(0);
    file.read(reinterpret_cast<char*>(content.data()), static_cast<std::streamsize>(content.size()));
    if (!file) fail(std::errc::io_error);
    return content;
}

std::optional<std::vector<std::byte>> readFile(const fs::path& path) {
    std::error_code missing;
    if (!fs::is_regular_file(path, missing)) return std::nullopt;
    try {
        return loadFile(path);
    } catch (const fs::filesystem_error&) {
        return std::nullopt;
    }
}

void replaceFile(const fs::path& path, std::span<const std::byte> content) {
    NewFile file(path, content);
    file.flush();  // without this the new name may reach the disk before the content does
    file.putInPlace();
}

void removeFile(const fs::path& path) {
    if (!FileBatch::join(path)) fs::remove(path);
}

bool flushFile(const fs::path& path) {
    const int file = ::open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) return false;
    const bool isFlushed = ::fsync(file) == 0;
    ::close(file);
    return isFlushed;
}

NewFile::NewFile(const fs::path& path) : _path(path), _temporary(path.string() + Suffix) {
    _file = ::open(_temporary.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    if (_file < 0) fail();
}

NewFile::NewFile(const fs::path& path, std::span<const std::byte> content) : NewFile(path) {
    while (!content.empty()) {
        const ssize_t written = ::write(_file, content.data(), content.size());
        if (written <= 0) fail();
        content = content.subspan(static_cast<std::size_t>(written));
    }
}

NewFile::~NewFile() {
    ::close(_file);
    if (!_temporary.empty()) ::unlink(_temporary.c_str());
}

void NewFile::flush() {
    if (::fsync(_file) != 0) fail();
}

void NewFile::makeNewerThan(const fs::path& other) {
    std::error_code gone;
    const auto time = fs::last_write_time(other, gone);
    if (!gone && fs::last_write_time(_temporary) <= time)
        fs::last_write_time(_temporary, time + std::chrono::milliseconds(1));
}

void NewFile::putInPlace() {
    if (!FileBatch::join(_path, _temporary) && ::rename(_temporary.c_str(), _path.c_str()) != 0) fail();
    _temporary.clear();
}

void NewFile::fail() const {
    const int reason = errno;
    constexpr int FaultsOfTheDisk[] = {ENOSPC, EDQUOT, EFBIG, EIO, EROFS};
    if (std::ranges::find(FaultsOfTheDisk, reason) != std::end(FaultsOfTheDisk)) FileBatch::refuse();
    throw fs::filesystem_error("Can't write", _path, std::error_code(reason, std::generic_category()));
}

namespace {

constexpr char BatchName[] = "batch";  // lists the changes, one a line: "+" or "-" and the path within the folder

std::recursive_mutex batchMutex;
FileBatch* batch = nullptr;

fs::path waitingFor(const fs::path& path) {
    return path.string() + ".~batch~";
}

/// Side by side, as that takes the disk less time than one after the other.
void flushAll(const std::vector<fs::path>& files) {
    const auto flush = [](const fs::path& file) {
        if (!flushFile(file))
            throw fs::filesystem_error("Can't write", file, std::error_code(errno, std::generic_category()));
    };
    std::vector<std::future<void>> flushes;
    for (const fs::path& file : files) flushes.push_back(std::async(flush, file));
    for (auto& each : flushes) each.get();
}

}  // namespace

FileBatch::FileBatch(fs::path folder) : _folder(std::move(folder)) {
    const std::lock_guard lock(batchMutex);
    if (batch) throw std::logic_error("There is a batch of files already");
    batch = this;
}

FileBatch::~FileBatch() {
    const std::lock_guard lock(batchMutex);
    if (batch == this) batch = nullptr;
    std::error_code ignored;
    for (const auto& [path, change] : _changes)
        if (change.by != _owner)
            apply(path, change.kind);
        else if (change.kind == Kind::Replaced)
            fs::remove(waitingFor(path), ignored);
}

bool FileBatch::join(const fs::path& path, const fs::path& newFile) {
    const std::lock_guard lock(batchMutex);
    if (!batch) return false;
    std::error_code none;
    if (newFile.empty())
        fs::remove(waitingFor(path), none);
    else
        fs::rename(newFile, waitingFor(path));
    batch->_changes.insert_or_assign(
        path, Change{newFile.empty() ? Kind::Removed : Kind::Replaced, std::this_thread::get_id()});
    return true;
}

void FileBatch::refuse() {
    const std::lock_guard lock(batchMutex);
    if (batch) batch->_isRefused = true;
}

void FileBatch::commit() {
    // Until the end, so that what a worker saves meanwhile comes after it.
    const std::lock_guard lock(batchMutex);
    batch = nullptr;
    std::string names;
    std::vector<fs::path> files;
    for (const auto& [path, change] : _changes) {
        names += (change.kind == Kind::Replaced ? '+' : '-') + path.lexically_relative(_folder).string() + '\n';
        if (change.kind == Kind::Replaced) files.push_back(waitingFor(path));
    }
    const fs::path place = _folder / BatchName;
    std::optional<NewFile> list;
    if (_changes.size() > 1) {
        list.emplace(place, std::as_bytes(std::span(names)));
        files.push_back(place.string() + NewFile::Suffix);
    }
    flushAll(files);
    // From the moment when the list is in its place, a start goes on with it.
    if (list) list->putInPlace();
    for (const auto& [path, change] : std::exchange(_changes, {})) apply(path, change.kind);
    std::error_code ignored;
    fs::remove(place, ignored);
}

void FileBatch::finishInterrupted(const fs::path& folder) {
    const auto content = readFile(folder / BatchName);
    if (!content) return;
    std::istringstream list(std::string(reinterpret_cast<const char*>(content->data()), content->size()));
    for (std::string line; std::getline(list, line);)
        if (line.size() > 1) apply(folder / line.substr(1), line[0] == '+' ? Kind::Replaced : Kind::Removed);
    fs::remove(folder / BatchName);
}

void FileBatch::apply(const fs::path& path, Kind kind) {
    std::error_code done;  // by the start or the commit before
    if (kind == Kind::Replaced)
        fs::rename(waitingFor(path), path, done);
    else
        fs::remove(path, done);
}

}  // namespace engine
