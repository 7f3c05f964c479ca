#include "engine/platform/Files.h"

#include <fcntl.h>
#include <unistd.h>

#include <fstream>
#include <system_error>

namespace engine {

std::optional<std::vector<std::byte>> readFile(const std::filesystem::path& path) {
    std::error_code missing;
    if (!std::filesystem::is_regular_file(path, missing)) return std::nullopt;
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    if (!file) return std::nullopt;
    std::vector<std::byte> content(static_cast<std::size_t>(file.tellg()));
    file.seekg(0);
    file.read(reinterpret_cast<char*>(content.data()), static_cast<std::streamsize>(content.size()));
    return file ? std::optional(std::move(content)) : std::nullopt;
}

void replaceFile(const std::filesystem::path& path, std::span<const std::byte> content) {
    const std::filesystem::path temporary = path.string() + ".new";
    const auto fail = [&] {
        const std::error_code reason(errno, std::generic_category());
        ::unlink(temporary.c_str());
        throw std::filesystem::filesystem_error("Can't write", path, reason);
    };
    const int file = ::open(temporary.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    if (file < 0) fail();
    bool good = true;
    while (good && !content.empty()) {
        const ssize_t written = ::write(file, content.data(), content.size());
        good = written > 0;
        if (good) content = content.subspan(static_cast<std::size_t>(written));
    }
    // Without this the new name may reach the disk before the content does.
    good = good && ::fsync(file) == 0;
    good = ::close(file) == 0 && good;
    if (!good || ::rename(temporary.c_str(), path.c_str()) != 0) fail();
}

}  // namespace engine
