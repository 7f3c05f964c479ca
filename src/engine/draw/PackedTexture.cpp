/*
 * Turns block-compressed pictures into plain Rgba8 textures by letting the graphics card decode
 * them. Texture::unpack works out the sizes of the picture and its smaller copies and makes sure
 * that the data covers them. It then uploads one after the other into a temporary texture and
 * draws each into its level of the result.
 */
#include "engine/base/AtEnd.h"
#include "engine/draw/Material.h"
#include "engine/draw/OpenGL.h"
#include "engine/draw/Texture.h"

#include <GLES2/gl2ext.h>

namespace engine {

namespace {

struct Blocks {
    GLenum format;
    int width, height, bytes;
};

// In the order of Texture::Packing.
constexpr Blocks All[] = {
    {GL_ETC1_RGB8_OES, 4, 4, 8},
    {GL_COMPRESSED_RGB8_ETC2, 4, 4, 8},
    {GL_COMPRESSED_RGBA8_ETC2_EAC, 4, 4, 16},
    {GL_COMPRESSED_RGB8_PUNCHTHROUGH_ALPHA1_ETC2, 4, 4, 8},
    {GL_COMPRESSED_RGBA_S3TC_DXT1_EXT, 4, 4, 8},
    {GL_COMPRESSED_RGBA_S3TC_DXT5_EXT, 4, 4, 16},
    {GL_COMPRESSED_RED_RGTC1_EXT, 4, 4, 8},
    {GL_COMPRESSED_RED_GREEN_RGTC2_EXT, 4, 4, 16},
    {GL_COMPRESSED_RGBA_BPTC_UNORM_EXT, 4, 4, 16},
    {GL_COMPRESSED_RGBA_ASTC_4x4_KHR, 4, 4, 16},
    {GL_COMPRESSED_RGBA_ASTC_5x5_KHR, 5, 5, 16},
    {GL_COMPRESSED_RGBA_ASTC_6x6_KHR, 6, 6, 16},
    {GL_COMPRESSED_RGBA_ASTC_8x8_KHR, 8, 8, 16},
    {GL_COMPRESSED_RGBA_ASTC_10x10_KHR, 10, 10, 16},
    {GL_COMPRESSED_RGBA_ASTC_12x12_KHR, 12, 12, 16},
    {GL_COMPRESSED_RGB_PVRTC_2BPPV1_IMG, 8, 4, 8},
    {GL_COMPRESSED_RGBA_PVRTC_2BPPV1_IMG, 8, 4, 8},
    {GL_COMPRESSED_RGB_PVRTC_4BPPV1_IMG, 4, 4, 8},
    {GL_COMPRESSED_RGBA_PVRTC_4BPPV1_IMG, 4, 4, 8},
};

// Blocks at the edge count in full: 10 x 6 pixels in blocks of 4 x 4 with 8 bytes take 3 x 2
// blocks, or 48 bytes.
std::size_t lengthOf(const Blocks& blocks, Vec2i size) {
    return std::size_t((size.x + blocks.width - 1) / blocks.width) * ((size.y + blocks.height - 1) / blocks.height) *
           blocks.bytes;
}

}  // namespace

std::unique_ptr<Texture> Texture::unpack(Vec2i size, Packing packing, std::span<const std::byte> data, Filter filter,
                                         int copies) {
    const Blocks& blocks = All[static_cast<std::size_t>(packing)];
    std::vector<Vec2i> sizes{size};
    // The number of copies includes the picture itself. Each further one has half the size,
    // rounded down but at least 1: 8 x 2 is followed by 4 x 1, 2 x 1 and 1 x 1, where it ends even
    // if more were asked for. Without linear filtering only the full size is used.
    while (std::ssize(sizes) < copies && filter == Filter::Linear && sizes.back() != Vec2i{1, 1})
        sizes.push_back({std::max(1, sizes.back().x / 2), std::max(1, sizes.back().y / 2)});
    std::size_t length = 0;
    for (const Vec2i copy : sizes) length += lengthOf(blocks, copy);
    // Checking the sum up front means that the subspan in the loop can't run past the end.
    if (data.size() < length)
        throw std::runtime_error(fmt::format("{} bytes are too few for {} x {} pixels", data.size(), size.x, size.y));
    auto texture = createEmpty(size, Format::Rgba8, filter, static_cast<int>(sizes.size()));

    Texture packed;
    glGenTextures(1, &packed._handle);
    glBindTexture(GL_TEXTURE_2D, packed._handle);
    // Only level 0 is ever filled, and with OpenGL's default filter, which expects smaller levels,
    // the texture would be incomplete and read as black.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
    // Clears errors left by earlier commands, so that the check after the upload doesn't blame the
    // format for them.
    while (glGetError() != GL_NO_ERROR) {
    }

    // Each is drawn once, turned and multiplied by its alpha like every other picture.
    const auto shader = Shader::create(
        "void main() { vec4 texel = texture(_MainTex, uv.xy); pixel = vec4(texel.rgb * texel.a, texel.a); }");
    // The strip's corners and their texture coordinates, with v reversed: the corner (0, 0) takes
    // its texel from (0, 1), so the data's first row lands at the greatest v.
    constexpr float Corners[] = {0, 0, 1, 0, 0, 1, 1, 1}, Turned[] = {0, 1, 1, 1, 0, 0, 1, 0};
    GLuint target = 0;
    glGenFramebuffers(1, &target);
    const AtEnd noTarget([&] { glDeleteFramebuffers(1, &target); });
    glBindFramebuffer(GL_FRAMEBUFFER, target);
    // Whatever the last drawing left switched on could blend, drop or mask pixels of the copy.
    for (const GLenum test : {GL_BLEND, GL_STENCIL_TEST, GL_SAMPLE_ALPHA_TO_COVERAGE}) glDisable(test);
    glColorMask(true, true, true, true);
    glUseProgram(shader->_program);
    // With this view the corners from 0 to 1 fill the whole viewport.
    glUniform4f(shader->_view, 0, 0, 1, 1);
    // OpenGL ES reads vertices straight from our own arrays only while the default vertex array is
    // bound and no buffer is.
    glBindVertexArray(0);
    glBindBuffer(GL_ARRAY_BUFFER, 0);
    glVertexAttribPointer(0, 2, GL_FLOAT, false, 0, Corners);
    glVertexAttribPointer(2, 2, GL_FLOAT, false, 0, Turned);
    glEnableVertexAttribArray(0);
    glEnableVertexAttribArray(2);
    for (GLint i = 0; const Vec2i copy : sizes) {
        const std::size_t bytes = lengthOf(blocks, copy);
        // Each copy replaces the one before in level 0 of the temporary texture, while i counts up
        // the levels of the result.
        glCompressedTexImage2D(GL_TEXTURE_2D, 0, blocks.format, copy.x, copy.y, 0, static_cast<GLsizei>(bytes),
                               data.data());
        if (glGetError() != GL_NO_ERROR)
            throw std::runtime_error(fmt::format("The graphics card can't read {} pictures", enumName(packing)));
        data = data.subspan(bytes);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture->_handle, i++);
        glViewport(0, 0, copy.x, copy.y);
        glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
    }
    return texture;
}

}  // namespace engine
