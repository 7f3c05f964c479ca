#pragma once

#include "engine/ui/LayoutGroup.h"
#include "localization/components/LocalizedTmpComponent.h"
#include "ui/framework/controls/tabs/TabBarController.h"

namespace quillora::kit {

/// Lays a rectangle out at once whenever a text changes.
class LayoutUpdaterOnTextChange : public engine::Component {
protected:
    void onEnabled() override;
    void onDisabled() override { _changed.end(); }

private:
    engine::Ref<engine::RectTransform> _layoutTransform;
    engine::Ref<localization::LocalizedTmpComponent> _localizedText;
    engine::Subscription _changed;

    REFLECT(LayoutUpdaterOnTextChange, (engine::Component), _layoutTransform, _localizedText)
};

/// A row or column that, unless it updates automatically, moves its children only when it is told to.
class LayoutGroupWithManualUpdate : public engine::LinearLayoutGroup {
public:
    /// Both axes, now.
    void UpdateLayout();

    void layOut(engine::Axis axis) override;

protected:
    using LinearLayoutGroup::LinearLayoutGroup;

private:
    bool _autoUpdate = false, _needsUpdate = false;

    REFLECT(LayoutGroupWithManualUpdate, (engine::LinearLayoutGroup), _autoUpdate)
};

class HorizontalLayoutGroupWithManualUpdate : public LayoutGroupWithManualUpdate {
public:
    HorizontalLayoutGroupWithManualUpdate() : LayoutGroupWithManualUpdate(engine::Axis::Horizontal) {}

    REFLECT(HorizontalLayoutGroupWithManualUpdate, (LayoutGroupWithManualUpdate))
};

class VerticalLayoutGroupWithManualUpdate : public LayoutGroupWithManualUpdate {
public:
    VerticalLayoutGroupWithManualUpdate() : LayoutGroupWithManualUpdate(engine::Axis::Vertical) {}

    REFLECT(VerticalLayoutGroupWithManualUpdate, (LayoutGroupWithManualUpdate))
};

/// Makes its object as high as the tab bar, to keep room for it.
class TabElementHeightController : public engine::Component {
protected:
    void onEnabled() override;

private:
    engine::Ref<ui::TabBarController> _tabBarController;

    REFLECT(TabElementHeightController, (engine::Component), _tabBarController)
};

}  // namespace quillora::kit
