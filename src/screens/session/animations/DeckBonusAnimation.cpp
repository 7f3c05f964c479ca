/*
 * Lays a row of slots over the given letters, lets them grow in one after another and has an emoji
 * announce the points. The row shrinks away when the emoji begins to leave, and the caller's
 * callback runs once the emoji has gone. Initialize must come before Show, as it fixes how many
 * slots take part.
 */
#include "screens/session/animations/DeckBonusAnimation.h"

#include "engine/base/Pattern.h"
#include "engine/motion/Tween.h"
#include "ui/kit/DesignConstants.h"
#include "ui/kit/Services.h"
#include "ui/kit/layout/Rectangles.h"
#include "ui/widgets/common/Texts.h"

namespace quillora::session {

namespace {

constexpr float Duration = 0.3f, DelayBetweenSlots = 0.08f, SmallScale = 0.5f;
constexpr engine::Ease Curve = kit::DesignConstants::MainCurve_25_01_25_1;

}  // namespace

void DeckBonusAnimation::Initialize(int handSize) {
    // Capped so that indexing by _handSize stays within _deckSlots: a hand of 7 with 5 slots gives
    // 5. Slots beyond the hand are switched off.
    _handSize = std::min(static_cast<std::size_t>(handSize), _deckSlots.size());
    for (std::size_t i = 0; i < _deckSlots.size(); ++i) _deckSlots[i]->object().setActive(i < _handSize);
}

void DeckBonusAnimation::Show(int points, const std::vector<engine::Ref<engine::RectTransform>>& letters,
                              std::function<void()> callback, std::function<void()> emojiStartCallback) {
    PlaceSlots(letters);
    const std::string text = engine::fillPattern(widgets::Translate("game_screen_animation_points"), points);
    _emojiAnimations->object().setActive(false);
    object().setActive(true);
    _callback = std::move(callback);

    // An earlier HideDeck leaves the whole row at alpha 0, and the entrance fades only the single
    // slots.
    _deckCanvasGroup->setAlpha(1);
    auto entrance = engine::sequence();
    float start = 0;
    for (std::size_t i = 0; i < _handSize; ++i) {
        start = static_cast<float>(i) * DelayBetweenSlots;
        const auto& slot = _deckSlots[i];
        entrance.insert(start, engine::scale(slot, 1.f).from(SmallScale).over(Duration).ease(Curve));
        entrance.insert(start, engine::fade(slot->get<engine::CanvasGroup>(), 1).from(0).over(Duration).ease(Curve));
    }
    // The emoji comes when the last slot starts, not when it is done: three slots start at 0, 0.08
    // and 0.16, so the emoji is called at 0.16 while the last slot grows until 0.46.
    _deck.play(entrance.callAt(start, [this, text, emojiStartCallback] { ShowEmoji(text, emojiStartCallback); }));
}

void DeckBonusAnimation::PlaceSlots(const std::vector<engine::Ref<engine::RectTransform>>& letters) {
    for (std::size_t i = 0; i < std::min(_handSize, letters.size()); ++i) {
        engine::RectTransform& slot = *_deckSlots[i];
        // Letters may hang under another parent, so their rectangle is converted into the space of
        // the slot's parent.
        slot.setLocalPosition(kit::GetRectIn(*letters[i], *slot.parent()).center());
        slot.setSize(letters[i]->size());
    }
}

void DeckBonusAnimation::ShowEmoji(const std::string& points, const std::function<void()>& emojiStartCallback) {
    if (const auto sound = kit::FindService<shell::SoundManager>()) sound->PlaySound(shell::SoundType::DeckBonus);
    // When Show answers false it has already called Finish, so here the row is inactive and the
    // main callback has run before emojiStartCallback.
    if (!_emojiAnimations->Show([this] { Finish(); }, EmojiAnimations::Any, EmojiAnimations::Any, points)) {
        if (emojiStartCallback) emojiStartCallback();  // the points are due all the same
        return;
    }
    // Subscribed anew for each show, because EmojiAnimations clears both events when a show
    // completes.
    _emojiAnimations->StartsToHide.subscribe(this, &DeckBonusAnimation::HideDeck);
    if (emojiStartCallback) _emojiAnimations->StartsToPlay.subscribe(emojiStartCallback);
}

void DeckBonusAnimation::ShowDeck() {
    _deck.play(ChangeDeck(0, 1, SmallScale, 1));
}

void DeckBonusAnimation::HideDeck() {
    _deck.play(ChangeDeck(1, 0, 1, SmallScale));
}

engine::Sequence DeckBonusAnimation::ChangeDeck(float fromAlpha, float toAlpha, float fromScale, float toScale) const {
    engine::Sequence change =
        engine::sequence().append(engine::fade(_deckCanvasGroup, toAlpha).from(fromAlpha).over(Duration).ease(Curve));
    for (const auto& slot : Slots())
        change.join(engine::scale(slot, toScale).from(fromScale).over(Duration).ease(Curve));
    return change;
}

void DeckBonusAnimation::Finish() {
    object().setActive(false);
    // Emptied before the call, so that a Show begun inside the callback can store its own without
    // losing it.
    if (const auto callback = std::exchange(_callback, nullptr)) callback();
}

}  // namespace quillora::session
