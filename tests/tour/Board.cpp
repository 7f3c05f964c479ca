/*
 * Defines three legs that drive a Tour over a running game board: its styles, its clue, hint and
 * lifted tile, and its breaks and advertisements. A leg makes its settings first, gets past the
 * first level, starts a game and then alternates between doing something and looking at the result
 * under a name. The style leg plays two games per style and calls forgetEverything after each, so
 * its settings have to come before the next start.
 */
#include "Tour.h"
#include "game_data/saves/SaveDataManager.h"
#include "platform/standin/Advertisement.h"
#include "screens/board/clues/HintViews.h"
#include "screens/board/tiles/DraggableLetter.h"
#include "screens/session/GameInstanceDependencies.h"
#include "screens/session/hints/HintsBehaviour.h"
#include "screens/session/swaps/SwapBehaviour.h"
#include "screens/session/toasts/GameWindowToastController.h"

using namespace quillora;

namespace {

// Needs a board where it's the player's turn. The popup is checked once before a letter is touched
// and looked at again after a letter button has been tapped. It's closed by its icon, so no swap
// is confirmed, and the turn is awaited so that the caller can go on playing.
void lookAtSwap(Tour& tour, const std::string& name) {
    tour.tap(tour.session().SwapBehaviour);
    tour.waitUntil("the swap popup", [&] { return tour.session().SwapBehaviour->IsSwapPopupShown(); });
    tour.wait(1);
    tour.check(name + "_untouched");
    tour.tap(tour.find<session::SwapPopupLetterButton>());
    tour.look(name);
    tour.tapPicture("kit/icons/close");
    tour.waitForTurn();
}

const Leg styles("style", [](Tour& tour) {
    int style = 0;
    for (const std::string name : {"default", "classic_blue", "blue", "sand"}) {
        // The setting gets the position in the list, so "default" is 0 and "sand" is 3. A name put
        // in the middle would shift the numbers of those behind it.
        tour.setConfig("gsui2_style", style++);
        tour.setConfig("new_swap_enabled", 1);
        tour.startPastFirstLevel();
        tour.startGame();
        tour.placeRightTiles(2);
        tour.look(name);
        tour.submit();
        tour.look(name + "_scoring", 0.8f);
        tour.waitForTurn();
        lookAtSwap(tour, name + "_swap");
        tour.forgetEverything();

        tour.setConfig("new_swap_enabled", 0);
        tour.startPastFirstLevel();
        tour.startGame();
        lookAtSwap(tour, name + "_swap_or_pass");
        tour.forgetEverything();
    }
});

const Leg board("board", [](Tour& tour) {
    tour.startPastFirstLevel();
    tour.startGame();
    tour.tap(tour.find<board::TextHintCellView>());
    tour.look("large_clue");
    tour.tap(engine::Vec2{1, 1});
    tour.tap(tour.session().HintsBehaviour);
    tour.look("hint");

    // One finger stays down from here to the release. The tile is looked at over its own cell,
    // then carried off to (1, 1), so it isn't let go over that cell.
    tour.press(tour.tile(0));
    tour.moveTo(tour.middleOf(*tour.cellFor(tour.tile(0))));
    tour.look("tile_in_the_air");
    tour.moveTo(engine::Vec2{1, 1});
    tour.release();
    tour.wait(1);

    // Only a game with a friend shows it by itself.
    tour.session().ToastController->TestToast();
    tour.look("toast");
});

const Leg advertisements("advertisement", [](Tour& tour) {
    tour.setConfig("gsinter_min_solved", 0);
    tour.setConfig("gsinter_delay", 0);
    tour.setFact("rewarded_videos", false);
    tour.startPastFirstLevel();
    auto& items = tour.service<game::SaveDataManager>().ConsumableItems;
    // Both stocks are emptied before the game starts, so the badges are seen with nothing left,
    // and the hint button further down leads to the offer of a video.
    items.SetHints(0);
    items.SetSwaps(0);
    tour.startGame();
    tour.look("badges");

    tour.placeRightTiles(1);
    tour.submit();
    tour.waitUntil("the break", [&] { return tour.seesPicture("session/emoji/plate"); }, 30);
    tour.look("break", 0.7f);
    tour.waitUntil("the advertisement", [&] { return tour.find<platform::standin::Advertisement>(); });
    tour.look("interstitial", 6);
    tour.waitForTurn();

    // The same popup is seen offline first, and then online while "rewarded_videos" is false,
    // which is how it comes to have no video. Trying again then brings the countdown.
    tour.setOnline(false);
    tour.tap(tour.session().HintsBehaviour);
    tour.waitForScreen("rewarded_popup");
    tour.look("offline");
    tour.setOnline(true);
    tour.look("no_video", 1.5f);
    tour.tapText(tour.text("noads_tryagain_button"));
    tour.look("countdown", 2.5f);
});

}  // namespace
