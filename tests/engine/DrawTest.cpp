/*
 * Draws small scenes on a canvas of 200 x 200 and compares single pixels with colours worked out
 * by hand. A test builds objects through the fixture, calls draw() to capture a picture, and reads
 * it with at(). Later tests go beyond what is seen: hit testing must agree with the masks, a frame
 * may be painted only where something changed, and the sweep may free only assets that are out of
 * use. Where scenes carry on from step to step, the order of the steps matters.
 */
#include <GLES3/gl3.h>
#include <gtest/gtest.h>

#include "MadeAssets.h"
#include "engine/app/Application.h"
#include "engine/assets/AssetScope.h"
#include "engine/assets/Assets.h"
#include "engine/assets/LazyRef.h"
#include "engine/base/Value.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Image.h"
#include "engine/draw/Mask.h"
#include "engine/draw/Material.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/RawImage.h"
#include "engine/draw/Renderer.h"
#include "engine/input/HitTest.h"
#include "engine/object/RectTransform.h"
#include "engine/ui/Canvas.h"

namespace {

using namespace engine;

const Color32 Black(0, 0, 0), Red(255, 0, 0), Green(0, 255, 0), Blue(0, 0, 255), White(255, 255, 255);

/// A screen of 200 x 200 pixels, measured from the lower left like everything on a canvas.
class DrawTest : public testing::Test {
protected:
    // The application comes first, as objects are created within it. _canvas is a plain pointer
    // into that application and is not owned here.
    DrawTest() {
        ApplicationSettings settings;
        settings.size = {200, 200};
        _app = std::make_unique<Application>(settings);
        _canvas = &Object::create("Canvas");
        _canvas->add<Canvas>();
    }

    template <class T>
    T& add(Object& parent, Rect place) {
        // The place is given in the canvas's coordinates even if the parent is nested or turned,
        // because setPosition takes the centre as a position on the canvas and not relative to the
        // parent.
        Object& object = Object::create(typeOf<T>().shortName(), &parent);
        object.rect().setSize(place.size());
        object.rect().setPosition(place.center());
        return object.add<T>();
    }
    // The default colour is white, which leaves a sprite's own colours as they are.
    Image& image(Object& parent, Rect place, Color color = {}) {
        Image& image = add<Image>(parent, place);
        image.setColor(color);
        return image;
    }
    // at() reads the picture captured here, so a change to the scene shows only after another
    // draw().
    void draw() { _picture = _app->renderer().capture(); }
    // A picture counts its rows from the top: y = 0 on the canvas is row 199.
    Color32 at(int x, int y) const { return _picture.at(x, 199 - y); }

    std::unique_ptr<Application> _app;
    Object* _canvas;
    Picture _picture;
};

/// Each pixel has a colour of its own: red grows to the right, green upwards.
std::unique_ptr<Texture> map(int side) {
    std::vector<Color32> pixels;
    // Rows are stored from the top, so the highest y is written first and y = 0 ends up as the
    // lowest row. With ten steps of colour a pixel, a side of up to 26 fits into a byte.
    for (int y = side - 1; y >= 0; --y)
        for (int x = 0; x < side; ++x) pixels.emplace_back(x * 10, y * 10, 0);
    return Texture::create({side, side}, Texture::Format::Rgba8, std::as_bytes(std::span(pixels)),
                           Texture::Filter::Point);
}

TEST_F(DrawTest, WhatChangesIsDrawnAnew) {
    Image& back = image(*_canvas, {0, 0, 100, 100}, Color(Red));
    Image& front = image(*_canvas, {50, 0, 100, 100}, Color(Green));
    draw();
    EXPECT_EQ(at(75, 50), Green);
    EXPECT_EQ(at(125, 50), Green);
    EXPECT_EQ(at(175, 50), Black);

    // Siblings are painted in order, the last one on top.
    back.object().setAsLastSibling();
    draw();
    EXPECT_EQ(at(75, 50), Red);

    back.rect().setPosition(Vec2{150, 150});
    front.setColor(Color(Blue));
    draw();
    EXPECT_EQ(at(75, 50), Blue);
    EXPECT_EQ(at(150, 150), Red);

    auto& group = _canvas->add<CanvasGroup>();
    group.setAlpha(0.4f);
    // The tint's alpha multiplies with the group's: 0.5 * 0.4 = 0.2, and 0.2 * 255 = 51 for the
    // blue image. The red one has the group's 0.4 alone, which gives 102.
    front.fadeTint({1, 1, 1, 0.5f}, 0);
    draw();
    EXPECT_EQ(at(150, 150), Color32(102, 0, 0));
    EXPECT_EQ(at(75, 50), Color32(0, 0, 51));

    group.setAlpha(0);
    back.rect().setPosition(Vec2{50, 150});  // while it can't be seen
    draw();
    EXPECT_EQ(at(50, 150), Black);
    // Without its group the canvas is fully opaque again, and the red image has to appear at the
    // place it was given while it was hidden.
    group.destroy();
    front.object().destroy();
    draw();
    EXPECT_EQ(at(50, 150), Red);
    EXPECT_EQ(at(150, 150), Black);
    EXPECT_EQ(at(75, 50), Black);
}

/// Things that look alike are drawn together, which must not carry any past something that lies between them.
TEST_F(DrawTest, TheOrderHoldsHoweverManyLookAlike) {
    const auto texture = map(4);
    // A single black pixel from the lower left corner. Images with this sprite use another texture
    // than the plain ones, so the two kinds cannot all be drawn in one go.
    const auto sprite = Sprite::create(texture.get(), {0, 0, 1, 1});  // black
    std::mt19937 random(7);
    struct Placed {
        Rect place;
        Color32 color;
    };
    std::vector<Placed> all;
    for (int i = 0; i < 300; ++i) {
        // Braces evaluate their values from left to right, so that the fixed seed gives the same
        // places everywhere. With parentheses the order of the calls would be open.
        const Rect place{float(random() % 180), float(random() % 180), float(5 + random() % 40),
                         float(5 + random() % 40)};
        const bool plain = random() % 2;
        // Plain colours have a blue of 100 and are thus never mistaken for the black of the sprite
        // or the background.
        const Color32 color = plain ? Color32(i % 200, 255 - i % 200, 100) : Black;
        Image& placed = image(*_canvas, place, Color(color));
        if (!plain) placed.setSprite(sprite.get());
        all.push_back({place, color});
    }
    draw();
    for (int i = 0; i < 2000; ++i) {
        const int x = random() % 200, y = random() % 200;
        // The expected colour is found by painting in thought: the last image that contains the
        // pixel's centre wins, hence the 0.5.
        Color32 expected = Black;
        for (const Placed& placed : all)
            if (placed.place.contains({x + 0.5f, y + 0.5f})) expected = placed.color;
        ASSERT_EQ(at(x, y), expected) << x << ", " << y;
    }
}

TEST_F(DrawTest, PicturesAreSlicedTiledAndFilled) {
    const auto texture = map(12);
    // The sprite is the 10 x 10 pixels from (2, 2) to (11, 11). Its border is 3 pixels at the
    // left, 2 at the right, 4 at the top and 1 at the bottom, and half a pixel per unit makes each
    // pixel two units wide.
    const auto sprite = Sprite::create(texture.get(), {2, 2, 10, 10}, {3, 2, 4, 1}, 0.5f);
    const auto pixel = [](int x, int y) { return Color32(x * 10, y * 10, 0); };
    Image& picture = image(*_canvas, {100, 100, 100, 100});
    picture.setSprite(sprite.get());
    picture.setType(Image::Type::Sliced);
    draw();
    EXPECT_EQ(at(101, 101), pixel(2, 2));  // the border keeps its size of two units a pixel
    EXPECT_EQ(at(105, 199), pixel(4, 11));
    // The right border takes the last 4 units and the top one the last 8. 97.5 lies 1.5 units into
    // the right border, still in its first pixel, 10; 93.5 lies 1.5 units into the top one, also
    // in its first pixel, 8.
    EXPECT_EQ(at(197, 193), pixel(10, 8));
    EXPECT_EQ(at(107, 103), pixel(5, 3));  // between, it is stretched
    picture.setPixelsPerUnitMultiplier(2);
    draw();
    // Twice the pixels per unit makes the border one unit a pixel: 2.5 units from the left is now
    // pixel 4, which took 4 to 6 units before.
    EXPECT_EQ(at(102, 199), pixel(4, 11));

    picture.setType(Image::Type::Tiled);
    picture.setPixelsPerUnitMultiplier(1);
    draw();
    // The whole sprite repeats, its border included, every 10 * 2 = 20 units. 5.5 and 9.5 units
    // into a tile are its pixels 2 and 4, counted from (2, 2).
    for (const int start : {100, 120, 180}) EXPECT_EQ(at(start + 5, start + 9), pixel(4, 6));

    picture.setType(Image::Type::Simple);
    picture.rect().setSize({100, 40});
    picture.setPreserveAspect(true);
    // A square sprite in 100 x 40 becomes 40 x 40 in the middle, from x = 130 to 170. Pixel 129 is
    // therefore just outside.
    draw();
    EXPECT_EQ(at(129, 150), Black);
    EXPECT_EQ(at(131, 131), pixel(2, 2));
    picture.setNativeSize();
    EXPECT_EQ(picture.rect().size(), Vec2(20, 20));

    const struct {
        Image::Fill fill;
        int origin;
        bool clockwise;
        float amount;
        const char* shown;  // lower left, upper left, upper right, lower right quarter
    } fills[] = {
        {Image::Fill::Horizontal, 0, true, 0.5f, "xx.."}, {Image::Fill::Horizontal, 1, true, 0.5f, "..xx"},
        {Image::Fill::Vertical, 0, true, 0.5f, "x..x"},   {Image::Fill::Vertical, 1, true, 0.5f, ".xx."},
        {Image::Fill::Radial360, 0, true, 0.5f, "xx.."},  {Image::Fill::Radial360, 0, false, 0.25f, "...x"},
        {Image::Fill::Radial360, 1, true, 0.25f, "...x"}, {Image::Fill::Radial360, 2, true, 0.75f, "x.xx"},
        {Image::Fill::Radial360, 3, true, 1, "xxxx"},     {Image::Fill::Radial360, 3, true, 0, "...."},
    };
    // Without a sprite a filled image is plain white. The points read below lie one in each
    // quarter of its 100 x 40 units.
    Image& plain = image(*_canvas, {0, 0, 100, 40});
    plain.setType(Image::Type::Filled);
    for (const auto& [fill, origin, clockwise, amount, shown] : fills) {
        // For Radial360 the origins 0, 1 and 2 start at the bottom, the right and the top. From
        // the bottom, clockwise goes to the left first, so half of it shows the two left quarters.
        plain.setFill(fill, origin, clockwise);
        plain.setFillAmount(amount);
        draw();
        const Color32 corners[] = {at(20, 8), at(20, 32), at(80, 32), at(80, 8)};
        for (int i = 0; i < 4; ++i) EXPECT_EQ(corners[i], shown[i] == 'x' ? White : Black) << shown << i;
    }
}

TEST_F(DrawTest, MasksNestTurnedInEachOther) {
    image(*_canvas, {0, 0, 200, 200}, Color(Red));
    Object* inner = _canvas;
    std::vector<Image*> masks;
    for (int i = 0; i < 4; ++i) {  // upright, then on its corner, and so on: each takes a little more
        Image& mask = image(*inner, {50, 50, 100, 100}, Color(Green));
        // The rotation adds to the parent's, so the four masks stand at 45, 90, 135 and 180
        // degrees: by turns a square on its corner and an upright one.
        mask.rect().setRotation(45);
        // Only the first mask paints its own green; the others cut without being seen.
        mask.object().add<Mask>([&](Mask& added) { added.setShowGraphic(i == 0); });
        masks.push_back(&mask);
        inner = &mask.object();
    }
    // It covers the whole canvas, so the blue that remains is the area that all four masks share.
    Image& deepest = image(*inner, {0, 0, 200, 200}, Color(Blue));
    image(*_canvas, {0, 0, 20, 20}, Color(Blue));  // and what comes afterwards is free again
    draw();
    // Turned by 45 and 90 degrees in turn, they leave an octagon.
    const Vec2 inside[] = {{100, 100}, {55, 100}, {100, 145}, {134, 66}},
               outside[] = {{48, 100}, {60, 60}, {140, 140}, {100, 155}};
    // With the centre at (100, 100), a point must be within 50 on each axis for the upright
    // squares, and its two distances may add up to about 70.7 for the others. (134, 66) passes
    // with 34 + 34 = 68, while (60, 60) fails with 80 though it is inside the upright square.
    for (const Vec2 point : inside) {
        EXPECT_EQ(at(int(point.x), int(point.y)), Blue) << point.x << ", " << point.y;
        // Hit testing must agree with the picture, so that a touch reaches just what can be seen.
        EXPECT_TRUE(maskAllows(deepest.object(), point));
    }
    for (const Vec2 point : outside) {
        EXPECT_NE(at(int(point.x), int(point.y)), Blue) << point.x << ", " << point.y;
        EXPECT_FALSE(maskAllows(deepest.object(), point));
    }
    // 65 above the centre is beyond the upright square but within the first mask, so its own green
    // is left there.
    EXPECT_EQ(at(100, 165), Green);  // the first mask is shown
    EXPECT_EQ(at(10, 10), Blue);

    // The same for a canvas with its own place in the order.
    const Picture within = _picture;
    // Its own sorting takes the canvas out of its parent's order, but it must still be cut by the
    // masks above it.
    deepest.object().add<Canvas>([](Canvas& canvas) { canvas.setOverrideSorting(true); });
    draw();
    EXPECT_TRUE(_picture.pixels == within.pixels);
    EXPECT_FALSE(maskAllows(deepest.object(), {48, 100}));
    deepest.object().destroy();

    // With the second mask switched off, a direct child of it is cut by the first one alone and
    // reaches (100, 165).
    masks[1]->get<Mask>()->setEnabled(false);
    Image& rest = image(masks[1]->object(), {0, 0, 200, 200}, Color(White));
    draw();
    EXPECT_EQ(at(100, 165), White);
    EXPECT_TRUE(maskAllows(rest.object(), {100, 165}));
}

TEST_F(DrawTest, UprightMasksClipWhatIsScrolled) {
    RectMask& window = add<RectMask>(*_canvas, {50, 50, 100, 100});
    // The two windows share x from 100 to 150 and y from 50 to 100. The row spans the whole width,
    // so both edges of that strip can be seen on it.
    RectMask& inner = add<RectMask>(window.object(), {100, 0, 100, 100});
    Image& row = image(inner.object(), {0, 60, 200, 20}, Color(Red));
    draw();
    EXPECT_EQ(at(99, 70), Black);
    EXPECT_EQ(at(101, 70), Red);
    EXPECT_EQ(at(151, 70), Black);
    EXPECT_FALSE(maskAllows(row.object(), {99, 70}));
    EXPECT_TRUE(maskAllows(row.object(), {101, 70}));
    // The row is a child and moves up along with its window, from 60..80 to 100..120. The outer
    // window stays and still allows y up to 150.
    inner.rect().setPosition(inner.rect().position() + Vec3(0, 40));
    draw();
    EXPECT_EQ(at(101, 70), Black);
    EXPECT_EQ(at(101, 110), Red);
}

/// Cuts the left half away and paints the rest in a colour that travels in a further channel.
class Half : public MeshEffect {
public:
    void modify(Mesh& mesh, Graphic& graphic) override {
        const Rect whole = graphic.rect().rectangle();
        mesh.clear();
        // The rectangle has its origin at the centre here, so starting at x = 0 leaves the right
        // half.
        mesh.rectangle({0, whole.y, whole.width / 2, whole.height}, {0, 0, 1, 1}, Color32());
        // One entry for each of the four corners. The second value reaches the shader as uv2.
        mesh.extras.assign(4, VertexExtra{{}, {0, 0, 1, 1}});
    }
    REFLECT(Half, (MeshEffect))
};

TEST_F(DrawTest, MaterialsColourWithTheirPropertiesAndChannels) {
    // _Strength is zero until it is set, so mix gives 1 and the picture keeps its colour. uv2 is
    // zero for a mesh without extras and adds nothing.
    const auto shader = Shader::create(R"(
uniform vec4 _Tone;
uniform float _Strength;
void main() { pixel = picture() * mix(vec4(1.0), _Tone, _Strength) + uv2; }
)");
    const auto material = Material::create(shader.get());
    Image& toned = image(*_canvas, {0, 0, 100, 100});
    toned.setMaterial(material.get());
    draw();
    EXPECT_EQ(at(50, 50), White);
    material->set("_Tone", Color(Red));
    material->set("_Strength", 1.f);
    EXPECT_EQ(material->color("_Tone"), Color(Red));
    draw();
    EXPECT_EQ(at(50, 50), Red);

    auto& effect = toned.object().add<Half>();
    draw();
    EXPECT_EQ(at(25, 50), Black);
    // The red tone plus uv2 of (0, 0, 1, 1) gives red and blue together.
    EXPECT_EQ(at(75, 50), Color32(255, 0, 255));
    effect.setEnabled(false);
    toned.setMaterial(nullptr);
    draw();
    EXPECT_EQ(at(25, 50), White);

    // An undeclared name does not compile, and the error comes from create, not from the first
    // draw.
    EXPECT_THROW(Shader::create("void main() { pixel = nothing; }"), std::runtime_error);
}

TEST_F(DrawTest, ShadersThatShipDoWhatTheirNamesSay) {
    const auto value = Value::parse(R"({ "shader": "shaders/UI/DefaultMultiplyThenOverlay", "properties":
        { "_Color1": [0, 0, 0, 0], "_Color2": [0.5, 0.5, 0.5, 0], "_Color3": [0, 0, 0, 0] } })");
    AssetScope scope(app().assets().files());
    Material neutral;
    readFields(typeOf<Material>(), &neutral, value, scope);
    // A copy, so that setting _Color1 on it leaves the neutral material as it was read.
    const auto lit = neutral.copy();
    lit->set("_Color1", Color{0.5f, 0, 1, 1});
    image(*_canvas, {0, 0, 50, 50}, {0.8f, 0.6f, 0.4f, 1}).setMaterial(&neutral);
    image(*_canvas, {50, 0, 50, 50}, {0.8f, 0.6f, 0.4f, 1}).setMaterial(lit.get());

    // Two holes, of which one is half open.
    float data[2][64][4] = {{{50, 150, 60, 60}, {150, 150, 60, 60}}, {{10, 1, 0, 1}, {0, 1, 1, 0.5f}}};
    // The upper row holds the centre and size of each hole: 50, 150, 60, 60 spans x from 20 to 80
    // and y from 120 to 180. The last number of the lower row says how far it is open, 1 or 0.5.
    const auto holes = Texture::create({64, 2}, Texture::Format::RgbaFloat);
    holes->update({0, 0}, {64, 2}, std::as_bytes(std::span(data)));
    const auto blackout = Material::create(Shader::find("UI/Blackout"));
    blackout->set("_DataTexture", Ref<Texture>(holes.get()));
    blackout->set("_ShapeCount", 2.f);
    blackout->set("_GeneralOpacity", 1.f);
    image(*_canvas, {0, 100, 200, 100}, Color(White));
    // Black over white, so that a hole shows as white and a half open one as grey, 127.
    image(*_canvas, {0, 100, 200, 100}, Color(Black)).setMaterial(blackout.get());
    draw();
    EXPECT_EQ(at(25, 25), Color32(204, 153, 102));
    // Multiplied by (0.5, 0, 1), the colour (0.8, 0.6, 0.4) becomes (0.4, 0, 0.4), and 0.4 * 255 =
    // 102. The overlay has an alpha of 0 and changes nothing.
    EXPECT_EQ(at(75, 25), Color32(102, 0, 102));
    EXPECT_EQ(at(50, 150), White);
    // The corner's circle has a radius of 10 round (30, 130). The pixel's centre is 7.5 away on
    // both axes, about 10.6 in all, and thus outside.
    EXPECT_EQ(at(22, 122), Black);  // its corner is round
    EXPECT_EQ(at(150, 150), Color32(127, 127, 127));
    EXPECT_EQ(at(100, 150), Black);
}

TEST_F(DrawTest, CamerasDrawIntoTextures) {
    auto texture = Texture::create({100, 50}, Texture::Format::Rgba8);
    Camera& camera = Object::create("Camera").add<Camera>([&](Camera& added) { added.setTarget(texture.get()); });
    Object& filmed = Object::create("Filmed");
    filmed.add<Canvas>([&](Canvas& canvas) { canvas.setCamera(&camera); });
    Image& dot = image(filmed, {0, 0, 20, 20}, Color(Red).withAlpha(0.5f));
    // Shown at twice the texture's size: the dot of 20 units covers 40 on the screen, so (20, 20)
    // is inside it and (60, 20) is not.
    RawImage& screen = add<RawImage>(*_canvas, {0, 0, 200, 100});
    image(*_canvas, {0, 0, 200, 100}, Color(Blue)).object().setAsFirstSibling();
    screen.setTexture(texture.get());
    draw();
    // Half red over blue. The texture keeps its transparency, or the blue behind it would be lost.
    EXPECT_EQ(at(20, 20), Color32(128, 0, 127));  // seen through the picture
    EXPECT_EQ(at(60, 20), Blue);

    dot.setColor(Color(Green));
    // Renders the green dot at once. The camera is then switched off, so the white given to the
    // dot never gets into the texture.
    camera.render();
    camera.object().setActive(false);
    dot.setColor(Color(White));
    draw();
    EXPECT_EQ(at(20, 20), Green);  // it keeps what the camera saw last
    // The image does not own its texture. Once that is gone it draws nothing, and the blue behind
    // it shows.
    texture.reset();
    draw();
    EXPECT_EQ(at(20, 20), Blue);
}

TEST_F(DrawTest, TexturesTakePartsAndCoverage) {
    std::vector<std::byte> coverage(100, std::byte{0});
    const auto glyphs = Texture::create({10, 10}, Texture::Format::Alpha8, coverage, Texture::Filter::Point);
    const std::byte dot[] = {std::byte{255}, std::byte{255}};
    // Two pixels, columns 3 and 4 of the second row from the top. At ten units a pixel they cover
    // x from 30 to 50 and y from 80 to 90.
    glyphs->update({3, 1}, {2, 1}, dot);  // from the top left
    RawImage& text = add<RawImage>(*_canvas, {0, 0, 100, 100});
    text.setTexture(glyphs.get());
    text.setColor(Color(Green));
    draw();
    EXPECT_EQ(at(45, 85), Green);
    EXPECT_EQ(at(55, 85), Black);
    EXPECT_EQ(at(45, 75), Black);
    // A part two pixels wide that starts in the last column would run over the edge.
    EXPECT_THROW(glyphs->update({9, 9}, {2, 1}, dot), std::invalid_argument);
}

TEST_F(DrawTest, PackedPicturesAreUnpacked) {
    // Two blocks of one colour each, the upper one red and the lower one blue; a colour has 5, 6 and 5 bits.
    const std::uint8_t blocks[] = {0, 0xF8, 0, 0, 0, 0, 0, 0, 0x1F, 0, 0, 0, 0, 0, 0, 0};
    // A block begins with a colour of two bytes, the low one first: 0, 0xF8 is 0xF800, the five
    // bits of red, and 0x1F, 0 the five bits of blue. The zeros after it pick that first colour
    // for each pixel.
    const auto data = std::as_bytes(std::span(blocks));
    image(*_canvas, {0, 0, 200, 200}, Color(Green));
    draw();
    // 4 x 8 pixels are two blocks of 4 x 4 with 8 bytes each, which is the 16 bytes given. The 8 x
    // 8 asked for below would need 32.
    const Picture picture = Texture::unpack({4, 8}, Texture::Packing::Dxt1, data)->read();
    EXPECT_EQ(picture.at(1, 1), Red);
    EXPECT_EQ(picture.at(1, 6), Blue);
    // Unpacking and reading back draw outside the frame, and the next frame must come out as
    // before.
    draw();
    EXPECT_EQ(at(100, 100), Green);  // nothing of it is left in the way
    EXPECT_THROW(Texture::unpack({8, 8}, Texture::Packing::Dxt1, data), std::runtime_error);

    // The same two as a large and a small copy.
    const auto texture = Texture::unpack({4, 4}, Texture::Packing::Dxt1, data, Texture::Filter::Linear, 2);
    // At full size the large copy is shown, which is red. Squeezed into a single pixel the texture
    // is read from its small copy, which is blue.
    add<RawImage>(*_canvas, {0, 0, 4, 4}).setTexture(texture.get());
    add<RawImage>(*_canvas, {10, 0, 1, 1}).setTexture(texture.get());
    draw();
    EXPECT_EQ(at(2, 2), Red);
    EXPECT_EQ(at(10, 0), Blue);
    EXPECT_THROW(Texture::unpack({4, 8}, Texture::Packing::Pvrtc4Rgb, data), std::runtime_error);
}

TEST_F(DrawTest, PicturesComeFromFiles) {
    const auto& panel = app().assets().get<Sprite>("gallery/panel");
    EXPECT_EQ(panel.size(), Vec2(48, 48));
    EXPECT_EQ(panel.border().left / panel.pixelsPerUnit(), 16);
    // The sprite and the texture share a name, and both lead to the same texture object: asking by
    // type does not load it twice.
    EXPECT_EQ(panel.texture(), &app().assets().get<Texture>("gallery/panel"));

    // The numbers beside a picture end where their chunk does, whatever its checksum looks like.
    const auto png = map(12)->read().toPng();
    std::string marked(reinterpret_cast<const char*>(png.data()), png.size());
    // 33 is the place behind the signature (8 bytes) and the first chunk (25). The new chunk's
    // length of 0x14 covers "sprite", a zero and 13 characters of numbers, so the last number is
    // 12. The 9999 stands where the checksum does and must not be read on as 129999. The string is
    // split so that the 3 does not become part of the escape \0.
    marked.insert(33, std::string("\0\0\0\x14tEXtsprite\0"
                                  "3 12 12 12 129999",
                                  32));
    MadeAssets made({{"marked.png", marked}});
    EXPECT_EQ(made.get<Sprite>("marked")->border().bottom, 12);
    // Row 11 from the top is the lowest of twelve, y = 0, and the fourth pixel in it has a red of
    // 30.
    EXPECT_EQ(Picture::decode(png).at(3, 11), Color32(30, 0, 0));
    // Nothing at all, less than the signature, and a file that breaks off in the middle.
    for (std::size_t length : {std::size_t(0), std::size_t(6), png.size() / 2})
        EXPECT_THROW(Picture::decode(std::span(png).first(length)), std::runtime_error);
    const Picture tooLong{{1, 4097}, std::vector<Color32>(4097)};  // such files can be small and take all memory
    EXPECT_THROW(Picture::decode(tooLong.toPng()), std::runtime_error);
    // It begins as a JPEG does and ends within the length of its first segment.
    const std::byte jpeg[] = {std::byte{0xFF}, std::byte{0xD8}, std::byte{0xFF}, std::byte{0xE0}, std::byte{0}};
    EXPECT_THROW(Picture::decode(jpeg), std::runtime_error);
}

TEST_F(DrawTest, ParticlesFlyFadeAndEnd) {
    const auto value =
        Value::parse(R"({ "burst": 10, "startSpeed": [50, 50], "spread": 0, "startLifetime": 1, "gravity": 20,
        "rateOverDistance": 0.1, "duration": 0.5, "playsWhenEnabled": false })");
    AssetScope scope(app().assets().files());
    Object& object = Object::create("Effect", _canvas);
    object.rect().setPosition(Vec2{50, 50});
    auto& effect = object.add<ParticleSystem>(
        [&](ParticleSystem& made) { readFields(typeOf<ParticleSystem>(), &made, value, scope); });
    _app->step();
    // playsWhenEnabled is false, so a step alone starts nothing. The burst then comes within
    // play() itself, before another step.
    EXPECT_EQ(effect.particleCount(), 0u);
    effect.play();
    EXPECT_EQ(effect.particleCount(), 10u);
    _app->stepFor(0.4f);
    draw();
    // 50 * 0.4 = 20 up, less half of 20 * 0.4 * 0.4 = 1.6, leaves 18.4 above the start at 50. With
    // no spread all ten fly together.
    EXPECT_EQ(at(50, 68), White);  // 20 up, less what gravity took
    EXPECT_EQ(at(50, 55), Black);
    // 100 units at 0.1 particles a unit add ten to the ten of the burst. They have to be counted
    // before the first ten reach their lifetime of one second.
    object.rect().setPosition(Vec2{150, 50});
    _app->step();
    EXPECT_EQ(effect.particleCount(), 20u);
    effect.pause();
    // Two seconds are more than the lifetime, so the count stays only because a paused effect does
    // not age.
    _app->stepFor(2);
    EXPECT_EQ(effect.particleCount(), 20u);
    effect.play();
    _app->stepFor(2);
    // After going on, both the duration and the lifetime run out, and the effect ends by itself.
    EXPECT_FALSE(effect.isPlaying());
    EXPECT_EQ(effect.particleCount(), 0u);

    // Out of a picture's opaque part only.
    std::vector<Color32> pixels(100, Color32(0, 0, 0, 0));
    pixels[0] = White;
    const auto texture = Texture::create({10, 10}, Texture::Format::Rgba8, std::as_bytes(std::span(pixels)));
    const auto shape = Sprite::create(texture.get(), {0, 0, 10, 10});
    effect.setShape(shape.get());
    effect.setShapeScale({10, 10, 1});
    effect.play();
    // Scaled by ten, the picture is 100 units wide round the centre. Its only opaque pixel, at the
    // top left, covers x from -50 to -40 and y from 40 to 50; the limits leave room for the size
    // of a particle.
    for (const Vertex& vertex : effect.mesh().vertices) EXPECT_TRUE(vertex.position.x < -30 && vertex.position.y > 30);
}

TEST_F(DrawTest, ACanvasWithItsOwnOrderStaysWithinMasksAndSwitchesAboveIt) {
    for (const bool shaped : {false, true}) {
        Object& window = image(*_canvas, {0, 0, 100, 100}, Color(Blue)).object();
        // The two branches have different types, so both are cast to void. The window is a square
        // either way, and the same pixels are expected of a shaped mask and an upright one.
        shaped ? (void)window.add<Mask>() : (void)window.add<RectMask>();
        const auto raised = [&](Object& parent, Rect place, Color32 color, int order) {
            Canvas& canvas = image(parent, place, Color(color)).object().add<Canvas>();
            canvas.setOverrideSorting(true);
            canvas.setSortingOrder(order);
        };
        raised(window, {50, 0, 100, 40}, Red, 1);
        raised(*_canvas, {0, 30, 200, 40}, White, 2);
        raised(window, {50, 60, 100, 40}, Green, 3);
        draw();
        // At x = 75 the three overlap in pairs: white (y 30 to 70) covers red (0 to 40), and green
        // (60 to 100) covers white, in the order of their numbers.
        EXPECT_EQ((std::array{at(75, 20), at(75, 35), at(75, 65)}), (std::array{Red, White, Green}));
        // x = 125 is outside the window. Red and green are cut off there, while white hangs on the
        // canvas itself and goes on.
        EXPECT_EQ((std::array{at(125, 20), at(125, 65), at(125, 90)}), (std::array{Black, White, Black}));
        // The red image and the window behind it. Beyond the window the red one can't be touched
        // either.
        EXPECT_EQ(graphicsAt({75, 20}).size(), 2u);
        EXPECT_TRUE(graphicsAt({125, 20}).empty());

        // Switching off the outer canvas hides the canvases within it too, although they have an
        // order of their own.
        _canvas->get<Canvas>()->setEnabled(false);
        draw();
        EXPECT_EQ(at(75, 20), Black);
        EXPECT_TRUE(graphicsAt({75, 20}).empty());
        _canvas->get<Canvas>()->setEnabled(true);
        while (_canvas->childCount() > 0) _canvas->child(0).destroy();
    }
}

TEST_F(DrawTest, AFrameIsPaintedWhenItsPictureChangesAndOnlyThen) {
    auto texture = map(4);
    const auto shader = Shader::create("uniform float _Light; void main() { pixel = picture() * _Light; }");
    const auto material = Material::create(shader.get());
    material->set("_Light", 1.f);
    Image& window = image(*_canvas, {0, 0, 150, 150}, Color(Blue));
    auto& mask = window.object().add<Mask>();
    window.object().add<CanvasGroup>().setAlpha(0.5f);
    auto& shown = add<RawImage>(window.object(), {0, 0, 100, 100});
    auto& group = shown.object().add<CanvasGroup>();
    shown.setTexture(texture.get());
    shown.setMaterial(material.get());

    // The changes add up and their order matters: the background needs the camera made just
    // before, and the texture goes last because an earlier entry writes to it.
    const std::pair<const char*, std::function<void()>> changes[] = {
        {"place", [&] { shown.rect().setAnchoredPosition({5, 5}); }},
        {"tint", [&] { shown.fadeTint({1, 0.5f, 1, 1}, 0); }},
        {"property", [&] { material->set("_Light", 0.5f); }},
        {"shader", [&] { material->setShader(nullptr); }},
        {"pixels", [&] { texture->update({0, 0}, {1, 1}, std::as_bytes(std::span(&White, 1))); }},
        {"mask's graphic", [&] { mask.setShowGraphic(false); }},
        {"parent groups", [&] { group.setIgnoreParentGroups(true); }},
        {"clear colour", [&] { app().renderer().setClearColor(Color(Red)); }},
        {"camera", [&] { _canvas->add<Camera>(); }},
        {"background", [&] { Camera::main()->setBackground(Color(Green)); }},
        {"lost texture", [&] { texture.reset(); }},
    };
    for (const auto& [name, change] : changes) {
        _app->stepFor(0.1f);
        // draw() says whether it painted. After the last change has settled, a further frame must
        // find nothing to do.
        EXPECT_FALSE(app().renderer().draw()) << "before " << name;
        const Picture before = app().renderer().capture();
        change();
        EXPECT_TRUE(app().renderer().capture().pixels != before.pixels) << name;
        // The capture above must not count as painting the frame: draw() still has to notice the
        // change.
        EXPECT_TRUE(app().renderer().draw()) << name;
    }
}

/// Reaches beyond the rectangle, as a long text does.
class Wide : public MeshEffect {
public:
    void modify(Mesh& mesh, Graphic&) override {
        // Scaled round the centre, so a rectangle of 90 units becomes 108 and sticks out by 9 on
        // each side. What is painted anew has to follow the mesh, not the rectangle.
        for (Vertex& vertex : mesh.vertices) vertex.position = vertex.position * 1.2f;
    }
    REFLECT(Wide, (MeshEffect))
};

/// At three quarters of the device's size, as in a small window.
TEST_F(DrawTest, WhatHasChangedIsPaintedAnewAndNothingElse) {
    constexpr Vec2i Size{150, 150};
    const auto texture = map(4);
    const auto shader = Shader::create("uniform float _Light; void main() { pixel = picture() * _Light; }");
    const auto material = Material::create(shader.get());
    Image& back = image(*_canvas, {10, 10, 120, 150}, Color(Blue));
    Image& shape = image(*_canvas, {30, 30, 90, 90}, Color(Green));
    shape.rect().setRotation(20);
    shape.object().add<Wide>();
    shape.object().add<Mask>();
    auto& shown = add<RawImage>(shape.object(), {20, 20, 90, 90});
    shown.setTexture(texture.get());
    shown.setMaterial(material.get());
    // Its edges fall between pixels at this size, for example 95 * 0.75 = 71.25, so rounding an
    // area the wrong way would leave a seam.
    Image& frame = image(*_canvas, {95, 80, 61, 61}, Color(White));
    frame.object().add<RectMask>();
    Image& turned = image(frame.object(), {90, 90, 50, 31}, Color(Red));
    auto& group = turned.object().add<CanvasGroup>();

    const auto painted = [&] {
        // draw() brings the picture up to date and paint() puts it on the current framebuffer at
        // the smaller size, from which it is read straight away.
        app().renderer().draw();
        app().renderer().paint(Size);
        std::vector<Color32> pixels(Size.x * Size.y);
        glReadPixels(0, 0, Size.x, Size.y, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
        return pixels;
    };
    const auto paintedWhole = [&] {
        // The pixel is the same white each time, so from the first call on the picture itself
        // stays the same. Only the renderer must take it as changed, and as it can't tell where
        // the pixel shows, it paints everything.
        texture->update({0, 0}, {1, 1}, std::as_bytes(std::span(&White, 1)));  // which might be shown anywhere
        return painted();
    };
    const std::pair<const char*, std::function<void()>> changes[] = {
        {"move", [&] { back.rect().setAnchoredPosition({-20.3f, 5.6f}); }},
        {"turn", [&] { turned.rect().setRotation(75); }},
        {"fade", [&] { group.setAlpha(0.5f); }},
        {"hide", [&] { group.setAlpha(0); }},
        {"show elsewhere", [&] { turned.rect().setAnchoredPosition({-15, 9}), group.setAlpha(1); }},
        {"move a mask", [&] { shape.rect().setAnchoredPosition({-30, -7.7f}); }},
        {"move an upright mask", [&] { frame.rect().setAnchoredPosition({20.4f, -30}); }},
        {"light", [&] { material->set("_Light", 0.7f); }},
        {"switch off", [&] { shape.object().setActive(false); }},
        {"switch on", [&] { shape.object().setActive(true); }},
        {"reorder", [&] { shape.object().setAsFirstSibling(); }},
        {"shrink", [&] { back.rect().setSize({31, 17}); }},
    };
    // Each change starts from the scene that the one before left behind, as "show elsewhere" needs
    // the group hidden by "hide".
    for (const auto& [name, change] : changes) {
        const auto before = paintedWhole();
        // A last pixel that only painting over it takes away.
        glScissor(Size.x - 1, Size.y - 1, 1, 1);
        // The upper right corner, which nothing in the scene reaches, is made white behind the
        // renderer's back. If it is still white afterwards, the renderer painted only a part.
        glClearColor(1, 1, 1, 1);
        glClear(GL_COLOR_BUFFER_BIT);
        change();
        auto after = painted();
        // Rows are read from the bottom up, so back() is that corner. It is set to black here, as
        // otherwise it would spoil the comparison with the picture painted as a whole.
        EXPECT_EQ(std::exchange(after.back(), Black), White) << name;
        // Without this, a change that has no effect on the picture would pass unnoticed.
        EXPECT_TRUE(after != before) << name;
        EXPECT_TRUE(after == paintedWhole()) << name;
    }
}

TEST_F(DrawTest, TheSweepFreesPicturesThatNobodyShowsOrWasHanded) {
    const std::vector<std::string> files = app().assets().files().files();
    std::vector<std::string> names;
    for (const std::string& file : files)
        if (file.ends_with(".png")) names.push_back(file.substr(0, file.size() - 4));
    // Handed out as a plain reference, which nobody can count. The sweep must therefore leave it
    // alone for good.
    const Sprite& handed = app().assets().get<Sprite>(names.at(0));
    Image& shown = image(*_canvas, {0, 0, 100, 100});
    // A LazyRef lets its asset go when nothing uses it. Here the image does, so the first sweep
    // finds nothing to free.
    shown.setSprite(&LazyRef<Sprite>(&app().assets().files(), names.at(1)).load());
    _app->step();
    EXPECT_EQ(app().assets().freeUnused(), 0u);
    _app->stepFor(0.1f);

    // As a window is unloaded: destroyed and swept in one breath.
    shown.object().destroy();
    // The count is not checked, as it is open whether the pictures go in this sweep or in the
    // frames after it. The next sweep shows that they are gone by then.
    app().assets().freeUnused();
    _app->stepFor(0.1f);
    EXPECT_EQ(app().assets().freeUnused(), 0u);  // gone already
    // Loaded again and given to nobody, so the very next sweep takes it.
    LazyRef<Sprite>(&app().assets().files(), names.at(1)).load();
    EXPECT_EQ(app().assets().freeUnused(), 2u);  // the sprite and its texture
    // The picture handed out at the start has outlived each sweep, and its texture with it.
    EXPECT_TRUE(handed.texture());
}

}  // namespace
