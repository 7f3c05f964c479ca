#pragma once

#include "engine/motion/Routine.h"
#include "game/model/scoring/MoveResult.h"
#include "screens/session/animations/EmojiAnimations.h"
#include "ui/kit/LazyInstance.h"

namespace quillora::session {

class GameInstanceDependencies;
class GsInterAnimator;

/// The advertisement between the player's move and the opponent's, announced by an emoji.
class GsInterBehaviour : public engine::Component {
public:
    void Initialize(GameInstanceDependencies& dependencies);

    /// Never after an empty move, nor after one with a letter that has cost points.
    static bool MayFollow(std::span<const game::MoveResult> userMoveResults);
    /// Whether one is due, be it ready or not.
    bool GetNeedToShowGsInter(int cellsLeft) const;
    bool IsInterstitialReady() const;
    /// Ends when the game screen is whole again.
    engine::Routine TryShowGsInter(int cellsLeftOnMoveStart);

    engine::Routine PlayGsInterAnimationStart();
    engine::Routine PlayGsInterAnimationEnding();
    /// Without an emoji to show, the callback comes at once.
    void ShowEmojiAnimation(std::function<void()> callback, int emojiType, int textIndex);
    bool IsEmojiAnimationPlaying() const { return _emojiAnimations && _emojiAnimations->IsAnimationPlaying(); }

private:
    void ShowInterstitial(std::function<void()> onOver);
    GsInterAnimator& Animator() const;

    engine::LazyRef<engine::Template> _emojiAnimationsTemplate;       ///< may be missing
    engine::Ref<engine::RectTransform> _emojiContainer, _emojiPlace;  ///< and so may these

    bool _gsInterEnabled = false;
    int _gsInterDelay = 0, _gsInterTimer = 0;  // seconds of play: between two, and since the last
    int _gsInterTriggerMax = 0;                // the least number of open cells
    engine::Ref<GameInstanceDependencies> _dependencies;
    kit::LazyInstance<EmojiAnimations> _emojiAnimations;

    REFLECT(GsInterBehaviour, (engine::Component), _emojiAnimationsTemplate, _emojiContainer, _emojiPlace)
};

}  // namespace quillora::session
