/*
 * Puts labels and windows on a screen, switches the language and checks what is drawn or how
 * objects are turned. ScreenTest starts texts and fonts, and its Show changes the language, runs a
 * step and captures the picture. FontsTest adds a local server that can hold a font bundle for
 * German: Publish makes the bundle, Wait runs the program until the network has delivered, and the
 * label's font size tells which font is in use.
 */
#include <fstream>

#include "engine/draw/Renderer.h"
#include "engine/platform/Device.h"
#include "localization/Languages.h"
#include "localization/components/LocalizedTextField.h"
#include "localization/components/LocalizedTmpTextField.h"
#include "localization/components/LocalizedTmpTextFieldV2.h"
#include "localization/components/TmpArabicFixer.h"
#include "localization/components/TransformArabicFixer.h"
#include "localization/languages/Codes.h"
#include "platform/app/NimboAppController.h"
#include "platform/config/NimboConfig.h"
#include "platform/standin/Journal.h"
#include "services/LocalServices.h"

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
        // The step lets components react and draw; a picture captured at once could still show the
        // language before.
        step();
        return engine::app().renderer().capture();
    }
};

TEST_F(ScreenTest, AWindowIsTheSameAgainAfterArabic) {
    open<TransformArabicFixer>("gallery/window");
    const auto english = Show("en"), arabic = Show("ar");
    // Without this difference the equalities below would prove nothing. Arabic is later reached
    // from Chinese instead of English, so the window must not keep anything of the way it came.
    EXPECT_FALSE(english.pixels == arabic.pixels);
    EXPECT_TRUE(english.pixels == Show("en").pixels);
    Show("zhhant");
    EXPECT_TRUE(arabic.pixels == Show("ar").pixels);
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
    // Away from Arabic and back while switched off: the object must not turn a second time.
    // setActive has to bring the scale up to date at once, as no step runs before it is read.
    EXPECT_EQ(turnsBy({"de", "ar"}), -1);
    EXPECT_EQ(turnsBy({"de"}), 1);
}

TEST_F(ScreenTest, ComponentsMayBeCalledBeforeTheirStart) {
    engine::Object& hidden = engine::Object::create("Hidden");
    hidden.setActive(false);
    engine::Object& below = engine::Object::create("Below", &hidden);
    below.add<Label>();
    // Under a switched-off parent the component hasn't started yet, and still the call must not
    // throw.
    EXPECT_NO_THROW(below.add<LocalizedTextField>().UpdateTextValue());
    // Called by hand, since the object stays off. In Arabic the label below is mirrored, but not
    // this object itself.
    hidden.add<TmpArabicFixer>().Start();
    texts->SetLanguage("ar");
    EXPECT_EQ(below.rect().scale().x, -1);
    EXPECT_EQ(hidden.rect().scale().x, 1);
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
        // In visual order the beginning of the text stands at the end of the string, so it has to
        // land on the top line: "CBA" broken in two is "BA" over "C". Joining the lines from the
        // bottom up must give the unbroken text again.
        std::string fromTheBottom;
        for (const std::string& line : Split(label.text(), "\n")) fromTheBottom.insert(0, line);
        EXPECT_EQ(fromTheBottom, wholeLine);
        const std::size_t lines = Split(label.text(), "\n").size();
        EXPECT_EQ(lines, label.lines().size());
        EXPECT_GE(lines, linesBefore);
        // Asks for at least one line more at the next, smaller width.
        linesBefore = lines + 1;
    }
}

/// German has fonts that can be downloaded, from a server that doesn't have them yet.
class FontsTest : public ScreenTest {
protected:
    FontsTest() {
        engine::app().device().setReachability(engine::Reachability::LocalNetwork);
        link.SetLink(server.url("/api/v2/"));
        link.SetTimeout(30);
        resources = std::make_unique<qgas::ResourcesProvider>(&config, &link, &json, &headers);
        StartFonts(assets.get<TmpFontsControllerSettings>("settings"), {.ResourcesProvider = resources.get()});
        label.object().add<LocalizedTmpTextFieldV2>().SetKey("common_cancel");
    }
    /// A bundle with one heavy font, which the game gets when it asks again.
    void Publish(bool isDamaged = false) {
        const auto folder = online.parent_path() / "bundle";
        std::filesystem::create_directories(folder);
        std::filesystem::create_directories(online / "resources");
        std::ofstream(folder / "fonts.json")
            << R"({ "type": "TmpFontFile", "Fonts": [{ "Style": "BodyDefault", "Asset": "heavy", "FontSize": 30 }] })";
        std::ofstream(folder / "heavy.json") << R"({ "type": "FontAsset", "file": "fonts/lato_black" })";
        const auto bundle = online / "resources/german_fonts";
        // A failed ASSERT leaves only Publish; the test that called it goes on.
        ASSERT_EQ(
            std::system(fmt::format("python3 tools/pack_bundle.py {} {}", folder.string(), bundle.string()).c_str()),
            0);
        if (isDamaged) std::ofstream(bundle) << "no archive";
    }
    /// Frames without length: the network works while the program's clock stands still.
    void Wait(const std::function<bool()>& condition) {
        // Gives up after 20000 rounds of at least 1 ms, some 20 seconds. The condition is asked
        // once more at the end, so it must be repeatable.
        for (int i = 0; i < 20000 && !condition(); ++i) {
            engine::app().step(0);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        EXPECT_TRUE(condition());
    }

    const std::filesystem::path online = engine::app().settings().data / "online";
    services::LocalServices server{{online}};
    platform::NimboConfig config;
    platform::NimboAppController controller;
    qgas::QGASServerLink link;
    json::CorvaneJsonProvider json;
    qgas::DefaultRequestsHeadersProvider headers{&controller, [] { return "de"; }};
    // Holds pointers to config, link, json and headers, and so has to be destroyed before them.
    // Being declared after them ensures that.
    std::unique_ptr<qgas::ResourcesProvider> resources;
    MadeAssets assets{{{"settings.json", R"({ "type": "TmpFontsControllerSettings", "fonts": [
        { "Languages": ["de"], "FontFileReference": "localization/fonts/latin", "isDynamic": false, "QgasLink": "german_fonts" },
        { "Languages": ["en", "fr"], "FontFileReference": "localization/fonts/latin" }] })"}}};
    Label& label = make<Label>("Label", {540, 900}, {500, 100});
};

TEST_F(FontsTest, FontsThatArriveLateChangeTheTexts) {
    Publish();
    server.spoil("/api/v2/content", services::Fault::Status);
    const auto before = Show("de");
    Wait([&] {
        const auto requests = server.requests();
        // That no request is running isn't enough, as it is also true before the first one starts;
        // the server must have seen it too.
        return resources->RequestsInProcess() == 0 &&
               std::any_of(requests.begin(), requests.end(), [](auto& one) { return one.path == "/api/v2/content"; });
    });
    EXPECT_EQ(label.fontSize(), 17);

    server.heal();
    engine::app().stepFor(31, 0.5f);  // then it asks again
    Wait([&] { return label.fontSize() == 30; });
    EXPECT_TRUE(Show("de").pixels != before.pixels);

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
    const auto before = Show("de");
    Publish(true);
    const auto isReported = [] {
        const auto events = platform::standin::Journal::Events("game_handled_exception");
        // Other events may come without a subject, so it is looked up and not taken for granted.
        return std::any_of(events.begin(), events.end(), [](const engine::Value& event) {
            const auto* subject = event.find("subject");
            return subject && subject->asString() == "Can't parse font bundle with QGAS id: german_fonts";
        });
    };
    Wait(isReported);
    EXPECT_TRUE(Show("de").pixels == before.pixels);
    // The bundle must not be kept, or asking again could yield the damaged one.
    EXPECT_FALSE(resources->IsResourceCached("german_fonts"));

    Publish();
    // By way of French, because setting German while it is current changes nothing.
    texts->SetLanguage("fr");
    texts->SetLanguage("de");  // asks again
    Wait([&] { return label.fontSize() == 30; });
}

}  // namespace
