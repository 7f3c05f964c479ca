#pragma once

#include <functional>
#include <vector>

#include "engine/motion/Motion.h"
#include "engine/object/Object.h"
#include "engine/object/RectTransform.h"

namespace quillora::widgets {

/// The pose of one part of a face.
class NimboEmojiElementState {
public:
    void SaveElementState(const engine::RectTransform& part);
    void RestoreElementState(engine::RectTransform& part) const;

private:
    engine::Vec2 _anchoredPosition;
    engine::Vec3 _scale, _rotation;
    float _alpha = 1;
    bool _active = true;
};

/// A face of parts that move; it stands at the top of its template.
class NimboEmojiAnimationBase : public engine::Component {
public:
    int EmojiId = 0;
    std::vector<engine::Ref<engine::RectTransform>> Elements;
    std::vector<NimboEmojiElementState> ElementStates;

    /// Its choreography from the pose that it has now, to be played or placed in a sequence.
    virtual engine::Sequence PlayAnimation(std::function<void()> onComplete = nullptr) = 0;
    virtual void SaveInitialState();
    virtual void RestoreInitialState();
    /// They come to their end first.
    virtual void StopAllAnimations();

    REFLECT(NimboEmojiAnimationBase, (engine::Component), EmojiId, Elements)
};

}  // namespace quillora::widgets
