/*
 * Checks device classification, the safe area, orientation events, delayed actions, frame
 * updaters, version comparison and PVR loading. Apart from the version test, the tests build an
 * engine::Application on the stack and use static helpers such as ScreenUtils and
 * VUpdater::Instance() while it lives. They pass time by calling step and stepFor, so that a delay
 * can be checked to the frame. The last test replays stored inputs through a fuzz entry point.
 */
#include <gtest/gtest.h>

#include "core/app/ApplicationUtils.h"
#include "core/extensions/Delays.h"
#include "core/pictures/PVRImage.h"
#include "core/screen/SafeArea.h"
#include "core/screen/ScreenUtils.h"
#include "core/time/Updaters.h"
#include "engine/app/Application.h"
#include "engine/object/Object.h"
#include "engine/platform/Files.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size);

namespace quillora {

using namespace core;

TEST(ScreenTest, TheKindOfDeviceFollowsSizeAndDensity) {
    const struct {
        engine::Vec2i size;
        float density;
        TypeOfMobileDevice type;
    } devices[] = {
        {{1080, 2340}, 400, TypeOfMobileDevice::PhoneX}, {{1080, 1920}, 480, TypeOfMobileDevice::Phone5},
        {{1080, 2000}, 400, TypeOfMobileDevice::Phone},  {{1200, 1920}, 320, TypeOfMobileDevice::Phone5},
        {{1200, 1920}, 240, TypeOfMobileDevice::Tablet}, {{1536, 2048}, 500, TypeOfMobileDevice::Tablet},
    };
    // Both size in inches and shape count. 1200 x 1920 is 3.75 x 6 inches at 320 and a Phone5, but
    // 5 x 8 inches at 240 and a Tablet. 1536 x 2048 is a Tablet even at 500, where it measures
    // only about 3.1 x 4.1 inches.
    for (const auto& device : devices) {
        engine::ApplicationSettings settings;
        settings.size = device.size;
        settings.density = device.density;
        engine::Application app(settings);
        EXPECT_EQ(ScreenUtils::DeviceType(), device.type)
            << device.size.x << " x " << device.size.y << " at " << device.density;
    }
}

class FixedArea : public SafeAreaDetectorGamebox {
public:
    engine::Rect SafeArea(bool) override { return area; }
    engine::Rect area;
};

TEST(ScreenTest, TheSafeAreaNeverGrowsForOneScreenSize) {
    engine::Application app;
    const auto readings = std::make_shared<FixedArea>();
    ScreenUtils::SetSafeAreaDetector(std::make_shared<SafeAreaMinSizeDetector>(readings));
    // A smaller reading lowers the answer and a larger one does not raise it: 2250 after 2200
    // stays 2200, then 2150 brings it down. 500 is too small to be believed, so 2150 remains.
    for (const auto& [reading, answer] :
         {std::pair(2200.f, 2200.f), {2250.f, 2200.f}, {2150.f, 2150.f}, {500.f, 2150.f}}) {
        readings->area = {0, 0, 1080, reading};
        EXPECT_EQ(ScreenUtils::SafeArea().height, answer);
    }
}

TEST(ScreenTest, ATurnIsToldOnceTheScreenHasItsNewSize) {
    engine::Application app;
    std::vector<int> heights;
    auto listening = ScreenUtils::OrientationChanged().subscribe(
        [&](engine::ScreenOrientation) { heights.push_back(ScreenUtils::ScreenSize().y); });
    auto& manager = engine::Object::create("Screen").add<CoreDeviceOrientationManager>();
    app.step();
    manager.SetCurrentSettings({true, false, true, false});
    manager.LockOrientation(&manager);
    // None of these turns may be told while the lock is held. After unlocking, a single event
    // stands for all three, and its handler already reads the new height of 1080, which was the
    // width before.
    for (const auto turn : {engine::ScreenOrientation::LandscapeLeft, engine::ScreenOrientation::Portrait,
                            engine::ScreenOrientation::LandscapeLeft}) {
        app.device().turn(turn);
        app.step();
    }
    EXPECT_TRUE(heights.empty());
    manager.UnlockOrientation(&manager);
    app.step();
    app.step();
    EXPECT_EQ(heights, std::vector<int>{1080});
    EXPECT_TRUE(ScreenUtils::IsLandscape());

    listening.end();
    app.device().turn(engine::ScreenOrientation::Portrait);
    app.step();
    // The returned handle is dropped here, yet the handler is still called: a subscription lasts
    // until end() is called on it.
    ScreenUtils::OrientationChanged().subscribe([&](engine::ScreenOrientation) { heights.push_back(0); });
    app.device().turn(engine::ScreenOrientation::LandscapeLeft);
    app.step();
    app.step();
    EXPECT_EQ(heights, (std::vector{1080, 0}));
}

TEST(DelayTest, ActionsRunAfterFramesAndTimes) {
    engine::Application app;
    auto& host = *CoroutineManager::Instance();
    std::string done;
    const auto note = [&](char c) { return [&done, c] { done += c; }; };
    extensions::DelayFrames(host, note('0'), 0);
    extensions::InvokeAction(host, note('-'), -1);
    // Zero frames and a negative time both run inside the call itself, before any step.
    EXPECT_EQ(done, "0-");
    extensions::DelayFrames(host, note('2'), 2);
    extensions::DelayFrames(host, note('1'), 1);
    extensions::InvokeAction(host, note('r'), 2, true);
    extensions::InvokeAction(host, note('g'), 2);
    extensions::InvokeAction(host, note('x'), 1).stop();
    app.step();
    EXPECT_EQ(done, "0-1");
    app.clock().setTimeScale(0.5f);
    // stepFor counts real seconds. At half speed 2.1 of them are about 1.05 of game time, so 'r',
    // which asked for real time, is due and 'g' is not. Two more bring game time to about 2.05.
    app.stepFor(2.1f);
    EXPECT_EQ(done, "0-12r");
    app.stepFor(2.f);
    EXPECT_EQ(done, "0-12rg");
}

TEST(DelayTest, ArgumentsAreTakenAtTheCall) {
    engine::Application app;
    auto& host = *CoroutineManager::Instance();
    std::string done, word = "a";
    const auto note = [&](const auto&... parts) { ((done += parts), ...); };
    extensions::InvokeAction(host, [&](const std::string& text) { done += text; }, 0, word, false);
    extensions::InvokeAction(host, note, word, 'b', 1);
    extensions::InvokeAction(host, note, 'c', 'd', 'e', -1);
    extensions::DelayFrames(host, note, 'f', 2);
    word = "later";
    // A delay of -1 has run at once, while a delay of 0 waits for the next step. That step then
    // appends "a" and not "later", so word was copied at the call.
    EXPECT_EQ(done, "cde");
    app.step();
    EXPECT_EQ(done, "cdea");
    app.stepFor(1.1f);
    EXPECT_EQ(done, "cdeafab");
}

struct Counter : IVUpdate {
    explicit Counter(int& calls) : calls(calls) {}
    void VUpdate() override {
        ++calls;
        // The pointer is cleared before Add, so that next joins once, however often this runs.
        if (next) VUpdater::Instance()->Add(*std::exchange(next, nullptr));
        if (leaves) VUpdater::Instance()->Remove(*this);
    }
    int& calls;
    Counter* next = nullptr;
    bool leaves = false;
};

TEST(UpdaterTest, ObjectsJoinAndLeaveDuringThePass) {
    EXPECT_EQ(VUpdater::Instance(), nullptr);
    engine::Application app;
    int first = 0, second = 0, third = 0;
    Counter a(first), b(second), c(third);
    a.next = &c;
    a.leaves = true;
    VUpdater::Instance()->Add(a);
    VUpdater::Instance()->Add(b);
    VUpdater::Instance()->Add(b);
    app.step();
    // b was added twice and is called twice in a pass. c joined while the pass was running and has
    // to wait for the next one, which no longer reaches a.
    EXPECT_EQ(std::tuple(first, second, third), std::tuple(1, 2, 0));
    app.step();
    EXPECT_EQ(std::tuple(first, second, third), std::tuple(1, 4, 1));
}

TEST(VersionTest, ComponentsCompareAsNumbers) {
    using utils::ApplicationUtils;
    // 1 means that the second version is newer, -1 that the first is. Missing parts count as zero.
    // Where neither part is a number the comparison ends, so 1.x.3 equals 1.y.4 although 3 and 4
    // differ.
    const std::tuple<const char*, const char*, int> cases[] = {
        {"1.0", "1.0.1", 1}, {"2", "10", 1}, {"1.2", "1.2.0", 0}, {"1.10", "1.9", -1},
        {"x", "1", 1},       {"", "", 0},    {"1", "", -1},       {"1.x.3", "1.y.4", 0}};
    for (const auto& [v1, v2, expected] : cases)
        EXPECT_EQ(ApplicationUtils::CompareVersions(v1, v2), expected) << v1 << " " << v2;
}

std::vector<std::uint8_t> textureFile(std::uint32_t format, std::uint32_t size, std::uint32_t metaData,
                                      std::size_t data) {
    // The header is thirteen words of four bytes, 52 in all; the pixel data behind it stays zero.
    std::vector<std::uint8_t> file(52 + data);
    const std::uint32_t header[] = {0x03525650, 0, format, 0, 0, 0, size, size, 1, 1, 1, 1, metaData};
    std::memcpy(file.data(), header, sizeof(header));
    return file;
}

TEST(PVRImageTest, OnlyWholeFilesOfKnownFormatsBecomeTextures) {
    engine::Application app;
    const auto load = [](std::vector<std::uint8_t> file) {
        try {
            return fmt::format("{} wide", PVRImage(std::move(file)).LoadIntoTexture()->size().x);
        } catch (const std::exception& error) {
            return std::string(error.what());
        }
    };
    constexpr std::uint32_t Yuy2 = 17, Etc2 = 22, Astc5x4 = 28;
    EXPECT_EQ(load(textureFile(Etc2, 8, 0, 32)), "8 wide");
    // At half a byte a pixel this is 32 MiB, all of it present, and it is refused nevertheless.
    EXPECT_EQ(load(textureFile(Etc2, 8192, 0, 8192 * 8192 / 2)).find("wide"), std::string::npos)
        << "a small package can hold it";
    EXPECT_EQ(load(textureFile(Astc5x4, 8, 0, 32)), "Unsupported PixelFormat! ASTC_5x4");
    // In order: one byte short in two formats, sides too large for their data, metadata longer
    // than the file, and a file shorter than its header.
    for (const auto& damaged :
         {textureFile(Etc2, 8, 0, 31), textureFile(Yuy2, 2, 0, 7), textureFile(Etc2, 0x7FFFFFFF, 0, 32),
          textureFile(Etc2, 8, 0xFFFFFFF0, 32), std::vector<std::uint8_t>(20)})
        EXPECT_EQ(load(damaged).find("wide"), std::string::npos);
}

TEST(PVRImageTest, PixelsThatShareTheirColourAreUnpacked) {
    engine::Application app;
    auto file = textureFile(17, 2, 0, 0);
    // Two pixels take four bytes: brightness, blue difference, brightness, red difference. 81, 90
    // and 240 make pixel 0 red; 41, 240 and 110 make pixel 2 blue.
    for (const int byte : {81, 90, 235, 240, 41, 240, 16, 110}) file.push_back(static_cast<std::uint8_t>(byte));
    const auto pixels = PVRImage(file).LoadIntoTexture()->read().pixels;
    const auto isNear = [](engine::Color32 a, engine::Color32 b) {
        return std::abs(a.r - b.r) < 3 && std::abs(a.g - b.g) < 3 && std::abs(a.b - b.b) < 3 && a.a == b.a;
    };
    EXPECT_TRUE(isNear(pixels[0], {255, 0, 0, 255})) << "red";
    EXPECT_TRUE(isNear(pixels[2], {0, 0, 255, 255})) << "blue, in the second row";
}

TEST(PVRImageTest, WithstandsWhatTheFuzzerFound) {
    engine::Application app;
    // The application above has to exist before the first call, because the entry point decides
    // only once whether it must make its own.
    for (const auto& file : std::filesystem::directory_iterator("tests/core/fuzz/corpus")) {
        const auto bytes = engine::loadFile(file.path());
        LLVMFuzzerTestOneInput(reinterpret_cast<const std::uint8_t*>(bytes.data()), bytes.size());
    }
}

}  // namespace quillora
