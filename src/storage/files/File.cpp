#include "storage/files/File.h"

#include <fcntl.h>
#include <unistd.h>

#include <system_error>

namespace quillora::storage {

namespace fs = std::filesystem;

namespace {

class OpenFile {
public:
    OpenFile(const fs::path& path, int flags) : _path(path), _file(::open(path.c_str(), flags | O_CLOEXEC, 0644)) {
        Check(_file);
    }
    ~OpenFile() { ::close(_file); }

    ssize_t Read(std::byte* at, std::size_t size) { return Check(::read(_file, at, size)); }
    ssize_t Write(const std::byte* at, std::size_t size) { return Check(::write(_file, at, size)); }

private:
    ssize_t Check(ssize_t result) const {
        if (result < 0) throw std::system_error(errno, std::generic_category(), _path);
        return result;
    }

    const fs::path& _path;
    int _file;
};

}  // namespace

Bytes ReadFile(const fs::path& path) {
    OpenFile file(path, O_RDONLY);
    // One byte more than the size tells that the end is reached.
    Bytes bytes(fs::file_size(path) + 1);
    std::size_t size = 0;
    while (const auto read = file.Read(bytes.data() + size, bytes.size() - size)) {
        size += static_cast<std::size_t>(read);
        if (size == bytes.size()) bytes.resize(size * 2);
    }
    bytes.resize(size);
    return bytes;
}

NewFile::NewFile(const fs::path& path, std::span<const std::byte> bytes)
    : _path(path), _unfinished(path.native() + ".new") {
    try {
        OpenFile file(_unfinished, O_WRONLY | O_CREAT | O_TRUNC);
        while (!bytes.empty()) bytes = bytes.subspan(static_cast<std::size_t>(file.Write(bytes.data(), bytes.size())));
    } catch (...) {
        ::unlink(_unfinished.c_str());
        throw;
    }
}

NewFile::~NewFile() {
    if (!_unfinished.empty()) ::unlink(_unfinished.c_str());
}

void NewFile::MakeNewerThan(const fs::path& other) {
    std::error_code gone;
    const auto time = fs::last_write_time(other, gone);
    if (!gone && fs::last_write_time(_unfinished) <= time)
        fs::last_write_time(_unfinished, time + std::chrono::milliseconds(1));
}

void NewFile::Commit() {
    fs::rename(_unfinished, _path);
    _unfinished.clear();
}

}  // namespace quillora::storage
