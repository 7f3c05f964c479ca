#pragma once

#include <cstdint>
#include <filesystem>
#include <span>
#include <stop_token>

#include "engine/platform/Tasks.h"

namespace quillora::data_management {

/// The CRC-32 that the content services publish for their files. A missing or unreadable file throws.
struct CrcCalculator {
    static std::uint32_t GetCrc(std::span<const std::byte> data);
    static std::uint32_t GetCrc(const std::filesystem::path& filePath) { return GetCrc(filePath, {}); }
    static engine::Task<std::uint32_t> GetCrcAsync(std::filesystem::path filePath, std::stop_token token = {});

private:
    static std::uint32_t GetCrc(const std::filesystem::path& filePath, std::stop_token token);
};

struct CrcValidator {
    static bool IsFileValid(const std::filesystem::path& filePath, std::uint32_t validCrc) {
        return CrcCalculator::GetCrc(filePath) == validCrc;
    }
    static engine::Task<bool> IsFileValidAsync(std::filesystem::path filePath, std::uint32_t validCrc);
};

}  // namespace quillora::data_management
