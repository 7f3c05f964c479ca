/*
 * Leads the player through two words and the submit button, with the rest of the board closed.
 * Teach is the main routine: it awaits TeachWord for each word, then TeachSubmit, while
 * ChangeTooltip runs beside it. AllowOnlyTile and AllowOnlyCell narrow what can be touched, and
 * RestoreBoard undoes that a moment after hiding. The lesson ends early, and the game goes on,
 * when the hand has no tile for a word.
 */
#include "screens/session/tutorial/GameplayTutorial.h"

#include "core/di/ProjectContext.h"
#include "core/extensions/Delays.h"
#include "core/extensions/Unicode.h"
#include "core/extensions/UpperCase.h"
#include "game/model/analytics/GameHandledException.h"
#include "localization/ILocalizationController.h"
#include "screens/board/grid/GridCellView.h"
#include "screens/board/grid/GridView.h"
#include "screens/board/tiles/DraggableLetter.h"
#include "screens/board/tiles/LetterSlot.h"
#include "screens/session/GameInstanceBehaviour.h"
#include "screens/session/GameInstanceDependencies.h"
#include "screens/session/GameInstanceViewComponents.h"
#include "screens/session/turns/BaseGameplayController.h"
#include "screens/session/turns/SubmitButton.h"
#include "shell/ads/TutorialBannerHider.h"
#include "shell/tutorial/TutorialSettings.h"

namespace quillora::session {

namespace {

using game::GridPosition;

// The screen's number fills the place: "2" gives game_screen_tutorial_step_1_1_2.
constexpr char TooltipTextKeyFormat[] = "game_screen_tutorial_step_1_1_{0}";
// In seconds.
constexpr float BetweenTooltips = 0.4f, AfterPlacing = 0.1f, BetweenWords = 0.2f;

}  // namespace

void GameplayTutorial::InitInternal() {
    _handHighlightCornerRadius.Initialize(Dependencies());
    _wordHighlightCornerRadius.Initialize(Dependencies());
    _handHighlightMargin.Initialize(Dependencies());
}

engine::Routine GameplayTutorial::Teach() {
    // Declared first, so it is destroyed last: the hold on the controls ends before the tutorial
    // hides.
    const auto shown = HideAtEnd();
    const auto controls = Dependencies().GameInstanceBehaviour->HoldControls();
    co_await Dependencies().ResetZoom();
    // Zero stands for no cell here, so the grid is closed until a word opens its gap.
    AllowOnlyCell(GridPosition::Zero);
    TutorialBlackoutController& blackout = Visual().BlackoutController();
    blackout.ShowBlackout();
    const int handShape = blackout.AddShape([this] {
        return TutorialShapeSetup{GetHandHighlight().Inset(_handHighlightMargin.Data()),
                                  _handHighlightCornerRadius.Data()};
    });

    const shell::TutorialSettings& script = *Dependencies().TutorialSettings;
    bool isTaught = FindTile(script.FirstWordTutorialSettings);
    if (isTaught) co_await TeachWord("1", TutorialTooltipType::GameplayStep1, &script.FirstWordTutorialSettings);
    // Looked up only after the first word, because the hand has changed. If both words need an A
    // and the hand had one, that tile now lies in a slot and the lesson ends here.
    isTaught = isTaught && FindTile(script.SecondWordTutorialSettings);
    if (isTaught) co_await TeachWord("2", TutorialTooltipType::GameplayStep2, &script.SecondWordTutorialSettings);

    AllowOnlyCell(GridPosition::Zero);
    blackout.RemoveShape(handShape);
    if (!isTaught) {
        game::SendGameHandledException({"GameplayTutorial", game::GameHandledExceptionReason::invalid_value,
                                        std::string("Letter for tutorial not found")});
        // Leaving destroys the guard from HideAtEnd, which hides the tutorial and so gives the
        // board back.
        co_return;  // the player goes on without the lesson
    }
    blackout.HideBlackout();
    co_await engine::seconds(BetweenTooltips);
    co_await TeachSubmit();
}

// The text is taken by value, so the routine owns its copy across the waits. The word is only
// pointed to, and the lambdas below keep the pointer, so the settings must outlive the lesson.
engine::Routine GameplayTutorial::TeachWord(std::string screen, TutorialTooltipType tooltip,
                                            const shell::WordTutorialSettings* word) {
    SendDisplay(screen);
    const int wordShape = Visual().BlackoutController().AddShape([this, word] {
        return TutorialShapeSetup{Layout().GetRectForGridPositions(word->HighlightedWord()),
                                  _wordHighlightCornerRadius.Data()};
    });
    // Not tested for null: Teach has just found this tile, and nothing is awaited in between.
    board::DraggableLetter* tile = FindTile(*word);
    // Runs beside the lesson, so the tile can be dragged while the tooltip changes. The handle is
    // kept for HideInternal, which must stop it before it shows a tooltip on a closed lesson.
    _tooltipChange = start(ChangeTooltip([this, word] { return Layout().GetCellRectOnLayout(word->TooltipPosition()); },
                                         tooltip, GetTooltipText(screen, *tile, *word)));

    AllowOnlyTile(tile);
    AllowOnlyCell(word->TargetLetterPosition());
    Visual().PointerController().ShowDrag(
        [this, tile] { return Layout().UserHandLetterRects.at(tile->DeckIndex()); },
        [this, word] { return Layout().GetCellRectOnLayout(word->TargetLetterPosition()); },
        [tile] { return tile->DragHandler().IsDragging(); });
    // A span of just this tile: with deck index 3 it is the fourth of the hand. This needs the
    // hand to be in deck order.
    co_await WaitForPlayerMove(false, Hand().subspan(tile->DeckIndex(), 1));
    SendAction(screen);
    co_await engine::seconds(AfterPlacing);

    Visual().PointerController().Hide();
    // Can't overtake ChangeTooltip: that shows the text after 0.4 s, while the wait above takes at
    // least 0.4 s and AfterPlacing adds 0.1 s.
    Visual().Tooltip().Hide();
    // Between the words no tile can be taken.
    AllowOnlyTile(nullptr);
    Visual().BlackoutController().RemoveShape(wordShape);
    co_await engine::seconds(BetweenWords);
}

engine::Routine GameplayTutorial::TeachSubmit() {
    const auto button = [this] { return Layout().SubmitButtonRect; };
    Visual().Tooltip().Show(button, TutorialTooltipType::GameplayStep5);
    Visual().PointerController().ShowTap(button);
    SendDisplay("3");

    // Teach still holds the controls, so the button is switched on by itself.
    Dependencies().ViewComponents->SubmitButton->SetInteractable(true);
    // Not for the click: one with two fingers on the screen submits nothing.
    co_await engine::until([this] { return Dependencies().GameplayController().IsMoveInProgress(); });
    SendAction("3");
}

engine::Routine GameplayTutorial::ChangeTooltip(TutorialTooltip::Place target, TutorialTooltipType type,
                                                std::string text) {
    Visual().Tooltip().Hide();
    co_await engine::seconds(BetweenTooltips);
    Visual().Tooltip().Show(target, type, text);
}

void GameplayTutorial::HideInternal() {
    // Both routines stop before the visuals are hidden, or a later step could bring them up again.
    _lesson.stop();
    _tooltipChange.stop();
    Visual().Tooltip().Hide();
    Visual().BlackoutController().HideBlackout();
    Visual().PointerController().Hide();
    // The tiles stay held and the cells closed until this delayed call, which comes 0.3 s later.
    extensions::InvokeAction(*this, [this] { RestoreBoard(); }, RestoreDelay, true);
}

board::DraggableLetter* GameplayTutorial::FindTile(const shell::WordTutorialSettings& word) const {
    const game::GridData& grid = Dependencies().GameInstance->Grid;
    const GridPosition gap = word.TargetLetterPosition();
    // Contains has to come first, since the grid is indexed right after it. A gap that is already
    // filled gives no tile either.
    if (!grid.Contains(gap) || grid[gap].State != game::CellState::Unfilled) return nullptr;
    for (const auto& tile : Hand())
        if (tile->GetLetter() == grid[gap].CorrectLetter && !tile->CurrentSlot()) return tile.get();
    return nullptr;
}

std::string GameplayTutorial::GetTooltipText(const std::string& screen, const board::DraggableLetter& tile,
                                             const shell::WordTutorialSettings& word) const {
    const game::GameInstance& game = *Dependencies().GameInstance;
    std::u16string letters;
    // Positions count from 1, so a highlight may reach into row or column 0, which has no letters:
    // of (0,1), (1,1) and (2,1) the first is skipped before the grid is indexed. The upper bounds
    // aren't tested, so the script must keep within them.
    for (const GridPosition cell : word.HighlightedWord())
        if (cell.X > 0 && cell.Y > 0 && game.Grid[cell].CorrectLetter) letters += game.Grid[cell].CorrectLetter;
    const auto upper = [&](const auto& text) {
        return extensions::ToUpper(extensions::ToUtf8(text), game.Setup.Locale);
    };
    const auto texts = core::ProjectContext::GetInstance<localization::ILocalizationController>();
    // The translated text gets the tile's letter as argument 0 and the word's letters as argument
    // 1, both in the upper case of the game's language.
    return fmt::format(fmt::runtime(texts->GetValueByKey(fmt::format(TooltipTextKeyFormat, screen))),
                       upper(tile.GetLetter()), upper(letters));
}

void GameplayTutorial::AllowOnlyTile(const board::DraggableLetter* allowed) {
    // The old holds go first, or the tile allowed now would still be held from the step before.
    // With null no tile matches and the whole hand rests.
    _restingTiles.clear();
    for (const auto& tile : Hand()) {
        const bool isAllowed = tile == allowed;
        if (!isAllowed) _restingTiles.push_back(tile->DragHandler().Hold());
        tile->SetTutorialLayer(isAllowed);
        tile->SetInteractable(isAllowed);
    }
}

void GameplayTutorial::AllowOnlyCell(GridPosition allowed) {
    for (const auto& slot : Dependencies().GridView->LetterSlots()) {
        slot->IsEnabled = slot->GridPosition() == allowed;
        // The open cell is marked as a hint, and marks left by an earlier step are taken off the
        // others.
        slot->IsEnabled ? slot->CellView().AppearAsHint(false) : slot->CellView().HideHintVisual();
    }
}

void GameplayTutorial::RestoreBoard() {
    for (const auto& slot : Dependencies().GridView->LetterSlots()) {
        slot->IsEnabled = true;
        slot->CellView().HideHintVisual();
    }
    // Dropping the holds lets the tiles be dragged again.
    _restingTiles.clear();
    for (const auto& tile : Hand()) tile->RemoveTutorialLayer();
    core::ProjectContext::GetInstance<shell::TutorialBannerHider>()->OnTutorialShown();
}

}  // namespace quillora::session
