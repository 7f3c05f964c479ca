/*
 * Opens the profile window on a phone or tablet with a list of three rows and two lines, taps rows
 * and the back key, and checks the panels and the shapes of the rows. Panels and the game write
 * what they are told into one shared string, so a test sees the calls together and in order. The
 * string is emptied for each test and before each deed, and half a second passes before it is
 * read.
 */
#include "Widgets.h"
#include "ui/widgets/profile/MeWindowController.h"

namespace quillora::widgets {

namespace {

/// What the panels and the game have been told.
std::string calls;

class TestPanel : public ui::AbstractWindowContent {
public:
    // The settings arrive as std::any and must hold a std::string, as add() provides; another type
    // would throw here.
    void OnInit(const std::any& name) override { _name = std::any_cast<std::string>(name); }
    void OnSubscribe() override { Tell("subscribe"); }
    void OnUnsubscribe() override { Tell("unsubscribe"); }
    void ShowLogic() override { Tell("show"); }
    void HideLogic() override { Tell("hide"); }
    void OnUnload() override { Tell("unload"); }
    void OnOrientationChanged() override {}

private:
    void Tell(const char* what) const { calls += _name + " " + what + ", "; }
    std::string _name;

    REFLECT(TestPanel, (ui::AbstractWindowContent))
};
const engine::Registered<TestPanel> testPanel;

// Stands in for the game behind the window: it hands out the list of items and records a request
// to go back without closing anything.
struct Game : engine::Tracked, IMeWindowAppStateSender {
    engine::Event<>& RequestUpdate() override { return changed; }
    MeWindowElementsSettings GetElementsSettings(MeWindowController&) override { return items; }
    void OnTabBarClick(ui::TabBarButtonType) override {}
    void OnClickSound() override {}
    void OnBack() override { calls += "back, "; }

    engine::Event<> changed;
    MeWindowElementsSettings items;
    std::set<std::string> unavailable;
};

class ProfileTest : public WidgetsTest {
protected:
    explicit ProfileTest(const char* device = "phone") : WidgetsTest(device) {
        // The string outlives a single test, so what the last one wrote is removed first.
        calls.clear();
        add("row", "settings_sound", true);
        add("line");
        add("row", "settings_music", true);
        add("line");
        add("row", "settings_help");
        // The first item, Sounds, is the default one; a tablet opens it by itself.
        game.items.DefaultElement = game.items.ElementsList.front();
    }
    void add(const std::string& row, const std::string& titleKey = "", bool hasPanel = false) {
        auto& item = *game.items.ElementsList.emplace_back(std::make_shared<MeWindowElementSettingsBase>());
        item.ControlPrefab = templateOf<MeWindowControl>("widgets/profile/" + row);
        item.Height = item.GroupId = 1;
        // The item is already in the list, so orders start at 1.
        item.GroupOrder = static_cast<int>(game.items.ElementsList.size());
        // A line has no title, so it gets no content and no test of availability.
        if (titleKey.empty()) return;
        const std::string title = texts->GetValueByKey(titleKey);
        item.LocalizationKeyTitle = titleKey;
        item.ContentSettings = title;
        // Asked anew each time, so a test can change game.unavailable and raise the event. The
        // title is copied because the function outlives this call.
        item.GetControlAvailabilityFunc = [this, title](auto&) { return !game.unavailable.contains(title); };
        if (hasPanel) item.GetContentPrefabFunc = [](auto&) { return templateOf<ui::AbstractWindowContent>("panel"); };
    }
    void open(bool reopens = true) {
        // A window left open by an earlier call is closed first, and the step lets it finish
        // before the next one opens.
        if (!isHostOnTop()) windows.Back();
        step(0.5f);
        window = windows.Open<MeWindowController>({.AppStateSender = &game, .ShouldReopenContent = reopens}, false);
        step(0.5f);
    }
    std::string after(const std::function<void()>& deed) {
        calls.clear();
        deed();
        step(0.5f);
        return calls;
    }
    std::string afterTap(const std::string& title) {
        return after([&] { tapText(title); });
    }
    std::string afterBack() {
        return after([&] { key(engine::Key::Back); });
    }
    /// The shapes of the rows from the top, with "-" for a line.
    std::string shapes() {
        std::string drawn;
        for (const auto* row : screen.allInChildren<MeWindowControl>()) {
            if (!row->object().active()) continue;
            const engine::Object* plate = row->object().find("Plate");
            // A row without a plate is a line; the slash lets the cut below treat "/-" like a
            // sprite path and leave "-".
            const std::string picture = plate ? plate->get<engine::Image>()->sprite()->name() : "/-";
            // The last row uses the picture of the first turned upside down, so only the negative
            // scale tells them apart.
            const bool isLast = picture.ends_with("first") && plate->rect().scale().y < 0;
            drawn += isLast ? "last" : picture.substr(picture.rfind('/') + 1);
        }
        return drawn;
    }

    Game game;
    MeWindowController* window = nullptr;
};

TEST_F(ProfileTest, AnItemThatGoesAwayReformsItsGroup) {
    open();
    const std::pair<std::set<std::string>, const char*> cases[] = {{{}, "first-middle-last"},
                                                                   {{"Music"}, "first-last"},
                                                                   {{"Sounds"}, "first-last"},
                                                                   {{"Music", "Help"}, "single"},
                                                                   {{}, "first-middle-last"}};
    for (const auto& [unavailable, expected] : cases) {
        game.unavailable = unavailable;
        game.changed.raise();
        EXPECT_EQ(shapes(), expected);
    }
}

TEST_F(ProfileTest, OnAPhoneThePanelCoversTheListUntilTheBackKey) {
    open();
    // On a phone the default item isn't opened by itself.
    EXPECT_EQ(calls, "");
    EXPECT_EQ(afterTap("Help"), "");
    EXPECT_EQ(afterTap("Music"), "Music show, Music subscribe, ");
    // Music covers the list, so a tap where Sounds would be reaches nothing.
    EXPECT_EQ(afterTap("Sounds"), "");
    EXPECT_EQ(afterBack(), "Music unsubscribe, Music hide, ");
    // The list is showing again, so the key now goes to the game, which only notes it; the window
    // stays open for the next tap.
    EXPECT_EQ(afterBack(), "back, ");
    EXPECT_EQ(afterTap("Sounds"), "Sounds show, Sounds subscribe, ");
}

TEST_F(ProfileTest, ThePanelComesBackWithTheWindowOnlyWhileItMay) {
    open();
    afterTap("Music");
    // The panel is hidden with the old window and shown with the new one, with no unload between.
    EXPECT_EQ(after([&] { open(); }), "Music unsubscribe, Music hide, Music show, Music subscribe, ");
    open(false);
    EXPECT_FALSE(window->CurrentModel());

    afterTap("Music");
    // Index 2 is Music, after Sounds and a line. Its panel can't come back, so it has to be
    // unloaded.
    game.items.ElementsList.erase(game.items.ElementsList.begin() + 2);
    EXPECT_TRUE(after([&] { open(); }).ends_with("Music unload, "));
    EXPECT_FALSE(window->CurrentModel());
    // Two lines now stand next to each other in the list, but only one is drawn.
    EXPECT_EQ(shapes(), "first-last");
}

TEST_F(ProfileTest, BackFromAnotherWindowNoEmptyPanelHidesTheList) {
    open(false);
    afterTap("Music");
    windows.Open<ui::SingleWindow>();
    step(0.5f);
    windows.Back();
    step(0.5f);
    // The tap gets through only if the list is visible again and not covered by an empty panel.
    EXPECT_EQ(afterTap("Sounds"), "Sounds show, Sounds subscribe, ");
}

struct TabletProfileTest : ProfileTest {
    TabletProfileTest() : ProfileTest("tablet") {}
};

TEST_F(TabletProfileTest, APanelIsAlwaysOpenBesideTheList) {
    open();
    EXPECT_EQ(calls, "Sounds show, Sounds subscribe, ");
    // Sounds is already open and Help has no panel, so neither tap changes anything.
    EXPECT_EQ(afterTap("Sounds") + afterTap("Help"), "");
    EXPECT_EQ(afterTap("Music"), "Sounds unsubscribe, Sounds hide, Music show, Music subscribe, ");
    // Unlike on a phone, the panel doesn't use up the key; it goes straight to the game.
    EXPECT_EQ(afterBack(), "back, ");

    themes.SetTheme(1);
    // Music was tapped last, so it must take the selected colour of the new theme, not keep the
    // one it had.
    EXPECT_EQ(label("Music")->color(), ui::ThemeManager::GetColorStatic("me_window_title_text_selected"));
    EXPECT_EQ(label("Sounds")->color(), ui::ThemeManager::GetColorStatic("me_window_title_text"));

    engine::app().device().turn(engine::ScreenOrientation::LandscapeLeft);
    step(0.2f);
    const float width = screen.rect().width();
    // The panel gets what the list's 0.313 leaves, less 56 on both sides: a width of 1000 would
    // give 687 - 112 = 575.
    EXPECT_NEAR(screen.getInChildren<TestPanel>()->rect().width(), width * (1 - 0.313f) - 2 * 56, 0.1);
}

}  // namespace

}  // namespace quillora::widgets
