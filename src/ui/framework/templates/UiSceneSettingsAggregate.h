/*
 * Declares a catalog that keeps no templates of its own and forwards its calls to the catalogs in
 * its list.
 */
#pragma once

#include "ui/framework/templates/UiSceneSettingsBase.h"

namespace quillora::ui {

/// Several catalogs as one; the first that has a template gives it. Views are always the upright ones.
class UiSceneSettingsAggregate : public UiSceneSettingsBase {
public:
    using UiSceneSettingsBase::GetPrefab;
    Template* GetViewController(const engine::TypeInfo& type, bool isTablet) const override;
    Template* GetView(const engine::TypeInfo& type, bool isTablet, NimboScreenOrientation orientation) const override;
    Template* GetPrefab(const engine::TypeInfo& type, bool isTablet) const override;

    // True as soon as one catalog has made the replacement; the ones after it aren't asked.
    bool ReplacePrefab(const engine::TypeInfo& type, Template& prefab, bool isTablet) override;
    bool ReplaceViewController(const engine::TypeInfo& type, Template& viewController, bool isTablet) override;
    bool ReplaceView(const engine::TypeInfo& type, Template& view, bool isTablet) override;

    Templates GetAllVc(bool isTablet) const override;
    Templates GetAllView(bool isTablet) const override;
    Templates GetAllPrefabs(bool isTablet) const override;

private:
    // The order is the precedence: an earlier catalog hides the later ones for a class that it
    // answers. Null entries are skipped.
    std::vector<engine::Ref<UiSceneSettingsBase>> _uiSettingsList;

    REFLECT(UiSceneSettingsAggregate, (UiSceneSettingsBase), _uiSettingsList)
};

}  // namespace quillora::ui
