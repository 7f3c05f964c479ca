/*
 * Keeps the row of tiles in step with the letters of the user's hand in the game instance. Init
 * must come first, as it stores the dependencies and sets how many tiles Letters() covers. From
 * then on UpdateUserHand reads the model place by place, changes the tiles to match, and tells its
 * listeners last.
 */
#include "screens/board/tiles/UserLetterHandBehaviour.h"

#include <cmath>
#include <cwctype>

#include "game_data/saves/SaveDataManager.h"
#include "screens/board/BoardDependencies.h"
#include "screens/board/grid/GridView.h"

namespace quillora::board {

using game::PlayerType;

void UserLetterHandBehaviour::Init(BoardDependencies& dependencies) {
    _dependencies = &dependencies;
    const std::size_t handSize = UserLetterHand().Length();
    // Checked before _handSize is stored, because Letters() takes that many tiles from the row
    // without a check of its own.
    if (handSize > _letters.size()) throw std::out_of_range("The hand is larger than the row of tiles");
    _handSize = handSize;
    for (std::size_t i = 0; i < _letters.size(); ++i) {
        // With a hand of 7 and a row of 9, tiles 0 to 6 are set up and the containers of 7 and 8
        // are switched off.
        if (i < _handSize)
            _letters[i]->Initialize(static_cast<int>(i), *dependencies.GridView, dependencies);
        else
            _letters[i]->HandContainer().object().setActive(false);
    }
}

void UserLetterHandBehaviour::SetRects(std::span<const LayoutRect> rects) {
    for (std::size_t i = 0; i < rects.size(); ++i) {
        SetRect(&_letters.at(i)->HandContainer(), rects[i]);
        _letters[i]->UpdateLetterSize();
        // The limit is the distance between the first two places, whichever way the row runs. A
        // single rectangle has no neighbour to measure from, so the limit is left as it was.
        if (rects.size() > 1) _letters[i]->EventListener().SetWidthLimit(std::abs(rects[1].x - rects[0].x));
    }
}

game::LetterHandData& UserLetterHandBehaviour::UserLetterHand() const {
    return _dependencies->GameInstance->LetterHands[PlayerType::User];
}

bool UserLetterHandBehaviour::IsLetterEmpty(char16_t letter) {
    // Zero needs its own test, since iswspace doesn't count it as white space.
    return letter == 0 || std::iswspace(letter);
}

int UserLetterHandBehaviour::GetAvailableLettersNotInHandsAmount() const {
    return static_cast<int>(_dependencies->GameInstance->LetterBank.AvailableLettersNotInHands().size());
}

void UserLetterHandBehaviour::UpdateUserHand(bool refillEmptyLetters) {
    // Refilling comes before the loop, so that new letters are shown in this same update.
    if (refillEmptyLetters) TryRefillEmptyLetterInHand(PlayerType::User);
    for (const auto& tile : Letters()) {
        const char16_t letter = UserLetterHand()[tile->DeckIndex()];
        if (IsLetterEmpty(letter)) {
            tile->Hide();
            continue;
        }
        // The letter is set before the tile appears, so a tile that was hidden doesn't come back
        // with its old one.
        if (letter != tile->GetLetter()) tile->SetLetter(letter);
        if (!tile->IsShown()) tile->Appear();
    }
    UpdateUserHandIsEmptyLabel();
    OnHandUpdate.raise();
}

void UserLetterHandBehaviour::TryRefillEmptyLetterInHand(PlayerType playerType) {
    if (_dependencies->SaveDataManager->TutorialProgress.IsTutorialCompleted())
        _dependencies->GameInstance->RefillEmptyLetterInHand(playerType);
    else
        _dependencies->RefillEmptyLetterInHandForTutorial(playerType);
}

void UserLetterHandBehaviour::UpdateUserHandIsEmptyLabel() {
    // All three must hold: with one letter left in the bank, or one in the hand, the label stays
    // hidden.
    _userHandIsEmptyLabel->SetVisibility(_dependencies->GameInstance->Setup.GameMode == game::GameMode::Multiplayer &&
                                         std::ranges::all_of(UserLetterHand().Letters(), IsLetterEmpty) &&
                                         GetAvailableLettersNotInHandsAmount() < 1);
}

void UserLetterHandBehaviour::ReturnAllLettersToHand(HandReturnAnimationType animationType) {
    for (const auto& tile : Letters())
        if (tile->CurrentSlot()) tile->ReturnToHandContainer(animationType);
}

}  // namespace quillora::board
