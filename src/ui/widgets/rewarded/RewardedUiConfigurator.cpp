/*
 * Sizes the card by the room its root has, then stacks the title, the content and the buttons
 * downwards and closes the card under the last of them.
 */
#include "ui/widgets/rewarded/RewardedUiConfigurator.h"

#include "ui/widgets/common/Pill.h"
#include "ui/widgets/rewarded/RewardedPopupContent.h"

namespace quillora::widgets {

void RewardedUiConfigurator::ConfigureWidth() {
    const engine::Vec2 room = _rootRectTransform->size();
    // With the defaults, a room 400 wide gives min(327, 400 - 32) = 327, and one 320 wide gives
    // 288. The height set here is provisional, as ConfigureHeight replaces it.
    _contentRectTransform->setSize({std::min(_maxWidth, room.x - 2 * _minBounds), room.y});
}

void RewardedUiConfigurator::ConfigureHeight(RewardedPopupContentBase& rewardedPopupContent, bool hasSpecial,
                                             float preferredTitleHeight) {
    float top = _spaceBeforeTitle;
    // Captures top by reference, so each call starts where the one before it ended.
    const auto stack = [&top](engine::RectTransform& rect, float height) {
        PlaceFromTop(rect, top, height);
        top += height;
    };
    stack(*_titleRectTransform, std::max(preferredTitleHeight, _minTitleHeight));
    stack(rewardedPopupContent.rect(), rewardedPopupContent.GetHeight());
    // Without a special button its entry is skipped altogether and leaves no gap: three buttons
    // take 3 * 50 + 2 * 10 = 170, two take 110.
    const std::size_t first = hasSpecial ? 0 : 1;
    for (std::size_t i = first; i < _buttonsRectTransforms.size(); ++i) {
        if (i > first) top += _spaceBetweenButtons;
        stack(*_buttonsRectTransforms[i], _buttonSize);
    }
    _contentRectTransform->setHeight(top + _spaceAfterAll);
}

}  // namespace quillora::widgets
