/*
 * Lets a list of catalogs answer as if it were one. Look-ups and replacements go through
 * firstAnswer, which stops at the first catalog with a result, while the GetAll methods go through
 * allAnswers, which joins the results of the whole list. Both helpers follow the order of the list
 * and pass over null entries, so a catalog's position decides whether it wins.
 */
#include "ui/framework/templates/UiSceneSettingsAggregate.h"

namespace quillora::ui {

using engine::Template;
using engine::TypeInfo;

namespace {

/// What the first catalog answers that has an answer: a template, or that it has replaced one.
template <class F>
auto firstAnswer(const std::vector<engine::Ref<UiSceneSettingsBase>>& catalogs, const F& ask) {
    // decltype only inspects the type, so front() isn't run and an empty list is fine. The braces
    // make the answer null or false, which is what an empty list returns.
    decltype(ask(*catalogs.front())) answer{};
    for (const auto& catalog : catalogs)
        if (catalog && (answer = ask(*catalog))) break;
    return answer;
}

// Templates stay in catalog order and repeats are kept: catalogs that give 2 and 3 templates yield
// 5, even if one template is in both.
template <class F>
UiSceneSettingsBase::Templates allAnswers(const std::vector<engine::Ref<UiSceneSettingsBase>>& catalogs, const F& ask) {
    UiSceneSettingsBase::Templates all;
    for (const auto& catalog : catalogs) {
        if (!catalog) continue;
        // Kept in a variable so that begin and end belong to the same vector; two calls would
        // return two.
        const auto some = ask(*catalog);
        all.insert(all.end(), some.begin(), some.end());
    }
    return all;
}

}  // namespace

Template* UiSceneSettingsAggregate::GetViewController(const TypeInfo& type, bool isTablet) const {
    return firstAnswer(_uiSettingsList, [&](auto& catalog) { return catalog.GetViewController(type, isTablet); });
}
Template* UiSceneSettingsAggregate::GetView(const TypeInfo& type, bool isTablet, NimboScreenOrientation) const {
    return firstAnswer(_uiSettingsList, [&](auto& catalog) {
        return catalog.GetView(type, isTablet, NimboScreenOrientation::Portrait);
    });
}
Template* UiSceneSettingsAggregate::GetPrefab(const TypeInfo& type, bool isTablet) const {
    return firstAnswer(_uiSettingsList, [&](auto& catalog) { return catalog.GetPrefab(type, isTablet); });
}

// Just the first catalog that reports a replacement is changed; later ones keep their template for
// the type.
bool UiSceneSettingsAggregate::ReplacePrefab(const TypeInfo& type, Template& prefab, bool isTablet) {
    return firstAnswer(_uiSettingsList, [&](auto& catalog) { return catalog.ReplacePrefab(type, prefab, isTablet); });
}
bool UiSceneSettingsAggregate::ReplaceViewController(const TypeInfo& type, Template& viewController, bool isTablet) {
    return firstAnswer(_uiSettingsList,
                       [&](auto& catalog) { return catalog.ReplaceViewController(type, viewController, isTablet); });
}
bool UiSceneSettingsAggregate::ReplaceView(const TypeInfo& type, Template& view, bool isTablet) {
    return firstAnswer(_uiSettingsList, [&](auto& catalog) { return catalog.ReplaceView(type, view, isTablet); });
}

UiSceneSettingsBase::Templates UiSceneSettingsAggregate::GetAllVc(bool isTablet) const {
    return allAnswers(_uiSettingsList, [&](auto& catalog) { return catalog.GetAllVc(isTablet); });
}
UiSceneSettingsBase::Templates UiSceneSettingsAggregate::GetAllView(bool isTablet) const {
    return allAnswers(_uiSettingsList, [&](auto& catalog) { return catalog.GetAllView(isTablet); });
}
UiSceneSettingsBase::Templates UiSceneSettingsAggregate::GetAllPrefabs(bool isTablet) const {
    return allAnswers(_uiSettingsList, [&](auto& catalog) { return catalog.GetAllPrefabs(isTablet); });
}

}  // namespace quillora::ui
