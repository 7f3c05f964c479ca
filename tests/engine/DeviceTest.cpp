/*
 * Checks how a simulated device combines the way it is held with the ways the screen may turn. The
 * fixture counts screen changes, while onTurned reports the hand's movement even if the screen
 * stays. Profiles then swap the whole device, and the language decides the first day of the week.
 */
#include "engine/platform/Device.h"

#include <gtest/gtest.h>

#include "engine/app/Application.h"

namespace {

using namespace engine;
using enum ScreenOrientation;

struct DeviceTest : testing::Test {
    DeviceTest() {
        device.onScreenChanged.subscribe([this] { ++changes; });
    }
    Application application;
    Device& device = application.device();
    int changes = 0;
};

TEST_F(DeviceTest, TheScreenFollowsTheHandToTheWaysThatAreAllowed) {
    EXPECT_EQ(device.screenSize(), (Vec2i{1080, 2340}));
    EXPECT_EQ(device.safeArea(), Rect::between({0, 42}, {1080, 2260}));
    device.turn(LandscapeLeft);
    EXPECT_EQ(device.screenSize(), (Vec2i{2340, 1080}));
    // The 80 pixels kept free at the top (2340 - 2260) are now at the left.
    EXPECT_EQ(device.safeArea(), Rect::between({80, 42}, {2340, 1017}));

    for (const auto sideways : {LandscapeLeft, LandscapeRight, PortraitUpsideDown})
        device.allowOrientation(sideways, false);
    EXPECT_EQ(device.orientation(), Portrait);
    // Forbidding LandscapeLeft has already turned the screen back, which counted as a change.
    changes = 0;
    std::vector<ScreenOrientation> turns;
    device.onTurned.subscribe([&](ScreenOrientation held) { turns.push_back(held); });
    device.turn(LandscapeRight);
    EXPECT_EQ(turns, std::vector{LandscapeRight});
    EXPECT_EQ(device.orientation(), Portrait);
    EXPECT_EQ(changes, 0);

    // Locked as it is, then free again.
    device.setOrientation(device.orientation());
    device.allowOrientation(LandscapeRight, true);
    EXPECT_EQ(device.orientation(), Portrait);
    // While locked, a newly allowed way has no effect. Auto follows the hand again, which still
    // holds LandscapeRight.
    device.setOrientation(Auto);
    EXPECT_EQ(device.orientation(), LandscapeRight);
    EXPECT_EQ(changes, 1);
}

TEST_F(DeviceTest, AnotherDeviceCanTakeItsPlace) {
    device.use(DeviceProfile::named("tablet sideways"));
    EXPECT_EQ(device.screenSize(), (Vec2i{2560, 1600}));
    EXPECT_EQ(changes, 1);
    device.use(DeviceProfile::named("small phone"));
    EXPECT_EQ(device.screenSize(), (Vec2i{720, 1280}));
    EXPECT_THROW(DeviceProfile::named("fridge"), std::invalid_argument);

    EXPECT_EQ(device.firstDayOfWeek(), 0);
    device.setLanguages({{"de", "DE", ""}});
    EXPECT_EQ(device.firstDayOfWeek(), 1);
}

}  // namespace
