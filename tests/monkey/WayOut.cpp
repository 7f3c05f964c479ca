#include "Monkey.h"
#include "platform/standin/Advertisement.h"
#include "screens/board/tiles/DraggableLetter.h"
#include "screens/board/tiles/UserLetterHandBehaviour.h"
#include "screens/session/GameInstanceDependencies.h"
#include "screens/session/swaps/SwapBehaviour.h"
#include "screens/session/tutorial/GameplayTutorial.h"
#include "screens/session/tutorial/HintMoveTutorial.h"
#include "services/LocalServices.h"

using namespace quillora;

namespace {

/// Seconds of the game's time in which no cell is filled, after which the screen counts as dead.
constexpr double DeadAfter = 180;

}  // namespace

void Monkey::finishAGame() {
    bool hasPlayed = false;
    playUntil([&] {
        hasPlayed |= isAtBoard();
        return hasPlayed && isGameOver();
    });
}

void Monkey::playUntil(const std::function<bool()>& isThere) {
    const auto now = [] { return engine::app().clock().realTime(); };
    double lastProgress = now();
    for (int openCells = 0; !isThere();) {
        if (isAtBoard() && std::exchange(openCells, game().OpenedCellsLeft()) != game().OpenedCellsLeft())
            lastProgress = now();
        if (now() - lastProgress > DeadAfter)
            throw std::runtime_error(fmt::format("The screen \"{}\" is dead: {}", screen(), fmt::join(texts(), " | ")));
        takeNextStep();
        engine::app().stepFor(0.5f, 1.f / 15);
        wait(1.f / 60);
    }
}

void Monkey::takeNextStep() {
    letGo();
    if (engine::app().isPaused()) return comeBack();
    if (answerSheet()) return;
    if (find<platform::standin::Advertisement>()) return closeAdvertisement();

    const std::string top = screen();
    if (top.empty() || top == "splash_window") return;
    if (top == "no_connection") return startWithSoundServices();
    if (top == "game_screen") return playTurn();
    if (top == "main_screen") return void(tapIfThere(findPicture("kit/key")));
    if (isGameOver() && tapIfThere(findPicture("kit/key"))) return;
    // The back key doesn't lead out of every screen, but then some button must.
    oneIn(2) ? pressBack() : tapButton();
}

/// Once a catalog names newer levels than the shipped ones, none can be played while their hosts fail.
void Monkey::startWithSoundServices() {
    quit();
    _hasServices = true;
    setServices(Services::Up);
    services().heal();
    setOnline(true);
    start();
    wait(3);
}

void Monkey::playTurn() {
    if (!isAtBoard()) return;
    if (const auto* lesson = find<session::GameplayTutorial>(); lesson && lesson->IsShown()) return followPointer();
    if (session().SwapBehaviour->IsSwapPopupShown()) return void(tapIfThere(findPicture("kit/icons/close")));
    if (const auto* hint = find<session::HintMoveTutorial>(); hint && hint->IsShown()) return dragTileToItsCell();
    // A friend may never answer, and without a network no move is sent.
    if (session().IsMultiplayer() && oneIn(20)) return pressBack();
    if (!isMyTurn()) return tap(engine::Vec2{1, 1});  // advice waits for a touch
    for (int tries = 0; tries < WholeHand && isAtBoard(); ++tries) dragTileToItsCell();
    wait(0.3f);
    if (isAtBoard()) submit();
}

bool Monkey::tapIfThere(const engine::Graphic* target) {
    if (!target || !sight::isReachable(*target)) return false;
    tap(target);
    return true;
}
