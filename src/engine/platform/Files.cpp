#include "engine/platform/Files.h"

#include <fcntl.h>
#include <unistd.h>

#include <fstream>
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
    if (::rename(_temporary.c_str(), _path.c_str()) != 0) fail();
    _temporary.clear();
}

void NewFile::fail() const {
    throw fs::filesystem_error("Can't write", _path, std::error_code(errno, std::generic_category()));
}

}  // namespace engine
