/*
 * Declares the two forms of the awards content, which leave tabs, badges and toasts to their base
 * and override only steps of its showing, subscribing and turning.
 */
#pragma once

#include "modules/awards/ui/AwardsWindowContentBase.h"

namespace quillora::awards {

/// For the whole screen.
class AwardsWindowContent : public AwardsWindowContentBase {
public:
    void OnSubscribe() override;

protected:
    void ConfigureSafeArea() override;

private:
    std::vector<engine::Ref<engine::Button>> _closeButtons;
    engine::Ref<ui::SafeAreaContent> _safeArea;  ///< may be missing

    REFLECT(AwardsWindowContent, (AwardsWindowContentBase), _closeButtons, _safeArea)
};

/// For a tablet's pane.
class AwardsWindowContentInnerTablet : public AwardsWindowContentBase {
public:
    void ShowLogic() override;
    void OnOrientationChanged() override;

protected:
    // Here the separator is switched on or off, where the base would move it. The answer depends
    // on `_tabs`, which `ShowLogic` fills before it calls this.
    void ConfigureSeparator() override { _separator->object().setActive(WithSegmentControls()); }

private:
    void ApplyInsets();

    engine::Ref<engine::RectTransform> _innerContentRt, _innerContentBgRt;
    // Each is negated into a width delta, so 112 becomes -112.
    float _offsetXPortrait = 32, _offsetXLandscape = 112;  ///< so much narrower than the pane are both

    REFLECT(AwardsWindowContentInnerTablet, (AwardsWindowContentBase), _innerContentRt, _innerContentBgRt,
            _offsetXPortrait, _offsetXLandscape)
};

}  // namespace quillora::awards
