/*
 * Follows a new player from the consent question through the splash and the lesson to the end of
 * the first game, and in a second leg looks at the two lessons about hints. The first leg starts
 * with nothing skipped; the second gets past the first level and marks the hint lesson as not yet
 * seen.
 */
#include "Tour.h"
#include "game_data/saves/SaveDataManager.h"
#include "platform/standin/Sheet.h"
#include "screens/session/GameInstanceDependencies.h"
#include "screens/session/hints/HintsBehaviour.h"
#include "screens/session/tutorial/GameplayTutorial.h"

using namespace quillora;

namespace {

const Leg firstStart("first_start", [](Tour& tour) {
    tour.setFact("consent", "ask");
    tour.start();
    tour.waitUntil("the question", [&] { return tour.find<platform::standin::Sheet>(); });
    tour.look("consent");
    tour.answerSheet();
    tour.waitForScreen("splash_window");
    tour.look("splash", 0.5f);

    const auto isTeaching = [&] {
        // The lesson may not exist yet, or no longer, and both count as not teaching.
        const auto* lesson = tour.find<session::GameplayTutorial>();
        return lesson && lesson->IsShown();
    };
    tour.waitUntil("the lesson", isTeaching, 20);
    // The number of steps isn't fixed: the pointer is followed until the lesson is gone, and the
    // half second lets it move on before it's asked again.
    for (int step = 1; isTeaching(); ++step) {
        tour.look(fmt::format("lesson_{}", step), 1.5f);
        tour.followPointer();
        tour.wait(0.5f);
    }
    tour.waitForTurn();
    tour.look("alone");
    tour.playToEnd();
    tour.look("end", 3);
});

const Leg hintLessons("hint_lessons", [](Tour& tour) {
    tour.startPastFirstLevel();
    auto& progress = tour.service<game::SaveDataManager>().TutorialProgress;
    // Must come before the game starts, so that the game finds the lesson still to be given.
    progress.SetHintButtonTutorialCompleted(false);
    tour.startGame();
    tour.waitForText(tour.text("game_screen_tutorial_hint_button"), 60);
    tour.look("button");
    tour.tap(engine::Vec2{1, 1});
    tour.wait(1);

    // For somebody who has found the button before it was pointed out.
    progress.SetHintButtonTutorialCompleted(false);
    tour.tap(tour.session().HintsBehaviour);
    tour.waitForText(tour.text("game_screen_tutorial_hint_move"));
    tour.look("move");
});

}  // namespace
