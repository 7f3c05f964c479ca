#pragma once

#include <vector>

#include "engine/assets/Template.h"
#include "ui/framework/windows/NimboScreenOrientation.h"

namespace quillora::ui {

/// A catalog of templates: views of windows, windows that are one component (`ViewController`), and others such as
/// banners and pages (`Prefab`). Each is found by the class of a component at its top. A catalog has templates for
/// phones and for tablets; when the ones for the asked device lack a class, the other ones are looked through too.
class UiSceneSettingsBase : public engine::Settings {
public:
    using Template = engine::Template;
    using Templates = std::vector<Template*>;

    // None when there is no such template.
    virtual Template* GetViewController(const engine::TypeInfo& type, bool isTablet) const = 0;
    virtual Template* GetView(const engine::TypeInfo& type, bool isTablet,
                              NimboScreenOrientation orientation) const = 0;
    virtual Template* GetPrefab(const engine::TypeInfo& type, bool isTablet) const = 0;
    template <class T>
    engine::TemplateOf<T> GetPrefab(bool isTablet) const {
        return engine::TemplateOf<T>(GetPrefab(engine::typeOf<T>(), isTablet));
    }

    // Put a template in the place of the one for the type, until the program ends. False when there is none.
    virtual bool ReplacePrefab(const engine::TypeInfo& type, Template& prefab, bool isTablet) = 0;
    virtual bool ReplaceViewController(const engine::TypeInfo& type, Template& viewController, bool isTablet) = 0;
    virtual bool ReplaceView(const engine::TypeInfo& type, Template& view, bool isTablet) = 0;

    // All for one kind of device.
    virtual Templates GetAllVc(bool isTablet) const = 0;
    virtual Templates GetAllView(bool isTablet) const = 0;
    virtual Templates GetAllPrefabs(bool isTablet) const = 0;

private:
    REFLECT(UiSceneSettingsBase, (engine::Settings))
};

/// The orientations that a view's template was made for.
NimboScreenOrientation OrientationOf(const engine::Template& view);

}  // namespace quillora::ui
