#pragma once

#include <cstddef>
#include <filesystem>
#include <optional>
#include <span>
#include <vector>

namespace engine {

/// The whole file; none when there is no such file or it can't be read.
std::optional<std::vector<std::byte>> readFile(const std::filesystem::path& path);

/// Puts the file in place of an older one in a single step: whatever happens meanwhile, one of the two is there, whole.
/// Throws with the reason when that fails.
void replaceFile(const std::filesystem::path& path, std::span<const std::byte> content);

}  // namespace engine
