/*
 * Holds settings in three variants and picks one by asking for the kind of screen at each call.
 * The template does the choosing; the classes made from it fix the type of the value, list the
 * three variants for reflection and, for layouts and rectangles, add a method that writes the
 * chosen set to a component. Nothing remembers the choice, so after a turn of the screen the value
 * must be asked for or applied again.
 */
#pragma once

#include "core/screen/ScreenUtils.h"
#include "engine/assets/Asset.h"
#include "engine/ui/LayoutGroup.h"

namespace quillora::ui {

/// A value for each kind of screen: phones, tablets held upright, tablets held sideways.
template <class T>
class DeviceSpecificValue : public engine::Settings {
public:
    /// The one for the screen as it is now.
    const T& Value() const {
        // Phones are sorted out first, so their orientation makes no difference. The result is a
        // reference into this object and must not be used after it is gone.
        if (!core::ScreenUtils::IsTablet()) return _phoneValue;
        return core::ScreenUtils::IsLandscape() ? _tabletLandscapeValue : _tabletPortraitValue;
    }

protected:
    // Protected, because the derived classes name them in their reflection lists. The braces make
    // plain numbers start at 0.
    T _phoneValue{}, _tabletPortraitValue{}, _tabletLandscapeValue{};
};

class DeviceSpecificFloat : public DeviceSpecificValue<float> {
    REFLECT(DeviceSpecificFloat, (engine::Settings), _phoneValue, _tabletPortraitValue, _tabletLandscapeValue)
};
class DeviceSpecificInt : public DeviceSpecificValue<int> {
    REFLECT(DeviceSpecificInt, (engine::Settings), _phoneValue, _tabletPortraitValue, _tabletLandscapeValue)
};
class DeviceSpecificVector2 : public DeviceSpecificValue<engine::Vec2> {
    REFLECT(DeviceSpecificVector2, (engine::Settings), _phoneValue, _tabletPortraitValue, _tabletLandscapeValue)
};

// Each field stands in three places: here, in the reflection list below and in the method that
// applies it. A new one needs all three.
struct GridSettings {
    engine::Insets padding;
    engine::Vec2 cellSize, spacing;
    engine::GridLayoutGroup::Corner startCorner = engine::GridLayoutGroup::Corner::UpperLeft;
    engine::Axis startAxis = engine::Axis::Horizontal;
    engine::Alignment childAlignment = engine::Alignment::UpperLeft;
    engine::GridLayoutGroup::Constraint constraint = engine::GridLayoutGroup::Constraint::Flexible;
    // Applied together with the constraint, whichever that is, so the two should be set as a pair.
    int constraintCount = 0;

    REFLECT(GridSettings, (), padding, cellSize, spacing, startCorner, startAxis, childAlignment, constraint,
            constraintCount)
};
class DeviceSpecificGridLayoutSettings : public DeviceSpecificValue<GridSettings> {
public:
    void Apply(engine::GridLayoutGroup& group) const;

private:
    REFLECT(DeviceSpecificGridLayoutSettings, (engine::Settings), _phoneValue, _tabletPortraitValue,
            _tabletLandscapeValue)
};

/// A negative length leaves it to the object's other components.
struct LayoutElementSettings {
    // All start at -1, so a new set lays down no length until one is filled in; 0 would be a real
    // length.
    float minWidth = -1, preferredWidth = -1, flexibleWidth = -1, minHeight = -1, preferredHeight = -1,
          flexibleHeight = -1;
    // Unlike the lengths, this has no value that leaves it out: it is written each time.
    int layoutPriority = 0;

    REFLECT(LayoutElementSettings, (), minWidth, preferredWidth, flexibleWidth, minHeight, preferredHeight,
            flexibleHeight, layoutPriority)
};
class DeviceSpecificLayoutElementSettings : public DeviceSpecificValue<LayoutElementSettings> {
public:
    void Apply(engine::LayoutElement& element) const;

private:
    REFLECT(DeviceSpecificLayoutElementSettings, (engine::Settings), _phoneValue, _tabletPortraitValue,
            _tabletLandscapeValue)
};

// Used for groups that lay out along one line; grids have their own set above.
struct LayoutGroupSettings {
    float spacing = 0;
    engine::Insets padding;
    bool childControlWidth = false, childControlHeight = false, childForceExpandWidth = false,
         childForceExpandHeight = false;

    REFLECT(LayoutGroupSettings, (), spacing, padding, childControlWidth, childControlHeight, childForceExpandWidth,
            childForceExpandHeight)
};
class DeviceSpecificLayoutGroupSettings : public DeviceSpecificValue<LayoutGroupSettings> {
public:
    void Apply(engine::LinearLayoutGroup& group) const;

private:
    REFLECT(DeviceSpecificLayoutGroupSettings, (engine::Settings), _phoneValue, _tabletPortraitValue,
            _tabletLandscapeValue)
};

struct RectTransformSettings {
    // Both anchors and the pivot start at the middle, 0.5 on each axis. Anchors that coincide do
    // not stretch the rectangle with its parent.
    engine::Vec2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f}, sizeDelta, anchoredPosition;

    REFLECT(RectTransformSettings, (), anchorMin, anchorMax, pivot, sizeDelta, anchoredPosition)
};
class DeviceSpecificRectTransform : public DeviceSpecificValue<RectTransformSettings> {
public:
    void Apply(engine::RectTransform& rect) const;

private:
    REFLECT(DeviceSpecificRectTransform, (engine::Settings), _phoneValue, _tabletPortraitValue, _tabletLandscapeValue)
};

}  // namespace quillora::ui
