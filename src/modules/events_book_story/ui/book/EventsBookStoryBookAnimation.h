#pragma once

#include "engine/motion/Motion.h"
#include "engine/object/Object.h"
#include "engine/object/RectTransform.h"

namespace quillora::book {

/// Turns a leaf of an open book. The leaf's corner follows a point; the leaf folds along the line halfway between the
/// corner's place and its resting place, and shows its back beyond the fold and the next page where it was.
///
/// All points are the book panel's, whose pivot is its centre.
class EventsBookStoryBookAnimation : public engine::Component {
public:
    enum class FlipMode { RightToLeft, LeftToRight };  ///< on to the next page, back to the one before

    engine::Vec2 EdgeBottomRight() const { return {Width() / 2, -Height() / 2}; }
    engine::Vec2 EdgeBottomLeft() const { return {-Width() / 2, -Height() / 2}; }

    /// For what the leaf shows: it can be filled before the leaf begins to turn.
    void EnableAnimatedContentParent() { _leftTransform->object().setActive(true); }

    /// Begins a turn.
    void DragPageToPoint(FlipMode mode, engine::Vec2 point);
    /// Goes on with it.
    void UpdateBookToPoint(engine::Vec2 point);
    /// It falls to the nearer side.
    void ReleasePageWithAnimation(std::function<void()> onFinished);
    /// It has arrived on the other side.
    void ReleasePageWithoutAnimation();
    void StopAllAnimations() { _release.complete(); }
    bool IsTurning() const { return _pageDragging; }

protected:
    void onCreated() override;

private:
    /// Who plays which part in a turn of that mode.
    struct Leaf {
        engine::RectTransform &Folded, &Rest, &NextPage, &Shadow;
        engine::Vec2 Corner;  ///< at rest
        engine::Vec2 Bottom;  ///< lower left of the page that the leaf lies on
    };
    Leaf Current() const;
    struct Fold {
        engine::Vec2 Foot;  ///< on the book's lower edge
        float Angle;        ///< degrees from upright
    };

    float Width() const { return _bookPanel->width(); }
    float Height() const { return _bookPanel->height(); }
    /// As near to the point as the leaf reaches without tearing from the spine.
    engine::Vec2 CalcCornerPosition(engine::Vec2 point) const;
    Fold CalcFold(engine::Vec2 corner, engine::Vec2 rest) const;
    /// With an angle towards its parent.
    void Place(engine::RectTransform& rect, engine::Vec2 point, float angle) const;
    void PutBack();

    engine::Ref<engine::RectTransform> _bookPanel;
    engine::Ref<engine::RectTransform> _clippingPlaneTransform;          ///< a mask for all of the leaf
    engine::Ref<engine::RectTransform> _nextPageClipTransform;           ///< ... and for the page that it uncovers
    engine::Ref<engine::RectTransform> _leftTransform, _rightTransform;  ///< the leaf's two sides
    engine::Ref<engine::RectTransform> _leftNextTransform, _rightNextTransform;  ///< the open pages
    engine::Ref<engine::RectTransform> _leftShadowTransform, _rightShadowTransform;

    FlipMode _currentFlipMode = FlipMode::RightToLeft;
    bool _pageDragging = false;
    engine::Vec2 _followPoint, _pageCorner;
    engine::Animation _release{this};

    REFLECT(EventsBookStoryBookAnimation, (engine::Component), _bookPanel, _clippingPlaneTransform,
            _nextPageClipTransform, _leftTransform, _rightTransform, _leftNextTransform, _rightNextTransform,
            _leftShadowTransform, _rightShadowTransform)
};

/// Turns a page by itself, in a low arc.
class EventsBookStoryBookFlip : public engine::Component {
public:
    using FlipMode = EventsBookStoryBookAnimation::FlipMode;

    /// To play on its own, at once: the leaf lies ready. Empty while another page turns.
    engine::Sequence CreateFlip(FlipMode mode);
    /// For a longer sequence: the leaf begins when its turn comes.
    engine::Sequence GetFlipRightPage();

    void EnableAnimatedContentParent() { _bookAnimation->EnableAnimatedContentParent(); }
    void StopAllAnimations() { _bookAnimation->StopAllAnimations(); }

private:
    engine::Vec2 PointAt(float x) const;
    engine::Sequence Turn(FlipMode mode);

    engine::Ref<EventsBookStoryBookAnimation> _bookAnimation;

    REFLECT(EventsBookStoryBookFlip, (engine::Component), _bookAnimation)
};

}  // namespace quillora::book
