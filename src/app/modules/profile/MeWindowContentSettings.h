/*
 * Describes the profile window's entries as reflected data. Each entry adds a type, an
 * availability rule and a page to what the widget's base struct holds.
 */
#pragma once

#include "screens/menus/MenuModules.h"
#include "screens/menus/settings/content/NestedPages.h"
#include "ui/widgets/profile/MeWindowControls.h"

namespace quillora::app {

using menus::MeWindowElementType;

/// What decides whether an entry is there.
enum class MeWindowElementAvailabilityType { None = 0, Avatars = 1, NewMessage = 4, Awards = 7 };
ENUM_NAMES(MeWindowElementAvailabilityType, None, Avatars, NewMessage, Awards)

/// One entry of the profile window.
struct MeWindowElementSettings : widgets::MeWindowElementSettingsBase {
    MeWindowElementType ElementType = MeWindowElementType::None;
    // The sender tests this for NewMessage alone; an entry with another value counts as available.
    MeWindowElementAvailabilityType AvailabilityType = MeWindowElementAvailabilityType::None;
    menus::MeWindowNestedContentType ContentType = menus::MeWindowNestedContentType::None;

    // The callbacks and the content data aren't listed, because the sender sets them at run time.
    REFLECT(MeWindowElementSettings, (), ElementType, AvailabilityType, ContentType, ControlPrefab, Height, Sprite,
            SpriteBackColor, LocalizationKeyTitle, LocalizationKeySubtitile, GroupId, GroupOrder,
            LocalizationKeyContentTitle, ShowContentHeaderSeparator, CustomContentPadding)
};

/// The entries, from the top.
class MeWindowContentSettings : public engine::Settings {
public:
    // The order matters: without a start type, the first available entry that isn't a spacer is
    // the default.
    std::vector<MeWindowElementSettings> Elements;

    REFLECT(MeWindowContentSettings, (engine::Settings), Elements)
};

}  // namespace quillora::app
