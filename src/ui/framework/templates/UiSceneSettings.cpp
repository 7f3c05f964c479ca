/*
 * Finds, replaces and merges the templates of windows, view controllers and other prefabs, which
 * are kept in separate lists for tablets and for other devices. Lookups try the asked device first
 * and then the other one, while replacing stays within the asked device. Within a list the first
 * match wins, so the order of entries matters.
 */
#include "ui/framework/templates/UiSceneSettings.h"

#include <algorithm>

#include "ui/framework/windows/AbstractWindowView.h"

namespace quillora::ui {

using engine::Template;
using engine::TypeInfo;
using List = DevicePrefabs::List;

NimboScreenOrientation OrientationOf(const Template& view) {
    // Reads the field from the template by its reflected name, so the string has to change along
    // with the field.
    const auto* orientation = view.value<NimboScreenOrientation>(engine::typeOf<AbstractWindowView>(), "_orientation");
    return orientation ? *orientation : NimboScreenOrientation::Everything;
}

namespace {

template <class F>
Template* first(const List& list, const F& fits) {
    // Empty entries are skipped before `fits` gets a reference to them.
    const auto found = std::find_if(list.begin(), list.end(), [&](const auto& entry) { return entry && fits(*entry); });
    return found == list.end() ? nullptr : found->get();
}

template <class F>
bool replace(List& list, Template& with, const F& fits) {
    // Only the first match is exchanged; later ones stay.
    const auto found = std::find_if(list.begin(), list.end(), [&](const auto& entry) { return entry && fits(*entry); });
    if (found == list.end()) return false;
    *found = &with;
    return true;
}

auto ofType(const TypeInfo& type) {
    return [&type](const Template& entry) { return entry.has(type); };
}

UiSceneSettingsBase::Templates all(const List& list) {
    // Empty entries are left out, so positions here may differ from those in the list.
    UiSceneSettingsBase::Templates templates;
    for (const auto& entry : list)
        if (entry) templates.push_back(entry.get());
    return templates;
}

}  // namespace

// For a tablet in portrait the order is: tablet view that suits portrait, any tablet view of the
// type, then the same two for the other device. A view of the right device thus wins over one of
// the right orientation.
Template* UiSceneSettings::GetView(const TypeInfo& type, bool isTablet, NimboScreenOrientation orientation) const {
    for (const bool device : {isTablet, !isTablet}) {
        const List& views = Of(device).Windows;
        const auto suits = [&](const Template& view) {
            return view.has(type) && Overlap(OrientationOf(view), orientation);
        };
        if (Template* view = first(views, suits)) return view;
        if (Template* view = first(views, ofType(type))) return view;
    }
    return nullptr;
}

Template* UiSceneSettings::GetViewController(const TypeInfo& type, bool isTablet) const {
    Template* own = first(Of(isTablet).ViewControllers, ofType(type));
    return own ? own : first(Of(!isTablet).ViewControllers, ofType(type));
}

Template* UiSceneSettings::GetPrefab(const TypeInfo& type, bool isTablet) const {
    Template* own = first(Of(isTablet).UiPrefabs, ofType(type));
    return own ? own : first(Of(!isTablet).UiPrefabs, ofType(type));
}

// Returns false and changes nothing if this device's list has no match, even if the other one has.
bool UiSceneSettings::ReplaceView(const TypeInfo& type, Template& view, bool isTablet) {
    return replace(Of(isTablet).Windows, view, ofType(type));
}
bool UiSceneSettings::ReplaceViewController(const TypeInfo& type, Template& viewController, bool isTablet) {
    return replace(Of(isTablet).ViewControllers, viewController, ofType(type));
}
bool UiSceneSettings::ReplacePrefab(const TypeInfo& type, Template& prefab, bool isTablet) {
    // The type itself has to be among the entry's components; they are compared by address.
    return replace(Of(isTablet).UiPrefabs, prefab, [&](const Template& entry) {
        const auto types = entry.componentTypes();
        return std::find(types.begin(), types.end(), &type) != types.end();
    });
}

UiSceneSettingsBase::Templates UiSceneSettings::GetAllVc(bool isTablet) const {
    return all(Of(isTablet).ViewControllers);
}
UiSceneSettingsBase::Templates UiSceneSettings::GetAllView(bool isTablet) const {
    return all(Of(isTablet).Windows);
}
UiSceneSettingsBase::Templates UiSceneSettings::GetAllPrefabs(bool isTablet) const {
    return all(Of(isTablet).UiPrefabs);
}

// Entries are added at the end, so those already here are still found first. Duplicates are kept.
void UiSceneSettings::CopyFrom(const UiSceneSettingsBase& other) {
    const auto append = [](List& list, const Templates& templates) {
        list.insert(list.end(), templates.begin(), templates.end());
    };
    for (const bool isTablet : {false, true}) {
        append(Of(isTablet).ViewControllers, other.GetAllVc(isTablet));
        append(Of(isTablet).Windows, other.GetAllView(isTablet));
        append(Of(isTablet).UiPrefabs, other.GetAllPrefabs(isTablet));
    }
}

}  // namespace quillora::ui
