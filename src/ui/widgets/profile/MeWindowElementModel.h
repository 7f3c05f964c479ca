#pragma once

#include "ui/framework/windows/WindowAnimation.h"
#include "ui/widgets/profile/MeWindowSettings.h"

namespace quillora::widgets {

class MeWindowGroupsController;

/// An item as the window shows it.
class MeWindowElementModel : public engine::Tracked {
public:
    MeWindowElementModel(std::shared_ptr<MeWindowElementSettingsBase> settings,
                         MeWindowGroupsController& groupsController, MeWindowElementSettingsBase::Action pressAction)
        : Settings(std::move(settings)), GroupsController(groupsController), PressActionInner(std::move(pressAction)) {}

    const std::shared_ptr<MeWindowElementSettingsBase> Settings;
    MeWindowGroupsController& GroupsController;
    const MeWindowElementSettingsBase::Action PressActionInner;  ///< the window's
    engine::Ref<MeWindowControl> SpawnedControl;
    engine::Ref<ui::AbstractWindowContent> SpawnedContent;  ///< from when it is first opened

    bool IsAvailable() { return !Settings->GetControlAvailabilityFunc || Settings->GetControlAvailabilityFunc(*this); }
    bool ShouldSpawnContent() const { return !SpawnedContent && Settings->GetContentPrefabFunc; }

    /// From now on the next two play the panel's own animations, if it has any.
    void InitAnimations();
    void ShowContentWithAnimation(std::function<void()> onFinish);
    void HideContentWithAnimation(std::function<void()> onFinish);

private:
    engine::Ref<ui::IShowAnimation> _showAnimation;
    engine::Ref<ui::IHideAnimation> _hideAnimation;
};

}  // namespace quillora::widgets
