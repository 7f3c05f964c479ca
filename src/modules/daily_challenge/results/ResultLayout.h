#pragma once

#include "ui/framework/controls/settings/DeviceSpecificComponent.h"

namespace quillora::daily {

/// Fills its parent, and enlarges all that is in it by the factor for the device, as far as there is room.
class ResultStage : public engine::Component {
protected:
    void onCreated() override { Apply(); }
    void onRectChanged() override { Apply(); }

private:
    void Apply();

    engine::Ref<ui::DeviceSpecificFloat> _scale;
    engine::Vec2 _smallestSize{360, 560};  ///< that the content needs

    REFLECT(ResultStage, (engine::Component), _scale, _smallestSize)
};

/// A gap that takes a share of the screen's height on tablets. On phones it stays as its template has it.
class DailyChallengeWinScreenDynamicEmptySpace : public engine::Component {
public:
    void SetHasWidgets(bool hasWidgets) { _hasWidgets = hasWidgets; }
    void UpdateHeight();

protected:
    void onCreated() override { _phoneHeight = _layoutElement->preferredHeight(); }

private:
    engine::Ref<engine::LayoutElement> _layoutElement;
    engine::Ref<ui::DeviceSpecificFloat> _heightFactor;
    engine::Ref<engine::RectTransform> _safeArea;
    bool _useDynamicHeightWithoutWidgets = false;
    bool _hasWidgets = false;
    float _phoneHeight = -1;

    REFLECT(DailyChallengeWinScreenDynamicEmptySpace, (engine::Component), _layoutElement, _heightFactor, _safeArea,
            _useDynamicHeightWithoutWidgets)
};

/// Gives the layout element on its object one size with widgets on the screen and another without.
class DailyChallengeWinScreenWidgetsDependentLayoutElement : public ui::DeviceSpecificComponent {
public:
    void SetHasWidgets(bool hasWidgets);

protected:
    void OnAwake() override { Apply(); }
    void OnOrientationChanged(ui::NimboScreenOrientation) override { Apply(); }

private:
    void Apply() { (_hasWidgets ? _withWidgets : _withoutWidgets)->Apply(*get<engine::LayoutElement>()); }

    engine::Ref<ui::DeviceSpecificLayoutElementSettings> _withWidgets, _withoutWidgets;
    bool _hasWidgets = false;

    REFLECT(DailyChallengeWinScreenWidgetsDependentLayoutElement, (ui::DeviceSpecificComponent), _withWidgets,
            _withoutWidgets)
};

}  // namespace quillora::daily
