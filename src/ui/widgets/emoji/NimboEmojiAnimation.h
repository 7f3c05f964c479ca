#pragma once

#include <optional>

#include "ui/widgets/emoji/NimboEmojiAnimationBase.h"

namespace quillora::widgets {

/// What some parts of a face do together for a while. Only what is given changes.
struct EmojiStep {
    engine::Vec2 time;  ///< its start and its end, in seconds
    std::vector<engine::Ref<engine::RectTransform>> parts;
    std::optional<float> x, y;  ///< from where the part stood at the start of the choreography
    std::optional<float> turn;  ///< degrees to the left of how it stood, counted literally
    std::optional<float> scale;
    std::optional<float> squash;  ///< the vertical scale alone
    std::optional<float> alpha;
    std::optional<bool> shown;  ///< at once
    engine::Ease ease = engine::inOutSine;

    REFLECT(EmojiStep, (), time, parts, x, y, turn, scale, squash, alpha, shown, ease)
};

/// A face whose choreography is written in its template:
///
///     "length": 1.2, "steps": [ { "time": [0, 0.2], "parts": ["LeftEye", "RightEye"], "squash": 0 }, ... ]
///
/// Its `Elements` are all that the steps name.
class NimboEmojiAnimation : public NimboEmojiAnimationBase {
public:
    engine::Sequence PlayAnimation(std::function<void()> onComplete = nullptr) override;
    void SaveInitialState() override;

private:
    float _length = 0;   ///< seconds, with the rest at the end
    engine::Ease _ease;  ///< bends the time of the whole
    std::vector<EmojiStep> _steps;

    REFLECT(NimboEmojiAnimation, (NimboEmojiAnimationBase), _length, _ease, _steps)
};

}  // namespace quillora::widgets
