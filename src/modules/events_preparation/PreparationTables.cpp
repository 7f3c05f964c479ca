/*
 * Checks that the banner and resource tables name the assets they need, and lists the paths of the
 * resources. Each check pairs a path with the name that stands for it in the error text, and the
 * findings are joined into one string.
 */
#include "modules/events_preparation/PreparationTables.h"

#include "modules/events_core/toolkit/ErrorTexts.h"

namespace quillora::preparation {

// The base's check isn't called, so the inherited paths are listed here too. A new path in the
// base is checked only once it is added to this list.
std::string EventPreparationBannerData::FindErrors() const {
    return stages::FindEmptyPaths({{BannerPhonePath, "banner_phone_path"},
                                   {LocalizationTextFilesPath, "localization_text_files_path"},
                                   {ThemesProviderPath, "themes_provider_path"},
                                   {SoundEngineSettingsPath, "sound_engine_settings_path"}});
}

std::string EventPreparationData::FindErrors() const {
    events::ErrorTexts errors;
    errors.Add(
        stages::FindEmptyPaths({{UiSceneSettingsPath, "ui_scene_settings_path"},
                                {TutorialsPath, "tutorials_path"},
                                {FinishContentWinPath, "finish_content_win_path"},
                                {FinishContentLosePath, "finish_content_lose_path"},
                                {FieldSettingsPath, "field_settings_path"},
                                {LocalizationTextFilesPath, "localization_text_files_path"},
                                {ThemesProviderPath, "themes_provider_path"},
                                {SoundEngineSettingsPath, "sound_engine_settings_path"},
                                {WinScreenWidgetBasePath, "win_screen_widget_base_path"},
                                {WinScreenWidgetContentPath, "win_screen_widget_content_path"},
                                {WinScreenPromoWidgetScriptablePath, "win_screen_promo_widget_scriptable_path"}}));
    using enum stages::PromoPopupType;
    // Only the popup type in use needs its content, so an empty path for another type is no error.
    // PromoPopupType is the inherited field here, not the enum of the same name.
    if (PromoPopupType == Default || PromoPopupType == DefaultWithCloseButton)
        errors.Add(stages::FindEmptyPaths({{PromoContentPath, "promo_content_path"}}));
    if (PromoPopupType == WithGradient)
        errors.Add(stages::FindEmptyPaths({{PromoWithGradientContentPath, "promo_with_gradient_content_path"}}));
    return errors.Joined();
}

std::vector<std::string> EventPreparationData::Paths() const {
    std::vector<std::string> paths = StagedResourcesData::Paths();
    // The base lists its own paths; these are the ones this class adds. A new path field here
    // belongs in FindErrors as well.
    paths.insert(paths.end(), {FinishContentWinPath, FieldSettingsPath, SoundEngineSettingsPath});
    return paths;
}

}  // namespace quillora::preparation
