/*
 * Turns a drawing into a compact PNG in memory. The picture is halved first, then a palette is
 * drawn from the halved pixels, and at last each pixel becomes the index of its nearest palette
 * colour. Halving and encoding must agree on the size, so both round an odd width or height down.
 */
#include "SmallPicture.h"

#include <png.h>

#include <algorithm>
#include <array>
#include <cstdint>
#include <map>
#include <stdexcept>

namespace quillora::tools {
namespace {

using Pixel = std::array<std::uint8_t, 4>;  // red, green, blue, alpha

constexpr std::size_t paletteSize = 64;

std::vector<Pixel> Halved(const engine::Picture& picture) {
    std::vector<Pixel> pixels;
    for (int y = 0; y + 1 < picture.size.y; y += 2)
        for (int x = 0; x + 1 < picture.size.x; x += 2) {
            int red = 0, green = 0, blue = 0, alpha = 0;
            for (int i = 0; i < 4; ++i) {
                const auto color = picture.at(x + i % 2, y + i / 2);
                // Weighted by alpha, so that clear pixels don't tint an edge: one opaque red of
                // 255 among three clear ones stays red 255, with alpha 255 / 4 = 63.
                red += color.r * color.a, green += color.g * color.a, blue += color.b * color.a, alpha += color.a;
            }
            const auto mean = [&](int sum) { return static_cast<std::uint8_t>(alpha ? sum / alpha : 0); };
            pixels.push_back({mean(red), mean(green), mean(blue), static_cast<std::uint8_t>(alpha / 4)});
        }
    return pixels;
}

/// Squared; the fainter two colours are, the less their hues matter.
std::int64_t Distance(Pixel a, Pixel b) {
    const auto squared = [](std::int64_t value) { return value * value; };
    // A square reaches 65025 * 65025, beyond a signed 32-bit number.
    std::int64_t sum = squared((a[3] - b[3]) * 255);
    for (int i = 0; i < 3; ++i) sum += squared(a[i] * a[3] - b[i] * b[3]);
    return sum;
}

/// Adds the colour that is missed most, again and again; so the drawing's own come first and stay exact.
std::vector<Pixel> PaletteOf(const std::vector<Pixel>& pixels) {
    struct Use {
        // It starts at the greatest distance there is, so the first round goes by count alone.
        std::int64_t count = 0, distance = Distance({}, {255, 255, 255, 255});
    };
    std::map<Pixel, Use> uses;
    for (const Pixel pixel : pixels) ++uses[pixel].count;
    std::vector<Pixel> palette;
    while (palette.size() < std::min(paletteSize, uses.size())) {
        const auto missed = [](const auto& entry) { return entry.second.count * entry.second.distance; };
        palette.push_back(std::ranges::max_element(uses, {}, missed)->first);
        // A colour just taken drops to distance 0, and shades near to it score less in the next
        // round.
        for (auto& [color, use] : uses) use.distance = std::min(use.distance, Distance(color, palette.back()));
    }
    return palette;
}

}  // namespace

std::vector<std::byte> SmallPng(const engine::Picture& picture) {
    const auto pixels = Halved(picture);
    const auto palette = PaletteOf(pixels);
    std::vector<std::uint8_t> indices;
    for (const Pixel pixel : pixels) {
        const auto nearest = std::ranges::min_element(palette, {}, [&](Pixel color) { return Distance(color, pixel); });
        indices.push_back(static_cast<std::uint8_t>(nearest - palette.begin()));
    }

    png_image image{.version = PNG_IMAGE_VERSION,
                    .width = static_cast<png_uint_32>(picture.size.x / 2),
                    .height = static_cast<png_uint_32>(picture.size.y / 2),
                    .format = PNG_FORMAT_RGBA_COLORMAP,
                    .colormap_entries = static_cast<png_uint_32>(palette.size())};
    // An upper bound; writing sets the length to the bytes really used, and the vector is cut to
    // that.
    png_alloc_size_t length = PNG_IMAGE_PNG_SIZE_MAX(image);
    std::vector<std::byte> bytes(length);
    if (!png_image_write_to_memory(&image, bytes.data(), &length, 0, indices.data(), 0, palette.data()))
        throw std::runtime_error(std::string("can't write a picture: ") + image.message);
    bytes.resize(length);
    return bytes;
}

}  // namespace quillora::tools
