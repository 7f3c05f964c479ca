#include "modules/events_stages/PackageTables.h"

#include "modules/events_core/toolkit/ErrorTexts.h"

namespace quillora::stages {

std::vector<std::string> StagedResourcesData::Paths() const {
    std::vector<std::string> paths{
        UiSceneSettingsPath, TutorialsPath,           FinishContentLosePath,      LocalizationTextFilesPath,
        ThemesProviderPath,  WinScreenWidgetBasePath, WinScreenWidgetContentPath, WinScreenPromoWidgetScriptablePath};
    using enum stages::PromoPopupType;
    if (PromoPopupType == Default || PromoPopupType == DefaultWithCloseButton) paths.push_back(PromoContentPath);
    if (PromoPopupType == WithGradient) paths.push_back(PromoWithGradientContentPath);
    return paths;
}

std::string FindEmptyPaths(std::initializer_list<std::pair<const std::string&, const char*>> paths) {
    events::ErrorTexts errors;
    for (const auto& [path, name] : paths)
        if (path.empty()) errors.Add(fmt::format("{}_null_or_empty", name));
    return errors.Joined();
}

}  // namespace quillora::stages
