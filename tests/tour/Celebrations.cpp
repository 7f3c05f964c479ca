/*
 * Shows what the game celebrates: reactions to moves, the bonus for a whole hand, and the three
 * ways a game can end. Reactions are asked for directly from their controller, while the bonus and
 * the endings come from real moves. The reaction leg starts a new game for each style and waits
 * for one reaction to end before it shows the next.
 */
#include "Tour.h"
#include "screens/session/reactions/ReactionController.h"

using namespace quillora;

namespace {

const Leg reactions("reaction", [](Tour& tour) {
    using enum board::ReactionType;
    for (const int style : {1, 2, 3}) {
        tour.setConfig("reaction_type", style);
        tour.startPastFirstLevel();
        tour.startGame();
        // One of each family; the others differ in a number.
        for (const auto type : {WordCombo3x, WordCombo10x, LongestWord, RareLetterUsed, PlayerBecomeLeader_0,
                                PlayerBecomeLeader_1, MovesWithoutMistakes2x, MovesWithoutMistakes10x}) {
            // Shared with the callback, so the flag lives as long as the callback does, even if
            // this pass of the loop is already over.
            const auto isOver = std::make_shared<bool>(false);
            tour.find<session::ReactionController>()->ShowReaction(type, [isOver] { *isOver = true; });
            tour.wait(0.7f);
            const std::string name = fmt::format("{}_{}", style, engine::enumName(type));
            tour.check(name);
            // Every reaction is checked, but just these two of the eight are also glimpsed.
            if (type == WordCombo3x || type == MovesWithoutMistakes10x) tour.glimpse(name);
            tour.waitUntil("the reaction's end", [&] { return *isOver; });
            tour.wait(0.5f);
        }
        tour.forgetEverything();
    }
});

const Leg wholeHand("whole_hand", [](Tour& tour) {
    tour.setConfig("reaction_type", 0);
    tour.startPastFirstLevel();
    tour.startGame();
    tour.placeRightTiles();
    tour.submit();
    tour.waitUntil("the bonus", [&] { return tour.seesPicture("session/emoji/plate"); }, 30);
    tour.look("bonus", 0.7f);
});

const Leg endings("end", [](Tour& tour) {
    tour.setConfig("rate_us_impression", "1,5");
    tour.startPastFirstLevel();
    // The lead decides the ending: 12 wins, -7 loses and 0 ties. It must start where a game can be
    // started, which is why lookAndLeave returns to the menu.
    const auto endWith = [&](int lead, const std::string& screenId) {
        tour.startGame();
        tour.skipToLastMove(lead);
        tour.playToEnd();
        // The comma drops the result of the first call: each poll closes an advertisement that may
        // be in the way, and then the screen's name decides.
        tour.waitUntil(screenId, [&] { return tour.closeAdvertisement(), tour.screen() == screenId; }, 20);
    };
    const auto lookAndLeave = [&](const std::string& name) {
        tour.look(name, 3);
        tour.go("win_screen_button_main", "main_screen");
    };
    // The question about rating comes before the win screen, so the first ending waits for it and
    // answers no.
    endWith(12, "rate_us");
    tour.look("rate_us");
    tour.go("rate_us_no", "win_screen");
    lookAndLeave("win");
    endWith(-7, "loose_screen");
    lookAndLeave("loss");
    endWith(0, "tie_screen");
    lookAndLeave("tie");
});

}  // namespace
