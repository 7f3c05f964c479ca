#pragma once

#include "ui/framework/templates/UiSceneSettingsBase.h"

namespace quillora::ui {

/// The templates for one kind of device.
struct DevicePrefabs {
    using List = std::vector<engine::Ref<engine::Template>>;
    List Windows, ViewControllers, UiPrefabs;

    REFLECT(DevicePrefabs, (), Windows, ViewControllers, UiPrefabs)
};

/// The plain catalog, whose templates are loaded together with it:
///
///     { "type": "UiSceneSettings", "phone": { "Windows": ["game/settings", "popups/popup"] }, "tablet": {} }
///
/// A template also answers for the base classes of its component.
class UiSceneSettings : public UiSceneSettingsBase {
public:
    using UiSceneSettingsBase::GetPrefab;
    Template* GetViewController(const engine::TypeInfo& type, bool isTablet) const override;
    /// One for the orientation is preferred to the first of the type.
    Template* GetView(const engine::TypeInfo& type, bool isTablet, NimboScreenOrientation orientation) const override;
    Template* GetPrefab(const engine::TypeInfo& type, bool isTablet) const override;

    bool ReplacePrefab(const engine::TypeInfo& type, Template& prefab, bool isTablet) override;
    bool ReplaceViewController(const engine::TypeInfo& type, Template& viewController, bool isTablet) override;
    bool ReplaceView(const engine::TypeInfo& type, Template& view, bool isTablet) override;

    Templates GetAllVc(bool isTablet) const override;
    Templates GetAllView(bool isTablet) const override;
    Templates GetAllPrefabs(bool isTablet) const override;

    /// Adds the templates of another catalog.
    void CopyFrom(const UiSceneSettingsBase& other);

private:
    const DevicePrefabs& Of(bool isTablet) const { return isTablet ? _tablet : _phone; }
    DevicePrefabs& Of(bool isTablet) { return isTablet ? _tablet : _phone; }

    DevicePrefabs _phone, _tablet;

    REFLECT(UiSceneSettings, (UiSceneSettingsBase), _phone, _tablet)
};

}  // namespace quillora::ui
