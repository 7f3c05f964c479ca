#pragma once

#include <vector>

#include "engine/object/Object.h"
#include "engine/object/RectTransform.h"

namespace quillora::widgets {

class RewardedPopupContentBase;

/// Lays out the popup's card: first its width, and once the texts have wrapped in that, its height.
class RewardedUiConfigurator : public engine::Component {
public:
    void ConfigureWidth();
    void ConfigureHeight(RewardedPopupContentBase& rewardedPopupContent, bool hasSpecial, float preferredTitleHeight);

private:
    engine::Ref<engine::RectTransform> _rootRectTransform, _contentRectTransform, _titleRectTransform;
    std::vector<engine::Ref<engine::RectTransform>> _buttonsRectTransforms;  ///< the first is the special button's
    float _minBounds = 16, _maxWidth = 327, _spaceBeforeTitle = 32, _minTitleHeight = 28;
    float _spaceBetweenButtons = 10, _buttonSize = 50, _spaceAfterAll = 16;

    REFLECT(RewardedUiConfigurator, (engine::Component), _rootRectTransform, _contentRectTransform, _titleRectTransform,
            _buttonsRectTransforms, _minBounds, _maxWidth, _spaceBeforeTitle, _minTitleHeight, _spaceBetweenButtons,
            _buttonSize, _spaceAfterAll)
};

}  // namespace quillora::widgets
