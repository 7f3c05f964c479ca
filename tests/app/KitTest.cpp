// What of the kit needs the program's windows or services.

#include "app/MenuPlayer.h"
#include "core/screen/SafeArea.h"
#include "engine/assets/Assets.h"
#include "engine/platform/Device.h"
#include "game/flow/GameController.h"
#include "platform/ads/IAdsManager.h"
#include "ui/kit/device/DeviceSpecificObjects.h"
#include "ui/kit/device/ExtendedParamDependedVisual.h"
#include "ui/kit/popups/ActionSheetPopup.h"
#include "ui/kit/popups/CommonPopups.h"
#include "ui/kit/screen/OverlayTransitionScreen.h"

namespace quillora::kit {
namespace {

// Adds what the action sheet tests share. The rows write their names into chosen, so a test can
// tell which callbacks ran and in what order.
class KitTest : public MenuTest {
protected:
    // Titles and callbacks are matched by position. With a null target the sheet has nothing to
    // point at, which is how the phone test opens it.
    void openSheet(engine::RectTransform* target = nullptr) {
        const auto choose = [this](const char* choice) { return [this, choice] { chosen += choice; }; };
        windows().Open<ActionSheetPopupController>({"sheet",
                                                    {"common_ok", "common_close", "common_cancel"},
                                                    {choose("ok"), choose("close"), choose("cancel")},
                                                    target},
                                                   true);
        waitForScreen("sheet");
    }
    // Climbs two parents up from the OK label to the object that holds the rows, so a change in
    // the nesting of the prefab changes what is measured here.
    engine::Rect rows() const { return findText("OK")->object().parent()->parent()->rect().worldRectangle(); }

    std::string chosen;
};

TEST_F(KitTest, AMessageIsReportedOnlyUnderAName) {
    startInMenu();
    CommonPopups::OpenNoInternetPopupStatic();
    waitForScreen("no_internet");
    go("common_ok", "main_screen");
    // Opened without a name of its own, the message leaves no action in the journal even though
    // its button was pressed.
    EXPECT_EQ(reported("g_screen_action", "screen", "action"), Texts());

    CommonPopups::OpenNoConnectionPopupStatic("lost", "close", "timeout");
    waitForScreen("lost");
    EXPECT_EQ(std::ranges::count(reported("g_screen", "screen", "placement"), "lost/main_screen"), 1);
    back();
    waitForScreen("main_screen");
    // The back key stands in for the button here and reports the action and reason given at
    // opening.
    EXPECT_EQ(reported("g_screen_action", "action", "reason"), Texts{"close/timeout"});

    // Here the back key is not the OK button.
    EXPECT_TRUE(CommonPopups::OpenSomethingWrongPopupStatic("wrong", "close"));
    waitForScreen("wrong");
    back();
    waitForScreen("main_screen");
    // Still the one event from the message before: closing this one with the back key adds none.
    EXPECT_EQ(Journal::Events("g_screen_action").size(), 1u);
}

TEST_F(KitTest, AMessageWaitsForTheOneBeforeItAndIsReportedWhenItIsSeen) {
    startInMenu();
    CommonPopups::OpenNoInternetPopupStatic("first");
    waitForScreen("first");
    // True although the first message is still up: the second is accepted and queued.
    EXPECT_TRUE(CommonPopups::OpenSomethingWrongPopupStatic("second"));
    CommonPopups::OpenNoInternetPopupStatic("first");  // says nothing new
    wait(1);
    EXPECT_EQ(screen(), "first");
    // The queued message must not be in the journal yet, as it is reported when it appears and not
    // when it is asked for.
    EXPECT_EQ(reported("g_screen", "screen").back(), "first");
    go("common_ok", "second");
    EXPECT_TRUE(sees(text("um_smth_wrong_popup_title")));
    EXPECT_EQ(reported("g_screen", "screen").back(), "second");
    go("common_ok", "main_screen");
    // Leaves time for a third message to turn up, which would mean that the repeated first one had
    // been queued after all.
    wait(1);
    EXPECT_EQ(screen(), "main_screen");
}

TEST_F(KitTest, AMessageWaitsUntilTheWaitingIndicatorOrAChangeOfScenesIsOver) {
    setFact("interstitial_pause_seconds", 600);
    startInMenu();
    CommonPopups::OpenNoInternetPopupStatic("first");
    waitForScreen("first");
    CommonPopups::OpenWaitingIndicatorStatic();
    waitForScreen("waiting_indicator");
    // Asked for while the indicator covers the first message, so it has two things to wait for.
    CommonPopups::OpenSomethingWrongPopupStatic("second");
    wait(1);
    CommonPopups::CloseWaitingIndicatorStatic();
    // Closing the indicator uncovers the first message again; the second stays in the queue behind
    // it.
    waitForScreen("first");
    EXPECT_TRUE(sees(text("um_no_internet_popup_title")));

    // The first message is not closed by hand. The change to the game takes it away, and the
    // second appears once the game is on screen, as its placement shows.
    service<game::GameController>().RequestGameStart(game::GameMode::Default, "main_screen", std::nullopt, true);
    waitForScreen("second");
    EXPECT_TRUE(sees(text("um_smth_wrong_popup_title")));
    EXPECT_EQ(reported("g_screen", "screen", "placement").back(), "second/game_screen");
    go("common_ok", "game_screen");
}

TEST_F(KitTest, AnActionSheetRunsTheChosenRowAndClosesWithoutOne) {
    startInMenu();
    openSheet();
    // World coordinates are in pixels. Dividing by the scale factor turns them into canvas units,
    // so the expected 34 holds for other resolutions too.
    const float unit = windows().get<engine::Canvas>()->scaleFactor();
    EXPECT_NEAR(rows().y / unit, 34, 0.1f);  // above the phone's bar
    tapText("Close");
    // The sheet is still the screen right after a row is tapped; the back key is what takes it
    // down here.
    EXPECT_EQ(screen(), "sheet");
    back();
    waitForScreen("main_screen");

    openSheet();
    tapText("Cancel");
    tap(engine::Vec2{100, 1500});
    waitForScreen("main_screen");
    // Two names for two tapped rows: neither the back key nor the tap at a bare point ran a
    // callback.
    EXPECT_EQ(chosen, "closecancel");
}

TEST_F(KitTest, OnATabletAnActionSheetOpensAboveItsTargetUnlessThereIsNoRoom) {
    setDevice("tablet");
    startInMenu();
    // Both targets are looked up before a sheet opens. The first lies low enough to leave room
    // above it, the second sits too near the top.
    engine::RectTransform& low = findText("Play")->rect();
    engine::RectTransform& high = findPicture("kit/icons/settings")->rect();
    openSheet(&low);
    // The y axis grows upwards, so the lower edge of the rows has to be above the target, and in
    // the next case their upper edge has to be below it.
    EXPECT_GT(rows().y, low.position().y);
    back();
    waitForScreen("main_screen");
    openSheet(&high);
    EXPECT_LT(rows().yMax(), high.position().y);
    EXPECT_LT(rows().xMax(), float(engine::app().device().screenSize().x));
    // The sheet is pushed in to stay on the screen, but its tip must still point at the middle of
    // the icon, within 20 pixels.
    EXPECT_NEAR(findPicture("kit/bubble_tip")->rect().position().x, high.worldRectangle().center().x, 20);
}

TEST_F(KitTest, TheOverlayStaysUntilItsLastRequesterHasGone) {
    startInMenu();
    auto& overlay = service<OverlayTransitionScreen>();
    auto a = overlay.Show();
    auto b = overlay.Show();
    const auto& cover = *overlay.getInChildren<engine::CanvasGroup>();
    a.end();
    // The same 0.2 seconds are enough for the cover to vanish at the end of the test, so a fade
    // wrongly begun by the first end() would show here.
    wait(0.2f);
    EXPECT_EQ(cover.alpha(), 1);
    b.end();
    wait(0.05f);
    // Comes in the middle of the fade. The cover has to be opaque again at once and not fade in
    // from where it was.
    a = overlay.Show();
    EXPECT_EQ(cover.alpha(), 1);
    a.end();
    wait(0.2f);
    EXPECT_EQ(cover.alpha(), 0);
}

TEST_F(KitTest, TheStatusBarFollowsTheWindowAndGivesWayToAdvertisements) {
    startInMenu();
    auto& utils = service<platform::INimboUtils>();
    EXPECT_TRUE(utils.IsStatusBarShowLastInvoke());
    EXPECT_EQ(utils.StatusBar(), platform::StatusBarStyle::Dark);
    service<platform::IAdsManager>().ShowInterstitial("game_over", nullptr);
    waitUntil("the bar hides", [&] { return !utils.IsStatusBarShowLastInvoke(); });
    // Besides hiding the bar, the advertisement holds back safe area updates, so the layout
    // beneath doesn't move.
    EXPECT_TRUE(core::ScreenUtils::SafeAreaDetector().PauseSafeAreaUpdate());
}

TEST_F(KitTest, ATurnedTabletKeepsAnInstanceForEachWay) {
    setDevice("tablet");
    startInMenu();
    auto& component =
        engine::Object::create("Picture", &windows().object()).add<DeviceSpecificObjectComponent>([](auto& made) {
            made.Value = &engine::app().assets().get<DeviceSpecificObject>("gallery/device_object");
        });
    // Keeps hold of the portrait instance, to prove later that turning back wakes this very object
    // and doesn't make another.
    const engine::Ref upright = component.SpecificObject();
    const auto turn = [this](engine::ScreenOrientation way) {
        engine::app().device().setOrientation(way);
        wait(0.2f);
    };
    turn(engine::ScreenOrientation::LandscapeLeft);
    EXPECT_FALSE(upright->active());
    // The landscape instance is mirrored for this side, hence the scale of -1.
    EXPECT_EQ(component.SpecificObject()->rect().scale().x, -1);
    turn(engine::ScreenOrientation::Portrait);
    EXPECT_TRUE(upright->active());
    // Three orientations in a row, portrait, landscape and portrait, have made two instances.
    EXPECT_EQ(component.object().childCount(), 2u);
}

TEST_F(KitTest, VisualsFollowTheRemoteConfigurationOnTheirOwnDevices) {
    // The using declaration opens the list of visuals to the test, which fills it in code. Without
    // a remote value the parameter counts as 1.
    struct Badges : ExtendedParamDependedVisual<int> {
        using ExtendedParamDependedVisual::_visuals;
        std::string ConfigParamName() const override { return "badge"; }
        int DefaultValue() const override { return 1; }
    };
    startInMenu();
    engine::Object& parent = engine::Object::create("Badges");
    engine::Object &one = engine::Object::create("One", &parent), &two = engine::Object::create("Two", &parent),
                   &forTablets = engine::Object::create("ForTablets", &parent),
                   &locked = engine::Object::create("Locked", &parent);
    auto& lock = locked.add<GameObjectActivationLocker>();
    // The lock is set under this fixture as its key, and the same key has to lift it below.
    lock.SetGameObjectActive(false, this);
    parent.add<Badges>([&](Badges& badges) {
        badges._visuals = {{&one, 1}, {&two, 2}, {&forTablets, 3, DeviceType::Tablet}, {&locked, 2}};
    });
    // The tablet visual wants 3 and the value is 1, yet it stays active: on a phone its rule
    // doesn't apply, and the object is left as it was.
    EXPECT_TRUE(one.active() && !two.active() && forTablets.active());

    setConfig("badge", engine::Value(2));
    waitUntil("the second badge", [&] { return two.active(); });
    // The value 2 selects the locked object as well, but the lock outweighs it until it is lifted.
    EXPECT_FALSE(one.active() || locked.active());
    lock.SetGameObjectActive(true, this);
    EXPECT_TRUE(locked.active());
}

}  // namespace
}  // namespace quillora::kit
