/*
 * Computes CRC-32 checksums with zlib, for bytes in memory or for a file read block by block, each
 * block continuing from the previous value. The asynchronous versions run the same code as tasks
 * and own their copy of the path.
 */
#include "storage/files/CrcCalculator.h"

#include <zlib.h>

#include <fstream>
#include <system_error>

#include "engine/app/Application.h"

namespace quillora::data_management {

namespace {

constexpr std::size_t bufferSize = 512 * 1024;  // a package is never held in memory whole

std::uint32_t proceed(std::uint32_t crc, std::span<const std::byte> data) {
    return static_cast<std::uint32_t>(crc32_z(crc, reinterpret_cast<const Bytef*>(data.data()), data.size()));
}

}  // namespace

std::uint32_t CrcCalculator::GetCrc(std::span<const std::byte> data) {
    return data.empty() ? 0 : proceed(0, data);
}

std::uint32_t CrcCalculator::GetCrc(const std::filesystem::path& filePath, std::stop_token token) {
    std::ifstream file(filePath, std::ios::binary);
    const auto fail = [&](int error) { throw std::system_error(error, std::generic_category(), filePath); };
    if (!file) fail(errno);
    std::uint32_t crc = 0;
    const auto buffer = std::make_unique_for_overwrite<std::byte[]>(bufferSize);  // a small file touches little of it
    // The last read usually comes up short, which ends the loop, and `gcount` tells how much of
    // the buffer is new. A file of 600 KB gives 512 and then 88.
    while (file) {
        // Checked before each block, so a cancelled task reads at most one more.
        if (token.stop_requested()) fail(ECANCELED);
        file.read(reinterpret_cast<char*>(buffer.get()), bufferSize);
        crc = proceed(crc, {buffer.get(), static_cast<std::size_t>(file.gcount())});
    }
    // Reaching the end also sets the fail bit; only `bad` tells a real read error from it.
    if (file.bad()) fail(EIO);
    return crc;
}

engine::Task<std::uint32_t> CrcCalculator::GetCrcAsync(std::filesystem::path filePath, std::stop_token token) {
    return engine::app().tasks().run([filePath = std::move(filePath), token] { return GetCrc(filePath, token); });
}

engine::Task<bool> CrcValidator::IsFileValidAsync(std::filesystem::path filePath, std::uint32_t validCrc) {
    return engine::app().tasks().run(
        [filePath = std::move(filePath), validCrc] { return IsFileValid(filePath, validCrc); });
}

}  // namespace quillora::data_management
