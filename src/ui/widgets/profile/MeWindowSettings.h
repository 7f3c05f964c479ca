#pragma once

#include <any>
#include <functional>
#include <memory>
#include <optional>

#include "engine/assets/Template.h"
#include "engine/motion/Ease.h"
#include "ui/framework/banners/AbstractWindowContent.h"
#include "ui/framework/controls/tabs/TabBarController.h"
#include "ui/framework/popups/ToastController.h"

namespace quillora::widgets {

class MeWindowControl;
class MeWindowController;
class MeWindowElementModel;

struct MeWindowLayoutSettings {
    // The share of the window's width that the list of items takes.
    float TabletPortraitScreenPartControls = 0.413f, TabletLandscapeScreenPartControls = 0.313f;
    // On each side of a panel.
    float PhonesDefaultPaddingContent = 16, TabletPortraitDefaultPaddingContent = 16,
          TabletLandscapeDefaultPaddingContent = 56;

    bool OverrideSorting = false;
    int SortingOrder = 0;

    bool IsFadeAnimation = true;
    float FadeAnimationDuration = 0.2f;
    engine::Ease FadeAnimationEase = engine::inOutQuad;
};

/// An item's own room on each side of its panel.
struct MeWindowElementContentPaddingSettings {
    bool OverridePadding = false;
    float PhoneValue = 0, TabletPortraitValue = 0, TabletLandscapeValue = 0;

    REFLECT(MeWindowElementContentPaddingSettings, (), OverridePadding, PhoneValue, TabletPortraitValue,
            TabletLandscapeValue)
};

/// One item of the window. The window knows it again by its address, and keeps its row and its panel.
struct MeWindowElementSettingsBase {
    using Action = std::function<void(MeWindowElementModel&)>;

    virtual ~MeWindowElementSettingsBase() = default;

    engine::TemplateOf<MeWindowControl> ControlPrefab;
    float Height = 0;  ///< for rows that don't follow their texts
    engine::Ref<engine::Sprite> Sprite;
    engine::Color SpriteBackColor;
    std::string LocalizationKeyTitle, LocalizationKeySubtitile;

    int GroupId = 0;  ///< from 1; the rows of a group are drawn as one block
    int GroupOrder = 0;

    Action PressActionDefault;
    Action PressActionContentBack;  ///< its panel is closed with the back button
    /// Without it the item is always there.
    std::function<bool(MeWindowElementModel&)> GetControlAvailabilityFunc;

    /// Without it the item has no panel.
    std::function<engine::TemplateOf<ui::AbstractWindowContent>(MeWindowElementModel&)> GetContentPrefabFunc;
    std::string LocalizationKeyContentTitle;
    bool ShowContentHeaderSeparator = true;
    MeWindowElementContentPaddingSettings CustomContentPadding;
    std::any ContentSettings;  ///< for the panel's `OnInit`
};

struct MeWindowElementsSettings {
    /// Whose panel a tablet shows while nothing is chosen; may be none.
    std::shared_ptr<MeWindowElementSettingsBase> DefaultElement;
    std::vector<std::shared_ptr<MeWindowElementSettingsBase>> ElementsList;
};

/// The game's side of the profile window. Implemented by something tracked.
class IMeWindowAppStateSender {
public:
    virtual ~IMeWindowAppStateSender() = default;
    /// The game raises it when items have come or gone, or their texts have changed.
    virtual engine::Event<>& RequestUpdate() = 0;
    /// At each opening.
    virtual MeWindowElementsSettings GetElementsSettings(MeWindowController& controller) = 0;
    virtual void OnTabBarClick(ui::TabBarButtonType type) = 0;
    virtual void OnClickSound() = 0;
    /// The back key had no panel to close.
    virtual void OnBack() = 0;
};

/// What the window is opened with.
struct MeWindowSettings {
    engine::Ref<IMeWindowAppStateSender> AppStateSender;
    engine::TemplateOf<ui::TabBarController> TabBarPrefab;  ///< may be none
    engine::TemplateOf<ui::ToastController> ToastPrefab;    ///< may be none
    std::vector<ui::TabBarButtonType> TabBarButtons;
    bool ShouldReopenContent = false;  ///< the panel that was open comes back with the window
    MeWindowLayoutSettings LayoutSettings;
    std::string ScreenId;  ///< in place of "me"
};

}  // namespace quillora::widgets
