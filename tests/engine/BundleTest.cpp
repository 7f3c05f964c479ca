/*
 * Packs a folder of small assets with the project's own Python tool and reads the archive back
 * through Bundle. The fixture writes the folder, a test may add files to it, and pack() then turns
 * its present state into bytes for Bundle::fromMemory. The tests cover lookup by name and type,
 * lifetime of assets, palettes, and archives that were cut, altered or found by the fuzzer.
 */
#include "engine/assets/Bundle.h"

#include <gtest/gtest.h>

#include <fstream>

#include "engine/app/Application.h"
#include "engine/assets/Template.h"
#include "engine/base/Random.h"
#include "engine/draw/Image.h"
#include "engine/platform/Files.h"
#include "engine/sound/AudioClip.h"

namespace {

using namespace engine;

struct BundleTest : testing::Test {
    BundleTest() {
        write("event/banner.json", R"({ "name": "Banner", "children": [ { "use": "event/button" } ] })");
        write("event/button.json", R"({ "name": "Button" })");
        write("event/empty.txt", "");
        write("event/long.txt", std::string(100000, 'x'));
        std::filesystem::copy("tests/engine/data/tone.ogg", folder / "event/win.ogg");
    }
    void write(const std::string& name, const std::string& text) {
        std::filesystem::create_directories((folder / name).parent_path());
        // The stream is a temporary and closes at the end of the statement, so the file is
        // complete before anything packs it.
        std::ofstream(folder / name) << text;
    }
    Bytes pack() {
        const auto file = application.settings().data / "bundle";
        EXPECT_EQ(
            std::system(fmt::format("python3 tools/pack_bundle.py {} {}", folder.string(), file.string()).c_str()), 0);
        return *readFile(file);
    }

    // Declared before folder, whose initializer reads its settings. The constructor's body runs
    // after both and fills the folder.
    Application application;
    std::filesystem::path folder = application.settings().data / "content";
};

TEST_F(BundleTest, HoldsAssetsByNameAndType) {
    const Bytes archive = pack();
    // long.txt alone has 100000 bytes, so this holds only if the contents are compressed.
    EXPECT_LT(archive.size(), 10000u);
    // A newer file time must not show in the archive: the same contents give the same bytes.
    std::filesystem::last_write_time(folder / "event/win.ogg", std::filesystem::file_time_type::clock::now());
    EXPECT_TRUE(archive == pack());

    auto bundle = Bundle::fromMemory(archive);
    EXPECT_EQ(bundle->files(), (std::vector<std::string>{"event/banner.json", "event/button.json", "event/empty.txt",
                                                         "event/long.txt", "event/win.ogg"}));
    EXPECT_TRUE(bundle->contains("event/win"));
    EXPECT_FALSE(bundle->contains("event/wi"));
    EXPECT_EQ(bundle->read("event/empty.txt"), Bytes());
    EXPECT_EQ(bundle->read("event/long.txt"), Bytes(100000, std::byte('x')));
    EXPECT_EQ(bundle->find("event/win", typeOf<Template>()), nullptr);
    EXPECT_EQ(bundle->findFirst(typeOf<AudioClip>()), bundle->find("event/win", typeOf<Asset>()));

    // Unloaded but for what is in use: the banner, and the button that it is made of.
    const Ref<Template> banner = dynamic_cast<Template*>(bundle->find("event/banner", typeOf<Template>()));
    const Ref<Asset> sound = bundle->find("event/win", typeOf<Asset>());
    app().assets().adopt(std::move(bundle));
    EXPECT_EQ(banner->instantiate().child(0).name(), "Button");

    bundle = Bundle::fromMemory(archive);
    const Ref<Asset> button = bundle->find("event/button", typeOf<Template>());
    // A Ref does not keep its asset alive. With the bundle gone it reads as empty instead of
    // dangling.
    bundle.reset();
    EXPECT_FALSE(button);
}

TEST_F(BundleTest, BringsColoursOfItsOwn) {
    write("palette.json", R"({ "type": "Palette", "colors": { "sealing wax": "#ff0000" } })");
    write("letter.json",
          R"({ "Image": { "color": "sealing wax" }, "children": [ { "Image": { "color": "white" } } ] })");
    const auto bundle = Bundle::fromMemory(pack());
    const Object& letter = dynamic_cast<Template&>(*bundle->find("letter", typeOf<Template>())).instantiate();
    EXPECT_EQ(letter.get<Image>()->color(), Color(1, 0, 0, 1));
    EXPECT_EQ(letter.child(0).get<Image>()->color(), Color::white());  // the program's
}

TEST_F(BundleTest, DamageIsAnErrorAndNeverMore) {
    const Bytes good = pack();
    // Only std::runtime_error counts as a proper refusal. Any other exception leaves this function
    // and fails the test.
    const auto readAll = [](Bytes archive) {
        try {
            const auto bundle = Bundle::fromMemory(std::move(archive));
            for (const std::string& file : bundle->files()) bundle->read(file);
            return std::string("good");
        } catch (const std::runtime_error& error) {
            return std::string(error.what());
        }
    };
    ASSERT_EQ(readAll(good), "good");
    // Cut off at any length, even by a single byte, the archive must be refused.
    for (std::size_t size = 0; size < good.size(); ++size)
        EXPECT_NE(readAll(Bytes(good.begin(), good.begin() + size)), "good");

    Random random(1);
    for (int i = 0; i < 5000; ++i) {
        Bytes damaged = good;
        // Two hits in three fall within the last 500 bytes and the rest anywhere. One value in
        // three is 0xff, which makes a length or offset large. The fixed seed repeats the same
        // damage in each run.
        for (int hits = random.between(1, 4); hits > 0; --hits) {
            // The lists at the end decide most.
            const std::size_t place =
                damaged.size() - 1 - random.below(random.below(3) ? 500 : static_cast<std::uint32_t>(damaged.size()));
            damaged[place] = std::byte(random.below(3) ? random.below(256) : 0xff);
        }
        // The result is not checked, since a hit may write the very byte that was there. What
        // counts is that nothing worse than a runtime_error happens.
        readAll(std::move(damaged));
    }

    // Replaces each occurrence of a name. The names used below are 17 characters long, like the
    // one they replace, so offsets and lengths still fit and the complaint is about the name
    // itself.
    const auto changed = [&](std::string from, std::string to) {
        std::string text(reinterpret_cast<const char*>(good.data()), good.size());
        for (std::size_t at = 0; (at = text.find(from, at)) != std::string::npos; at += to.size())
            text.replace(at, from.size(), to);
        const auto bytes = std::as_bytes(std::span(text));
        return readAll(Bytes(bytes.begin(), bytes.end()));
    };
    EXPECT_EQ(changed("event/button.json", "../../button.json"),
              "bad bundle: \"../../button.json\" is no name for a file");
    EXPECT_EQ(changed("event/button.json", "event/banner.json"), "bad bundle: \"event/banner.json\" is there twice");
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size);

TEST(Bundle, WithstandsWhatTheFuzzerFound) {
    // The path is relative, so the tests have to be started from the project's top folder.
    for (const auto& file : std::filesystem::directory_iterator("tests/engine/fuzz/corpus")) {
        const Bytes bytes = loadFile(file.path());
        LLVMFuzzerTestOneInput(reinterpret_cast<const std::uint8_t*>(bytes.data()), bytes.size());
    }
}
