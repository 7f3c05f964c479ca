#pragma once

#include <string>

#include "engine/assets/LazyRef.h"
#include "ui/framework/templates/UiSceneSettingsBase.h"

namespace quillora::ui {

/// A template that is loaded when it is first needed, and the class by which it is found before.
struct ViewData {
    engine::LazyRef<engine::Template> Object;
    std::string TypeStr;

    engine::Template& View() const { return Object.load(); }
    /// Also for classes that derive from the template's own.
    bool IsSuitable(const engine::TypeInfo& type) const;

    REFLECT(ViewData, (), Object, TypeStr)
};

struct ViewDataWindow : ViewData {
    NimboScreenOrientation Orientation = NimboScreenOrientation::Everything;

    using ViewData::IsSuitable;
    bool IsSuitable(const engine::TypeInfo& type, NimboScreenOrientation orientation) const;
    void SetObject(engine::Template& view);

    REFLECT(ViewDataWindow, (ViewData), Orientation)
};
struct ViewDataWindowController : ViewData {
    void SetObject(engine::Template& viewController);

    REFLECT(ViewDataWindowController, (ViewData))
};
struct ViewDataObject : ViewData {
    /// Found by the first component of the template.
    void SetObject(engine::Template& prefab);

    REFLECT(ViewDataObject, (ViewData))
};

struct DevicePrefabsLazy {
    std::vector<ViewDataWindow> Views;
    std::vector<ViewDataWindowController> ViewControllers;
    std::vector<ViewDataObject> Objects;

    /// Takes the classes and orientations from the templates again.
    void CollectData();
    void Clear() { *this = {}; }

    REFLECT(DevicePrefabsLazy, (), Views, ViewControllers, Objects)
};

/// The catalog for many windows of which few are opened: it loads only the template that is asked for.
///
///     { "type": "UiSceneSettingsLazy",
///       "phone": { "Views": [ { "Object": "events/book", "TypeStr": "BookView" } ] } }
///
/// A template also answers for classes that derive from its component's. The first one of a class serves all
/// orientations.
class UiSceneSettingsLazy : public UiSceneSettingsBase {
public:
    using UiSceneSettingsBase::GetPrefab;
    Template* GetViewController(const engine::TypeInfo& type, bool isTablet) const override;
    Template* GetView(const engine::TypeInfo& type, bool isTablet, NimboScreenOrientation orientation) const override;
    Template* GetPrefab(const engine::TypeInfo& type, bool isTablet) const override;

    bool ReplacePrefab(const engine::TypeInfo& type, Template& prefab, bool isTablet) override;
    bool ReplaceViewController(const engine::TypeInfo& type, Template& viewController, bool isTablet) override;
    bool ReplaceView(const engine::TypeInfo& type, Template& view, bool isTablet) override;

    // These load everything.
    Templates GetAllVc(bool isTablet) const override;
    Templates GetAllView(bool isTablet) const override;
    Templates GetAllPrefabs(bool isTablet) const override;
    /// Adds the templates of another catalog.
    void CopyFrom(const UiSceneSettingsBase& other);

private:
    const DevicePrefabsLazy& Of(bool isTablet) const { return isTablet ? _tablet : _phone; }
    DevicePrefabsLazy& Of(bool isTablet) { return isTablet ? _tablet : _phone; }

    DevicePrefabsLazy _phone, _tablet;

    REFLECT(UiSceneSettingsLazy, (UiSceneSettingsBase), _phone, _tablet)
};

}  // namespace quillora::ui
