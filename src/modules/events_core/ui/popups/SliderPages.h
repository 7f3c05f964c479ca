#pragma once

#include "engine/draw/Image.h"
#include "modules/common/pages/PageSlider.h"
#include "modules/common/pictures/PictureLease.h"
#include "modules/events_core/ui/components/CommonEventsSpinner.h"

namespace quillora::events {

class CommonTutorialSliderPage : public modules::SliderPage {
    REFLECT(CommonTutorialSliderPage, (modules::SliderPage))
};

/// In an event's package.
class CommonTutorialSliderPagesScriptable : public engine::Settings {
public:
    std::vector<engine::TemplateOf<CommonTutorialSliderPage>> TutorialPages;

    REFLECT(CommonTutorialSliderPagesScriptable, (engine::Settings), TutorialPages)
};

class CommonRewardSliderPage : public modules::SliderPage {
    REFLECT(CommonRewardSliderPage, (modules::SliderPage))
};

/// Shows the medal whose id it is given: a spinner until the picture is there, or a sign that it can't be had.
class CommonRewardSliderPageAward : public CommonRewardSliderPage {
public:
    float ShowAndGetHeight(const std::any& specificData) override;

protected:
    void onDestroyed() override { _award.Release(); }

private:
    void ShowAward(modules::PictureLease award);
    void ShowPicture(engine::Ref<engine::Sprite> sprite, engine::Vec2 size, const std::string& colorKey);

    engine::Ref<engine::Image> _awardImage;
    engine::Ref<CommonEventsSpinner> _spinner;
    engine::Ref<engine::Sprite> _noWifiSprite, _spinnerSprite;
    engine::Vec2 _awardSize, _noWifiSize, _spinnerSize;
    std::string _colorKeySpinner = "um_ev_core_popup_loader", _colorKeyNoWifi = "um_ev_core_popup_no_wifi";

    modules::PictureLease _award;

    REFLECT(CommonRewardSliderPageAward, (CommonRewardSliderPage), _awardImage, _spinner, _noWifiSprite, _spinnerSprite,
            _awardSize, _noWifiSize, _spinnerSize, _colorKeySpinner, _colorKeyNoWifi)
};

/// Shows the amount that it is given, in a pill as wide as that.
class CommonRewardSliderPageCounted : public CommonRewardSliderPage {
public:
    float ShowAndGetHeight(const std::any& specificData) override;

private:
    engine::Ref<engine::RectTransform> _counterRoot;
    engine::Ref<engine::Label> _counterText;
    float _minWidth = 38, _offsets = 16;

    REFLECT(CommonRewardSliderPageCounted, (CommonRewardSliderPage), _counterRoot, _counterText, _minWidth, _offsets)
};

}  // namespace quillora::events
