/*
 * Tests how saves reach the disk and what happens when that fails. The fixture owns an Application
 * and works on real files in its data folder: a test sets up a state there, lets Saves act on it
 * and reads the result back as text, where "none" stands for a file that can't be read. An
 * interrupted deed is staged by hand, with the files it would have left behind.
 */
#include "engine/platform/Saves.h"

#include <gtest/gtest.h>
#include <sys/stat.h>

#include <fstream>

#include "engine/app/Application.h"
#include "engine/platform/Files.h"

namespace {

using namespace engine;
namespace fs = std::filesystem;

struct SavesTest : testing::Test {
    void put(const fs::path& file, std::string_view content) const { std::ofstream(file) << content; }
    std::string read(const fs::path& file) const {
        const auto content = readFile(file);
        return content ? std::string(reinterpret_cast<const char*>(content->data()), content->size()) : "none";
    }
    void save(const char* name, std::string_view content) {
        application.saves().saveFile(folder / name, std::as_bytes(std::span(content)));
    }

    Application application;
    // Has to stand below application, whose settings it reads.
    const fs::path folder = application.settings().data;
};

TEST_F(SavesTest, AreReadFromFilesOnly) {
    fs::create_directory(folder / "folder");
    ASSERT_EQ(mkfifo((folder / "pipe").c_str(), 0600), 0);  // whose reader waits until somebody writes
    for (const char* name : {"folder", "pipe", "missing"}) {
        EXPECT_FALSE(readFile(folder / name));
        EXPECT_THROW(loadFile(folder / name), fs::filesystem_error);
    }
}

TEST_F(SavesTest, GetToAPlaceThatWasBlockedAndAllOthersToTheirs) {
    // A folder of that name keeps the file from being written until it is removed.
    fs::create_directory(folder / "blocked");
    {
        // Saves made while deed lives belong together, so the files are looked at only after its
        // scope has ended.
        const auto deed = application.saves().together();
        for (const char* name : {"a", "blocked", "c"}) save(name, "new");
    }
    EXPECT_EQ(read(folder / "a") + read(folder / "c"), "newnew");
    fs::remove(folder / "blocked");
    application.saves().repeatFailed();
    EXPECT_EQ(read(folder / "blocked"), "new");
}

TEST_F(SavesTest, OfAnInterruptedDeedAreFinishedWithinTheirFolderOnly) {
    const fs::path data = folder / "data";
    fs::create_directory(data);
    fs::create_directory(folder / "other disk");
    fs::create_directory_symlink(folder / "other disk", data / "moved");
    for (const char* name : {"letter", "data/removed", "data/untouched"}) put(folder / name, "old");
    for (const char* name : {"replaced", "moved/replaced"}) put(data / (std::string(name) + ".~batch~"), "new");
    // A minus removes a file, a plus puts its .~batch~ copy in place, and a line with neither
    // changes nothing. The first three lines all lead to the letter outside data: moved is a link,
    // so moved/.. is the parent of "other disk" and not data.
    put(data / "batch", "-../letter\n-moved/../letter\n-" + (folder / "letter").string() +
                            "\nuntouched\n\n-removed\n+replaced\n+moved/replaced\n");
    const Saves saves(data);
    EXPECT_EQ(read(folder / "letter"), "old");
    EXPECT_EQ(read(data / "untouched"), "old");
    EXPECT_EQ(read(data / "removed"), "none");
    EXPECT_EQ(read(data / "replaced") + read(folder / "other disk/replaced"), "newnew");
    EXPECT_FALSE(fs::exists(data / "batch"));
}

TEST_F(SavesTest, GetTheirReservedRoomBackWhenThePlayerReturns) {
    const std::uintmax_t whole = fs::file_size(folder / "reserve");
    fs::resize_file(folder / "reserve", 4096);
    application.setPaused(true);
    EXPECT_EQ(fs::file_size(folder / "reserve"), 4096u) << "what a pause saves needs the room";
    application.setPaused(false);
    EXPECT_EQ(fs::file_size(folder / "reserve"), whole);
}

}  // namespace
