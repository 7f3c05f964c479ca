/*
 * Shows a scored turn as coroutine steps: the deck bonus, the player's letters, the completed
 * words, the opponent's letters, the ending. Each Execute awaits what the next step must not
 * overtake and starts the rest on the shared dependencies, so a score count can go on after its
 * command has ended. Apart from the ending, the steps bring their points to the scoreboard through
 * AddScoreForPlayerAnimated. The scores come from the results or the setup; nothing here judges a
 * letter again.
 */
#include "screens/board/moves/MoveAnimationCommands.h"

#include "core/extensions/Unicode.h"
#include "screens/board/BoardDependencies.h"
#include "screens/board/grid/GridCellView.h"
#include "screens/board/grid/GridView.h"
#include "screens/board/moves/GameInstanceAnimations.h"
#include "screens/board/moves/OpponentView.h"
#include "screens/board/score/ScoreboardView.h"
#include "screens/board/tiles/LetterText.h"
#include "screens/board/tiles/UserLetterHandBehaviour.h"
#include "shell/services/SoundManager.h"
#include "shell/services/VibrationManager.h"

namespace quillora::board {

using engine::Ref;
using engine::Routine;
using engine::RoutineHandle;
using engine::tweenSeconds;
using game::MoveResult;
using game::PlayerType;

namespace {

// A free function with parameters by value, so the coroutine's frame holds what it needs and never
// points back at a command. The score is added at the start, and the 0.9 seconds hold up only
// those who await the handle. A score of 0 ends before both, so a step without points costs no
// pause.
Routine CountScore(Ref<ScoreboardView> scoreboard, PlayerType player, int score) {
    constexpr float CountingSeconds = 0.9f;
    if (score == 0) co_return;
    scoreboard->AddScore(player, score);
    co_await tweenSeconds(CountingSeconds);
}

}  // namespace

// False for an empty list, and for words whose score is 0 or less.
bool HasCompletedWords(const std::vector<MoveResult>& results) {
    return std::ranges::any_of(results, [](const MoveResult& result) { return result.WordsScore() > 0; });
}

// Started on the dependencies and not on the command, so a caller may drop the handle and the
// counting still runs on.
RoutineHandle MoveAnimationCommand::AddScoreForPlayerAnimated(PlayerType player, int score) const {
    return _dependencies->Start(CountScore(_dependencies->ScoreboardView, player, score));
}

// Dereferenced without a check: the position must be that of a letter cell in the grid.
GridCellView& MoveAnimationCommand::CellAt(game::GridPosition position) const {
    return *Ref<GridCellView>(_dependencies->GridView->GetCellView(position));
}

// The letter is read from the level and not from the move, so call this only for cells that are
// now solved. The level must have a cell at the position.
void MoveAnimationCommand::FillCell(game::GridPosition position) const {
    GridCellView& cell = CellAt(position);
    cell.ApplyFilledState(extensions::ToUtf8(_dependencies->GameInstance->LevelConfig().GetCell(position)->Letter),
                          false);
}

// Without a bonus it ends before the animation is touched, and the turn goes straight on to the
// letters.
Routine DeckBonusAnimationCommand::Execute() const {
    const int bonus = GetDeckBonus(_results, _dependencies->GameInstance->Setup);
    if (bonus == 0) co_return;
    // A copy of the command, as the animation may outlive this one.
    std::function<void()> addBonus = [command = *this, bonus] {
        // The callback may come when the dependencies are gone; then no points are counted. The
        // handle is dropped, so the deck bonus doesn't wait for the counting.
        if (command._dependencies) command.AddScoreForPlayerAnimated(PlayerType::User, bonus);
    };
    Routine shown = _dependencies->Animations->DeckBonusAnimation().ShowDeckBonusAnimations(bonus, std::move(addBonus));
    co_await std::move(shown);
}

// Sound and highlights come at 0 s, the tiles settle at 0.6 s and the counting starts at 1 s. If a
// word was completed, the routine ends there and the words follow at once; otherwise it waits for
// the counting and ends at about 1.9 s, or at 1 s if the total is 0.
Routine UserSeparatedLettersMoveAnimationCommand::Execute() const {
    constexpr float TileDelay = 0.6f, ScoreDelay = 1;
    if (_results.empty()) co_return;

    int total = 0;
    for (const MoveResult& result : _results) {
        // Summed so that the scoreboard counts once for the whole hand: cell scores of 3, 2 and -1
        // make one count of 4.
        total += result.CellScore;
        if (auto* highlight = _dependencies->Animations->GridHighlightController())
            highlight->HighlightCells({&CellAt(result.Move.Position)}, result.CellScore);
    }
    // One right letter is enough for the sound of success. The negative one plays only when the
    // whole hand was wrong.
    if (std::ranges::any_of(_results, &MoveResult::IsRight)) {
        _dependencies->SoundManager->PlayLetterSuccess();
        _dependencies->VibrationManager->Vibrate(shell::VibrationType::Success);
    } else {
        _dependencies->SoundManager->PlayLetterNegative();
        _dependencies->VibrationManager->Vibrate(shell::VibrationType::Failure);
    }

    co_await tweenSeconds(TileDelay);
    for (const MoveResult& result : _results) SettleTile(result);
    // ScoreDelay is measured from the start of the step, so 1 - 0.6 = 0.4 seconds are left to
    // wait.
    co_await tweenSeconds(ScoreDelay - TileDelay);

    const RoutineHandle counting = AddScoreForPlayerAnimated(PlayerType::User, total);
    if (!HasCompletedWords(_results)) co_await counting;  // else it counts while the words play
}

// Asks the slot for its tile once, before the tile is sent back, and keeps the pointer for the
// last line. A slot may be empty; a right letter still fills its cell then. A wrong tile keeps its
// letter for another try, while a right one is emptied, since its letter now stands in the grid.
void UserSeparatedLettersMoveAnimationCommand::SettleTile(const MoveResult& result) const {
    DraggableLetter* tile = _dependencies->GridView->GetLetterSlot(result.Move.Position)->CurrentLetter();
    if (tile)
        tile->ReturnToHandContainer(result.IsRight() ? HandReturnAnimationType::Fade : HandReturnAnimationType::Fly);
    if (!result.IsRight()) return;
    FillCell(result.Move.Position);
    if (tile) tile->SetLetter(0, false);
}

// Each word has 0.8 seconds to itself before its points start to count. As a count takes 0.9, it
// runs on into the next word: with two words the counts start at about 0.8 and 1.6 s, and the
// routine ends at about 2.5 s. Without a word that scores it ends at once.
Routine UserLettersInWordAnimationCommand::Execute() const {
    constexpr float SecondsPerWord = 0.8f;

    std::vector<game::WordScore> words;
    for (const MoveResult& result : _results)
        for (const game::WordScore& word : result.Words)
            if (result.WordsScore() > 0 && word.Score > 0 && !word.Word.Text.empty()) words.push_back(word);
    // Stable, so words of equal length keep the order of the results.
    std::ranges::stable_sort(words, {}, [](const game::WordScore& word) { return word.Word.Text.size(); });

    std::vector<RoutineHandle> countings;
    for (const game::WordScore& word : words) {
        // Compared by address, so an equal word earlier in the list isn't taken for the last. The
        // list must not change during the loop.
        ShowWord(word, &word == &words.back());
        // The number of counts started so far is the index of this word, 0 for the first.
        _dependencies->SoundManager->PlayWordSuccess(countings.size());
        co_await tweenSeconds(SecondsPerWord);
        countings.push_back(AddScoreForPlayerAnimated(PlayerType::User, word.Score));
        co_await engine::nextFrame();
    }
    for (const RoutineHandle& counting : countings) co_await counting;
}

// Runs a wave through the word, each cell 0.03 seconds after the one before. In a word of five
// letters the last cell starts at 0.12 s, and the reactions get a delay of 5 * 0.03 = 0.15 s, one
// step later. Nothing here is awaited; the pace is set by Execute.
void UserLettersInWordAnimationCommand::ShowWord(const game::WordScore& word, bool isLast) const {
    constexpr float SecondsPerLetter = 0.03f;
    const GameInstanceAnimations& animations = *_dependencies->Animations;

    std::vector<Ref<GridCellView>> cells;
    for (const game::GridPosition position : word.Word.CellPositions) cells.emplace_back(&CellAt(position));
    if (auto* highlight = animations.GridHighlightController()) highlight->HighlightCells(cells, word.Score);
    for (std::size_t i = 0; i < cells.size(); ++i) cells[i]->AnimateWordCompleted(i * SecondsPerLetter);

    IReactionController* reactions = animations.ReactionController();
    if (!reactions) return;
    const float delay = cells.size() * SecondsPerLetter;
    _dependencies->Start(reactions->TryShowWordReactionRoutine(extensions::ToUtf8(word.Word.Text), delay));
    if (isLast) _dependencies->Start(reactions->TryShowLastWordReactionRoutine(delay));
}

// With no results the flight is skipped, but the score change is still counted and awaited.
Routine OpponentMoveAnimationCommand::Execute() const {
    if (!_results.empty()) {
        std::vector<OpponentMoveAnimationData> flights;
        for (const MoveResult& result : _results)
            flights.push_back(
                {&CellAt(result.Move.Position).rect(), LetterText(result.Move.Letter, *_dependencies->GameInstance)});
        // The callback reads the results through `this`, which is why the command has to live
        // until the flight is over. It runs as the tiles begin to fade, so the letters are already
        // in the cells when they vanish.
        Routine flying = _dependencies->OpponentView->ProcessMoveCoroutine(std::move(flights), [this] {
            for (const MoveResult& result : _results) {
                FillCell(result.Move.Position);
                CellAt(result.Move.Position).SetIsLastMove(true);
            }
        });
        co_await std::move(flying);
    }
    const RoutineHandle counting = AddScoreForPlayerAnimated(PlayerType::Opponent, _scoreDelta);
    co_await counting;
}

// The win screen is asked for after the animation, or right after the sound on a board that has
// none.
Routine ShowGameEndingAnimationCommand::Execute() const {
    _dependencies->SoundManager->PlayLevelComplete();
    if (auto* ending = _dependencies->Animations->GameEndingAnimation()) co_await ending->Animate();
    _dependencies->InvokeWinScreen();
}

}  // namespace quillora::board
