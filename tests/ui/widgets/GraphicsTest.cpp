/*
 * Draws gradients on an image and compares pixels of the captured frame with expected colours,
 * then checks particle fading and the colour space shape. Places are given as shares of the image,
 * from its lower left corner, so a share below 0 lies outside and shows the background. Colours
 * between two stops are worked out by linear mixing.
 */
#include "Widgets.h"
#include "engine/draw/Renderer.h"
#include "ui/widgets/color_space/ColorSpace.h"
#include "ui/widgets/effects/ParticleSystemScaleSetter.h"
#include "ui/widgets/gradients/LinearGradient.h"
#include "ui/widgets/gradients/RadialGradient.h"
#include "ui/widgets/gradients/StripGradient.h"
#include "ui/widgets/gradients/UIGradient.h"

namespace quillora::widgets {

namespace {

using engine::Color;
using engine::Color32;
using engine::Vec2;

constexpr Color Red{1, 0, 0, 1}, Green{0, 1, 0, 1}, Blue{0, 0, 1, 1};

class GradientTest : public WidgetsTest {
protected:
    /// What is drawn at a place of the image, given in shares of its size.
    Color drawnAt(Vec2 share) {
        // The frame has to be drawn after the latest change, or the capture would show the old
        // colours.
        step();
        const engine::Picture picture = engine::app().renderer().capture();
        const engine::Rect area = image.rect().worldRectangle();
        const Vec2 place = area.min() + area.size() * share;
        // World y grows upwards while the rows of pixels run from the top, so y is turned over: in
        // a picture 100 rows high, y 0 is row 99.
        return picture.pixels.at(static_cast<std::size_t>(
            (picture.size.y - 1 - static_cast<int>(place.y)) * picture.size.x + static_cast<int>(place.x)));
    }
    void expectDrawn(Vec2 share, Color expected) {
        const Color drawn = drawnAt(share);
        // The three differences are taken as one distance, with 0.03 allowed for rounding; alpha
        // is not compared.
        EXPECT_LT(std::hypot(drawn.r - expected.r, drawn.g - expected.g, drawn.b - expected.b), 0.03f)
            << drawn.r << " " << drawn.g << " " << drawn.b << " at " << share.x << ", " << share.y;
    }

    engine::Image& image = make<engine::Image>("Image", {500, 800}, {200, 100});
};

TEST_F(GradientTest, AStripReachesFromItsFirstStopToItsLast) {
    NimboGradientScriptable data;
    data.Points = {{0.25f, Red}, {0.75f, Blue}};
    image.object().add<NimboGradientMeshEffect>().Scriptable = &data;
    // Halfway between the stops at 0.25 and 0.75, so half red and half blue.
    expectDrawn({0.5f, 0.1f}, {0.5f, 0, 0.5f});
    // 0.2 lies before the first stop, where nothing is drawn, so it must match the background
    // beside the image.
    expectDrawn({0.2f, 0.5f}, drawnAt({-0.2f, 0.5f}));
}

TEST_F(GradientTest, RingsFillTheEllipse) {
    NimboRadialGradientScriptable data;
    // The first stop sits at the centre and the last on the rim, whatever their numbers say; only
    // the middle one is placed by its 0.5.
    data.Points = {{0.9f, Red}, {0.5f, Green}, {7, Blue}};
    image.object().add<NimboRadialGradientMeshEffect>().Scriptable = &data;
    expectDrawn({0.5f, 0.5f}, Red);
    expectDrawn({0.25f, 0.5f}, Green);
    // 0.875 is 0.375 from the centre, three quarters of the way to the rim, and so halfway from
    // green at 0.5 to blue at 1. The next line finds the same vertically, as the rings stretch
    // with the image.
    expectDrawn({0.875f, 0.49f}, {0, 0.5f, 0.5f});
    expectDrawn({0.5f, 0.125f}, {0, 0.5f, 0.5f});
    // Near the corner the distance is about 1.27 radii, beyond the rim, so the background shows.
    expectDrawn({0.95f, 0.95f}, drawnAt({-0.2f, 0.5f}));
}

TEST_F(GradientTest, StopsInsideAGraphicKeepTheirColoursAtAnyAngle) {
    auto& gradient = image.object().add<NimboLinearGradient>();
    gradient.Data.SetPoints({{0.25f, Red}, {0.5f, Green}, {0.75f, Blue}});
    // Each start is a place that must be red. Angle 0 runs upwards and 90 runs from the left,
    // while 89.9 runs from the right, so the direction turns over at 90.
    const std::pair<float, Vec2> cases[] = {
        {0, {0.5f, 0.1f}}, {45, {0.95f, 0.1f}}, {90, {0.1f, 0.5f}}, {89.9f, {0.9f, 0.5f}}, {-45, {0.05f, 0.1f}}};
    for (const auto& [angle, start] : cases) {
        SCOPED_TRACE(angle);
        gradient.Data.SetAngle(angle);
        // The angle is changed inside Data, so the graphic is told separately that it must be
        // rebuilt.
        gradient.SetDirty();
        expectDrawn(start, Red);
        expectDrawn({0.5f, 0.5f}, Green);
        // The start mirrored through the centre: {0.5, 0.1} becomes {0.5, 0.9}, past the last
        // stop.
        expectDrawn(Vec2{1, 1} - start, Blue);
    }
}

TEST_F(GradientTest, ThemedStopsFollowTheThemeAndAnotherAsset) {
    NimboThemedGradientScriptable main, other;
    // Both stops name the same colour, so the image is plain and the check depends on the theme
    // alone.
    main.Points = {{0, "MainColor"}, {1, "MainColor"}};
    other.Points = {{0, "NimboRed"}, {1, "NimboRed"}};
    auto& gradient = image.object().add<NimboThemedGradientMeshEffect>();
    gradient.SetDataScriptable(&main);
    for (const int theme : {0, 1, 0}) {
        themes.SetTheme(theme);
        expectDrawn({0.5f, 0.5f}, ui::ThemeManager::GetColorStatic("MainColor"));
    }
    gradient.SetDataScriptable(&other);
    expectDrawn({0.5f, 0.5f}, ui::ThemeManager::GetColorStatic("NimboRed"));
}

TEST_F(GradientTest, TwoColoursTintWhateverThePivotAndEvenAnEmptyRectangle) {
    image.rect().setPivot({0, 1});
    image.setColor({1, 1, 0, 1});
    auto& gradient = image.object().add<UIGradient>();
    gradient.m_color1 = Red;
    gradient.m_color2 = {0, 1, 1, 1};
    // Three quarters of the way up gives 0.75 red and 0.25 cyan, or {0.75, 0.25, 0.25}; the yellow
    // of the image then multiplies the blue away.
    expectDrawn({0.1f, 0.75f}, {0.75f, 0.25f, 0});
    gradient.m_angle = 90;
    gradient.ManualUpdate();
    expectDrawn({0.25f, 0.9f}, {0.25f, 0.75f, 0});

    const Vec2 direction = UIGradientUtils::CompensateAspectRatio({}, {1, 0});
    // A rectangle without size would mean dividing by zero; instead every point lands in the
    // middle of the gradient.
    EXPECT_EQ((UIGradientUtils::LocalPositionMatrix({}, direction) * Vec2{3, 4}), Vec2(0.5f, 0.5f));
}

class EffectsTest : public WidgetsTest {};

TEST_F(EffectsTest, ScalesGoOnBeyondTheirReferences) {
    // 15 is twice as far from 5 as 10 is, so the scale goes on from 1 through 2 to 3 and is not
    // held at the last reference.
    EXPECT_EQ((LerpParams{5, 1, 10, 2}.Evaluate(15)), 3);
    // With equal references there is no slope to follow, and the first scale is used.
    EXPECT_EQ((LerpParams{5, 1, 5, 2}.Evaluate(5)), 1);
}

TEST_F(EffectsTest, AFaderPausesAndStartsAnewWithItsParticles) {
    MadeAssets made(std::map<std::string, std::string>{
        {"confetti.json",
         R"({ "name": "Confetti", "ParticleSystem": { "loops": true }, "RendererMaterialFader": { "renderer": "." },
        "ParticleSystemScaleSetter": { "particleSystems": [ { "ParticleSystem": ".", "IsUsingFader": true, "Fader": "." } ] } })"}});
    auto& effect = made.get<engine::Template>("confetti")->instantiate<ParticleSystemScaleSetter>(&screen);
    const engine::ParticleSystem& sparks = *effect.ParticleSystems().at(0);
    step(4);
    effect.PauseParticles();
    step(3);
    effect.PlayParticles(false);
    // Seven seconds have gone by but only four were played, so the fader must have stood still
    // during the pause.
    EXPECT_EQ(sparks.alpha(), 1);
    step(1);
    effect.PlayParticles(false);
    step(1);
    // Now 4 + 1 + 1 = 6 seconds were played. The repeated call with false went on from there,
    // whereas true below starts the fade again.
    EXPECT_EQ(sparks.alpha(), 0);
    effect.PlayParticles(true);
    step(1);
    EXPECT_EQ(sparks.alpha(), 1);
}

TEST_F(EffectsTest, AMovedCornerOfTheColourSpaceIsReportedAndRecoloursItsEdges) {
    const Color colors[] = {Red, Green, Blue, Color::white()};
    Tetrahedron& shape = *Tetrahedron::CreateTetrahedron(colors, 10, 1);
    // Only one shape may exist at a time, so a second request gives null.
    EXPECT_FALSE(Tetrahedron::CreateTetrahedron(colors, 10, 1));
    step();
    int changes = 0;
    shape.ChangeEvent.subscribe([&] { ++changes; });
    shape.object().child(0).rect().setLocalPosition({10, 0, 10});
    step(0.1f);
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(shape.GetVertex(0), engine::Vec3(10, 0, 10));
    // A position divided by the size of 10 is the colour: (10, 0, 10) becomes red 1, green 0, blue
    // 1.
    EXPECT_EQ(shape.getInChildren<LineRenderer>()->EndColor(0), Color(1, 0, 1, 1));
    EXPECT_THROW(shape.GetVertex(4), std::invalid_argument);
}

}  // namespace

}  // namespace quillora::widgets
