// A story book in the running game, from its banner to its medal.

#include "modules/events_book_story/ui/screen/EventsBookStoryScreenView.h"
#include "player/Books.h"
#include "player/Collection.h"

using namespace quillora;
using books::complete;
using stages::RunState;

namespace {

using Texts = std::vector<std::string>;
constexpr int Chapters[] = {6, 6, 7, 7}, AllLevels = 26;

class BookTest : public BoardTest {
protected:
    book::BookStoryEvent& event() const { return *books::find(id); }
    std::string say(const char* key) const { return books::text(key, id); }
    void startEvent(int days = 14) {
        id = books::begin(*this, days);
        books::declineInvitation(*this, id);
    }
    void openBook(const char* button = "um_book_play") {
        books::tapBanner(*this, id, button);
        waitForScreen("events_bookstory");
        wait(0.3f);
    }
    /// The button below the book, once it has shown what there is to show.
    void tapMain(const char* key) {
        waitUntil("the book's button", [&] {
            const auto* button = find<book::EventsBookStoryScreenMainButton>();
            return button && button->get<engine::Button>()->interactable() && sees(say(key));
        }, 60);
        wait(0.5f);
        tapText(say(key));
    }
    void closeBook() {
        back();
        waitForScreen("main_screen");
    }
    /// "2/4": until the book lies still at that page.
    void expectPage(const std::string& counter) {
        waitUntil("page " + counter, [&] { return pages() == Texts{counter}; });
    }
    static Texts pages() {
        Texts counters;
        for (const engine::Label* label : sight::labels())
            if (label->object().name() == "Counter") counters.push_back(label->text());
        return counters;
    }
    int covers() const {
        return static_cast<int>(std::ranges::count_if(sight::images(), [](const engine::Image* image) {
            return image->get<book::EventsBookStoryPicturePiece>() != nullptr;
        }));
    }
    void swipe(float x, float y = 0) {
        press(Spot(engine::Vec2(screenSize().x / 2, screenSize().y * 0.4f)));
        moveBy({x, y});
        release();
    }
    engine::Vec2 screenSize() const {
        const engine::Vec2i size = core::ScreenUtils::ScreenSize();
        return {static_cast<float>(size.x), static_cast<float>(size.y)};
    }

    std::uint32_t id = 0;
};

TEST_F(BookTest, WonPuzzlesUncoverAPictureAndThenItsStory) {
    startEvent();
    books::tapBanner(*this, id);
    waitForScreen("g_event_tutorial");
    for (int page = 0; page < 2; ++page) tapText(say("um_book_continue"));
    tapText(say("um_book_ok"));
    waitForScreen("events_bookstory");
    EXPECT_EQ(covers(), 5);

    complete(id, 1);  // the first puzzle uncovers nothing
    closeBook();
    openBook();
    tapMain("um_book_play");
    waitForTurn();
    skipToLastMove(5);
    playToEnd();
    EXPECT_EQ(event().CurrentLevelIndex(), 2);
    quit();
    startInMenu();
    books::waitUntilReady(*this, id);
    openBook();
    waitUntil("the first piece", [&] { return covers() == 4; });

    closeBook();
    complete(id, Chapters[0] - 2);
    openBook();
    waitUntil("the end of the chapter", [&] { return sees(say("um_book_story_next")); });
    expectPage("1/4");
    waitUntil("the whole picture", [&] { return covers() == 0; });
    tapMain("um_book_story_next");
    expectPage("2/4");
    waitUntil("the next picture", [&] { return covers() == 5; });
    tapMain("um_book_play");
    waitForTurn();
}

TEST_F(BookTest, PagesTurnWhateverTheFingerDoes) {
    startEvent();
    books::skipTutorial();
    complete(id, Chapters[0] + 2);
    openBook();
    expectPage("2/4");
    wait(6);

    swipe(150);
    expectPage("1/4");
    swipe(-150);  // while that page still turns, or just after it
    wait(2);
    swipe(20, 150);  // scrolls the story
    wait(0.2f);
    const Texts before = pages();
    EXPECT_EQ(before.size(), 1u);
    while (pages() != Texts{"4/4"}) {
        swipe(-150);
        wait(1.5f);
    }
    swipe(-150);
    wait(1.5f);
    EXPECT_EQ(pages(), Texts{"4/4"});
    tapMain("um_book_story_return");
    expectPage("2/4");
    tapMain("um_book_play");
    waitForTurn();
}

TEST_F(BookTest, AWholeBookWinsItsMedalAndItsPresentOnce) {
    startEvent();
    books::skipTutorial();
    const int before = hints();
    complete(id, AllLevels - 1);
    quit();
    startInMenu();
    books::waitUntilReady(*this, id);
    EXPECT_EQ(event().CurrentLevelIndex(), AllLevels - 1);
    complete(id, 1);
    complete(id, 1);  // nothing is left to win
    EXPECT_EQ(event().State(), RunState::Completed);
    EXPECT_EQ(collection::awards().GetEventsAwards().size(), 1u);
    EXPECT_EQ(hints(), before + 5);
    EXPECT_EQ(reported("lo_finish", "reason"), Texts{"win"});

    openBook();
    waitForScreen("g_event_reward", 60);
    tapText(say("um_book_continue"));
    tapText(say("um_book_ok"));
    waitForScreen("events_bookstory");
    closeBook();
    openBook("um_book_open");
    expectPage("1/4");  // to be read from the start
    closeBook();

    setDate(date().AddDays(14));
    waitForScreen("g_event_time_over");
    tapText(say("um_book_ok"));
    waitForScreen("main_screen");
    waitUntil("the event's end", [&] { return !books::find(id); });
    EXPECT_EQ(reported("lo_finish", "reason"), Texts{"win"});
}

}  // namespace
