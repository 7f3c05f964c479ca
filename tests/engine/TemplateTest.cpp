/*
 * Tests how JSON templates become objects. A test writes files into a folder of its own, reads
 * them through the assets and instantiates them. The Witness component writes each step of its
 * life into the global list moments, which makes the order of wiring, creating, starting and
 * destroying visible. Further tests check the messages for mistakes and how a component's short
 * name is resolved.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "engine/app/Application.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/base/Registration.h"
#include "engine/object/ObjectLife.h"
#include "engine/object/RectTransform.h"

namespace {

using namespace engine;

// Shared by all witnesses and all tests, so the fixture clears it before each test.
std::vector<std::string> moments;

// Records what happens to it. Its fields are reflected, so templates can set them, with or without
// the underscore.
class Witness : public Component {
public:
    std::string _word;
    Ref<Object> _icon;
    std::vector<Ref<Witness>> _others;

protected:
    void onCreated() override {
        // Names the icon if it is already there, which shows that references are wired before this
        // is called.
        moments.push_back(object().name() + (_icon ? " created with " + _icon->name() : " created"));
    }
    void onEnabled() override { moments.push_back(object().name() + " enabled"); }
    void onStarted() override { moments.push_back(object().name() + " started"); }
    void onDisabled() override { moments.push_back(object().name() + " disabled"); }
    void onDestroyed() override { moments.push_back(object().name() + " destroyed"); }

    REFLECT(Witness, (Component), _word, _icon, _others)
};
// Makes the class known by name, so that a template can ask for it.
const Registered<Witness> witness;

class TemplateTest : public testing::Test {
protected:
    TemplateTest() {
        moments.clear();
        ApplicationSettings settings;
        settings.data = std::filesystem::temp_directory_path() / "quillora-template-test";
        settings.assets = {settings.data / "assets"};
        // The folder exists before the Application that gets its assets from there.
        std::filesystem::create_directories(settings.assets[0]);
        _folder = settings.assets[0];
        _app = std::make_unique<Application>(settings);
    }
    ~TemplateTest() override {
        // The Application goes first, while the folder it works with still exists.
        _app.reset();
        std::filesystem::remove_all(_folder.parent_path());
    }
    void write(const std::string& name, const std::string& text) { std::ofstream(_folder / (name + ".json")) << text; }
    Template& read(const std::string& name) { return app().assets().get<Template>(name); }

    std::filesystem::path _folder;
    std::unique_ptr<Application> _app;
};

TEST_F(TemplateTest, CopiesAreWiredBeforeTheirComponentsAreCreated) {
    // "Icon" names a child by its path. From the icon, ".." leads to its parent and "." to itself,
    // and each reference ends at the Witness found there.
    write("button", R"({ "name": "Button", "rect": { "stretch": "bottom", "height": 50, "margin": [16, 0] },
        // the icon is wired by its path
        "Witness": { "_word": "press", "icon": "Icon" },
        "children": [ { "name": "Icon", "Witness": { "_others": ["..", "."] } } ] })");
    // Uses the button under another name and overrides one field of it and the active state of its
    // child.
    write("line", R"({ "name": "Line", "children": [
        { "use": "button", "name": "First", "set": { "Witness.word": "other", "Icon.active": false } } ] })");
    Object& line = read("line").instantiate();

    Witness* first = line.getInChildren<Witness>();
    ASSERT_NE(first, nullptr);
    EXPECT_EQ(first->_word, "other");
    // The margin of 16 is taken off on both sides: 100 - 2 * 16 = 68.
    EXPECT_EQ(first->rect().width(), 100 - 32);
    // The icon is wired although it is inactive and hasn't been created yet.
    EXPECT_EQ(first->object().child(0).get<Witness>()->_others[0], first);
    // Only First has come to life; the icon's moments wait until it is activated.
    EXPECT_EQ(moments, (std::vector<std::string>{"First created with Icon", "First enabled"}));

    moments.clear();
    first->object().find("Icon")->setActive(true);
    _app->step();
    line.destroy();
    // Creating and enabling follow at once when the icon is activated, starting waits for the
    // step. At the end both are disabled before either is destroyed, the parent first each time.
    EXPECT_EQ(moments,
              (std::vector<std::string>{"Icon created", "Icon enabled", "First started", "Icon started",
                                        "First disabled", "Icon disabled", "First destroyed", "Icon destroyed"}));
    // The objects are counted only after one more step, since destroyed ones may last until then.
    _app->step();
    EXPECT_EQ(_app->objectLife().objectCount(), 0u);
}

TEST_F(TemplateTest, MistakesNameFileAndLine) {
    write("part", "{ \"name\": \"Part\",\n \"Witness\": { \"icon\": \"Nowhere\" } }");
    // Each text with the message it must cause. The number behind the file name is the line of the
    // mistake, so the line breaks in the texts matter. The last mistake lies in a template that is
    // used by another, and the message names both.
    const std::pair<const char*, const char*> mistakes[] = {
        {"{ \"name\": \"A\",\n \"Wtness\": {} }", "bad.json:2: there is no component \"Wtness\""},
        {"{ \"Witness\": {\n\n \"_wrd\": 1 } }", "bad.json:3: Witness has no field \"_wrd\""},
        {"{ \"Witness\": { \"_word\": 1 } }", "bad.json:1: expected a text"},
        {"{ \"children\": [\n { \"use\": \"nothing\" } ] }", "bad.json:2: there is no Template \"nothing\""},
        {"{ \"use\": \"bad\" }", "bad.json:1: \"bad\" uses itself"},
        {"{ \"Image\": {\n \"color\": \"inc\" } }", "bad.json:2: there is no colour \"inc\" in the palette"},
        {"{ \"use\": \"part\" }", "bad.json: part.json:2: there is no \"Nowhere\" below Part"},
    };
    for (const auto& [text, message] : mistakes) {
        write("bad", text);
        try {
            read("bad").instantiate();
            // Reached only if nothing was thrown, which would otherwise pass unnoticed.
            ADD_FAILURE() << "accepted " << text;
        } catch (const std::exception& error) {
            EXPECT_STREQ(error.what(), message);
        }
        // Lets go of the template, since the next round writes other text under the same name.
        app().assets().freeUnused();
    }
}

namespace daily {
// Two classes with the same short name, told apart by their namespace and by the field that only
// the weekly one has.
struct Twin : Component {
    REFLECT(Twin, (Component))
};
}  // namespace daily
namespace weekly {
struct Twin : Component {
    int _week = 0;
    REFLECT(Twin, (Component), _week)
};
}  // namespace weekly
const Registered<daily::Twin> dailyTwin;
const Registered<weekly::Twin> weeklyTwin;

TEST_F(TemplateTest, ClassesMayShareAShortName) {
    write("first", R"({ "Twin": {} })");
    write("named", R"({ "weekly::Twin": {} })");
    std::filesystem::create_directory(_folder / "weekly");
    // Inside the folder weekly the bare name means weekly::Twin; in a template at the top it means
    // daily::Twin.
    write("weekly/home", R"({ "Twin": { "week": 1 } })");
    // Lies at the top, yet "Twin.week" reaches the component that the used template brought along.
    write("user", R"({ "use": "weekly/home", "set": { "Twin.week": 2 } })");
    EXPECT_TRUE(read("first").instantiate().get<daily::Twin>());
    EXPECT_TRUE(read("named").instantiate().get<weekly::Twin>());
    EXPECT_EQ(read("weekly/home").instantiate<weekly::Twin>()._week, 1);
    EXPECT_EQ(read("user").instantiate<weekly::Twin>()._week, 2);
}

}  // namespace
