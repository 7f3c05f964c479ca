/*
 * Checks how amounts are shortened, how a ring counts seconds, and how layout values follow the
 * device and its orientation. The formatter is tested alone, the ring on the game's own controls,
 * and the device values on a plain player with assets written by the test.
 */
#include "Controls.h"
#include "engine/platform/Device.h"
#include "ui/framework/Windows.h"
#include "ui/framework/controls/display/AmountFormatter.h"
#include "ui/framework/controls/display/RoundedProgressBar.h"
#include "ui/framework/controls/settings/DeviceSpecificComponent.h"

namespace quillora::ui {
namespace {

TEST(AmountFormatterTest, ShortensWithoutPromisingMore) {
    // Digits are cut off and never rounded up: 1999 becomes "1.9K" and 2'560'000 becomes "2.5M". A
    // zero after the point is dropped, so 1050 reads "1K", and a negative amount stays whole.
    const struct {
        int amount;
        bool plus;
        std::string text;
    } cases[] = {{999, false, "999"},        {999, true, "+999"},      {1000, false, "1K"},
                 {1050, false, "1K"},        {1999, false, "1.9K"},    {15'400, false, "15.4K"},
                 {999'999, false, "999.9K"}, {1'000'000, false, "1M"}, {2'560'000, true, "+2.5M"},
                 {-5000, false, "-5000"}};
    for (const auto& expected : cases)
        EXPECT_EQ(AmountFormatter().GetCounterFormatted(expected.amount, "{0}{1}{2}", "K", "M", expected.plus),
                  expected.text);
}

class DisplayTest : public ControlsTest {};

TEST_F(DisplayTest, RingCountsRealSecondsToItsEnd) {
    auto& ring = open<RoundedProgressBar>("controls/counting_ring");
    const auto* text = ring.object().find("Value")->get<engine::Label>();
    const auto* filling = ring.object().find("Ring")->get<engine::Image>();
    ring.SetProgress(0.256f);
    EXPECT_EQ(text->text(), "25%");

    auto& counter = *ring.get<ProgressBarAnimation>();
    std::vector<int> told;
    counter.OnCurrentSeconds.subscribe([&](int seconds) { told.push_back(seconds); });
    // Four seconds, starting at one, so the ring begins a quarter full. After 1.05 the expected
    // filling is 0.25 + 0.75 * 1.05 / 4, about 0.447.
    counter.Play(4, 1);
    EXPECT_EQ(filling->fillAmount(), 0.25f);
    step(1.05f);
    EXPECT_EQ(text->text(), "2");
    EXPECT_NEAR(filling->fillAmount(), 0.25f + 0.75f * 1.05f / 4, 0.01f);
    // Time spent switched off doesn't count: the three seconds here are left out, and the next
    // 1.05 lead to "3".
    counter.setEnabled(false);
    step(3);
    counter.setEnabled(true);
    engine::app().clock().setTimeScale(0);
    step(1.05f);
    EXPECT_EQ(text->text(), "3") << "it goes on while the game stands still";
    step(3);
    // The starting second, 1, is not reported.
    EXPECT_EQ(told, (std::vector<int>{2, 3, 4}));
    EXPECT_FALSE(counter.IsPlay());
    // A length of zero leaves the ring full and idle at once, without a step.
    counter.Play(0, 0);
    EXPECT_EQ(filling->fillAmount(), 1);
    EXPECT_FALSE(counter.IsPlay());
}

// Bases are built in the order listed, so WrittenAssets exists before the player and outlasts it.
class DeviceSpecificTest : protected WrittenAssets, public PlayerTest {
protected:
    DeviceSpecificTest() : PlayerTest(Settings()) {}
};

TEST_F(DeviceSpecificTest, ValuesFitTheScreenAndItsTurns) {
    Write("height", R"({ "type": "DeviceSpecificLayoutElementSettings", "phoneValue": { "minHeight": 1 },
        "tabletPortraitValue": { "minHeight": 2 }, "tabletLandscapeValue": { "minHeight": 3 } })");
    Write("fitted", R"({ "name": "Fitted", "LayoutElement": { "minHeight": 9, "preferredWidth": 9 },
        "DeviceSpecificLayoutElementComponent": { "Value": "height" } })");
    auto& manager = screen.add<WindowsManager>();
    manager.Initialize(nullptr);
    core::ContextBase services;
    services.Bind<WindowsManager>(manager);
    core::ProjectContext::GetGlobalContext().RegisterContext(services);
    auto& element = open<engine::LayoutElement>("fitted");
    EXPECT_EQ(element.minHeight(), 1);
    // The device's value replaces the whole set: phoneValue names only minHeight, so the width of
    // 9 written in the layout element is gone too.
    EXPECT_EQ(element.preferredWidth(), -1) << "not set";
    engine::app().device().use(engine::DeviceProfile::named("tablet"));
    core::ScreenUtils::SetDeviceTypeDetector(std::make_shared<core::DeviceTypeDetectorCommon>());  // looks anew
    EXPECT_EQ(engine::app().assets().get<DeviceSpecificLayoutElementSettings>("height").Value().minHeight, 2);
    engine::app().device().use(engine::DeviceProfile::named("tablet sideways"));
    // The element already on screen follows the turn within a step and needn't be opened again.
    step();
    EXPECT_EQ(element.minHeight(), 3);
    // services is local, so it has to leave the global context before it goes out of scope.
    core::ProjectContext::UnregisterContext(services);
}

}  // namespace
}  // namespace quillora::ui
