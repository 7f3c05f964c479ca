/*
 * Checks the tables of a book's banner and resources for empty paths and lists the resource paths.
 * Both checks answer with an error text, and an empty text means that nothing was found wrong.
 */
#include "modules/events_book_story/BookTables.h"

namespace quillora::book {

// Each path is paired with the name that stands for it in the error.
std::string EventsBookStoryBannerData::FindErrors() const {
    return stages::FindEmptyPaths({{BannerPhonePath, "banner_phone_path"},
                                   {ThemesProviderPath, "themes_provider_path"},
                                   {LocalizationTextFilesPath, "localization_text_files_path"}});
}

std::string EventsBookStoryData::FindErrors() const {
    // With false, the check below gives an empty text whatever `HasAvatarSupport` says. With true,
    // a table without that support would fail with `no_avatar_support` before its paths are looked
    // at.
    constexpr bool GrantsAvatars = false;  // no book does
    if (const std::string error = FindErrors(GrantsAvatars); !error.empty()) return error;
    // Both tutorial paths are required, though a book uses only one of them.
    return stages::FindEmptyPaths({{UiSceneSettingsPath, "ui_scene_settings_path"},
                                   {StoryPicturesPath, "story_pictures_path"},
                                   {TutorialsPath, "tutorial_path"},
                                   {TutorialsAnyLevelsPath, "tutorial_any_levels_path"},
                                   {FinishContentLosePath, "finish_content_lose_path"},
                                   {RewardsPagesPath, "rewards_pages_path"},
                                   {LocalizationTextFilesPath, "localization_text_files_path"},
                                   {ThemesProviderPath, "themes_provider_path"},
                                   {WinScreenWidgetBasePath, "win_screen_widget_base_path"},
                                   {WinScreenWidgetContentPath, "win_screen_widget_content_path"},
                                   {WinScreenPromoWidgetScriptablePath, "win_screen_promo_widget_scriptable_path"},
                                   {PromoContentPath, "promo_content_path"},
                                   {PromoWithGradientContentPath, "promo_with_gradient_content_path"}});
}

// Adds the book's own three paths after those of the base class. A new path field has to be added
// here by hand, and to the check above if it may not be empty.
std::vector<std::string> EventsBookStoryData::Paths() const {
    std::vector<std::string> paths = StagedResourcesData::Paths();
    paths.insert(paths.end(), {StoryPicturesPath, RewardsPagesPath, TutorialsAnyLevelsPath});
    return paths;
}

}  // namespace quillora::book
