#pragma once

#include "engine/ui/Canvas.h"
#include "screens/board/moves/MoveEffects.h"
#include "screens/session/animations/EmojiAnimations.h"

namespace quillora::session {

/// For a hand that was placed whole and right: its empty places light up one by one, and an emoji brings the points.
class DeckBonusAnimation : public engine::Component, public board::IDeckBonusAnimation {
public:
    void Initialize(int handSize) override;
    void Show(int points, const std::vector<engine::Ref<engine::RectTransform>>& letters,
              std::function<void()> callback, std::function<void()> emojiStartCallback) override;
    /// Only the row, and all its places at once.
    void ShowDeck();

private:
    std::span<const engine::Ref<engine::RectTransform>> Slots() const { return {_deckSlots.data(), _handSize}; }
    void PlaceSlots(const std::vector<engine::Ref<engine::RectTransform>>& letters);
    void ShowEmoji(const std::string& points, const std::function<void()>& emojiStartCallback);
    void HideDeck();
    void Finish();
    engine::Sequence ChangeDeck(float fromAlpha, float toAlpha, float fromScale, float toScale) const;

    engine::Ref<EmojiAnimations> _emojiAnimations;
    engine::Ref<engine::CanvasGroup> _deckCanvasGroup;
    std::vector<engine::Ref<engine::RectTransform>> _deckSlots;  ///< each with a canvas group

    std::size_t _handSize = 0;
    std::function<void()> _callback;
    engine::Animation _deck{this};

    REFLECT(DeckBonusAnimation, (engine::Component, board::IDeckBonusAnimation), _emojiAnimations, _deckCanvasGroup,
            _deckSlots)
};

}  // namespace quillora::session
