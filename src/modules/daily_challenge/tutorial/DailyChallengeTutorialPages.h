#pragma once

#include "engine/assets/Asset.h"
#include "engine/object/RectTransform.h"
#include "modules/common/pages/PageSlider.h"

namespace quillora::daily {

class DailyChallengeTutorialPages : public engine::Settings {
public:
    std::vector<engine::TemplateOf<modules::SliderPage>> Pages;

    REFLECT(DailyChallengeTutorialPages, (engine::Settings), Pages)
};

/// A picture above a text.
class DailyChallengeTutorialSliderPage : public modules::SliderPage {
public:
    float ShowAndGetHeight(const std::any& specificData) override {
        if (_updateLogoSize) _logoRect->setSizeDelta({_logoRect->sizeDelta().x, -TextHeight()});
        return SliderPage::ShowAndGetHeight(specificData);
    }

private:
    engine::Ref<engine::RectTransform> _logoRect;
    bool _updateLogoSize = false;  ///< the picture's area, which stretches over the page, leaves room for the text

    REFLECT(DailyChallengeTutorialSliderPage, (modules::SliderPage), _logoRect, _updateLogoSize)
};

}  // namespace quillora::daily
