/*
 * Joins the themed lists to event binding, so that a list applies its elements once it knows its
 * event. The shared base decides when to apply, and each concrete list says how one element gets
 * its value.
 */
#pragma once

// Themed lists whose values come from an event's theme. What that lacks stays as it is.

#include "modules/events_core/ui/components/EventBinding.h"
#include "ui/framework/themes/ThemedGraphics.h"

namespace quillora::events {

template <class Element>
class CommonEventsThemedListBase : public ui::ThemedListBase<Element>, public EventBound {
public:
    using EventBound::Initialize;

protected:
    void OnBound() override { OnApply(); }
    // Holds back an apply that arrives before binding, when there is no event to look up yet;
    // OnBound then makes up for it.
    void OnApply() override {
        if (IsInitialized()) ui::ThemedListBase<Element>::OnApply();
    }
};

class CommonEventsThemedColorList : public CommonEventsThemedListBase<ui::ThemedColorData> {
    void Apply(const ui::ThemedColorData& element) override;

    REFLECT(CommonEventsThemedColorList, (ui::ThemedComponent), _elements)
};

class CommonEventsThemedSpriteList : public CommonEventsThemedListBase<ui::ThemedSpriteData> {
    void Apply(const ui::ThemedSpriteData& element) override;

    REFLECT(CommonEventsThemedSpriteList, (ui::ThemedComponent), _elements)
};

class CommonEventsThemedStateList : public CommonEventsThemedListBase<ui::ThemedStateData> {
    void Apply(const ui::ThemedStateData& element) override;

    REFLECT(CommonEventsThemedStateList, (ui::ThemedComponent), _elements)
};

}  // namespace quillora::events
