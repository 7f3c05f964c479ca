/*
 * Fills one row of the language list, passes on its selection, and draws the background that fits
 * its place.
 */
#include "screens/menus/settings/LanguageToggle.h"

#include "core/extensions/Objects.h"

namespace quillora::menus {

void LanguageToggle::Init(const shell::LocaleSettings& localeSettings, engine::ToggleGroup& toggleGroup) {
    _flagImage->setSprite(localeSettings.MeSettings.FlagSprite);
    _localedLabel->SetKey(localeSettings.MeSettings.LanguageNameLocalizationKey);
    _toggle->setGroup(&toggleGroup);
}

void LanguageToggle::Subscribe(std::function<void()> callback) {
    _toggle->onValueChanged.subscribe([callback = std::move(callback)](bool isOn) {
        // When the choice moves within the group, the row that loses it changes too; only the one
        // turned on may call back, or one tap would count twice.
        if (isOn) callback();
    });
}

void LanguageToggle::SetTopToggleBackground() {
    _backgroundImage->setSprite(_edgeToggleBackgroundSprite);
    _backgroundImage->setType(engine::Image::Type::Sliced);
    _backgroundImage->setPixelsPerUnitMultiplier(_edgePixelsPerUnitMultiplier);
}

void LanguageToggle::SetMiddleToggleBackground() {
    _backgroundImage->setSprite(_middleToggleBackgroundSprite);
    _backgroundImage->setType(engine::Image::Type::Simple);
}

// Reuses the sprite of the top edge, mirrored by a vertical scale of -1. The other two methods
// don't set the scale back, so a row that has been made the bottom one stays mirrored.
void LanguageToggle::SetBottomToggleBackground() {
    SetTopToggleBackground();
    extensions::SetScaleY(_backgroundImage->rect(), -1);
}

}  // namespace quillora::menus
