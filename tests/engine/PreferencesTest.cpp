/*
 * Checks that preferences reach the disk and come back unchanged, also after damage or a failed
 * save. The tests write through the application's own Preferences, or straight into the file, and
 * read with a second Preferences on the same path, so they see what was stored and not what is in
 * memory.
 */
#include "engine/platform/Files.h"
#include "engine/platform/Preferences.h"

#include <gtest/gtest.h>

#include <fstream>

#include "engine/app/Application.h"

namespace {

using namespace engine;

struct PreferencesTest : testing::Test {
    Application application;
    // Initialised from application, which therefore has to be declared first.
    std::filesystem::path file = application.settings().data / "preferences";
};

TEST_F(PreferencesTest, OutliveTheProgram) {
    // Holds a backslash followed by an n, which must not come back as a line break, and a byte
    // that is not valid UTF-8.
    const std::string odd = "tab\t, line\n, backslash\\n, \xff and nothing: ";
    Preferences& preferences = application.preferences();
    preferences.set("key\twith tab", odd);
    preferences.set("empty", "");
    preferences.set("gone", "1");
    preferences.remove("gone");
    // Nothing here calls save(); the pause has to write the file.
    application.setPaused(true);

    Preferences again(file);
    ASSERT_TRUE(again.find("key\twith tab"));
    EXPECT_EQ(*again.find("key\twith tab"), odd);
    EXPECT_EQ(*again.find("empty"), "");
    EXPECT_FALSE(again.find("gone"));
}

TEST_F(PreferencesTest, DamageCostsOnlyWhatItHit) {
    // The temporary stream closes at the end of this statement, before the file is read. The last
    // line has no line break and ends in a lone backslash, which is kept as it is.
    std::ofstream(file, std::ios::binary) << "theme\tdark\ngarbage\n" << std::string(3, '\0') << "\nlast\tcut of\\";
    Preferences preferences(file);
    EXPECT_EQ(*preferences.find("theme"), "dark");
    EXPECT_EQ(*preferences.find("last"), "cut of\\");
}

TEST_F(PreferencesTest, AFailedSaveKeepsTheOldFileAndIsTriedAgain) {
    application.preferences().set("level", "1");
    ASSERT_TRUE(application.preferences().save());
    const auto blocker = file.string() + engine::NewFile::Suffix;
    // A directory under the name of the new file keeps save() from creating it.
    std::filesystem::create_directory(blocker);
    application.preferences().set("level", "2");
    EXPECT_FALSE(application.preferences().save());
    EXPECT_EQ(*Preferences(file).find("level"), "1");
    std::filesystem::remove(blocker);
    EXPECT_TRUE(application.preferences().save());
    EXPECT_EQ(*Preferences(file).find("level"), "2");
}

TEST_F(PreferencesTest, ReachTheDiskWithoutBeingAsked) {
    for (const char* level : {"1", "2"}) {
        application.preferences().set("level", level);
        application.stepFor(1.1f);
        // Waits for the tasks, so that the file is complete before it is read.
        application.tasks().finish();
        const Preferences again(file);
        ASSERT_TRUE(again.find("level"));
        EXPECT_EQ(*again.find("level"), level);
    }
}

}  // namespace
