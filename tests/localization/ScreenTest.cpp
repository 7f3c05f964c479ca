#include <fstream>

#include "engine/draw/Renderer.h"
#include "localization/Languages.h"
#include "localization/components/LocalizedTmpTextField.h"
#include "localization/components/LocalizedTmpTextFieldV2.h"
#include "localization/components/TransformArabicFixer.h"
#include "localization/languages/Codes.h"

namespace {

using engine::Label;

class ScreenTest : public LanguagesTest {
protected:
    ScreenTest() : LanguagesTest({.size = {1080, 1920}}) {
        Start();
        StartFonts();
    }
    engine::Picture Show(const char* language) {
        texts->SetLanguage(language);
        step();
        return engine::app().renderer().capture();
    }
};

TEST_F(ScreenTest, AWindowIsTheSameAgainAfterArabic) {
    open<TransformArabicFixer>("gallery/window");
    const auto english = Show("en"), arabic = Show("ar");
    EXPECT_NE(english.pixels, arabic.pixels);
    EXPECT_EQ(english.pixels, Show("en").pixels);
    Show("zhhant");
    EXPECT_EQ(arabic.pixels, Show("ar").pixels);
}

TEST_F(ScreenTest, AnObjectThatIsSwitchedOffTurnsWhenItComesBack) {
    engine::Object& object = make<TransformArabicFixer>("Turned", {}, {10, 10}).object();
    const auto turnsBy = [&](std::initializer_list<const char*> languages) {
        object.setActive(false);
        for (const char* language : languages) texts->SetLanguage(language);
        object.setActive(true);
        return object.rect().scale().x;
    };
    EXPECT_EQ(turnsBy({"ar"}), -1);
    EXPECT_EQ(turnsBy({"de", "ar"}), -1);
    EXPECT_EQ(turnsBy({"de"}), 1);
}

TEST_F(ScreenTest, LinesInVisualOrderAreReadFromTheTop) {
    texts->SetLanguage("ar");
    auto& label = make<Label>("Label", {540, 900}, {0, 100});
    auto& field = label.object().add<LocalizedTmpTextField>();
    field.NeedFixLinesOrder = field.NeedFixLinesOrderDynamically = true;
    field.SetKeyProperty("um_awards_toast_network_no_desc");
    step();
    const std::string wholeLine = label.text();
    std::size_t linesBefore = 1;
    for (const float width : {1000.f, 130.f, 90.f}) {  // the first time it has a width, and then a smaller one
        label.rect().setWidth(width);
        step();
        std::string fromTheBottom;
        for (const std::string& line : Split(label.text(), "\n")) fromTheBottom.insert(0, line);
        EXPECT_EQ(fromTheBottom, wholeLine);
        const std::size_t lines = Split(label.text(), "\n").size();
        EXPECT_EQ(lines, label.lines().size());
        EXPECT_GE(lines, linesBefore);
        linesBefore = lines + 1;
    }
}

/// Fonts that can be downloaded, and the server that has them.
class FontsTest : public ScreenTest, public engine::Tracked, public IFontBundles {
protected:
    FontsTest() {
        settings = assets.get<TmpFontsControllerSettings>("settings");
        StartFonts(settings, {.ResourcesProvider = this});
    }
    /// A bundle with one heavy font.
    void Arrive(const std::string& damage = {}) {
        const auto folder = engine::app().settings().data / "bundle";
        std::filesystem::create_directories(folder);
        std::ofstream(folder / "fonts.json")
            << R"({ "type": "TmpFontFile", "Fonts": [{ "Style": "BodyDefault", "Asset": "heavy", "FontSize": 30 }] })";
        std::ofstream(folder / "heavy.json") << R"({ "type": "FontAsset", "file": "fonts/lato_black" })";
        ASSERT_EQ(
            std::system(fmt::format("python3 tools/pack_bundle.py {} {}", folder.string(), path.string()).c_str()), 0);
        if (!damage.empty()) std::ofstream(path) << damage;
        for (const auto& onSuccess : std::exchange(waiting, {})) onSuccess(path);
    }

    bool IsResourceCached(const std::string&) const override { return std::filesystem::exists(path); }
    void GetResourcePathAsync(const std::string& id, std::function<void(const std::string&)> onSuccess,
                              std::function<void()>, std::function<void(const std::string&)>) override {
        EXPECT_EQ(id, "german_fonts");
        waiting.push_back(std::move(onSuccess));
    }
    bool GetResourcePath(const std::string&, std::string& found) override {
        found = path;
        return true;
    }
    void InvalidateResource(const std::string&) override { std::filesystem::remove(path); }

    const std::filesystem::path path = engine::app().settings().data / "fonts.bundle";
    std::vector<std::function<void(const std::string&)>> waiting;
    MadeAssets assets{{{"settings.json", R"({ "type": "TmpFontsControllerSettings", "fonts": [
        { "Languages": ["de"], "FontFileReference": "localization/fonts/latin", "isDynamic": false, "QgasLink": "german_fonts" },
        { "Languages": ["en", "fr"], "FontFileReference": "localization/fonts/latin" }] })"}}};
    engine::Ref<TmpFontsControllerSettings> settings;
};

TEST_F(FontsTest, FontsThatArriveLateChangeTheTexts) {
    auto& label = make<Label>("Label", {540, 900}, {500, 100});
    label.object().add<LocalizedTmpTextFieldV2>().SetKey("common_cancel");
    const auto before = Show("de");
    EXPECT_EQ(label.fontSize(), 17);
    Arrive();
    EXPECT_NE(Show("de").pixels, before.pixels);
    EXPECT_EQ(label.fontSize(), 30);

    // As long as a label shows the font, it stays.
    auto& other = make<Label>("Other", {540, 700}, {500, 100});
    other.setText("Heavy");
    other.setFont(label.font());
    texts->SetLanguage("fr");
    EXPECT_EQ(label.fontSize(), 17);
    engine::app().assets().freeUnused();
    EXPECT_TRUE(other.font());
    other.object().destroy();
    step();
    EXPECT_GT(engine::app().assets().freeUnused(), 0u);
}

TEST_F(FontsTest, ADamagedBundleLeavesTheFontsThatCameWithTheGame) {
    auto& label = make<Label>("Label", {540, 900}, {500, 100});
    label.object().add<LocalizedTmpTextFieldV2>().SetKey("common_cancel");
    const auto before = Show("de");
    Arrive("no archive");
    EXPECT_EQ(Show("de").pixels, before.pixels);
    EXPECT_FALSE(std::filesystem::exists(path));
    EXPECT_NE(fonts->GetFont(ProjectFontStyle::BodyDefault), nullptr);

    texts->SetLanguage("fr");  // the next look asks again
    texts->SetLanguage("de");
    Arrive();
    EXPECT_EQ(label.fontSize(), 30);
}

}  // namespace
