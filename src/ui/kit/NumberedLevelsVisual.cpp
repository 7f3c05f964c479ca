/*
 * Writes the number of the next puzzle, one more than the games finished in the user's locale,
 * into one of two labels. The configuration decides both which localized text is used and which
 * label gets it. `UpdateText` does all the work, on each enabling and, where the two flags ask for
 * it, after new match results or a change of locale.
 */
#include "ui/kit/NumberedLevelsVisual.h"

#include "game_data/saves/SaveDataManager.h"
#include "localization/ILocalizationController.h"
#include "shell/config/ConfigExtensions.h"
#include "ui/kit/Services.h"

namespace quillora::kit {

int NumberedLevelsVisual::GetTotalMatchCount(const std::string& locale, const game::SaveDataManager& saveDataManager) {
    const game::ContentProgressDataManager& progress = saveDataManager.ContentProgress;
    const int plays = progress.GetUserProgressData(locale).GetTotalPlaysCount(game::GameMode::Default);
    // The tutorial is added by hand only when it is completed for the locale but has no plays
    // recorded under it; with such plays the total has it already. So 4 plays and a tutorial
    // finished under another locale give 5, while 4 plays with the tutorial among them stay 4.
    const bool isTutorialCounted = progress.GetLevelPlayCount(locale, progress.TutorialLevelId) != 0;
    return !isTutorialCounted && progress.IsTutorialLevelCompletedForLocale() ? plays + 1 : plays;
}

void NumberedLevelsVisual::onCreated() {
    const auto saves = FindService<game::SaveDataManager>();
    if (!saves) return;
    if (_updateWhenLevelIndexChanged)
        saves->ContentProgress.OnMatchesResultsUpdated.subscribe(this, &NumberedLevelsVisual::UpdateText);
    if (_updateOnLocaleChanged)
        FindService<game::UserProfileManager>()->OnLocaleChanged.subscribe(this, &NumberedLevelsVisual::UpdateText);
}

void NumberedLevelsVisual::UpdateText() {
    const auto saves = FindService<game::SaveDataManager>();
    if (!saves) return;  // in the gallery
    const auto config = FindService<platform::IConfigController>();
    // Mode 1 is asked first, so it wins if both modes hold.
    const std::string& key = shell::IsPlaybuttonMode1(*config)   ? _levelIndexPlaybuttonMode1LocalizationKey
                             : shell::IsPlaybuttonMode2(*config) ? _levelIndexPlaybuttonMode2LocalizationKey
                                                                 : _levelIndexLocalizationKey;
    const std::string format = FindService<localization::ILocalizationController>()->GetValueByKey(key);
    const int finished = GetTotalMatchCount(FindService<game::UserProfileManager>()->Locale(), *saves);

    const bool isTitle = shell::IsPlaybuttonTitleEnabled(*config);
    _topLabel->object().setActive(!isTitle);
    _levelIndexLabel->object().setActive(!isTitle);
    _levelIndexPlaybuttonLabel->object().setActive(isTitle);
    (isTitle ? _levelIndexPlaybuttonLabel : _levelIndexLabel)->setText(fmt::format(fmt::runtime(format), finished + 1));
}

}  // namespace quillora::kit
