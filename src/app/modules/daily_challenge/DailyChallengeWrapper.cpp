/*
 * Creates the daily challenge controller, connects the helpers that feed it, and passes calendar
 * requests from the game on to its UI. Initialize has to come first, then
 * OnDailyChallengeInitialized once the module is ready; OpenCalendar relies on the controller that
 * the first of them makes.
 */
#include "app/modules/daily_challenge/DailyChallengeWrapper.h"

#include "engine/object/Object.h"
#include "ui/framework/windows/IWindowController.h"

namespace quillora::app {

DailyChallengeWrapper::DailyChallengeWrapper(engine::Ref<game::UserProfileManager> userProfileManager,
                                             engine::Ref<platform::IConfigController> config,
                                             engine::Ref<shell::LocaleProvider> localeProvider)
    : _userProfileManager(std::move(userProfileManager)),
      _nimboConfig(std::move(config)),
      _localeProvider(std::move(localeProvider)) {}

void DailyChallengeWrapper::Initialize(daily::DailyChallengeInitializationData data) {
    if (_dailyChallengeController) return;
    engine::Object& object = engine::Object::create("DailyChallengeController");
    // The controller has to survive scene changes, since games and menus keep using it across
    // them.
    object.keepAcrossScenes();
    // Set before the controller is initialized, so a callback that comes during that call already
    // finds it here.
    _dailyChallengeController = &object.add<daily::DailyChallengeController>();
    _dailyChallengeController->Initialize(std::move(data));
}

void DailyChallengeWrapper::OnDailyChallengeInitialized() {
    // Before the catalogs, here and when the locale changes: there is one for each month from the first.
    _localeChangeHandler.OnDailyChallengeInitialized(*_dailyChallengeController);
    _appStateSender.Subscribe();
    _contentProvider.OnDailyChallengeInitialized(*_dailyChallengeController);
}

bool DailyChallengeWrapper::IsFeatureShown() const {
    // Asked afresh for the current locale at each call, so the answer can change with the
    // language. A locale that is enabled outright needs no config; another is shown only if it
    // names a parameter and that parameter, or its default, is true.
    const shell::DcLocaleSettings& settings = _localeProvider->GetSettings(_userProfileManager->Locale()).DcSettings;
    if (settings.IsEnabled) return true;
    return !settings.AvailabilityParameterName.empty() &&
           _nimboConfig->GetConfigValue(settings.AvailabilityParameterName, settings.AvailabilityParameterDefaultValue);
}

bool DailyChallengeWrapper::IsTabWindow(const ui::IWindowController& window) const {
    return window.ScreenId() == daily::DailyChallengeAnalytics::CalendarScreenId;
}

void DailyChallengeWrapper::OpenCalendar(const menus::CalendarRequest& request) {
    // The cast goes by number, so the two placement enums must keep the same values in the same
    // order; a new placement has to be added to both.
    _dailyChallengeController->Ui().OpenCalendar(static_cast<daily::ShowCalendarPlacement>(request.Placement),
                                                 request.Corners, request.OpenMonth, request.ResetSelectedMonth,
                                                 request.AutoClickPlay);
}

}  // namespace quillora::app
