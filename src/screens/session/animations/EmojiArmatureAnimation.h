#pragma once

#include "engine/motion/Skeleton.h"
#include "ui/widgets/emoji/NimboEmojiAnimationBase.h"

namespace quillora::session {

/// An emoji whose choreography is an animation of a skeleton.
class EmojiArmatureAnimation : public widgets::NimboEmojiAnimationBase {
public:
    /// The skeleton starts now. The answer only waits for as long as it takes, and calls nobody.
    engine::Sequence PlayAnimation(std::function<void()> = nullptr) override {
        _skeletonGraphic->play(_animationName);
        return engine::sequence().wait(_skeletonGraphic->duration(_animationName).value_or(0));
    }
    void SaveInitialState() override {}
    void RestoreInitialState() override { _skeletonGraphic->pose(_animationName, 0); }
    void StopAllAnimations() override { _skeletonGraphic->stop(); }

private:
    engine::Ref<engine::Skeleton> _skeletonGraphic;
    std::string _animationName;

    REFLECT(EmojiArmatureAnimation, (widgets::NimboEmojiAnimationBase), _skeletonGraphic, _animationName)
};

}  // namespace quillora::session
