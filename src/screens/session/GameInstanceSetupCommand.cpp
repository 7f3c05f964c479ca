/*
 * Brings a game to the point where its input can start: components are initialised, layouts built,
 * the grid's slots made, and then either the saved state is restored or the user's hand is filled.
 * `Execute` goes through this in order and stops with false when restoring throws. `LayOutAgain`
 * reuses the layout step for a running game and carries the slots' state over the rebuild itself.
 * Both work on the game and the views in the shared dependencies.
 */
#include "screens/session/GameInstanceSetupCommand.h"

#include "core/screen/ScreenUtils.h"
#include "game/flow/EntryData.h"
#include "game_data/games/GameInstanceSavers.h"
#include "screens/board/clues/HintsEnlarger.h"
#include "screens/board/grid/GridCellView.h"
#include "screens/board/grid/GridView.h"
#include "screens/board/layout/GameScreenLayoutBuilder.h"
#include "screens/board/layout/GameScreenLayouts.h"
#include "screens/board/moves/GameInstanceAnimations.h"
#include "screens/board/score/ScoreboardView.h"
#include "screens/board/styles/GameWindowStyleController.h"
#include "screens/board/tiles/DraggableLetter.h"
#include "screens/board/tiles/LetterSlot.h"
#include "screens/board/tiles/UserLetterHandBehaviour.h"
#include "screens/board/zoom/ZoomBehaviour.h"
#include "screens/session/GameInstanceBehaviour.h"
#include "screens/session/GameInstanceDependencies.h"
#include "screens/session/GameInstanceViewComponents.h"
#include "screens/session/GameWindowTitle.h"
#include "screens/session/ads/GsInterBehaviour.h"
#include "screens/session/hints/HintsBehaviour.h"
#include "screens/session/reactions/ReactionController.h"
#include "screens/session/swaps/SwapBehaviour.h"
#include "screens/session/turns/SubmitButton.h"
#include "screens/session/tutorial/TutorialViewController.h"
#include "shell/ads/DudurazarAdsManager.h"
#include "ui/framework/layout/SafeAreaContent.h"

namespace quillora::session {

namespace {

using game::GridPosition;
using game::PlayerType;

// Multiplayer is asked before the style: a multiplayer game in Sand still gets the Multiplayer
// layout. A style without a case of its own takes Default.
board::GameScreenLayoutType GetLayoutType(const game::GameInstanceSetup& setup) {
    using enum board::GameScreenLayoutType;
    if (setup.GameMode == game::GameMode::Multiplayer) return Multiplayer;
    switch (setup.Style) {
        case game::GameWindowStyle::ClassicBlue:
            return ClassicBlue;
        case game::GameWindowStyle::Blue:
            return Blue;
        case game::GameWindowStyle::Sand:
            return Sand;
        default:
            return Default;
    }
}

}  // namespace

bool GameInstanceSetupCommand::Execute() {
    const game::GameInstanceSetup& setup = _dependencies.GameInstance->Setup;
    Init();
    _dependencies.HintsBehaviour->Initialize(_dependencies);
    _dependencies.SwapBehaviour->Initialize(_dependencies);
    UpdateLayouts();
    SetupGame();
    // The slots and layouts are ready by now, which restoring needs: it puts tiles back into
    // slots.
    if (!setup.EntryData || !setup.EntryData->HasEntryData)
        _dependencies.UserLetterHandBehaviour->UpdateUserHand(true);
    else if (!TryLoadGame(*setup.EntryData))
        return false;
    // A multiplayer opponent's hand isn't refilled here; it comes with the saved data, in
    // `LoadLetterHands`.
    if (!_dependencies.IsMultiplayer())
        _dependencies.UserLetterHandBehaviour->TryRefillEmptyLetterInHand(PlayerType::Opponent);
    _dependencies.TutorialBehaviour.SetupTutorial();
    _dependencies.StyleController->ApplyStyle(setup.Style);
    _dependencies.InputStateMachine.Start();
    // Comes last: a load that failed has returned above, so a half-restored game isn't written
    // over the stored one.
    _dependencies.GameInstanceSaver->Save();
    return true;
}

void GameInstanceSetupCommand::Init() {
    _dependencies.ViewComponents->Title->Initialize(_dependencies);
    _dependencies.ScoreboardView->Initialize(_dependencies);
    _dependencies.ViewComponents->SubmitButton->Initialize(_dependencies);
    _dependencies.GridView->Initialize(_dependencies);
    _dependencies.GsInterBehaviour->Initialize(_dependencies);
    _dependencies.ZoomBehaviour->Initialize(_dependencies);
    _dependencies.Animations->Initialize(_dependencies);
    // The cast is to a reference, so a reaction controller of another type throws `std::bad_cast`
    // here instead of going on uninitialised.
    dynamic_cast<ReactionController&>(*_dependencies.Animations->ReactionController()).Initialize(_dependencies);
    _parts.HintsEnlarger->Initialize(_dependencies);
    _dependencies.UserLetterHandBehaviour->Init(_dependencies);
}

// One layout is built from the board's size, the layout type and the size of the hand. All three
// containers are rebuilt from that same object, and the game keeps it too, so that they agree. The
// grid and the zoom follow once the containers have their new shape.
void GameInstanceSetupCommand::UpdateLayouts() {
    game::GameInstance& game = *_dependencies.GameInstance;
    _dependencies.SafeArea->Apply();
    const auto layout =
        _parts.LayoutBuilder->Build(game.LevelConfig().Size, GetLayoutType(game.Setup), game.Setup.LetterHandSize);
    _parts.StaticCanvasLayout->Rebuild(*layout);
    _parts.DynamicCanvasLayout->Rebuild(*layout);
    _parts.SwapPopupContainerLayout->Rebuild(*layout);
    game.GameScreenLayoutData = layout;

    // The container is measured after the rebuilds above, so that the banner gets its place in the
    // new layout. Tablets skip this.
    if (!core::ScreenUtils::IsTablet())
        _dependencies.AdsManager->SetBannerNormalizedRect(platform::AdsManager::GetNativeAdPos(*_parts.BannerContainer),
                                                          false);
    _dependencies.GameInstanceBehaviour->UpdateBannerState();
    _dependencies.GridView->UpdateLayout();
    _dependencies.ZoomBehaviour->UpdateLayout();
}

// The slots are rebuilt on the way, so what they hold is noted first and put back at the end. A
// tile lying at some position goes to the hand at once, without an animation, and then into the
// new slot at that same position.
void GameInstanceSetupCommand::LayOutAgain() {
    struct Cell {
        GridPosition Position;
        board::DraggableLetter* Tile;
        bool IsEnabled, IsHint;  // by a lesson, or a hint
    };
    std::vector<Cell> cells;
    // Noted before the next loop sends the tiles to the hand, while the slots still hold them.
    for (const auto& slot : _dependencies.GridView->LetterSlots())
        cells.push_back({slot->GridPosition(), slot->CurrentLetter(), slot->IsEnabled, slot->CellView().IsHint()});
    for (const auto& tile : _dependencies.UserLetterHandBehaviour->Letters())
        tile->ReturnToHandContainer(board::HandReturnAnimationType::Immediate);
    // The zoom is undone first, so that the layouts are rebuilt around an unzoomed board.
    if (_dependencies.ZoomBehaviour->CurrentZoom() > 1) _dependencies.ZoomBehaviour->ResetZoom(false);
    UpdateLayouts();
    if (_dependencies.AdsManager->IsBannerShown()) _dependencies.AdsManager->TryShowBanner();  // in its new place
    _dependencies.GridView->RebuildLetterSlots();
    _dependencies.StyleController->ApplyStyle(_dependencies.GameInstance->Setup.Style);
    // Runs before the loop, so that the enabled flags and hints noted above have the last word.
    _dependencies.GridView->UpdateCellStates();
    for (const Cell& cell : cells) {
        // Looked up by position, because the slots that were noted have been replaced by the
        // rebuild.
        board::LetterSlot& slot = *_dependencies.GridView->GetLetterSlot(cell.Position);
        slot.IsEnabled = cell.IsEnabled;
        if (cell.IsHint) slot.CellView().AppearAsHint(true);
        if (cell.Tile) cell.Tile->PlaceInSlot(slot, false);
    }
    _dependencies.ViewComponents->TutorialController->UpdateLayout();
}

void GameInstanceSetupCommand::SetupGame() {
    _dependencies.ScoreboardView->Setup();
    _dependencies.GridView->RebuildLetterSlots();
    // The opponent of the first player counts as the last to have moved, which gives the first
    // turn to the right side: with User first, this is Opponent. A saved game overwrites it in
    // `TryLoadGame`.
    _dependencies.GameInstance->LastMovePlayer = game::GetOpposite(_dependencies.GameInstance->Setup.FirstMovePlayer);
}

// Nothing is rolled back on failure: what was loaded before the exception stays in the game, so
// the caller has to give up on false.
bool GameInstanceSetupCommand::TryLoadGame(const EntryData& entry) {
    game::GameInstance& game = *_dependencies.GameInstance;
    try {
        // The tutorial goes first, because `LoadPreSubmitLetters` asks it whether a lesson is due.
        // The opened cells and the hand also come before those letters, which depend on the cells'
        // states and the hand's tiles.
        _dependencies.TutorialBehaviour.LoadTutorial();
        LoadScoreboard(entry);
        // Only Unfilled cells become Filled; a cell in another state keeps it, and a position
        // listed twice changes nothing the second time.
        for (const GridPosition cell : entry.OpenedPositions)
            if (game.Grid[cell].State == game::CellState::Unfilled) game.Grid[cell].State = game::CellState::Filled;
        LoadLetterHands(entry);
        LoadPreSubmitLetters(entry);
        game.LastMove = OnTheGrid(entry.LastMove);
        game.LastMovePlayer = entry.LastMovePlayer;
        game.Hints.IsHintActive = entry.IsHintActive;
        return true;
    } catch (const std::exception& error) {
        game::SendGameHandledException({"GameInstanceBehaviour", game::GameHandledExceptionReason::read_exception,
                                        std::string("Error loading saved game: ") + error.what()});
        return false;
    }
}

/// A damaged file may name cells that there aren't.
std::vector<GridPosition> GameInstanceSetupCommand::OnTheGrid(std::vector<GridPosition> cells) const {
    // Works on its own copy, and the cells that remain keep their order.
    std::erase_if(cells, [&](GridPosition cell) { return !_dependencies.GameInstance->Grid.Contains(cell); });
    return cells;
}

void GameInstanceSetupCommand::LoadScoreboard(const EntryData& entry) {
    // Each score is given to the game and to the scoreboard, so that the two show the same number.
    for (const auto& [player, score] :
         {std::pair(PlayerType::User, entry.UserScore), {PlayerType::Opponent, entry.OpponentScore}}) {
        _dependencies.GameInstance->SetScore(player, score);
        _dependencies.ScoreboardView->SetScore(player, score, true);
    }
}

void GameInstanceSetupCommand::LoadLetterHands(const EntryData& entry) {
    game::GameInstance& game = *_dependencies.GameInstance;
    board::UserLetterHandBehaviour& hand = *_dependencies.UserLetterHandBehaviour;
    // With other data the cast gives null, and the opponent's hand is left alone.
    if (const auto* multiplayer = dynamic_cast<const game::MultiplayerGameInstanceEntryData*>(&entry))
        game.SetHandLetters(PlayerType::Opponent, multiplayer->OpponentHand);

    // A hand of nothing but white space, such as a space and a newline, counts as empty. In a
    // multiplayer game where the user moved last, an empty hand only updates its label. Otherwise
    // it is filled as for a new game.
    if (entry.UserHand.find_first_not_of(u" \t\r\n") != std::string::npos) {
        game.SetHandLetters(PlayerType::User, entry.UserHand);
        game.VerifyLettersInHand(PlayerType::User);
        hand.UpdateUserHand(false);
    } else if (_dependencies.IsMultiplayer() && entry.LastMovePlayer == PlayerType::User) {
        hand.UpdateUserHandIsEmptyLabel();
    } else {
        hand.UpdateUserHand(true);
    }
}

void GameInstanceSetupCommand::LoadPreSubmitLetters(const EntryData& entry) {
    // A lesson starts from its beginning, with all tiles in the hand.
    if (_dependencies.TutorialBehaviour.IsLessonDue()) return;
    game::GameInstance& game = *_dependencies.GameInstance;
    auto& record = game.PreSubmitLettersData.LetterPositionsOnGrid;
    // Entry `i` of the saved list belongs to tile `i` of the hand. The loop ends with the shorter
    // list: 7 records and 5 saved positions give 5 rounds.
    for (std::size_t i = 0; i < std::min(record.size(), entry.PreSubmitLetters.size()); ++i) {
        if (!game.Grid.Contains(entry.PreSubmitLetters[i])) continue;  // the tile stays in the hand
        record[i] = entry.PreSubmitLetters[i];
        if (game.Grid[record[i]].State != game::CellState::Unfilled) continue;
        board::DraggableLetter& tile = *_dependencies.UserLetterHandBehaviour->Letters()[i];
        board::LetterSlot* slot = _dependencies.GridView->GetLetterSlot(record[i]);
        // The tile must have a letter and the slot must be free. If two tiles were saved for one
        // cell, the first takes it and the second isn't placed.
        if (slot && !slot->CurrentLetter() && tile.GetLetter()) tile.PlaceInSlot(*slot, false);
    }
}

}  // namespace quillora::session
