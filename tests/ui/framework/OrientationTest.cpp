/*
 * Tests what happens to windows and layout when the screen is turned or a module's catalog is
 * removed. The fixture gives the manager a scene catalog in which D has one view for each
 * orientation and E a single one, while F comes from a separate module catalog. Turn changes the
 * device and then takes a step, after which the tests look at views, input, recorded events and
 * sizes.
 */
#include "Windows.h"
#include "ui/framework/layout/CanvasScalerUtil.h"
#include "ui/framework/layout/PercentOfParentHeight.h"
#include "ui/framework/layout/SafeAreaContent.h"

namespace quillora::ui {

namespace {

using engine::ScreenOrientation;

const RegisteredWindows<'D', 'E', 'F'> windows;
using D = TestWindow<'D'>;
using E = TestWindow<'E'>;
using F = TestWindow<'F'>;

class OrientationTest : public WindowsTest {
protected:
    OrientationTest() {
        Catalog("scene", R"("phone": { "Windows": [)" +
                             Template<TestView<'D'>>("upright", R"("orientation": "Portrait")") + "," +
                             Template<TestView<'D'>>("sideways", R"("orientation": "Landscape")") + "," +
                             Template<TestView<'E'>>("e") + "] }");
        // Only written here: the manager starts with the scene alone, and a test that opens F must
        // add this catalog first.
        Catalog("module", R"("phone": { "Windows": [)" + Template<TestView<'F'>>("f") + "] }");
        manager.Initialize({&Read("scene")}, nullptr);
    }
    void Turn(ScreenOrientation held) {
        engine::app().device().turn(held);
        step();
    }
};

TEST_F(OrientationTest, AWindowTakesTheViewForTheScreenAndStaysBeneathItsPopup) {
    D* window = manager.Open<D>();
    engine::Object* upright = window->GetView();
    manager.Open<E>(true);
    Turn(ScreenOrientation::LandscapeLeft);
    EXPECT_EQ(window->GetView()->name(), "sideways");
    EXPECT_TRUE(window->GetView()->active());
    EXPECT_FALSE(upright->active());
    // The new view has to take the place of the old one among its siblings; added at the end, it
    // would cover the popup.
    EXPECT_LT(window->GetView()->siblingIndex(), manager.GetTop()->GetView()->siblingIndex());

    manager.Back();
    // This view didn't exist on screen when the popup opened, yet it must get its input back when
    // the popup closes.
    EXPECT_TRUE(window->GetView()->get<engine::Raycaster>()->enabled());
    // Opened without true, E hides D instead of lying over it, so D has to catch up with the turn
    // when it is shown again.
    manager.Open<E>();
    Turn(ScreenOrientation::Portrait);
    manager.Back();
    EXPECT_EQ(window->GetView(), upright) << "it had turned while the window was hidden";
    EXPECT_TRUE(window->IsSubscribed());
    EXPECT_TRUE(upright->get<engine::Raycaster>()->enabled());
}

TEST_F(OrientationTest, AModuleTakesItsWindowsWithIt) {
    manager.AddUiSceneSettings(Read("module"));
    manager.Open<F>();
    manager.Open<D>();
    manager.Open<F>(true);
    // Forgets what opening the windows recorded, so the list below holds just the effects of the
    // removal.
    told.clear();
    manager.RemoveSceneSettings(Read("module"));
    // F is open twice, as a popup on top and hidden at the bottom. The visible one is unsubscribed
    // and hidden before it closes, the hidden one just closes, and F is finalized once after both.
    // D, between them, is then shown again.
    EXPECT_EQ(Told(), (std::vector<std::string>{"F unsubscribe", "F after hide", "closed F", "closed F", "F finalize",
                                                "D subscribe", "D after show", "opened D"}));
    EXPECT_EQ(manager.Open<F>(), nullptr) << "there is no template any more";
    EXPECT_EQ(withInput, (std::multiset<std::string>{"D"}));
}

TEST_F(OrientationTest, ContentKeepsClearOfBarsHoweverTheScreenIsTurned) {
    auto& content = make<SafeAreaContent>("Content", {}, {});
    auto& badge = make<PercentOfParentHeight>("Badge", {}, {10, 10});
    badge.rect().setAnchors({0.5f, 0}, {0.5f, 0});
    badge.SetPercent(25);
    badge.SetPercentOnLandscape(50);
    badge.SetChangeOnLandscape(true);
    // The second Portrait checks that the landscape values are also taken back.
    for (const auto held :
         {ScreenOrientation::Portrait, ScreenOrientation::LandscapeLeft, ScreenOrientation::Portrait}) {
        Turn(held);
        step(1.1f);
        const engine::Rect area = core::ScreenUtils::SafeArea(), shown = content.rect().worldRectangle();
        EXPECT_NEAR(shown.yMin(), area.yMin(), 0.1f);
        EXPECT_NEAR(shown.yMax(), area.yMax(), 0.1f);
        // Makes sure that the device has bars at all; without them the content would fit with no
        // work done.
        EXPECT_GT(content.TopSafeAreaSize() + content.BottomSafeAreaSize(), 0);
        const float part = held == ScreenOrientation::Portrait ? 0.25f : 0.5f;
        // The badge is anchored to the lower edge, so its y is the plain share of the height: 200
        // on a screen 800 high, or half of the height in landscape.
        EXPECT_NEAR(badge.rect().anchoredPosition().y, screen.rect().height() * part, 0.1f);
    }
}

TEST_F(OrientationTest, ACanvasUnitIsOnePointOfTheDevice) {
    auto& scaler = screen.add<engine::CanvasScaler>();
    screen.add<CanvasScalerUtil>();
    for (const auto held : {ScreenOrientation::Portrait, ScreenOrientation::LandscapeLeft}) {
        Turn(held);
        // If a point has 3 pixels, the canvas must be scaled by 3, whichever way the screen is
        // held.
        EXPECT_NEAR(screen.get<engine::Canvas>()->scaleFactor(), engine::app().device().pixels(1), 0.01f);
        // The reference resolution must turn with the screen: narrower than high in Portrait, and
        // not so in landscape.
        EXPECT_EQ(scaler.referenceResolution().x < scaler.referenceResolution().y, held == ScreenOrientation::Portrait);
    }
}

}  // namespace

}  // namespace quillora::ui
