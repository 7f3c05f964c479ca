#pragma once

#include "engine/object/RectTransform.h"

namespace quillora::board {

/// The grid's content as zooming sees it: a scale between two limits, and a rectangle on the screen.
class ContentWrapper {
public:
    static constexpr float MinZoom = 1;

    ContentWrapper(engine::RectTransform& content, float maxZoom) : _content(&content), _maxZoom(maxZoom) {}

    float Scale() const { return _content->scale().x; }
    void SetScale(float scale) { _content->setScale(scale); }
    float MaxZoom() const { return _maxZoom; }
    float ClampScale(float scale) const { return std::clamp(scale, MinZoom, _maxZoom); }
    bool IsFullyZoomedIn() const { return engine::nearlyEqual(Scale(), _maxZoom); }
    bool IsFullyZoomedOut() const { return engine::nearlyEqual(Scale(), MinZoom); }

    engine::RectTransform& Transform() const { return *_content; }
    /// In screen pixels.
    engine::Rect GetWorldRect() const { return _content->worldRectangle(); }
    /// Its size on the screen at another zoom.
    engine::Vec2 SizeAt(float scale) const { return GetWorldRect().size() * (scale / Scale()); }
    /// Where a point of the screen lies in it, from 0 to 1 rightwards and upwards; one outside counts as on its edge.
    engine::Vec2 FractionAt(engine::Vec2 screenPosition) const;
    /// The position that it has when it covers this rectangle of the screen.
    engine::Vec2 PositionFor(engine::Rect rect) const { return rect.min() + rect.size() * _content->pivot(); }

private:
    engine::Ref<engine::RectTransform> _content;
    float _maxZoom;
};

/// The content moved by the shortest way until it leaves no gap in the frame; centred along an axis on which it is too
/// short for that.
engine::Rect Covering(engine::Rect content, engine::Rect frame);

}  // namespace quillora::board
