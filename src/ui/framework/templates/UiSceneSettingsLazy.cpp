/*
 * Finds templates by a stored class name, so that a search loads nothing but the entry it settles
 * on. SetObject writes that name, and for views the orientations, from a loaded template;
 * IsSuitable later compares it with the class asked for. Look-ups try the asked device's list
 * before the other device's, whereas replacements and the GetAll methods keep to the asked device.
 */
#include "ui/framework/templates/UiSceneSettingsLazy.h"

#include <algorithm>

#include "engine/app/Application.h"
#include "engine/object/RectTransform.h"
#include "ui/framework/windows/AbstractWindowView.h"
#include "ui/framework/windows/AbstractWindowViewController.h"

namespace quillora::ui {

using engine::Template;
using engine::TypeInfo;

namespace {

// The key is the first component that is of the base class. With the components RectTransform and
// BookView and the base AbstractWindowView, it is the full name of BookView. Without such a
// component the key is empty, and IsSuitable then rejects the entry.
void set(ViewData& data, Template& object, const TypeInfo& base) {
    data.Object = engine::LazyRef<Template>(object);
    const auto types = object.componentTypes();
    const auto own = std::find_if(types.begin(), types.end(), [&](const TypeInfo* type) { return type->is(base); });
    data.TypeStr = own == types.end() ? "" : (*own)->fullName();
}

// The first suitable entry wins, so one for a base class hides a later one for the exact class.
template <class List>
auto find(List& list, const TypeInfo& type) {
    return std::find_if(list.begin(), list.end(), [&](const ViewData& entry) { return entry.IsSuitable(type); });
}

// The asked device's list is searched to its end before the other one is begun. View() loads the
// template, and is called for the found entry alone.
template <class Entry>
Template* load(const std::vector<Entry>& own, const std::vector<Entry>& others, const TypeInfo& type) {
    for (const auto* list : {&own, &others})
        if (const auto found = find(*list, type); found != list->end()) return &found->View();
    return nullptr;
}

// Swaps only the template. The entry keeps its class name, so the same look-ups find it whatever
// components the new template has.
template <class Entry>
bool replace(std::vector<Entry>& list, const TypeInfo& type, Template& with) {
    const auto found = find(list, type);
    if (found == list.end()) return false;
    found->Object = engine::LazyRef<Template>(with);
    return true;
}

// Loads each entry that has a template; entries without one are left out, so the result can be
// shorter than the list.
template <class Entry>
UiSceneSettingsBase::Templates all(const std::vector<Entry>& list) {
    UiSceneSettingsBase::Templates templates;
    for (const Entry& entry : list)
        if (entry.Object) templates.push_back(&entry.View());
    return templates;
}

template <class Entry>
void append(std::vector<Entry>& list, const UiSceneSettingsBase::Templates& templates) {
    for (Template* object : templates) list.emplace_back().SetObject(*object);
}

}  // namespace

// The test runs from the asked class up to the stored one: an entry for a base view suits a
// request for a view derived from it, but not the reverse. A name that findType doesn't know suits
// nothing.
bool ViewData::IsSuitable(const TypeInfo& type) const {
    const TypeInfo* own = Object && !TypeStr.empty() ? engine::findType(TypeStr) : nullptr;
    return own && type.is(*own);
}

// Every wanted bit must be among the entry's. If the entry has the bits 3, a wish for 1 gives 3 &
// 1 = 1 and fits; if it has 1, a wish for 3 gives 1 and doesn't.
bool ViewDataWindow::IsSuitable(const TypeInfo& type, NimboScreenOrientation orientation) const {
    const int wanted = static_cast<int>(orientation);
    return (static_cast<int>(Orientation) & wanted) == wanted && IsSuitable(type);
}

void ViewDataWindow::SetObject(Template& view) {
    set(*this, view, engine::typeOf<AbstractWindowView>());
    Orientation = OrientationOf(view);
}
void ViewDataWindowController::SetObject(Template& viewController) {
    set(*this, viewController, engine::typeOf<AbstractWindowViewController>());
}
void ViewDataObject::SetObject(Template& prefab) {
    set(*this, prefab, engine::typeOf<engine::Component>());
}

// Loads the template of each filled entry, as the class can only be read from the template itself.
// Empty entries keep what they have.
void DevicePrefabsLazy::CollectData() {
    const auto collect = [](auto& list) {
        for (auto& entry : list)
            if (entry.Object) entry.SetObject(entry.View());
    };
    collect(Views);
    collect(ViewControllers);
    collect(Objects);
}

Template* UiSceneSettingsLazy::GetView(const TypeInfo& type, bool isTablet, NimboScreenOrientation) const {
    return load(Of(isTablet).Views, Of(!isTablet).Views, type);
}
Template* UiSceneSettingsLazy::GetViewController(const TypeInfo& type, bool isTablet) const {
    return load(Of(isTablet).ViewControllers, Of(!isTablet).ViewControllers, type);
}
Template* UiSceneSettingsLazy::GetPrefab(const TypeInfo& type, bool isTablet) const {
    for (const bool device : {isTablet, !isTablet}) {
        const auto& list = Of(device).Objects;
        const auto found = find(list, type);
        // A template of a base class answers too, and can't serve.
        if (found != list.end() && found->View().has(type)) return &found->View();
    }
    return nullptr;
}

bool UiSceneSettingsLazy::ReplaceView(const TypeInfo& type, Template& view, bool isTablet) {
    return replace(Of(isTablet).Views, type, view);
}
bool UiSceneSettingsLazy::ReplaceViewController(const TypeInfo& type, Template& viewController, bool isTablet) {
    return replace(Of(isTablet).ViewControllers, type, viewController);
}
// The entry is sought by the new prefab's first component, the kind of key that SetObject gives
// these entries; the type passed in has no part in it.
bool UiSceneSettingsLazy::ReplacePrefab(const TypeInfo&, Template& prefab, bool isTablet) {
    const auto types = prefab.componentTypes();
    // The test for emptiness must come first, since front() needs at least one element.
    return !types.empty() && replace(Of(isTablet).Objects, *types.front(), prefab);
}

UiSceneSettingsBase::Templates UiSceneSettingsLazy::GetAllVc(bool isTablet) const {
    return all(Of(isTablet).ViewControllers);
}
UiSceneSettingsBase::Templates UiSceneSettingsLazy::GetAllView(bool isTablet) const {
    return all(Of(isTablet).Views);
}
UiSceneSettingsBase::Templates UiSceneSettingsLazy::GetAllPrefabs(bool isTablet) const {
    return all(Of(isTablet).Objects);
}

// Appends behind the existing entries without looking for repeats, so the existing ones still win
// a search. Both devices are copied separately.
void UiSceneSettingsLazy::CopyFrom(const UiSceneSettingsBase& other) {
    for (const bool isTablet : {false, true}) {
        append(Of(isTablet).ViewControllers, other.GetAllVc(isTablet));
        append(Of(isTablet).Views, other.GetAllView(isTablet));
        append(Of(isTablet).Objects, other.GetAllPrefabs(isTablet));
    }
    // Comes last, when the copying has finished with the templates that it had to load.
    engine::app().assets().freeUnused();
}

}  // namespace quillora::ui
