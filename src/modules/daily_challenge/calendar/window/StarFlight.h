#pragma once

#include "core/time/DateTime.h"
#include "engine/assets/Template.h"
#include "engine/draw/Image.h"
#include "engine/motion/Motion.h"
#include "engine/ui/Canvas.h"
#include "modules/daily_challenge/layout/DailyChallengeUiUtils.h"

namespace quillora::daily {

/// What flies: a star, or the picture of a day.
class DailyChallengeAnimationBehaviour : public engine::Component {
public:
    engine::Ref<engine::RectTransform> Rect;
    engine::Ref<engine::Canvas> Canvas;
    engine::Ref<engine::Image> Image;

    REFLECT(DailyChallengeAnimationBehaviour, (engine::Component), Rect, Canvas, Image)
};

/// Covers the screen outside `MaskImageRect`.
class DailyChallengeAnimationInvertedMask : public engine::Component {
public:
    engine::Ref<engine::RectTransform> MaskImageRect;
    engine::Ref<engine::Image> MaskImage;
    engine::Ref<engine::Canvas> Canvas;
    engine::Ref<engine::CanvasGroup> CanvasGroup;

    REFLECT(DailyChallengeAnimationInvertedMask, (engine::Component), MaskImageRect, MaskImage, Canvas, CanvasGroup)
};

/// Takes over from the win screen: its colour opens around the star, and the star flies into its day. Its object
/// fills the screen.
class StarFlight : public engine::Component {
public:
    using Corners = DailyChallengeUiUtils::Corners;

    /// `target` is asked when the star sets off, as the page may be laid out anew until then.
    void Play(core::DateTime day, const Corners& from, std::function<Corners()> target, std::function<void()> onLanded);
    /// It lands at once, wherever it is.
    void Finish();
    /// When it isn't any more it has landed, or an error has ended it: `Finish` then lands it.
    bool IsPlaying() const { return _opening.isPlaying() || _flight.isPlaying(); }

private:
    void Prepare(core::DateTime day, const Corners& from);
    engine::Sequence FlightTo(const Corners& target) const;

    engine::TemplateOf<DailyChallengeAnimationBehaviour> _animationBehaviourStarPrefab, _animationBehaviourImagePrefab;
    engine::TemplateOf<DailyChallengeAnimationInvertedMask> _animationInvertedMaskPrefab;

    engine::Ref<DailyChallengeAnimationBehaviour> _star;
    engine::Ref<DailyChallengeAnimationInvertedMask> _mask;
    std::function<void()> _onLanded;
    engine::Animation _opening{this}, _flight{this};

    REFLECT(StarFlight, (engine::Component), _animationBehaviourStarPrefab, _animationBehaviourImagePrefab,
            _animationInvertedMaskPrefab)
};

}  // namespace quillora::daily
