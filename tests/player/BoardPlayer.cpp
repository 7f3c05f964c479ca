/*
 * Plays a game from outside: the answers are read from the session's model, while tiles and
 * buttons are moved by presses, drags and taps. The board's parts are reached through session(),
 * which looks for the shown window anew on each call. A turn is waitForTurn(), then place() for
 * some tiles, then submit(); playToEnd() repeats this until waitForTurn() answers false.
 * startPastFirstLevel() and skipToLastMove() write to the saved data instead, the latter only
 * after it has left the board.
 */
#include "player/BoardPlayer.h"

#include "app/modules/events/EventsCoreWrapper.h"
#include "core/extensions/Unicode.h"
#include "game/flow/GameController.h"
#include "game_data/saves/SaveDataManager.h"
#include "modules/daily_challenge/DailyChallengeController.h"
#include "modules/daily_challenge/results/DailyChallengeGameResultScreen.h"
#include "platform/standin/Advertisement.h"
#include "screens/board/grid/GridView.h"
#include "screens/board/input/GameWindowButtonsContainer.h"
#include "screens/board/tiles/DraggableLetter.h"
#include "screens/board/tiles/LetterSlot.h"
#include "screens/board/tiles/UserLetterHandBehaviour.h"
#include "screens/session/GameInstanceViewComponents.h"
#include "screens/session/GameWindowView.h"
#include "screens/session/game_end/WinScreenView.h"
#include "screens/session/turns/SubmitButton.h"
#include "screens/session/tutorial/TutorialPointerController.h"
#include "ui/framework/windows/WindowsManager.h"

using namespace quillora;

namespace {

/// The longest turn: a deck bonus, many words, an advertisement and the opponent's answer.
constexpr float LongestTurn = 60;
/// Until a tile has landed and the board answers again.
constexpr float Landing = 0.4f;

}  // namespace

void BoardPlayer::startGame() {
    if (!isRunning()) startInMenu();
    waitForScreen("main_screen");
    tapPicture("kit/key");
    waitForTurn();
}

void BoardPlayer::startPastFirstLevel() {
    startInMenu();
    auto& saves = service<game::SaveDataManager>();
    saves.ContentProgress.IncrementLevelPlayCount(1, game::GameMode::Default);
    saves.ContentProgress.Save(false);
    saves.ConsumableItems.SetHints(2);
    saves.ConsumableItems.SetSwaps(2);
}

void BoardPlayer::leaveAGameUnfinished() {
    startGame();
    placeRightTiles(1);
    submit();
    waitForTurn();
    back();
    waitForScreen("main_screen");
}

void BoardPlayer::skipToLastMove(int lead) {
    constexpr int Score = 30;
    // The first tile in the hand must have a free cell that wants its letter: everything below is
    // built around this one.
    const GridPosition last = *cellFor(tile(0));
    std::vector<GridPosition> filled;
    for (const auto& cell : game().LevelConfig().Cells())
        if (cell.Letter && cell.Position != last) filled.push_back(cell.Position);
    // The last move is reckoned as 1 and the lengths of the words through its cell. With words of
    // 4 and 3 letters that is 1 + 4 + 3 = 8; for a lead of 5 the opponent is saved with 30 + 8 - 5
    // = 33, and the player ends with 38.
    int points = 1;
    for (const auto& word : game().WordFinder.GetWordsByPosition(last)) points += word.Text.size();

    // Only that tile: of two with the same letter, a restored hand would keep neither.
    std::u16string hand(game().Setup.LetterHandSize, u'\0');
    hand[0] = tile(0).GetLetter();

    // Copied while the board is still there: after back(), game() would find no window and throw.
    const auto level = game().LevelConfig().VexaData;
    const game::GameMode mode = game().Setup.GameMode;
    const bool isOfAnEvent = app::EventsCoreWrapper::IsEventsCoreGameMode(mode);
    back();
    waitForScreen(mode == game::GameMode::BookStory ? "events_bookstory" : isOfAnEvent ? "ge_screen" : "main_screen");
    auto& games = service<game::SaveDataManager>().GamesInProgress;
    // An event's game comes first, then today's puzzle if one is saved for this level and date,
    // then the default game.
    game::GameInstanceData* todays = games.DailyChallenge.Get(level, date().Date());
    game::GameInstanceData& saved = isOfAnEvent
                                        ? *games.EventsCore.Get(level, service<app::EventsCoreWrapper>().CurrentEvent())
                                    : todays ? *todays
                                             : games.Default.Data();
    saved.SetOpenedPositions(filled);
    saved.UserHand = extensions::ToUtf8(hand);
    saved.UserScore = Score;
    saved.OpponentScore = Score + points - lead;
    games.Save();
    if (!isOfAnEvent) return todays ? startTodaysPuzzle() : startGame();
    service<game::GameController>().RequestGameStart(mode, screen(), level, true);
    waitForTurn();
}

void BoardPlayer::startTodaysPuzzle() {
    service<daily::DailyChallengeController>().RequestLevelStart(date().Date(), daily::PlayClickSource::banner);
    waitForTurn();
}

session::GameInstanceDependencies& BoardPlayer::session() const {
    auto* view = find<session::GameWindowView>();
    if (!view) throw std::logic_error("No board is shown, but " + screen());
    return view->Dependencies();
}

game::GameInstance& BoardPlayer::game() const {
    return *session().GameInstance;
}

BoardPlayer::Tile& BoardPlayer::tile(int index) const {
    return *session().UserLetterHandBehaviour->Letters()[index];
}

engine::Vec2 BoardPlayer::middleOf(GridPosition cell) const {
    return Spot(session().GridView->GetLetterSlot(cell));
}

std::optional<BoardPlayer::GridPosition> BoardPlayer::cellFor(const Tile& tile, bool isRight) const {
    // The first match in the slots' order wins. Comparing with isRight turns the test round: for a
    // tile A and free cells that want B and A, true gives the second cell and false the first.
    for (const auto& slot : session().GridView->LetterSlots())
        if (slot->IsAvailable() && (game().Grid[slot->GridPosition()].CorrectLetter == tile.GetLetter()) == isRight)
            return slot->GridPosition();
    return {};
}

std::vector<engine::Value> BoardPlayer::gameReports() {
    auto reports = Journal::Events("game_handled_exception");
    std::erase_if(reports, [](const engine::Value& report) { return report.at("module").asString() != "game"; });
    return reports;
}

int BoardPlayer::hints() const {
    return service<game::SaveDataManager>().ConsumableItems.Hints();
}

bool BoardPlayer::isMyTurn() const {
    // The order matters: session() throws without a board, so the screen and the window are asked
    // for first.
    return screen() == "game_screen" && find<session::GameWindowView>() && session().GameStateMonitor.IsStable() &&
           session().ViewComponents->SubmitButton->Interactable() && !session().ButtonsContainer->IsLocked();
}

bool BoardPlayer::isGameOver() const {
    // Its advertisement is over; it may be a popup over it that has the input.
    return (find<session::WinScreenView>() || find<daily::DailyChallengeGameResultScreen>()) &&
           !find<platform::standin::Advertisement>() && service<ui::WindowsManager>().GetTop()->IsSubscribed();
}

bool BoardPlayer::waitForTurn() {
    const auto isOver = [&] {
        closeAdvertisement();
        return (isMyTurn() || isGameOver()) && !find<platform::standin::Advertisement>();
    };
    // A turn counts only if it is still there after a pause of 0.4 seconds, so a moment in which
    // the board answers between two steps isn't taken for one. If it is gone by then, the wait
    // begins anew with the full 60 seconds.
    do {
        waitUntil("the player's turn", isOver, LongestTurn);
        wait(Landing);
    } while (!isOver());
    return !isGameOver();
}

void BoardPlayer::closeAdvertisement() {
    const auto* advertisement = find<platform::standin::Advertisement>();
    if (!advertisement) return;
    // By its name: the device doesn't change its language with the game.
    for (const engine::Button* button : advertisement->object().allInChildren<engine::Button>())
        if (button->object().name() == "Close" && button->isInteractable()) return tap(button);
}

void BoardPlayer::place(Tile& tile, GridPosition cell) {
    // An error may end the game meanwhile, and the tile with it.
    const auto waitWithTile = [this, held = engine::Ref(&tile)](float seconds) {
        wait(seconds);
        if (held) return;
        throw std::runtime_error(fmt::format("The game ended under the tile: {}", fmt::join(texts(), " | ")));
    };
    const engine::Vec2 to = middleOf(cell);
    press(tile);
    moveTo(to, 0, 8);
    // The finger is moved by what the tile still lacks: with the cell at (300, 500) and the tile
    // at (300, 560), by (0, -60). The tile gets a moment to follow before each look, and the later
    // looks correct what is left.
    for (int look = 0; look < 3; ++look) {
        waitWithTile(0.05f);
        moveBy(to - Spot(tile), 0, 2);
    }
    release();
    waitWithTile(Landing);
    if (!tile.CurrentSlot() || tile.CurrentSlot()->GridPosition() != cell)
        throw std::runtime_error("The tile didn't land in " + cell.ToString());
}

int BoardPlayer::placeRightTiles(int count) {
    int placed = 0;
    for (const auto& tile : session().UserLetterHandBehaviour->Letters()) {
        if (placed == count || !tile->GetLetter() || tile->CurrentSlot()) continue;
        // Asked anew after the tile before has landed, so two equal letters go to two cells. A
        // tile without such a cell isn't counted, so the result may be below count.
        if (const auto cell = cellFor(*tile)) place(*tile, *cell), ++placed;
    }
    return placed;
}

void BoardPlayer::submit() {
    tap(session().ViewComponents->SubmitButton);
}

void BoardPlayer::playToEnd(int tilesPerTurn) {
    constexpr int MoreThanAnyGameHas = 200;
    for (int turn = 0; waitForTurn(); ++turn) {
        if (turn == MoreThanAnyGameHas) throw std::runtime_error("The game doesn't end");
        placeRightTiles(tilesPerTurn);
        submit();
    }
}

void BoardPlayer::followPointer() {
    const auto hand = [&] { return find<session::TutorialPointerController>(); };
    const auto alpha = [&] { return hand() ? hand()->get<engine::CanvasGroup>()->alpha() : 0.f; };
    // From the moment it appears until it fades, or for longer than any drag that it shows.
    float before = alpha();
    // Each look compares the alpha with that of the look before: 0.2 and then 0.5 is a hand that
    // appears, 1 and then 0.8 one that fades and is left alone. Without a hand the alpha is 0.
    waitUntil(
        "the tutorial's hand", [&] { return std::exchange(before, alpha()) < alpha() || alpha() == 1; }, LongestTurn);
    const engine::Vec2 from = Spot(hand());
    waitUntil("the tutorial's hand", [&] { return alpha() == 1; });
    // A hand that is still there after two seconds shows a tap; one that fades sooner shows a
    // drag, and by then it stands at the drag's end.
    if (!waitAtMost(2, [&] { return alpha() < 0.5f; })) return tap(from);

    for (const auto& tile : session().UserLetterHandBehaviour->Letters())
        if (tile->rect().containsWorldPoint(from)) return drag(from, hand()), wait(Landing);
    // It was under way already.
    followPointer();
}
