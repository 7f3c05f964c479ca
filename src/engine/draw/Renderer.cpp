/*
 * Draws the passes of a DrawList with OpenGL: those with a target into that texture, the last one
 * into a framebuffer for the screen. Renderer decides what has to be drawn, and its Card owns the
 * OpenGL objects and issues the calls. update() compares the list, the textures and the background
 * with the last time and gathers the result in _uploaded, _wholly and _differs, which stay set
 * until a later step uses them up. draw() updates and paints the cameras' textures; paint(size)
 * then paints the screen without updating, so an update has to come before it. Colours are
 * multiplied by their alpha throughout, as the blending expects.
 */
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
    /// True when nothing of an earlier picture is left in it.
    bool prepareScreen(Vec2i size, GLsizei samples);
    void finishScreen();
    // Without extra samples the picture is ready where it was drawn; otherwise it is the merged
    // copy.
    unsigned finishedScreen() const { return screenSamples == 0 ? drawing : screen; }
    unsigned framebufferOf(Texture& texture);
    void upload(const DrawList& list);
    /// A part of the pass, which is stretched to that size.
    void paint(const DrawList& list, const DrawList::Pass& pass, Color background, Vec2i size, Rect part);

    std::unique_ptr<Shader> standard, plain, shape;
    std::unique_ptr<Texture> white;
    GLuint drawing = 0, drawingParts[2] = {};  // where the screen is drawn: colour and stencil
    GLuint screen = 0, screenColor = 0;        // where the points of each pixel become one
    Vec2i screenSize;
    GLsizei screenSamples = 0;
    bool isProcessor;                   ///< there is no graphics card, and its work is done by the machine's processor
    GLuint array = 0, buffers[3] = {};  // points, extra channels, indices

private:
    void use(const Shader& shader, const Material* material, Rect view, Vec2 scale);
    void prepare(const Step& step);

    // What use() set last, to leave out repeated calls. This holds only within one paint(), which
    // sets _fresh because other code may have changed the state in between.
    const Shader* _shader = nullptr;
    const Material* _material = nullptr;
    Rect _view;
    bool _fresh = true;
};

namespace {

constexpr GLsizei Smooth = 4;  // points looked at in each pixel, for smooth edges

// Works on the framebuffer bound at the moment. Calling it again for the same buffer replaces its
// storage, which is how the screen is resized.
void attach(GLenum place, GLuint buffer, GLenum format, Vec2i size, GLsizei samples) {
    glBindRenderbuffer(GL_RENDERBUFFER, buffer);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, size.x, size.y);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, place, GL_RENDERBUFFER, buffer);
}

Rect scaled(Rect area, Vec2 scale) {
    return {area.x * scale.x, area.y * scale.y, area.width * scale.x, area.height * scale.y};
}

Rect wholeOf(const DrawList::Pass& pass) {
    return {0, 0, float(pass.size.x), float(pass.size.y)};
}

// Rounds the edges and not the width, so areas that share an edge meet without a gap. From 10.4 to
// 20.6 becomes 10 to 21, 11 pixels wide, though the width of 10.2 would round to 10.
Rect wholePixels(Rect area) {
    return Rect::between({std::round(area.x), std::round(area.y)}, {std::round(area.xMax()), std::round(area.yMax())});
}

// Uniforms of other types are left as they are.
void setProperty(int location, unsigned type, const Material& material, std::string_view name) {
    switch (type) {
        case GL_FLOAT:
            return glUniform1f(location, material.number(name));
        case GL_INT:
            return glUniform1i(location, static_cast<int>(material.number(name)));
        case GL_FLOAT_VEC4: {
            const Vec4 value = material.vector(name);
            return glUniform4f(location, value.x, value.y, value.z, value.w);
        }
        default:
            break;
    }
}

}  // namespace

// Needs a current OpenGL context. The layout of the points is recorded in the vertex array once,
// so that later upload() only has to refill the buffers.
Renderer::Card::Card() {
    gl::require();
    // llvmpipe is Mesa's renderer on the processor; paint(size) then does without the extra
    // samples.
    isProcessor = std::string_view(reinterpret_cast<const char*>(glGetString(GL_RENDERER))).find("llvmpipe") !=
                  std::string_view::npos;
    standard = Shader::create("void main() { pixel = picture(); }");
    plain = Shader::create("void main() { pixel = vec4(color.rgb * color.a, color.a); }");
    // The edge of a shape is where its picture is half opaque, one pixel wide however large the picture is shown.
    shape = Shader::create(R"(
void main() {
    float alpha = texture(_MainTex, uv.xy).a, cover = (alpha - 0.5) / max(fwidth(alpha), 0.001) + 0.5;
    if (cover <= 0.0) discard;
    pixel = vec4(cover);
})");
    // Bound wherever a texture is missing, since multiplying by white changes nothing.
    const std::byte opaque[4] = {std::byte{255}, std::byte{255}, std::byte{255}, std::byte{255}};
    white = Texture::create({1, 1}, Texture::Format::Rgba8, opaque);

    glGenFramebuffers(1, &drawing);
    glGenFramebuffers(1, &screen);
    glGenRenderbuffers(2, drawingParts);
    glGenRenderbuffers(1, &screenColor);
    glGenVertexArrays(1, &array);
    glBindVertexArray(array);
    glGenBuffers(3, buffers);
    const auto channel = [](GLuint number, GLint size, GLenum type, std::size_t stride, std::size_t offset) {
        glVertexAttribPointer(number, size, type, type == GL_UNSIGNED_BYTE, static_cast<GLsizei>(stride),
                              reinterpret_cast<void*>(offset));
    };
    using Point = DrawList::Point;
    using Extra = DrawList::Extra;
    // Each channel remembers the buffer bound when it is described, so the binding has to come
    // first. Colours are bytes and are normalised: 255 reaches the shader as 1.
    glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
    channel(0, 2, GL_FLOAT, sizeof(Point), offsetof(Point, position));
    channel(1, 4, GL_UNSIGNED_BYTE, sizeof(Point), offsetof(Point, color));
    channel(2, 4, GL_FLOAT, sizeof(Point), offsetof(Point, uv));
    glBindBuffer(GL_ARRAY_BUFFER, buffers[1]);
    channel(3, 4, GL_FLOAT, sizeof(Extra), offsetof(Extra, uv1));
    channel(4, 4, GL_FLOAT, sizeof(Extra), offsetof(Extra, uv2));
    channel(5, 4, GL_FLOAT, sizeof(Extra), offsetof(Extra, uv3));
    // Channels 3 to 5 are left off here; upload() switches them by whether the list has extras.
    for (GLuint i = 0; i < 3; ++i) glEnableVertexAttribArray(i);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[2]);
}

Renderer::Card::~Card() {
    glDeleteBuffers(3, buffers);
    glDeleteVertexArrays(1, &array);
    glDeleteRenderbuffers(2, drawingParts);
    glDeleteRenderbuffers(1, &screenColor);
    glDeleteFramebuffers(1, &drawing);
    glDeleteFramebuffers(1, &screen);
}

// New storage has undefined contents, so after true the whole screen must be painted, not just the
// changed part.
bool Renderer::Card::prepareScreen(Vec2i size, GLsizei samples) {
    if (size == screenSize && samples == screenSamples) return false;
    screenSize = size;
    screenSamples = samples;
    glBindFramebuffer(GL_FRAMEBUFFER, drawing);
    attach(GL_COLOR_ATTACHMENT0, drawingParts[0], GL_RGBA8, size, samples);
    attach(GL_DEPTH_STENCIL_ATTACHMENT, drawingParts[1], GL_DEPTH24_STENCIL8, size, samples);
    glBindFramebuffer(GL_FRAMEBUFFER, screen);
    attach(GL_COLOR_ATTACHMENT0, screenColor, GL_RGBA8, size, 0);
    return true;
}

void Renderer::Card::finishScreen() {
    if (screenSamples == 0) return;  // it is finished where it was drawn
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, screen);
    // The scissor that paint() left on limits this copy too. Outside the changed part the screen
    // thus keeps its earlier pixels, while the drawing buffer, given up after each frame, has
    // nothing valid there. The size and format of both must match for the samples to be merged.
    glBlitFramebuffer(0, 0, screenSize.x, screenSize.y, 0, 0, screenSize.x, screenSize.y, GL_COLOR_BUFFER_BIT,
                      GL_NEAREST);
    // They needn't be written to memory, which a phone's card would do.
    constexpr GLenum Spent[] = {GL_COLOR_ATTACHMENT0, GL_DEPTH_STENCIL_ATTACHMENT};
    glInvalidateFramebuffer(GL_READ_FRAMEBUFFER, std::size(Spent), Spent);
}

// Made at the first drawing into the texture and then kept with it. The stencil is there because
// masks work in cameras' pictures too; extra samples are not used.
unsigned Renderer::Card::framebufferOf(Texture& texture) {
    if (!texture._framebuffer) {
        glGenFramebuffers(1, &texture._framebuffer);
        glBindFramebuffer(GL_FRAMEBUFFER, texture._framebuffer);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture._handle, 0);
        glGenRenderbuffers(1, &texture._stencil);
        attach(GL_DEPTH_STENCIL_ATTACHMENT, texture._stencil, GL_DEPTH24_STENCIL8, texture.size(), 0);
    }
    return texture._framebuffer;
}

void Renderer::Card::upload(const DrawList& list) {
    const auto fill = [](GLenum target, GLuint buffer, const auto& values) {
        glBindBuffer(target, buffer);
        glBufferData(target, static_cast<GLsizeiptr>(values.size() * sizeof(values[0])), values.data(),
                     GL_DYNAMIC_DRAW);
    };
    // The binding of the index buffer belongs to the bound vertex array, so the array has to come
    // first.
    glBindVertexArray(array);
    fill(GL_ARRAY_BUFFER, buffers[0], list.points());
    fill(GL_ELEMENT_ARRAY_BUFFER, buffers[2], list.indices());
    if (!list.extras().empty()) fill(GL_ARRAY_BUFFER, buffers[1], list.extras());
    // Without extras the buffer may be empty or hold those of an earlier list. Switched off, the
    // channels give the shader a constant instead of reading from it.
    for (GLuint i = 3; i < 6; ++i) list.extras().empty() ? glDisableVertexAttribArray(i) : glEnableVertexAttribArray(i);
}

void Renderer::Card::use(const Shader& shader, const Material* material, Rect view, Vec2 scale) {
    if (!_fresh && _shader == &shader && _material == material && _view == view) return;
    if (_fresh || _view != view) glViewport(int(view.x), int(view.y), int(view.width), int(view.height));
    _fresh = false;
    _shader = &shader;
    _material = material;
    _view = view;
    glUseProgram(shader._program);
    // The shader gets the view in units of the pass. With a pass 400 wide shown on 800 pixels, a
    // view at pixel 100 begins at 50. Dividing the rounded pixels back keeps the contents in place
    // although the edges of the view have moved.
    glUniform4f(shader._view, view.x / scale.x, view.y / scale.y, view.width / scale.x, view.height / scale.y);
    // What is added stays added when a texture that holds it is drawn, as it doesn't cover anything.
    if (shader._additive)
        glBlendFuncSeparate(GL_ONE, GL_ONE, GL_ZERO, GL_ONE);
    else
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    if (!material) return;
    int unit = 0;
    for (const Shader::Property& property : shader._properties) {
        if (property.type != GL_SAMPLER_2D) {
            setProperty(property.location, property.type, *material, property.name);
            continue;
        }
        const Texture* texture = material->texture(property.name).get();
        // Counting starts at unit 1, as unit 0 is for the step's own texture.
        glActiveTexture(GL_TEXTURE0 + ++unit);
        glBindTexture(GL_TEXTURE_2D, texture ? texture->handle() : white->_handle);
        glUniform1i(property.location, unit);
    }
    // paint() binds the step's texture to whichever unit is active, so it has to be 0 again.
    glActiveTexture(GL_TEXTURE0);
}

void Renderer::Card::prepare(const Step& step) {
    const bool draws = step.kind == Step::Kind::Draw;
    // Masks leave no colour; they only change the stencil.
    glColorMask(draws, draws, draws, draws);
    // The stencil counts the masks that cover a pixel.
    const int depth = step.kind == Step::Kind::CloseMask ? step.maskDepth + 1 : step.maskDepth;
    glStencilFunc(GL_EQUAL, depth, 0xFF);
    glStencilOp(GL_KEEP, GL_KEEP, draws ? GL_KEEP : step.kind == Step::Kind::OpenMask ? GL_INCR : GL_DECR);
    // The stencil changes only while its test is on, so a mask needs the test even at depth 0.
    // Drawing outside all masks can do without.
    !draws || depth > 0 ? glEnable(GL_STENCIL_TEST) : glDisable(GL_STENCIL_TEST);
    // Turns the cover that the mask's shader gives as alpha into a share of the samples, which
    // makes the edges of masks smooth.
    draws ? glDisable(GL_SAMPLE_ALPHA_TO_COVERAGE) : glEnable(GL_SAMPLE_ALPHA_TO_COVERAGE);
}

void Renderer::Card::paint(const DrawList& list, const DrawList::Pass& pass, Color background, Vec2i size, Rect part) {
    const Vec2 scale{float(size.x) / float(pass.size.x), float(size.y) / float(pass.size.y)};
    const Rect area = scaled(part, scale);
    const int x = int(std::floor(area.x)), y = int(std::floor(area.y));
    // Rounded outwards, so that pixels covered in part are painted anew as well: 10.4 to 20.2
    // becomes 10 to 21.
    glScissor(x, y, int(std::ceil(area.xMax())) - x, int(std::ceil(area.yMax())) - y);
    glEnable(GL_SCISSOR_TEST);
    // Clearing obeys the colour mask, which a mask step at the end of an earlier paint may have
    // left off. It obeys the scissor too, so the rest of the target stays.
    glColorMask(true, true, true, true);
    glClearColor(background.r * background.a, background.g * background.a, background.b * background.a, background.a);
    glClear(GL_COLOR_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
    glEnable(GL_BLEND);
    _fresh = true;
    const Rect whole{0, 0, float(size.x), float(size.y)};
    for (std::size_t i = pass.firstStep; i < pass.endStep; ++i) {
        const Step& step = list.steps()[i];
        if (step.textured && !step.texture) continue;  // destroyed since
        // A smaller view clips like a scissor, which processors place half a pixel off where edges are smooth.
        const Rect view = step.clipped ? wholePixels(scaled(step.clip, scale)) : whole;
        if (view.width <= 0 || view.height <= 0) continue;
        const Material* material = step.material.get();
        const Shader* own = material ? material->shader().get() : nullptr;
        const Shader& common = step.textured ? *standard : *plain;
        // Masks use the shape shader whatever their material says. Otherwise the material's shader
        // goes first, then one of the two common ones.
        use(step.kind != Step::Kind::Draw ? *shape : own ? *own : common, material, view, scale);
        prepare(step);
        glBindTexture(GL_TEXTURE_2D, step.textured ? step.texture->handle() : white->_handle);
        // The offset counts bytes, not indices: first index 6 begins at byte 24.
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(step.indexCount), GL_UNSIGNED_INT,
                       reinterpret_cast<void*>(std::size_t(step.firstIndex) * sizeof(std::uint32_t)));
    }
}

Renderer::Renderer(const ApplicationSettings& settings)
    : _window(settings.window), _list(std::make_unique<DrawList>()) {
    if (_window) gl::useWindow();
}

Renderer::~Renderer() {
    // The card deletes OpenGL objects, so it must go before the window is left.
    _card.reset();
    if (_window) gl::leaveWindow();
}

Renderer::Card& Renderer::card() {
    if (!_card) _card = std::make_unique<Card>();
    return *_card;
}

Shader& Renderer::defaultShader() {
    return *card().standard;
}

void Renderer::update() {
    const Color background = backgroundOf(nullptr);
    // The count of texture changes is compared before the list updates but stored after it.
    // Changes made during that update therefore don't cause a full repaint in the next frame.
    bool everywhere = _textureChanges != Texture::changes() || _background != background;
    const bool listed = _list->update(app().device().screenSize());
    everywhere |= listed && _list->passes().size() > 1;  // what cameras see may be shown anywhere
    _textureChanges = Texture::changes();  // without the glyphs that labels have just added for themselves
    _background = background;
    // These gather instead of being assigned, as several updates may come before one paint and
    // none of their findings may be lost.
    _uploaded &= !listed;
    _wholly |= everywhere;
    // A list that was built again without a visible change sets nothing here, so draw() can return
    // false.
    _differs |= everywhere || (listed && _list->changed().width > 0);
}

/// Of a camera's texture, or without a camera of the screen.
Color Renderer::backgroundOf(const Camera* camera) const {
    if (camera) return camera->background();
    const Ref<Camera> main = Camera::main();
    // The screen has nothing behind it, so the main camera's background is made opaque; a camera's
    // texture keeps its alpha.
    return main ? main->background().withAlpha(1) : _clearColor;
}

void Renderer::upload() {
    // Sends a list to the card once, however many passes are drawn from it. The array is bound in
    // either case, since other code may have bound another.
    if (!std::exchange(_uploaded, true)) card().upload(*_list);
    glBindVertexArray(card().array);
}

// Paints the textures whole, in the order of the list; with an argument, only the passes for that
// texture.
void Renderer::paintTextures(const Texture* only) {
    for (const DrawList::Pass& pass : _list->passes()) {
        if (!pass.target || (only && pass.target != only)) continue;
        upload();
        glBindFramebuffer(GL_FRAMEBUFFER, card().framebufferOf(*pass.target));
        card().paint(*_list, pass, backgroundOf(pass.camera.get()), pass.size, wholeOf(pass));
    }
}

void Renderer::paintScreen(Vec2i size, int samples) {
    Card& card = this->card();
    const DrawList::Pass& screen = _list->passes().back();
    const Rect changed = _list->takeChanged();
    _wholly |= card.prepareScreen(size, samples);
    // A full paint is needed once after a change everywhere or new storage. If nothing changed,
    // the width is 0 and the finished picture of before is used again.
    const Rect part = std::exchange(_wholly, false) ? wholeOf(screen) : changed;
    if (part.width > 0) {
        upload();
        glBindFramebuffer(GL_FRAMEBUFFER, card.drawing);
        card.paint(*_list, screen, _background, size, part);
        card.finishScreen();
    }
    // Whoever shows or reads the picture takes it from this binding, so it is set even when
    // nothing was painted.
    glBindFramebuffer(GL_READ_FRAMEBUFFER, card.finishedScreen());
}

bool Renderer::draw() {
    update();
    if (!std::exchange(_differs, false)) return false;
    paintTextures();
    return true;
}

void Renderer::paint(Vec2i size) {
    paintScreen(size, card().isProcessor ? 0 : Smooth);
    if (!_window) glFinish();  // no window shows the frames, so nothing else keeps them from piling up
}

// Brings one texture up to date at once. _differs stays set, so the next draw() still reports the
// change and paints the others.
void Renderer::paint(const Texture& target) {
    update();
    paintTextures(&target);
}

Picture Renderer::capture() {
    update();
    paintTextures();
    // Paints everything with smooth edges, even on a processor. There the number of samples
    // changes, so the next paint(size) finds other storage and paints the whole screen again.
    _wholly = true;
    const Vec2i size = app().device().screenSize();
    paintScreen(size, Smooth);
    return gl::read(size);
}

// Copies the finished screen on the card without updating or drawing. Null before the first screen
// was painted.
std::unique_ptr<Texture> Renderer::lastPicture() const {
    if (!_card || _card->screenSize == Vec2i()) return nullptr;
    const Vec2i size = _card->screenSize;
    auto picture = Texture::create(size, Texture::Format::Rgba8);
    glBindTexture(GL_TEXTURE_2D, picture->handle());
    glBindFramebuffer(GL_READ_FRAMEBUFFER, _card->finishedScreen());
    glCopyTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, 0, 0, size.x, size.y);
    return picture;
}

}  // namespace engine
