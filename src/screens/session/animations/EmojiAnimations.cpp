/*
 * Picks a face and a text, hands them to the emoji element and plays one sequence: grow in, move
 * the face, shrink away. Events mark the two inner boundaries, and the completion handler reports
 * the end. Random picks draw on lists of used entries that last from show to show, which is what
 * keeps choices from repeating within a round.
 */
#include "screens/session/animations/EmojiAnimations.h"

#include <algorithm>

#include "core/screen/ScreenUtils.h"
#include "engine/app/Application.h"
#include "screens/session/animations/EmojiElement.h"
#include "screens/session/animations/TextBox.h"

namespace quillora::session {

namespace {

/// What all keys of the texts begin with.
constexpr std::size_t KeyPrefixLength = std::string_view("emoji_text_").size();

/// One that isn't marked, and marks it. When all are, a new round begins.
std::size_t PickUnused(std::vector<bool>& used) {
    if (std::find(used.begin(), used.end(), false) == used.end()) used.assign(used.size(), false);
    // Starts at a random place and walks on to the next free one, wrapping at the end: with places
    // 0 and 2 used and 2 drawn, it goes 2, 0, 1 and takes 1. The list must not be empty, which
    // Show checks beforehand.
    std::size_t place = engine::app().random().below(static_cast<std::uint32_t>(used.size()));
    while (used[place]) place = (place + 1) % used.size();
    used[place] = true;
    return place;
}

}  // namespace

void EmojiAnimations::onCreated() {
    if (core::ScreenUtils::IsTablet()) rect().setScale(_tabletScale);
}

EmojiType EmojiAnimations::PickEmoji(int wish) {
    _usedEmojis.resize(_emojiTypes.size());
    const auto found = std::ranges::find(_emojiTypes, static_cast<EmojiType>(wish));
    // The sign is tested as well, because Any is -1 and so equals EmojiType::None, which the list
    // could contain. A wish that isn't listed falls back to a random pick.
    if (wish < 0 || found == _emojiTypes.end()) return _emojiTypes[PickUnused(_usedEmojis)];
    // A wished face counts as used too, so random picks pass over it for the rest of the round.
    _usedEmojis[static_cast<std::size_t>(found - _emojiTypes.begin())] = true;
    return *found;
}

const std::string& EmojiAnimations::PickTextKey(int wish) {
    _usedKeys.resize(_localizationKeys.size());
    // A wished index wraps around, so 7 with 5 texts gives 2. Unlike a wished face, it isn't
    // marked as used.
    return _localizationKeys[wish < 0 ? PickUnused(_usedKeys) : static_cast<std::size_t>(wish % TextCount())];
}

bool EmojiAnimations::Show(std::function<void()> callback, int emojiType, int textIndex, std::string subText) {
    const bool hasChoice = EmojiTypeCount() > 0 && TextCount() > 0;
    if (hasChoice) {
        _emojiElement->Initialize({.EmojiId = EmojiIdOf(PickEmoji(emojiType)),
                                   .Text = TextOrKey(PickTextKey(textIndex), KeyPrefixLength),
                                   .SubText = std::move(subText),
                                   .EmojiAreaSize = RootCanvasSize(*this),
                                   .ShowParticles = true,
                                   .NeedArabicFix = true},
                                  _emojiSettings ? &_emojiSettings.load() : nullptr);
    }
    // Covers both empty lists and an element that could not be set up. The callback still runs,
    // since callers wait for it.
    if (!hasChoice || !_emojiElement->IsInitialized) {
        if (callback) callback();
        return false;
    }
    PlayAnimation(std::move(callback));
    return true;
}

engine::Playing EmojiAnimations::PlayAnimation(std::function<void()> onComplete) {
    _animation.stop();
    // Comes after the stop, so the old sequence can't move the face again, and before activation,
    // so the last pose of an earlier show isn't seen.
    RewindFace(*_emojiElement);
    object().setActive(true);
    const auto finish = [this, onComplete = std::move(onComplete)] {
        // First, so that a show which the callback begins keeps its handlers.
        StartsToPlay.clear();
        StartsToHide.clear();
        if (onComplete) onComplete();
    };
    return _animation.play(engine::sequence()
                               .append(_emojiElement->ShowAnimation())
                               .call([this] { StartsToPlay.raise(); })
                               .append(FaceAnimation(*_emojiElement))
                               .call([this] { StartsToHide.raise(); })
                               .append(_emojiElement->HideAnimation())
                               .onCompleted(finish));
}

}  // namespace quillora::session
