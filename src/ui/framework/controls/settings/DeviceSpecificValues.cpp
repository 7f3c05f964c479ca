/*
 * Copies the settings chosen for the present screen onto engine components. Each method picks its
 * set once through the shared template and then writes every field of it, so nothing of the set
 * applied before a turn of the screen remains. A field added to one of the structs has to be
 * written here as well.
 */
#include "ui/framework/controls/settings/DeviceSpecificValues.h"

namespace quillora::ui {

void DeviceSpecificGridLayoutSettings::Apply(engine::GridLayoutGroup& group) const {
    const GridSettings& value = Value();
    group.setPadding(value.padding);
    group.setSpacing(value.spacing);
    group.setCellSize(value.cellSize);
    group.setStartCorner(value.startCorner);
    group.setChildAlignment(value.childAlignment);
    group.setStartAxis(value.startAxis);
    group.setConstraint(value.constraint);
    group.setConstraintCount(value.constraintCount);
}

// Negative lengths are written like all others, which takes back a length that an earlier set had
// given.
void DeviceSpecificLayoutElementSettings::Apply(engine::LayoutElement& element) const {
    const LayoutElementSettings& value = Value();
    element.setMinWidth(value.minWidth);
    element.setPreferredWidth(value.preferredWidth);
    element.setFlexibleWidth(value.flexibleWidth);
    element.setMinHeight(value.minHeight);
    element.setPreferredHeight(value.preferredHeight);
    element.setFlexibleHeight(value.flexibleHeight);
    element.setLayoutPriority(value.layoutPriority);
}

// The switches default to false, so a set left as it is turns off control and expansion of the
// children.
void DeviceSpecificLayoutGroupSettings::Apply(engine::LinearLayoutGroup& group) const {
    const LayoutGroupSettings& value = Value();
    group.setSpacing(value.spacing);
    group.setPadding(value.padding);
    group.setChildControlWidth(value.childControlWidth);
    group.setChildControlHeight(value.childControlHeight);
    group.setChildForceExpandWidth(value.childForceExpandWidth);
    group.setChildForceExpandHeight(value.childForceExpandHeight);
}

void DeviceSpecificRectTransform::Apply(engine::RectTransform& rect) const {
    const RectTransformSettings& value = Value();
    rect.setAnchors(value.anchorMin, value.anchorMax);
    rect.setPivot(value.pivot);
    rect.setSizeDelta(value.sizeDelta);
    rect.setAnchoredPosition(value.anchoredPosition);
}

}  // namespace quillora::ui
