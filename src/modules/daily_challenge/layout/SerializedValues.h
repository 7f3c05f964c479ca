/*
 * Declares the layout values that templates name by type and that the components of this module
 * apply. Most are thin subclasses of the framework's device-specific types and add nothing but a
 * reflected name of their own. The layout group differs: it brings its own settings struct and
 * copies the variant given by Value() onto the group itself.
 */
#pragma once

#include "ui/framework/controls/settings/DeviceSpecificValues.h"

// Layout values with one variant each for phones, tablets held upright and tablets held sideways:
//
//     { "type": "SerializedFloat", "phoneValue": 16, "tabletPortraitValue": 24, "tabletLandscapeValue": 32 }

namespace quillora::daily {

// Only an alias, so it has no reflected name; a value meant for templates needs a subclass with
// its own REFLECT.
template <class T>
using SerializedValue = ui::DeviceSpecificValue<T>;

class SerializedFloat : public ui::DeviceSpecificFloat {
    REFLECT(SerializedFloat, (ui::DeviceSpecificFloat))
};
class SerializedInt : public ui::DeviceSpecificInt {
    REFLECT(SerializedInt, (ui::DeviceSpecificInt))
};
class SerializedVector2 : public ui::DeviceSpecificVector2 {
    REFLECT(SerializedVector2, (ui::DeviceSpecificVector2))
};
class SerializedGridLayoutSettings : public ui::DeviceSpecificGridLayoutSettings {
    REFLECT(SerializedGridLayoutSettings, (ui::DeviceSpecificGridLayoutSettings))
};
class SerializedLayoutElementSettings : public ui::DeviceSpecificLayoutElementSettings {
    REFLECT(SerializedLayoutElementSettings, (ui::DeviceSpecificLayoutElementSettings))
};
class SerializedRectTransform : public ui::DeviceSpecificRectTransform {
    REFLECT(SerializedRectTransform, (ui::DeviceSpecificRectTransform))
};

/// Unlike the framework's, it leaves it to the template whether the group sizes its children.
struct LayoutGroupSettings {
    float spacing = 0;
    engine::Insets padding;
    bool childForceExpandWidth = false, childForceExpandHeight = false;

    REFLECT(LayoutGroupSettings, (), spacing, padding, childForceExpandWidth, childForceExpandHeight)
};
class SerializedLayoutGroupSettings : public SerializedValue<LayoutGroupSettings> {
public:
    // Writes all four properties each time, so whatever else was set on the group for them is lost
    // at the next Apply.
    void Apply(engine::LinearLayoutGroup& group) const {
        group.setSpacing(Value().spacing);
        group.setPadding(Value().padding);
        group.setChildForceExpandWidth(Value().childForceExpandWidth);
        group.setChildForceExpandHeight(Value().childForceExpandHeight);
    }

private:
    // The template base is not among the reflected bases, so its three variants have to be listed
    // here.
    REFLECT(SerializedLayoutGroupSettings, (engine::Settings), _phoneValue, _tabletPortraitValue, _tabletLandscapeValue)
};

}  // namespace quillora::daily
