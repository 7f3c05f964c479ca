/*
 * Draws the turn of a leaf as a paper fold, following either a given point or an arc of its own.
 * Each point takes one path: the corner is held to where paper can reach, the fold is worked out
 * from it, and the masks, both sides of the leaf, the uncovered page and the shadow are placed
 * along that fold. DragPageToPoint must come first, as it hangs the parts under the masks, and
 * PutBack hangs them back on the panel.
 */
#include "modules/events_book_story/ui/book/EventsBookStoryBookAnimation.h"

#include "engine/motion/Tween.h"

namespace quillora::book {

using engine::RectTransform;
using engine::Vec2;
using BookAnimation = EventsBookStoryBookAnimation;

namespace {

constexpr float Degrees = 57.29578f;

float DirectionOf(Vec2 way) {
    return std::atan2(way.y, way.x) * Degrees;
}

/// Itself when it is near enough to the centre, else the nearest point on the circle.
Vec2 PullWithin(Vec2 point, Vec2 centre, float radius) {
    const Vec2 way = point - centre;
    const float length = way.length();
    // A point on the centre has length 0 and is returned as it is, so this never divides by 0.
    return length <= radius ? point : centre + way * (radius / length);
}

}  // namespace

void BookAnimation::onCreated() {
    for (const auto& side : {_leftTransform, _rightTransform}) side->object().setActive(false);
    for (const auto& shadow : {_leftShadowTransform, _rightShadowTransform}) shadow->object().setActive(false);
    const float width = Width(), height = Height();
    _nextPageClipTransform->setSizeDelta({width / 2, height * 3});
    _clippingPlaneTransform->setSizeDelta({width + height, height * 3});
    // Long enough for a fold from corner to corner, and beyond its foot.
    const float beyond = width / 4, length = beyond + Vec2(width / 2, height).length();
    for (const auto& shadow : {_leftShadowTransform, _rightShadowTransform}) shadow->setSizeDelta({width / 2, length});
    // The pivot sits on the fold's foot, with a quarter of the book's width below it. For a book
    // of 600 by 400 the length is 150 + 500 = 650 and the pivot's height 150 / 650, about 0.23.
    _rightShadowTransform->setPivot({1, beyond / length});
    _leftShadowTransform->setPivot({0, beyond / length});
}

BookAnimation::Leaf BookAnimation::Current() const {
    if (_currentFlipMode == FlipMode::RightToLeft)
        return {*_rightTransform,       *_leftTransform,   *_rightNextTransform,
                *_rightShadowTransform, EdgeBottomRight(), {0, -Height() / 2}};
    return {*_leftTransform,       *_rightTransform, *_leftNextTransform,
            *_leftShadowTransform, EdgeBottomLeft(), EdgeBottomLeft()};
}

void BookAnimation::DragPageToPoint(FlipMode mode, Vec2 point) {
    _release.complete();
    // A leaf still turning goes back before the mode changes, because PutBack asks Current() which
    // parts to restore.
    if (_pageDragging) PutBack();
    _pageDragging = true;
    _currentFlipMode = mode;
    const bool isForth = mode == FlipMode::RightToLeft;
    const Leaf leaf = Current();
    // The masks meet at the fold: going forth, the leaf shows only to its left and the next page
    // only to its right. Both are three book heights tall, so they reach past the page at a slant.
    _clippingPlaneTransform->setPivot({isForth ? 1.f : 0.f, 0.35f});
    _nextPageClipTransform->setPivot({isForth ? 0.f : 1.f, 0.12f});
    leaf.Folded.setPivot({isForth ? 0.f : 1.f, 0});
    leaf.Rest.setPivot({0, 0});

    leaf.NextPage.object().setParent(&_nextPageClipTransform->object());
    leaf.Rest.object().setParent(&_clippingPlaneTransform->object());
    leaf.Folded.object().setParent(&_clippingPlaneTransform->object());
    leaf.Shadow.object().setParent(&leaf.Folded.object());
    // The folded side must be drawn over the side that still lies flat.
    leaf.Rest.object().setAsFirstSibling();
    for (RectTransform* part : {&leaf.Rest, &leaf.Folded, &leaf.Shadow}) part->object().setActive(true);
    UpdateBookToPoint(point);
}

void BookAnimation::UpdateBookToPoint(Vec2 point) {
    const Leaf leaf = Current();
    _followPoint = point;
    _pageCorner = CalcCornerPosition(point);
    const Fold fold = CalcFold(_pageCorner, leaf.Corner);
    // Its lower edge runs from its corner to the fold's foot.
    const Vec2 edge = fold.Foot - _pageCorner;
    const bool isForth = _currentFlipMode == FlipMode::RightToLeft;
    const float turn = edge.length() > 0 ? DirectionOf(edge) - (isForth ? 0 : 180) : 0;
    // Parents go before their children, since moving a parent would carry along a child already
    // placed. Each child's angle takes off its parent's: the flat side and the next page end
    // upright, the folded side at turn, the shadow along the fold.
    Place(*_clippingPlaneTransform, fold.Foot, fold.Angle);
    Place(*_nextPageClipTransform, fold.Foot, fold.Angle);
    Place(leaf.Folded, _pageCorner, turn - fold.Angle);
    Place(leaf.Rest, leaf.Bottom, -fold.Angle);
    Place(leaf.NextPage, leaf.Bottom, -fold.Angle);
    Place(leaf.Shadow, fold.Foot, fold.Angle - turn);
    // It narrows as the leaf comes to lie flat.
    const float left = (_pageCorner - (isForth ? EdgeBottomLeft() : EdgeBottomRight())).length();
    // Full width until the corner is within a fifth of the book's width from the far side: in a
    // book 1000 wide, 100 left gives 0.5.
    leaf.Shadow.setScale({std::min(1.f, left * 5 / Width()), 1, 1});
}

Vec2 BookAnimation::CalcCornerPosition(Vec2 point) const {
    // The corner can be no farther from the spine's foot than the page is wide, nor from its top
    // than the page's diagonal. In a book of 600 by 400, (0, -600) is pulled to (0, -500), then to
    // (0, -300). The second pull stays inside the first circle.
    const Vec2 spineBottom{0, -Height() / 2}, spineTop{0, Height() / 2};
    return PullWithin(PullWithin(point, spineBottom, Width() / 2), spineTop, Vec2(Width() / 2, Height()).length());
}

BookAnimation::Fold BookAnimation::CalcFold(Vec2 corner, Vec2 rest) const {
    const Vec2 middle = (corner + rest) * 0.5f, way = rest - middle;
    // Where the line through the middle, square to the way, crosses the lower edge. With rest
    // (300, -200) and corner (100, -100) the middle is (200, -150), the foot 200 - 2500 / 100 =
    // 175 and the angle about -26.6. A corner level with its rest gives an upright fold.
    float foot = way.x == 0 ? rest.x : middle.x - way.y * way.y / way.x;
    if (foot * rest.x < 0) foot = 0;  // it ends at the spine
    const Vec2 line = Vec2(foot, rest.y) - middle;
    float angle = line.length() > 0 ? DirectionOf(line) + 90 : 0;
    if (angle > 90) angle -= 180;  // both ends of the line are one direction
    return {{foot, rest.y}, angle};
}

void BookAnimation::Place(RectTransform& rect, Vec2 point, float angle) const {
    rect.setRotation(angle);
    rect.setPosition({_bookPanel->worldPoint(point), rect.position().z});
}

void BookAnimation::PutBack() {
    const Leaf leaf = Current();
    _pageDragging = false;
    leaf.Shadow.object().setParent(&_bookPanel->object());
    for (RectTransform* part : {&leaf.Folded, &leaf.Rest, &leaf.NextPage}) {
        part->object().setParent(&_bookPanel->object());
        part->setRotation(0);
    }
    // The next page stays active: it is now simply an open page.
    for (RectTransform* part : {&leaf.Folded, &leaf.Rest, &leaf.Shadow}) part->object().setActive(false);
    leaf.NextPage.object().setAsFirstSibling();  // the leaf's masks stay above the open pages
}

void BookAnimation::ReleasePageWithoutAnimation() {
    if (_pageDragging) PutBack();
}

void BookAnimation::ReleasePageWithAnimation(std::function<void()> onFinished) {
    constexpr float Duration = 0.2f;
    // With no leaf in hand the callback is dropped, not called.
    if (!_pageDragging) return;
    const float toRight = (_pageCorner - EdgeBottomRight()).length(),
                toLeft = (_pageCorner - EdgeBottomLeft()).length();
    const bool isForth = _currentFlipMode == FlipMode::RightToLeft;
    // At equal distance the turn is carried through in its own direction.
    const bool toLeftSide = toRight == toLeft ? isForth : toLeft < toRight;
    const Vec2 target = toLeftSide ? EdgeBottomLeft() : EdgeBottomRight();
    _release.play(engine::sequence()
                      .append(engine::tween(_followPoint, target, [this](Vec2 point) { UpdateBookToPoint(point); })
                                  .over(Duration)
                                  .ease(engine::linear))
                      .call([this, onFinished = std::move(onFinished)] {
                          // The leaf is back before the callback runs, so that may start another
                          // turn. It runs whichever side the leaf fell to.
                          PutBack();
                          if (onFinished) onFinished();
                      }));
}

// ---- By itself

Vec2 EventsBookStoryBookFlip::PointAt(float x) const {
    const Vec2 edge = _bookAnimation->EdgeBottomRight();
    // Highest at the spine, a quarter of the book's height, and 0 at both edges. With an edge at
    // (300, -200), x = 150 gives -200 + 100 * 0.75 = -125.
    const float quarter = std::fabs(edge.y) / 2, share = x / edge.x;
    return {x, edge.y + quarter * (1 - share * share)};
}

engine::Sequence EventsBookStoryBookFlip::Turn(FlipMode mode) {
    constexpr float Duration = 0.9f;
    const float from = _bookAnimation->EdgeBottomRight().x * (mode == FlipMode::RightToLeft ? 1 : -1);
    return engine::sequence()
        .append(engine::tween(from, -from, [this](float x) { _bookAnimation->UpdateBookToPoint(PointAt(x)); })
                    .over(Duration)
                    .ease(engine::linear))
        .call([this] { _bookAnimation->ReleasePageWithoutAnimation(); });
}

engine::Sequence EventsBookStoryBookFlip::CreateFlip(FlipMode mode) {
    if (_bookAnimation->IsTurning()) return engine::sequence();
    // Done now and not within the sequence, so IsTurning() holds even before the sequence is
    // played.
    _bookAnimation->DragPageToPoint(
        mode, PointAt(_bookAnimation->EdgeBottomRight().x * (mode == FlipMode::RightToLeft ? 1 : -1)));
    return Turn(mode);
}

engine::Sequence EventsBookStoryBookFlip::GetFlipRightPage() {
    return engine::sequence()
        .call([this] { _bookAnimation->DragPageToPoint(FlipMode::RightToLeft, _bookAnimation->EdgeBottomRight()); })
        .append(Turn(FlipMode::RightToLeft));
}

}  // namespace quillora::book
