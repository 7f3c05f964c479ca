/*
 * Fills the reward pages that take a value. Each reads it from the std::any by exact type; a value
 * of another type is passed over, and the page still answers the base's height. A medal's picture
 * comes through a callback, so a spinner is shown first and ShowAward then replaces it.
 */
#include "modules/events_core/ui/popups/SliderPages.h"

#include "modules/events_core/EventsController.h"
#include "modules/events_core/services/GameServices.h"
#include "ui/framework/themes/ThemeManager.h"
#include "ui/widgets/common/Pill.h"

namespace quillora::events {

float CommonRewardSliderPageAward::ShowAndGetHeight(const std::any& specificData) {
    if (const auto* awardId = std::any_cast<std::uint32_t>(&specificData)) {
        // Comes before the request, since the callback can run at once, as it does below without
        // the controller, and the spinner would then replace its result.
        ShowPicture(_spinnerSprite, _spinnerSize, _colorKeySpinner);
        _spinner->setEnabled(true);
        // The page may be gone when the picture comes, so the callback tests the Ref first.
        const auto show = [self = engine::Ref(this)](modules::PictureLease award) {
            if (self) self->ShowAward(std::move(award));
        };
        if (EventsController::IsEnabled())
            EventsController::Instance()->Awards().GetAwardSprite(*awardId, show);
        else
            show({});
    }
    return CommonRewardSliderPage::ShowAndGetHeight(specificData);
}

void CommonRewardSliderPageAward::ShowAward(modules::PictureLease award) {
    _spinner->setEnabled(false);
    // Kept while the image shows its picture; onDestroyed releases it.
    _award = std::move(award);
    if (_award)
        ShowPicture(_award.Picture(), _awardSize, {});
    else
        ShowPicture(_noWifiSprite, _noWifiSize, _colorKeyNoWifi);
}

void CommonRewardSliderPageAward::ShowPicture(engine::Ref<engine::Sprite> sprite, engine::Vec2 size,
                                              const std::string& colorKey) {
    engine::Color color;
    // An empty key, as for the medal itself, or one that gets no colour from the theme gives
    // white, which leaves the sprite's own colours as they are.
    const bool isThemed = !colorKey.empty() && ui::ThemeManager::GetColorStatic(colorKey, color);
    _awardImage->setSprite(std::move(sprite));
    _awardImage->setColor(isThemed ? color : engine::Color(1, 1, 1, 1));
    _awardImage->rect().setSize(size);
    _awardImage->setEnabled(true);
}

float CommonRewardSliderPageCounted::ShowAndGetHeight(const std::any& specificData) {
    const auto* amount = std::any_cast<std::string>(&specificData);
    // Without a string the pill is hidden; an empty string still shows it.
    _counterRoot->object().setActive(amount != nullptr);
    if (amount) widgets::FitPill(*_counterRoot, *_counterText, *amount, _offsets, _minWidth);
    return CommonRewardSliderPage::ShowAndGetHeight(specificData);
}

}  // namespace quillora::events
