#pragma once

#include <span>
#include <vector>

#include "game/model/GameTypes.h"
#include "game/model/LetterHandData.h"
#include "screens/board/layout/LayoutRect.h"
#include "screens/board/tiles/DraggableLetter.h"
#include "screens/board/tiles/UserHandLabels.h"

namespace quillora::board {

/// The row of tiles below the grid. Whoever changes the player's hand in the game asks it to show that.
class UserLetterHandBehaviour : public engine::Component {
public:
    void Init(BoardDependencies& dependencies);
    /// One rectangle of the layout for each place, wherever its tile is now.
    void SetRects(std::span<const LayoutRect> rects);

    /// One tile for each place of this game's hand, in order.
    std::span<const engine::Ref<DraggableLetter>> Letters() const { return std::span(_letters).first(_handSize); }
    game::LetterHandData& UserLetterHand() const;
    static bool IsLetterEmpty(char16_t letter);
    int GetAvailableLettersNotInHandsAmount() const;

    /// Tiles of empty places hide, new ones appear, the others are left alone.
    void UpdateUserHand(bool refillEmptyLetters);
    /// Of either player; by the script while the first game is taught. It changes no tile.
    void TryRefillEmptyLetterInHand(game::PlayerType playerType);
    void UpdateUserHandIsEmptyLabel();
    /// Those that lie in cells.
    void ReturnAllLettersToHand(HandReturnAnimationType animationType);

    engine::Event<> OnHandUpdate;

private:
    engine::Ref<UserHandIsEmptyLabel> _userHandIsEmptyLabel;
    std::vector<engine::Ref<DraggableLetter>> _letters;  // enough for the largest hand
    engine::Ref<BoardDependencies> _dependencies;
    std::size_t _handSize = 0;

    REFLECT(UserLetterHandBehaviour, (engine::Component), _userHandIsEmptyLabel, _letters)
};

}  // namespace quillora::board
