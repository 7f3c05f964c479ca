/*
 * Defines the colours that a theme can set for the widgets and the setting that holds them. The
 * enum supplies the keys, `ENUM_NAMES` their names, and `ThemeSettingBase` is instantiated with
 * them; there are no sprite keys of its own.
 */
#pragma once

#include "ui/framework/themes/ThemeSetting.h"
#include "ui/widgets/common/Theme.h"

namespace quillora::widgets {

// A new key has to be added to `ENUM_NAMES` below as well, since that list is written out by hand
// and doesn't follow the enum.
enum class WidgetsThemeColorKey {
    WidgetsBaseButton,
    WidgetsBaseButtonText,
    WidgetsWalletBackground,
    WidgetsWalletBackgroundShadow,
    WidgetsWalletText,
    WidgetsRewardedBadgeBackground,
    WidgetsRewardedBadgeBackgroundInternal,
    WidgetsRewardedBadgeAmountBackground,
    WidgetsRewardedBadgeAmountText,
    WidgetsRewardedBadgeAdsBackground,
    WidgetsRewardedBadgeAmountBackgroundShadow,
    WidgetsRewardedBadgeAdsBackgroundShadow,
    WidgetsRewardedBadgeBackgroundShadow,
    WidgetsCollectButton,
    WidgetsCollectButtonShadow
};
// The names stand in the order of the enum; keep both lists alike when a key is added, renamed or
// removed.
ENUM_NAMES(WidgetsThemeColorKey, WidgetsBaseButton, WidgetsBaseButtonText, WidgetsWalletBackground,
           WidgetsWalletBackgroundShadow, WidgetsWalletText, WidgetsRewardedBadgeBackground,
           WidgetsRewardedBadgeBackgroundInternal, WidgetsRewardedBadgeAmountBackground, WidgetsRewardedBadgeAmountText,
           WidgetsRewardedBadgeAdsBackground, WidgetsRewardedBadgeAmountBackgroundShadow,
           WidgetsRewardedBadgeAdsBackgroundShadow, WidgetsRewardedBadgeBackgroundShadow, WidgetsCollectButton,
           WidgetsCollectButtonShadow)

using WidgetsThemeSpriteKey = NoThemeKey;

class ThemeSettingsWidgets : public ui::ThemeSettingBase<WidgetsThemeColorKey, WidgetsThemeSpriteKey> {
public:
    // Identifies this setting by text, so whatever looks it up by name depends on this exact
    // spelling.
    std::string SettingName() const override { return "Ui.Widgets"; }

    REFLECT(ThemeSettingsWidgets, (ui::AbstractThemeSettingEnumBased))
};

}  // namespace quillora::widgets
