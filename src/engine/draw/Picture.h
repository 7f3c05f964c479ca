#pragma once

#include <cstddef>
#include <filesystem>
#include <span>
#include <vector>

#include "engine/base/Math.h"

namespace engine {

/// Pixels in memory, row after row from the top left; colours are not multiplied by their alpha.
struct Picture {
    Vec2i size;
    std::vector<Color32> pixels;

    /// PNG or JPEG. Throws with the reason when the bytes are no such picture.
    static Picture decode(std::span<const std::byte> file);
    std::vector<std::byte> toPng() const;
    void save(const std::filesystem::path& pngFile) const;

    Color32 at(int x, int y) const { return pixels.at(static_cast<std::size_t>(y) * size.x + x); }
};

}  // namespace engine
