#pragma once

#include <array>
#include <optional>

#include "engine/base/Event.h"
#include "engine/base/Math.h"
#include "engine/input/Pointer.h"
#include "engine/object/Component.h"

namespace engine {

/// Lets a finger move a content that is larger than its window. The position is 0 at the left and at the bottom, 1 at
/// the right and at the top; it may be set to more and less, and then springs back.
class ScrollView : public Component, public DragHandler, public WheelHandler {
public:
    /// Told before a frame is drawn in which the content stands elsewhere than in the one before.
    Event<Vec2> onValueChanged;

    Vec2 normalizedPosition() const { return {normalizedPosition(&Vec2::x), normalizedPosition(&Vec2::y)}; }
    void setNormalizedPosition(Vec2 position);
    float horizontalNormalizedPosition() const { return normalizedPosition(&Vec2::x); }
    float verticalNormalizedPosition() const { return normalizedPosition(&Vec2::y); }
    void setHorizontalNormalizedPosition(float position) { moveTo(&Vec2::x, position); }
    void setVerticalNormalizedPosition(float position) { moveTo(&Vec2::y, position); }

    bool horizontal() const { return _horizontal; }
    bool vertical() const { return _vertical; }
    void setHorizontal(bool on) { _horizontal = on; }
    void setVertical(bool on) { _vertical = on; }
    bool inertia() const { return _inertia; }
    void setInertia(bool on) { _inertia = on; }
    /// Seconds that the content takes to spring back; with 0 it never leaves its bounds.
    float elasticity() const { return _elasticity; }
    void setElasticity(float seconds) { _elasticity = seconds; }

    RectTransform* content() const;
    void setContent(Ref<RectTransform> content) { _content = std::move(content); }
    /// The own rectangle when none is set.
    RectTransform& viewport() const;

    void stopMovement() { _velocity = {}; }

    // Other components may hand on the events that they got.
    void onPotentialDrag(const PointerEvent& event) override;
    void onBeginDrag(const PointerEvent& event) override;
    void onDrag(const PointerEvent& event) override;
    void onEndDrag(const PointerEvent& event) override;
    void onWheel(const PointerEvent& event) override;

protected:
    void onDisabled() override;
    void onLateUpdate() override;

private:
    using Side = float Vec2::*;
    struct Range {
        float low, high;
        float length() const { return high - low; }
    };
    Range view(Side side) const;
    Range filled(Side side) const;  // by the content; at least the whole view
    float normalizedPosition(Side side) const;
    /// What the content lacks to be within its bounds again.
    float wayBack(Side side) const;
    void moveTo(Side side, float position);
    void move(Side side, float distance);
    void follow(Side side, float distance);
    void glide(Side side, float seconds);

    Ref<RectTransform> _content, _viewport;
    bool _horizontal = true, _vertical = true, _inertia = true;
    float _elasticity = 0.1f;
    float _decelerationRate = 0.135f;  ///< what is left of the speed after a second
    float _wheelStep = 40;             ///< viewport units for a notch

    Vec2 _velocity;
    std::optional<int> _finger;  // that drags: of several, the one that began last
    bool _placed = false;        // by a caller, in this frame
    Vec2 _fingerStart, _contentStart, _lastPlace;
    std::optional<std::array<float, 6>> _told;

    REFLECT(ScrollView, (Component), _content, _viewport, _horizontal, _vertical, _inertia, _elasticity,
            _decelerationRate, _wheelStep)
};

}  // namespace engine
