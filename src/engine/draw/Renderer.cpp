#include "engine/draw/Renderer.h"

#include "engine/app/Application.h"
#include "engine/draw/Camera.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Material.h"
#include "engine/draw/OpenGL.h"
#include "engine/draw/Texture.h"
#include "engine/platform/Device.h"

namespace engine {

using Step = DrawList::Step;

/// What lies on the graphics card. Made when first needed, as many tests never look at a picture.
struct Renderer::Card {
    Card();
    ~Card();
    void resizeScreen(Vec2i size);
    unsigned framebufferOf(Texture& texture);
    void upload(const DrawList& list);
    void paint(const DrawList& list, const DrawList::Pass& pass, Color background);

    std::unique_ptr<Shader> standard, shape;
    std::unique_ptr<Texture> white;
    GLuint screen = 0, screenParts[2] = {};  // colour and stencil
    Vec2i screenSize;
    GLuint array = 0, buffers[3] = {};  // points, extra channels, indices

private:
    void use(const Shader& shader, const Material* material, Vec2i target);
    void prepare(const Step& step);

    const Shader* _shader = nullptr;
    const Material* _material = nullptr;
    bool _fresh = true;
};

namespace {

void attachStencil(GLuint& stencil, Vec2i size) {
    if (!stencil) glGenRenderbuffers(1, &stencil);
    glBindRenderbuffer(GL_RENDERBUFFER, stencil);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, size.x, size.y);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, stencil);
}

void setProperty(int location, unsigned type, const Material& material, std::string_view name) {
    switch (type) {
        case GL_FLOAT: return glUniform1f(location, material.number(name));
        case GL_INT: return glUniform1i(location, static_cast<int>(material.number(name)));
        case GL_FLOAT_VEC4: {
            const Vec4 value = material.vector(name);
            return glUniform4f(location, value.x, value.y, value.z, value.w);
        }
        default: break;
    }
}

}  // namespace

Renderer::Card::Card() {
    gl::require();
    standard = Shader::create("void main() { pixel = picture(); }");
    shape = Shader::create("void main() { if (texture(_MainTex, uv.xy).a < 0.5) discard; pixel = vec4(1.0); }");
    const std::byte opaque[4] = {std::byte{255}, std::byte{255}, std::byte{255}, std::byte{255}};
    white = Texture::create({1, 1}, Texture::Format::Rgba8, opaque);

    glGenFramebuffers(1, &screen);
    glGenRenderbuffers(2, screenParts);
    glGenVertexArrays(1, &array);
    glBindVertexArray(array);
    glGenBuffers(3, buffers);
    const auto channel = [](GLuint number, GLint size, GLenum type, std::size_t stride, std::size_t offset) {
        glVertexAttribPointer(number, size, type, type == GL_UNSIGNED_BYTE, static_cast<GLsizei>(stride), reinterpret_cast<void*>(offset));
    };
    using Point = DrawList::Point;
    using Extra = DrawList::Extra;
    glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
    channel(0, 2, GL_FLOAT, sizeof(Point), offsetof(Point, position));
    channel(1, 4, GL_UNSIGNED_BYTE, sizeof(Point), offsetof(Point, color));
    channel(2, 4, GL_FLOAT, sizeof(Point), offsetof(Point, uv));
    glBindBuffer(GL_ARRAY_BUFFER, buffers[1]);
    channel(3, 4, GL_FLOAT, sizeof(Extra), offsetof(Extra, uv1));
    channel(4, 4, GL_FLOAT, sizeof(Extra), offsetof(Extra, uv2));
    channel(5, 4, GL_FLOAT, sizeof(Extra), offsetof(Extra, uv3));
    for (GLuint i = 0; i < 3; ++i) glEnableVertexAttribArray(i);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[2]);
}

Renderer::Card::~Card() {
    glDeleteBuffers(3, buffers);
    glDeleteVertexArrays(1, &array);
    glDeleteRenderbuffers(2, screenParts);
    glDeleteFramebuffers(1, &screen);
}

void Renderer::Card::resizeScreen(Vec2i size) {
    if (size == screenSize) return;
    screenSize = size;
    glBindFramebuffer(GL_FRAMEBUFFER, screen);
    glBindRenderbuffer(GL_RENDERBUFFER, screenParts[0]);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8, size.x, size.y);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, screenParts[0]);
    attachStencil(screenParts[1], size);
}

unsigned Renderer::Card::framebufferOf(Texture& texture) {
    if (!texture._framebuffer) {
        glGenFramebuffers(1, &texture._framebuffer);
        glBindFramebuffer(GL_FRAMEBUFFER, texture._framebuffer);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture._handle, 0);
        attachStencil(texture._stencil, texture.size());
    }
    return texture._framebuffer;
}

void Renderer::Card::upload(const DrawList& list) {
    const auto fill = [](GLenum target, GLuint buffer, const auto& values) {
        glBindBuffer(target, buffer);
        glBufferData(target, static_cast<GLsizeiptr>(values.size() * sizeof(values[0])), values.data(), GL_DYNAMIC_DRAW);
    };
    glBindVertexArray(array);
    fill(GL_ARRAY_BUFFER, buffers[0], list.points());
    fill(GL_ELEMENT_ARRAY_BUFFER, buffers[2], list.indices());
    if (!list.extras().empty()) fill(GL_ARRAY_BUFFER, buffers[1], list.extras());
    for (GLuint i = 3; i < 6; ++i) list.extras().empty() ? glDisableVertexAttribArray(i) : glEnableVertexAttribArray(i);
}

void Renderer::Card::use(const Shader& shader, const Material* material, Vec2i target) {
    if (!_fresh && _shader == &shader && _material == material) return;
    _fresh = false;
    _shader = &shader;
    _material = material;
    glUseProgram(shader._program);
    glUniform2f(shader._targetSize, static_cast<float>(target.x), static_cast<float>(target.y));
    glBlendFunc(GL_ONE, shader._additive ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA);
    if (!material) return;
    int unit = 0;
    for (const Shader::Property& property : shader._properties) {
        if (property.type != GL_SAMPLER_2D) {
            setProperty(property.location, property.type, *material, property.name);
            continue;
        }
        const Texture* texture = material->texture(property.name).get();
        glActiveTexture(GL_TEXTURE0 + ++unit);
        glBindTexture(GL_TEXTURE_2D, texture ? texture->_handle : white->_handle);
        glUniform1i(property.location, unit);
    }
    glActiveTexture(GL_TEXTURE0);
}

void Renderer::Card::prepare(const Step& step) {
    const bool draws = step.kind == Step::Kind::Draw;
    glColorMask(draws, draws, draws, draws);
    // The stencil counts the masks that cover a pixel.
    const int depth = step.kind == Step::Kind::CloseMask ? step.maskDepth + 1 : step.maskDepth;
    glStencilFunc(GL_EQUAL, depth, 0xFF);
    glStencilOp(GL_KEEP, GL_KEEP, draws ? GL_KEEP : step.kind == Step::Kind::OpenMask ? GL_INCR : GL_DECR);
    draws && depth == 0 ? glDisable(GL_STENCIL_TEST) : glEnable(GL_STENCIL_TEST);
    if (!step.clipped) return glDisable(GL_SCISSOR_TEST);
    const auto pixel = [](float at) { return static_cast<int>(std::lround(at)); };
    const int x = pixel(step.clip.x), y = pixel(step.clip.y);
    glEnable(GL_SCISSOR_TEST);
    glScissor(x, y, std::max(0, pixel(step.clip.xMax()) - x), std::max(0, pixel(step.clip.yMax()) - y));
}

void Renderer::Card::paint(const DrawList& list, const DrawList::Pass& pass, Color background) {
    glViewport(0, 0, pass.size.x, pass.size.y);
    glDisable(GL_SCISSOR_TEST);
    glColorMask(true, true, true, true);
    glClearColor(background.r * background.a, background.g * background.a, background.b * background.a, background.a);
    glClear(GL_COLOR_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
    glEnable(GL_BLEND);
    _fresh = true;
    for (std::size_t i = pass.firstStep; i < pass.endStep; ++i) {
        const Step& step = list.steps()[i];
        if (step.textured && !step.texture) continue;  // destroyed since
        const Material* material = step.material.get();
        const Shader* own = material ? material->shader().get() : nullptr;
        use(step.kind != Step::Kind::Draw ? *shape : own ? *own : *standard, material, pass.size);
        prepare(step);
        glBindTexture(GL_TEXTURE_2D, step.textured ? step.texture->_handle : white->_handle);
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(step.indexCount), GL_UNSIGNED_INT,
                       reinterpret_cast<void*>(std::size_t(step.firstIndex) * sizeof(std::uint32_t)));
    }
}

Renderer::Renderer(const ApplicationSettings& settings) : _window(settings.window), _list(std::make_unique<DrawList>()) {
    if (_window) gl::useWindow();
}

Renderer::~Renderer() {
    _card.reset();
    if (_window) gl::leaveWindow();
}

Renderer::Card& Renderer::card() {
    if (!_card) _card = std::make_unique<Card>();
    return *_card;
}

Shader& Renderer::defaultShader() { return *card().standard; }

void Renderer::update() { _changed |= _list->update(app().device().screenSize()); }

template <class F>
void Renderer::paintPasses(F&& wanted) {
    for (const DrawList::Pass& pass : _list->passes()) {
        if (!wanted(pass) || (pass.camera && !pass.target)) continue;
        Card& card = this->card();
        if (std::exchange(_changed, false)) card.upload(*_list);
        glBindVertexArray(card.array);
        if (pass.target) {
            glBindFramebuffer(GL_FRAMEBUFFER, card.framebufferOf(*pass.target));
            card.paint(*_list, pass, pass.camera->background());
        } else {
            card.resizeScreen(pass.size);
            glBindFramebuffer(GL_FRAMEBUFFER, card.screen);
            const Ref<Camera> camera = Camera::main();
            card.paint(*_list, pass, camera ? camera->background().withAlpha(1) : _clearColor);
        }
    }
}

void Renderer::draw() {
    update();
    paintPasses([this](const DrawList::Pass& pass) { return _window || pass.target; });
}

void Renderer::paint() {
    update();
    paintPasses([](const DrawList::Pass&) { return true; });
}

void Renderer::paint(const Texture& target) {
    update();
    paintPasses([&](const DrawList::Pass& pass) { return pass.target == &target; });
}

Picture Renderer::capture() {
    paint();
    const Vec2i size = card().screenSize;
    std::vector<Color32> rows(std::size_t(size.x) * size.y);
    glReadPixels(0, 0, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, rows.data());
    Picture picture{size, {}};
    picture.pixels.reserve(rows.size());
    for (int y = size.y - 1; y >= 0; --y) picture.pixels.insert(picture.pixels.end(), &rows[std::size_t(y) * size.x], &rows[std::size_t(y) * size.x] + size.x);
    for (Color32& pixel : picture.pixels)
        if (pixel.a != 0 && pixel.a != 255)
            for (std::uint8_t* channel : {&pixel.r, &pixel.g, &pixel.b})
                *channel = static_cast<std::uint8_t>(std::min(255, (*channel * 255 + pixel.a / 2) / pixel.a));
    return picture;
}

}  // namespace engine
