/*
 * Lays out a text, answers questions about it and turns it into a mesh of glyph rectangles. The
 * setters just store a value and mark the layout as outdated. laid() catches up when something
 * asks, first with text and font, then with the arrangement in the label's rectangle, and
 * measured() derives the public boxes from that. buildMesh() uses the same layout and takes its
 * pictures from the shared glyph atlas, in sizes that follow the label's scale on the screen.
 * onPlaceChanged() decides when those pictures no longer suit and the mesh must be made again.
 */
#include "engine/text/Label.h"

#include "engine/object/RectTransform.h"
#include "engine/text/FontAsset.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/text/TextLayout.h"

namespace engine {

namespace {

constexpr float Smallest = 0.01f;  // font size, as code may shrink a text until it fits nowhere

Rect around(Rect a, Rect b) {
    return Rect::between({std::min(a.x, b.x), std::min(a.y, b.y)},
                         {std::max(a.xMax(), b.xMax()), std::max(a.yMax(), b.yMax())});
}

/// Screen pixels for one unit of the text.
float pixelsPerUnit(const Transform2& place) {
    // The larger of the two directions counts: a label stretched by 2 across and 1 upward gets
    // pictures for 2, sharp in both.
    return std::max(std::hypot(place.a, place.c), std::hypot(place.b, place.d));
}

bool isUpright(const Transform2& place) {
    return place.b == 0 && place.c == 0 && place.a > 0 && place.d > 0;
}

/// Whether the pixels lie in the same way under both, so that one's picture is as sharp as the other's.
bool samePixels(const Transform2& p, const Transform2& q) {
    // Compares the distance to the nearest whole pixel: 10.98 and 3.01 differ by 7.97, which is
    // 0.03 from 8 and so counts as the same. Labels that aren't upright skip this test, as
    // addGlyphs() doesn't put their glyphs on whole pixels.
    const auto sameFraction = [](float a, float b) { return std::fabs(std::remainder(a - b, 1.f)) < 1.f / 16; };
    return p.a == q.a && p.b == q.b && p.c == q.c && p.d == q.d &&
           (!isUpright(p) || (sameFraction(p.tx, q.tx) && sameFraction(p.ty, q.ty)));
}

}  // namespace

// The results are worked out in stages, and each stage makes the next one outdated: a new text or
// font resets the rectangle, and a new rectangle clears boxesKnown. Whoever reads the layout
// directly must have called laid() before.
struct Label::Laid {
    TextLayout layout;
    bool known = false;
    const FontAsset* font = nullptr;
    std::optional<Rect> rectangle;
    float fontSize = 0;
    Vec2 origin;  // of the layout, in own coordinates

    bool boxesKnown = false;
    std::vector<Character> characters;
    std::vector<Line> lines;

    // What the mesh was made for.
    std::shared_ptr<GlyphAtlas> atlas;
    // The first is the state now, the second the state when the mesh was made; onPlaceChanged()
    // compares them to see whether a label at rest still shows a rough picture.
    bool moving = false, drawnMoving = false;
    Transform2 drawnPlace;

    // A layout's lengths are in font sizes.
    static TextLayout::Look look(const Label& label, const FontAsset* font) {
        return {font,
                label.fullSize(),
                (static_cast<int>(label._style) & static_cast<int>(Style::Bold)) != 0,
                (static_cast<int>(label._style) & static_cast<int>(Style::Italic)) != 0,
                label._rightToLeft,
                label._characterSpacing / 100,
                label._lineSpacing / 100,
                label._readsTags};
    }
    // A room 200 units wide is 12.5 wide for the layout at font size 16, so another font size only
    // means another space, not a new text.
    static TextLayout::Space space(const Label& label, Vec2 room, float size) {
        return {room.x / size, room.y / size, label._wrapping, label._maxLines, label._overflow, label._horizontal};
    }
    void arrange(const Label& label, Rect room);

    Vec2 place(float x, float baseline) const { return origin + Vec2{x, baseline} * fontSize; }
    Rect lineBox(const TextLayout::Line& line, float x, float width) const {
        return Rect::between(place(x, line.baseline + line.descender), place(x + width, line.baseline + line.ascender));
    }
    Rect bounds() const {
        // Starts from the first line, so the layout must have at least one.
        Rect bounds = lineBox(layout.lines().front(), layout.lines().front().x, layout.lines().front().width);
        for (const TextLayout::Line& line : layout.lines()) bounds = around(bounds, lineBox(line, line.x, line.width));
        return bounds;
    }
    /// Calls with each glyph's file, its origin in own coordinates and its font size.
    template <class F>
    void eachGlyph(const TextLayout::Character& character, F&& call) const {
        // Characters that were cut off have line -1, which must not be used as an index.
        if (character.line < 0) return;
        // The style's size is a factor on the label's font size: 1.2 at 20 gives 24.
        const float size = fontSize * layout.style(character).size;
        Vec2 pen = place(character.x, layout.lines()[character.line].baseline);
        for (const FontFile::Glyph& glyph : layout.glyphs(character)) {
            // The offset moves this glyph alone, while the advance moves the pen for those after
            // it.
            call(layout.file(character), glyph.id, pen + glyph.offset * size, size);
            pen.x += glyph.advance * size;
        }
    }
};

Label::Label() : _laid(std::make_unique<Laid>()) {}
// Defined here because the unique_ptr can destroy a Laid only where the type is complete.
Label::~Label() = default;

template <class T>
void Label::set(T& field, T value) {
    // Setting the same value again costs no new layout or mesh. Otherwise the work is just marked
    // as due, so several setters in a row lead to one layout.
    if (field == value) return;
    field = std::move(value);
    _laid->known = false;
    markForRebuild();
    Layout::markForRebuild(object());
}

void Label::setText(std::string text) {
    set(_text, std::move(text));
}
void Label::setReadsTags(bool on) {
    set(_readsTags, on);
}
void Label::setFont(Ref<FontAsset> font) {
    set(_font, std::move(font));
}
void Label::setStyle(Style style) {
    set(_style, style);
}
void Label::setFontSize(float size) {
    set(_fontSize, size);
}
void Label::setAutoSize(bool on) {
    set(_autoSize, on);
}
void Label::setMinSize(float size) {
    set(_minSize, size);
}
void Label::setMaxSize(float size) {
    set(_maxSize, size);
}
void Label::setAlignment(Alignment alignment) {
    set(_horizontal, alignment.horizontal);
    set(_vertical, alignment.vertical);
}
void Label::setWrapping(bool on) {
    set(_wrapping, on);
}
void Label::setOverflow(Overflow overflow) {
    set(_overflow, overflow);
}
void Label::setMaxLines(int lines) {
    set(_maxLines, lines);
}
void Label::setCharacterSpacing(float hundredths) {
    set(_characterSpacing, hundredths);
}
void Label::setLineSpacing(float hundredths) {
    set(_lineSpacing, hundredths);
}
void Label::setMargin(Insets margin) {
    set(_margin, margin);
}
void Label::setRightToLeft(bool on) {
    set(_rightToLeft, on);
}
void Label::setGradient(std::optional<Gradient> gradient) {
    set(_gradient, std::move(gradient));
}

std::string Label::plainText() const {
    return _readsTags ? withoutTags(_text) : _text;
}

float Label::fontSize() const {
    return laid().fontSize;
}

const FontAsset* Label::usedFont() const {
    return _font ? _font.get() : FontAsset::standard();
}

// Brings the layout up to date and returns it. It is const for callers, as it changes only what
// _laid points to. When nothing has changed it costs a few comparisons.
const Label::Laid& Label::laid() const {
    Laid& laid = *_laid;
    const FontAsset* font = usedFont();
    // The font is compared on each call, because the one in use can change without a setter, for
    // example when the label falls back to the standard font.
    if (!laid.known || laid.font != font || !laid.layout.isUsable()) {
        laid.layout.setText(_text, Laid::look(*this, font));
        laid.known = true;
        laid.font = font;
        // Forces a new arrangement below even if the label has kept its size, since an empty
        // optional is unequal to any rectangle.
        laid.rectangle.reset();
    }
    const Rect rectangle = rect().rectangle();
    if (laid.rectangle != rectangle) {
        laid.rectangle = rectangle;
        laid.boxesKnown = false;
        laid.arrange(*this, Rect::between(rectangle.min() + Vec2{_margin.left, _margin.bottom},
                                          rectangle.max() - Vec2{_margin.right, _margin.top}));
    }
    return laid;
}

void Label::Laid::arrange(const Label& label, Rect room) {
    constexpr float SizeStep = 0.05f;
    // The lower limit keeps the divisions by the font size in space() away from zero, and gives
    // the clamp below a valid range.
    fontSize = std::max(label.fullSize(), Smallest);
    const auto fits = [&](float size) { return layout.fits(space(label, room.size(), size)); };
    if (label._autoSize && !fits(fontSize)) {
        float tooLarge = fontSize;
        // The minimum is taken without a test, so a text that doesn't fit even then gets about
        // this size. A minimum above the maximum is held at the maximum, and the loop doesn't run.
        fontSize = std::clamp(label._minSize, Smallest, fontSize);
        // Halves the range between a size to fall back on and one known to be too large. From 4 to
        // 72 this takes 11 steps, until the two are about 0.03 apart; the smaller one is kept.
        while (tooLarge - fontSize > SizeStep) {
            const float size = (fontSize + tooLarge) / 2;
            (fits(size) ? fontSize : tooLarge) = size;
        }
    }
    // Arranged once more for the chosen size, which needn't be the last one tried.
    layout.arrange(space(label, room.size(), fontSize));

    const TextLayout::Line &first = layout.lines().front(), &last = layout.lines().back();
    // Heights are relative to the first baseline and grow upward, so the baselines of later lines
    // are negative.
    const float top = first.ascender, bottom = last.baseline + last.descender;
    // Puts the middle between two heights of the layout at the middle of the room. With 0.95 and
    // -1.45 at size 20, the origin lies 5 above the room's centre.
    const auto centered = [&](float upper, float lower) { return room.center().y - (upper + lower) / 2 * fontSize; };
    origin.x = room.x;
    switch (label._vertical) {
        case Vertical::Top:
            origin.y = room.yMax() - top * fontSize;
            break;
        case Vertical::Middle:
            origin.y = centered(top, bottom);
            break;
        case Vertical::Bottom:
            origin.y = room.y - bottom * fontSize;
            break;
        case Vertical::Baseline:
            // Both heights are the first baseline, so further lines hang below the middle and
            // don't move it.
            origin.y = centered(0, 0);
            break;
        case Vertical::Midline:
            // With several lines this is the middle between the top of the first line's small
            // letters and the last baseline; Capline does the same with capitals.
            origin.y = centered(layout.metrics().smallHeight, last.baseline);
            break;
        case Vertical::Capline:
            origin.y = centered(layout.metrics().capitalHeight, last.baseline);
            break;
    }
}

// Fills the public characters and lines the first time they are asked for after an arrangement.
// The vectors are reused, so references to their elements don't outlast the next change.
const Label::Laid& Label::measured() const {
    const Laid& known = laid();
    if (known.boxesKnown) return known;
    Laid& laid = *_laid;
    laid.boxesKnown = true;
    laid.characters.clear();
    laid.lines.clear();
    for (const TextLayout::Line& line : laid.layout.lines())
        laid.lines.push_back({line.first, line.end - line.first, laid.lineBox(line, line.x, line.width)});
    // The layout's last character is left out. There must be at least one, or the subtraction
    // would wrap round.
    for (const TextLayout::Character& character : laid.layout.characters().first(laid.layout.characters().size() - 1)) {
        const bool shown = character.line >= 0;
        // Characters that were cut off stay in the list with an empty box, so that indices still
        // match the layout's.
        const Rect box =
            shown ? laid.lineBox(laid.layout.lines()[character.line], character.x, character.advance) : Rect{};
        laid.characters.push_back(
            {character.code, character.source, box, shown && !TextLayout::isSpace(character.code), character.line});
    }
    return laid;
}

const std::vector<Label::Character>& Label::characters() const {
    return measured().characters;
}
const std::vector<Label::Line>& Label::lines() const {
    return measured().lines;
}

Rect Label::renderedBounds() const {
    // Stays empty until a visible character is found; starting from an empty Rect would draw the
    // bounds towards the origin.
    std::optional<Rect> bounds;
    for (const Character& character : characters())
        if (character.visible) bounds = bounds ? around(*bounds, character.box) : character.box;
    return bounds.value_or(Rect{});
}

// The index counts as in characters() and isn't checked. A character may consist of several
// glyphs, whose outlines are joined into one box.
Rect Label::shapeOf(std::size_t character) const {
    std::optional<Rect> shape;
    const Laid& known = laid();
    known.eachGlyph(known.layout.characters()[character],
                    [&](const FontFile& file, std::uint32_t glyph, Vec2 origin, float size) {
                        const Rect outline = file.outline(glyph);
                        if (outline.width == 0) return;
                        const Rect place = Rect::between(origin + outline.min() * size, origin + outline.max() * size);
                        shape = shape ? around(*shape, place) : place;
                    });
    return shape.value_or(Rect{});
}

Vec2 Label::preferredSize() const {
    // The width comes from a measurement without a limit, the height from a second one at the
    // label's present width.
    return {preferredSize(_text).x, preferredSize(_text, rect().width()).y};
}

Vec2 Label::preferredSize(std::string_view text, float width) const {
    // A scratch layout shared by all labels for texts that aren't their own, so that a question
    // about another text leaves the label's layout as it is.
    static TextLayout other;
    TextLayout* layout = &_laid->layout;
    if (text == _text) {
        // Called for its effect: the label's own layout must be up to date before it is measured.
        laid();
    } else {
        layout = &other;
        layout->setText(text, Laid::look(*this, usedFont()));
    }
    const Vec2 margin{_margin.left + _margin.right, _margin.top + _margin.bottom};
    const float size = std::max(fullSize(), Smallest);
    // The margin is taken off before measuring and added again after. At width 200 with 10 on
    // either side and size 16, the layout gets 180 / 16 = 11.25; an unlimited width stays
    // infinite.
    return layout->measure(Laid::space(*this, {width - margin.x, Unlimited}, size)) * size + margin;
}

LayoutSize Label::layoutSize(Axis axis) {
    const Vec2 size = preferredSize();
    return {-1, axis == Axis::Horizontal ? size.x : size.y, -1};
}

Ref<Texture> Label::texture() const {
    // None until buildMesh() has chosen an atlas.
    return _laid->atlas ? &_laid->atlas->texture() : nullptr;
}

void Label::onPlaceChanged(bool atRest) {
    const Transform2& place = rect().toWorld();
    const float growth = pixelsPerUnit(place) / pixelsPerUnit(_laid->drawnPlace);
    // Only a change of scale counts as motion here; a label that just slides keeps its state.
    // While moving, growth of 1.2 keeps the old mesh and 1.6 asks for a new one. At rest a mesh
    // made in motion is replaced in any case.
    _laid->moving = !atRest && _laid->atlas && growth != 1;
    // In motion a picture that is a little too large or small will do.
    if (atRest ? _laid->drawnMoving || !samePixels(place, _laid->drawnPlace) : growth > 1.5f || growth < 0.6f)
        markForRebuild();
}

void Label::buildMesh(Mesh& mesh) {
    // laid() has to run first, as addGlyphs() reads _laid without bringing it up to date.
    const Rect bounds = laid().bounds();
    _laid->drawnPlace = rect().toWorld();
    _laid->drawnMoving = _laid->moving;
    // At scale zero there is nothing to see, and addGlyphs() couldn't take its logarithm.
    if (pixelsPerUnit(_laid->drawnPlace) <= 0) return;
    _laid->atlas = GlyphAtlas::current();
    if (!addGlyphs(mesh)) {
        // A mesh has one texture, so the glyphs already placed can't stay with the old atlas: all
        // are added again from the new one. What finds no room there either is left out.
        mesh.clear();
        _laid->atlas = GlyphAtlas::next();
        addGlyphs(mesh);
    }
    if (!_gradient) return;
    const auto& [topLeft, topRight, bottomLeft, bottomRight] = *_gradient;
    for (Vertex& vertex : mesh.vertices) {
        // Glyphs may reach beyond the lines' boxes, so the share is held between 0 and 1. The
        // colours are mixed across first, then upward: x 0.5 and y 1 give the middle of the two
        // top colours.
        const float x = std::clamp((vertex.position.x - bounds.x) / bounds.width, 0.f, 1.f);
        const float y = std::clamp((vertex.position.y - bounds.y) / bounds.height, 0.f, 1.f);
        vertex.color = Color(vertex.color) * lerp(lerp(bottomLeft, bottomRight, x), lerp(topLeft, topRight, x), y);
    }
}

/// False when the atlas has no room.
bool Label::addGlyphs(Mesh& mesh) {
    constexpr float LargestPicture = 400, SmallPicture = 28;  // font sizes in pixels
    const Laid& laid = *_laid;
    const Transform2& world = laid.drawnPlace;
    // Glyphs are put on whole pixels only for an upright label at rest; in motion that would make
    // them jitter.
    const bool onPixels = isUpright(world) && !laid.drawnMoving;
    float scale = pixelsPerUnit(world);
    // Few sizes serve a whole animation.
    if (laid.drawnMoving) scale = std::exp2(std::ceil(std::log2(scale) * 2) / 2);

    bool hasRoom = true;
    for (const TextLayout::Character& character : laid.layout.characters()) {
        const TextStyle& style = laid.layout.style(character);
        Color color = style.ownColor ? Color(style.color) : this->color();
        // Texts repeat the label's own alpha in their tags, which must not fade them twice.
        color.a = std::min(this->color().a, Color(style.color).a);
        laid.eachGlyph(character, [&](const FontFile& file, std::uint32_t id, Vec2 origin, float size) {
            // Larger glyphs are stretched from a picture of 400 pixels, so that one of them can't
            // fill the atlas.
            const float pixels = std::clamp(size * scale, 1.f, LargestPicture);
            const int sizeStep = static_cast<int>(std::lround(pixels * GlyphAtlas::SizeSteps));
            int shiftStep = 0;
            if (onPixels) {
                const Vec2 pixel = world.apply(origin);
                const float steps = pixels < SmallPicture ? GlyphAtlas::ShiftSteps : 1;
                // Rounded to a step before the whole pixel is split off. For small text 10.3
                // becomes 10.25, pixel 10 with shift 1, and 10.9 becomes 11 with shift 0, so the
                // shift stays below 4. Larger text uses whole pixels and needs one picture per
                // size.
                const float x = std::round(pixel.x * steps) / steps, left = std::floor(x);
                shiftStep = static_cast<int>((x - left) * GlyphAtlas::ShiftSteps);
                // Back to own coordinates by undoing scale and position; isUpright() made sure
                // that neither divisor is zero. Baselines land on whole pixel rows.
                origin = {(left - world.tx) / world.a, (std::round(pixel.y) - world.ty) / world.d};
            }
            const GlyphAtlas::Glyph* glyph = laid.atlas->find(file, id, sizeStep, shiftStep);
            // Goes on after a failure, so that the attempt with a new atlas still shows all glyphs
            // that find room.
            hasRoom &= glyph != nullptr;
            if (!glyph || glyph->place.width == 0) return;
            // Uses the rounded size that was really drawn, so the glyph comes out at its exact
            // size: size 1000 with a picture of 400 pixels gives 1000 * 8 / 3200 = 2.5 units a
            // pixel.
            const float unit = size * GlyphAtlas::SizeSteps / static_cast<float>(sizeStep);  // for a pixel of the glyph
            const Rect place = Rect::between(origin + glyph->place.min() * unit, origin + glyph->place.max() * unit);
            mesh.rectangle(place, glyph->uv, color);
        });
    }
    return hasRoom;
}

}  // namespace engine
