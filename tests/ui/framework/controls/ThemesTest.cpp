/*
 * Tests the theme manager with small themes written as JSON, and the components that take colours,
 * sprites and states from it. Written lays down the assets while the player's settings are worked
 * out, and Start then hands the catalogue to the manager; look-ups find nothing before that.
 * Themes are chosen by their index in the catalogue. The first two tests ask the manager directly,
 * and the last two open written objects and watch what a theme does to them.
 */
#include "Controls.h"
#include "engine/ui/Button.h"
#include "ui/framework/Windows.h"
#include "ui/framework/themes/ThemedGraphics.h"

namespace quillora::ui {
namespace {

using engine::Color;
using engine::Ref;

const Color red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1};

/// Two themes with few colours: the second lacks some, the third has none.
class ThemesTest : protected WrittenAssets, public PlayerTest {
protected:
    ThemesTest() : PlayerTest(Written()) {}

    engine::ApplicationSettings Written() {
        // The module says red for "both" and the theme that contains it says green, so the colour
        // found tells which of them was asked first.
        Write("first_module", R"({ "type": "ThemeStringKeysSetting", "settingName": "Module",
            "colors": [ { "Key": "both", "Value": "#ff0000" } ],
            "states": [ { "Key": "hidden", "Value": false }, { "Key": "shown", "Value": true } ] })");
        Write("first", R"({ "type": "ThemeSettings", "ThemeName": "First", "Settings": [ "first_module" ],
            "CommonColors": [ { "Key": "both", "Value": "#00ff00" }, { "Key": "only_first", "Value": "#0000ff80" } ],
            "CommonSprites": [ { "Key": "card", "Value": "controls/card", "PPUMultiplier": 0 } ] })");
        Write("second", R"({ "type": "ThemeSettings", "ThemeName": "Second",
            "CommonColors": [ { "Key": "both", "Value": "#00ff00" } ] })");
        Write("catalog", R"({ "type": "ThemesCatalog", "Themes": [ "first", "second", null ] })");
        // Some entries can't be met: the key "unknown", a Shadow that Button doesn't have, and the
        // property "missing". They must be passed over without stopping the entries after them.
        Write("dressed", R"({ "name": "Dressed", "Image": { "color": "#ffffff80" },
            "ThemedColorCommon": { "key": "both", "useAlpha": false }, "ThemedSpriteCommon": { "key": "card", "usePPU": true },
            "ThemedStateList": { "elements": [ { "Object": "Child", "Key": "hidden" }, { "Object": "Other", "Key": "unknown" } ] },
            "ThemedComponentStateList": { "elements": [ { "Object": "Button", "Component": "Shadow", "Key": "hidden" }, { "Object": "Other", "Component": "Image", "Key": "hidden" } ] },
            "ThemedColorPropertyList": { "target": "Button", "properties": [ { "Key": "both", "Name": "missing" }, { "Key": "both", "Name": "color" } ] },
            "children": [ { "name": "Child" }, { "name": "Other", "Image": {} }, { "name": "Button", "Image": {} } ] })");
        Write(
            "tinted",
            R"({ "name": "Tinted", "MultiGraphicsButton": { "graphics": [ "Seen" ], "flippedAlphaGraphics": [ "Flipped" ] },
            "Button": { "tints": { "fadeDuration": 0, "pressed": [1, 1, 1, 0] } },
            "ThemedButton": { "button": ".", "properties": [ { "State": "Normal", "Key": "both" }, { "State": "Pressed", "Key": "both", "UseAlpha": false } ] },
            "children": [ { "name": "Seen", "Image": {} }, { "name": "Flipped", "Image": {} } ] })");
        return Settings();
    }
    void Start() { themes.Init(&store, &engine::app().assets().get<ThemesCatalog>("catalog")); }
    // Returns nothing if the key isn't found, which keeps that case apart from any colour. The
    // variable starts red so that a failed look-up has to clear it visibly.
    static std::optional<Color> Find(std::string_view key) {
        Color color = red;
        if (ThemeManager::GetColorStatic(key, color)) return color;
        EXPECT_EQ(color, Color::clear());
        return std::nullopt;
    }

    data_management::PlayerPrefsDataProvider store{std::make_shared<json::CorvaneJsonProvider>()};
    ThemeManager themes;
};

TEST_F(ThemesTest, LookModulesUpFirstAndTheDefaultThemeLast) {
    EXPECT_EQ(ThemeManager::ThemeStatic(), -1);
    EXPECT_EQ(Find("both"), std::nullopt) << "before the manager has started";
    Start();
    // Theme 0 finds red, since its module goes before its own colours. Theme 1 has its own green
    // but borrows "only_first" from theme 0, and the empty entry 2 borrows both. The indices 3 and
    // -1 lie outside the catalogue and don't even fall back. The alpha 80 in hexadecimal is 128.
    const struct {
        int theme;
        std::optional<Color> both, onlyFirst;
    } cases[] = {{0, red, Color(engine::Color32(0, 0, 255, 128))},
                 {1, green, Color(engine::Color32(0, 0, 255, 128))},
                 {2, red, Color(engine::Color32(0, 0, 255, 128))},
                 {3, std::nullopt, std::nullopt},
                 {-1, std::nullopt, std::nullopt}};
    for (const auto& expected : cases) {
        themes.SetTheme(expected.theme);
        EXPECT_EQ(Find("both"), expected.both) << expected.theme;
        EXPECT_EQ(Find("only_first"), expected.onlyFirst) << expected.theme;
        EXPECT_EQ(Find("unknown"), std::nullopt) << expected.theme;
    }
}

TEST_F(ThemesTest, KeepThePlayersChoiceAndAskFurtherProviders) {
    struct Provider : engine::Tracked, IThemeProvider {
        std::vector<std::string> told;
        bool GetColor(std::string_view key, Color& color) override {
            // A provider that doesn't know the key answers false and clears the colour.
            color = key == "further" ? blue : Color::clear();
            return key == "further";
        }
        bool GetSprite(std::string_view, Ref<engine::Sprite>&) override { return false; }
        bool GetSpriteExtended(std::string_view, Ref<engine::Sprite>&, float&) override { return false; }
        bool GetState(std::string_view, bool&) override { return false; }
        void ThemeChanged(const std::string& name) override { told.push_back(name); }
    } provider;
    ThemeManager::RegisterThemeProvider(&provider);
    Start();
    int changes = 0;
    const auto listening = ThemeManager::OnThemeChanged.subscribe([&] { ++changes; });
    // Choosing 1 again is no change, so three calls give two. Index 7 counts as a change, but has
    // no name to tell the provider.
    for (const int theme : {1, 1, 7}) ThemeManager::SetThemeStatic(theme);
    EXPECT_EQ(changes, 2);
    EXPECT_EQ(provider.told, std::vector<std::string>{"Second"}) << "there is no eighth theme";
    // Index 7 is still chosen here, so the provider is asked even when the current theme doesn't
    // exist.
    EXPECT_EQ(Find("further"), blue);
    // Makes 1 the last choice in the store. The second manager reads the same store and has to
    // come up with "Second".
    themes.SetTheme(1);

    ThemeManager nextRun;
    nextRun.Init(&store, &engine::app().assets().get<ThemesCatalog>("catalog"));
    EXPECT_EQ(ThemeManager::ThemeName(), "Second");
    // The provider and the counter are local, so both registrations have to end before this scope
    // does.
    EXPECT_TRUE(ThemeManager::UnregisterThemeProvider(&provider));
    // listening is const, so the subscription is ended through a copy.
    auto end = listening;
    end.end();
}

TEST_F(ThemesTest, DressWhatIsSeenAndCatchUpWithWhatWasNot) {
    Start();
    auto& image = open<engine::Image>("dressed");
    // The image starts with an alpha of 128 / 255. useAlpha is false, so the theme's red must keep
    // it instead of bringing its own 1.
    const float half = image.alpha();
    EXPECT_EQ(image.color(), red.withAlpha(half));
    EXPECT_EQ(image.sprite().get(), &engine::app().assets().get<engine::Sprite>("controls/card"));
    // The sprite's entry has a multiplier of 0, which has to come out as 1.
    EXPECT_EQ(image.pixelsPerUnitMultiplier(), 1);
    EXPECT_FALSE(image.object().find("Child")->active());
    EXPECT_TRUE(image.object().find("Other")->active());
    // The object stays active because its own key is unknown; only its Image is switched off,
    // through the list of components.
    EXPECT_FALSE(image.object().find("Other")->get<engine::Image>()->enabled());
    EXPECT_EQ(image.object().find("Button")->get<engine::Image>()->color(), red);

    // A colour set by hand serves as a marker: if it survives, the theme wasn't applied again.
    image.setColor(blue);
    image.object().setActive(false);
    image.object().setActive(true);
    EXPECT_EQ(image.color(), blue) << "the same theme is not applied again";
    image.object().setActive(false);
    themes.SetTheme(1);
    // A hidden object is left alone when the theme changes. It catches up on being shown, and its
    // alpha is now that of the blue, 1, so plain green is expected.
    EXPECT_EQ(image.color(), blue);
    image.object().setActive(true);
    EXPECT_EQ(image.color(), green);
}

TEST_F(ThemesTest, TintManyGraphicsWithOneOrdinaryButton) {
    Start();
    auto& button = open<engine::Button>("tinted");
    const auto* seen = button.object().find("Seen")->get<engine::Image>();
    const auto* flipped = button.object().find("Flipped")->get<engine::Image>();
    // The fade lasts 0, so no steps are needed before the tints are read.
    EXPECT_EQ(seen->tint(), red) << "at once, not only after the first press";
    // Flipped graphics get one minus the button's alpha: at rest 1 becomes 0, and pressed 0
    // becomes 1. The pressed 0 comes from the button's own tints, because UseAlpha is false for
    // that state.
    EXPECT_EQ(flipped->tint(), red.withAlpha(0));
    press(button);
    EXPECT_EQ(seen->tint(), red.withAlpha(0));
    EXPECT_EQ(flipped->tint(), red);
}

}  // namespace
}  // namespace quillora::ui
