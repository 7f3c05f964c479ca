/*
 * Finds the tutorial level by combining the profile's locale, the player's test groups and the
 * settings for that locale. The services are looked up on each call and nothing is cached, so a
 * changed locale or group counts from the next call.
 */
#include "shell/tutorial/TutorialLevelProvider.h"

#include "core/di/ProjectContext.h"
#include "game_data/progress/ContentProgressDataManager.h"
#include "platform/config/NimboAbController.h"
#include "shell/locales/LocaleProvider.h"
#include "shell/tutorial/TutorialSettings.h"

namespace quillora::shell {

using core::ProjectContext;

TutorialLevelProvider::TutorialLevelProvider() {
    DependOn<platform::INimboAbController, game::UserProfileManager, LocaleProvider>();
}

kelda::vexa::VexaLevel TutorialLevelProvider::GetTutorialLevel() const {
    const auto& locale = ProjectContext::GetInstance<game::UserProfileManager>()->Locale();
    const auto groups = ProjectContext::GetInstance<platform::INimboAbController>()->ActualGroups();
    const TutorialLevelSettings& settings =
        ProjectContext::GetInstance<LocaleProvider>()->GetTutorialLevelSettings(locale);
    // The level's id is the same for everybody; only the version depends on locale and groups.
    return {game::ContentProgressDataManager::TutorialLevelId, settings.GetTutorialLevelVersion(groups)};
}

}  // namespace quillora::shell
