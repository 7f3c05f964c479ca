/*
 * Decodes PNG and JPEG bytes into RGBA pixels and writes such pixels as PNG. Picture::decode()
 * chooses the decoder by the first bytes of the data. Both decoders go the same way: read the
 * header, let sized() check the measures and allocate, then have the library write straight into
 * the pixels. Failures reach the caller as exceptions, also those of libjpeg, which arrive as
 * jumps and are turned into return values first.
 */
#include "engine/draw/Picture.h"

#include <png.h>

#include <csetjmp>
#include <cstdio>
#include <fstream>

#include <jpeglib.h>

namespace engine {

namespace {

constexpr std::uint32_t LongestSide = 4096;  // a file of a few KB can hold more pixels than the memory

// Checks before it allocates, so a header alone can't claim more than 4096 x 4096 pixels, which is
// 64 MiB at four bytes each.
Picture sized(std::uint32_t width, std::uint32_t height) {
    if (width == 0 || height == 0 || width > LongestSide || height > LongestSide)
        throw std::runtime_error(fmt::format("a picture of {} x {} pixels can't be used", width, height));
    Picture picture{{static_cast<int>(width), static_cast<int>(height)}, {}};
    picture.pixels.resize(std::size_t(width) * height);
    return picture;
}

Picture decodePng(std::span<const std::byte> file) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    // Frees what libpng holds, not the struct itself, and does so too when a check or sized()
    // throws.
    std::unique_ptr<png_image, void (*)(png_image*)> cleanUp(&image, png_image_free);
    const auto check = [&](int good) {
        if (!good) throw std::runtime_error(fmt::format("bad PNG: {}", image.message));
    };
    check(png_image_begin_read_from_memory(&image, file.data(), file.size()));
    // Set between the two reading steps: libpng then converts grey, palette and 16-bit files to
    // four bytes a pixel, as the buffer needs.
    image.format = PNG_FORMAT_RGBA;
    Picture picture = sized(image.width, image.height);
    check(png_image_finish_read(&image, nullptr, picture.pixels.data(), 0, nullptr));
    return picture;
}

struct JpegFailure : jpeg_error_mgr {
    std::jmp_buf jump;
    char message[JMSG_LENGTH_MAX];
};

// The library reports an error by a jump, which must not pass over anything that needs a destructor: so one function
// reads the size and one the rows, and neither owns anything.
bool readHeader(jpeg_decompress_struct& reader, JpegFailure& failure, std::span<const std::byte> file) {
    // Returns 0 at first, and something else when an error jumps back here. readRows() needs its
    // own, as a jump into a function that has returned is undefined.
    if (setjmp(failure.jump)) return false;
    jpeg_create_decompress(&reader);
    jpeg_mem_src(&reader, reinterpret_cast<const unsigned char*>(file.data()), file.size());
    jpeg_read_header(&reader, TRUE);
    // Must follow the header, which sets a default, and precede the start of decompression.
    reader.out_color_space = JCS_EXT_RGBA;
    return true;
}
bool readRows(jpeg_decompress_struct& reader, JpegFailure& failure, Color32* pixels) {
    if (setjmp(failure.jump)) return false;
    jpeg_start_decompress(&reader);
    // The library advances output_scanline itself, and each row goes directly to its place in the
    // pixels.
    while (reader.output_scanline < reader.output_height) {
        auto* row =
            reinterpret_cast<unsigned char*>(pixels + std::size_t(reader.output_scanline) * reader.output_width);
        jpeg_read_scanlines(&reader, &row, 1);
    }
    jpeg_finish_decompress(&reader);
    return true;
}

Picture decodeJpeg(std::span<const std::byte> file) {
    JpegFailure failure{};
    jpeg_decompress_struct reader{};
    // Fills in the default handlers, so the own ones have to be set after it. The default
    // error_exit would end the process.
    reader.err = jpeg_std_error(&failure);
    failure.error_exit = [](j_common_ptr info) {
        auto& own = *static_cast<JpegFailure*>(info->err);
        own.format_message(info, own.message);
        std::longjmp(own.jump, 1);
    };
    failure.output_message = [](j_common_ptr) {};
    // The reader starts zeroed, so destroying it works even when its creation failed.
    std::unique_ptr<jpeg_decompress_struct, void (*)(jpeg_decompress_struct*)> cleanUp(&reader,
                                                                                       jpeg_destroy_decompress);
    const auto check = [&](bool good) {
        if (!good) throw std::runtime_error(fmt::format("bad JPEG: {}", failure.message));
    };
    check(readHeader(reader, failure, file));
    Picture picture = sized(reader.image_width, reader.image_height);
    check(readRows(reader, failure, picture.pixels.data()));
    return picture;
}

}  // namespace

Picture Picture::decode(std::span<const std::byte> file) {
    // Compares as int, since 0x89 may be negative as a char. The size is checked first, so short
    // data is not read past its end.
    const auto begins = [&](std::initializer_list<int> bytes) {
        return file.size() > bytes.size() &&
               std::equal(bytes.begin(), bytes.end(), file.begin(),
                          [](int a, std::byte b) { return a == std::to_integer<int>(b); });
    };
    if (begins({0x89, 'P', 'N', 'G'})) return decodePng(file);
    if (begins({0xFF, 0xD8, 0xFF})) return decodeJpeg(file);
    throw std::runtime_error("this is neither a PNG nor a JPEG picture");
}

std::vector<std::byte> Picture::toPng() const {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<png_uint_32>(size.x);
    image.height = static_cast<png_uint_32>(size.y);
    image.format = PNG_FORMAT_RGBA;
    image.flags = PNG_IMAGE_FLAG_FAST;
    // An upper bound to allocate by; writing sets the length to the real one, and the vector then
    // shrinks to it.
    png_alloc_size_t length = PNG_IMAGE_PNG_SIZE_MAX(image);
    std::vector<std::byte> bytes(length);
    if (!png_image_write_to_memory(&image, bytes.data(), &length, 0, pixels.data(), 0, nullptr))
        throw std::runtime_error(fmt::format("The picture can't be written: {}", image.message));
    bytes.resize(length);
    return bytes;
}

void Picture::save(const std::filesystem::path& pngFile) const {
    const auto bytes = toPng();
    std::ofstream file(pngFile, std::ios::binary);
    file.write(reinterpret_cast<const char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
    // Flushing brings a full disk to light here, where the destructor would swallow it. A file
    // that didn't open fails here too.
    if (!file.flush()) throw std::runtime_error(pngFile.string() + " can't be written");
}

}  // namespace engine
