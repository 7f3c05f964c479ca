#include "app/modules/daily_challenge/DailyChallengeWrapper.h"

#include "engine/object/Object.h"
#include "modules/daily_challenge/DailyChallengeTimeManager.h"
#include "modules/daily_challenge/progress/DailyChallengeDataController.h"
#include "shell/config/ConfigExtensions.h"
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
    object.keepAcrossScenes();
    _dailyChallengeController = &object.add<daily::DailyChallengeController>();
    _dailyChallengeController->Initialize(std::move(data));
}

void DailyChallengeWrapper::OnDailyChallengeInitialized() {
    // Before the catalogs, here and when the locale changes: there is one for each month from the first.
    UpdateFirstMonthDate();
    _userProfileManager->OnLocaleChanged.subscribe(this, &DailyChallengeWrapper::UpdateFirstMonthDate);
    _appStateSender.Subscribe();
    _contentProvider.OnDailyChallengeInitialized(*_dailyChallengeController);
}

const shell::DcLocaleSettings& DailyChallengeWrapper::LocaleSettings() const {
    return _localeProvider->GetSettings(_userProfileManager->Locale()).DcSettings;
}

bool DailyChallengeWrapper::IsFeatureShown() const {
    const shell::DcLocaleSettings& settings = LocaleSettings();
    if (settings.IsEnabled) return true;
    return !settings.AvailabilityParameterName.empty() &&
           _nimboConfig->GetConfigValue(settings.AvailabilityParameterName, settings.AvailabilityParameterDefaultValue);
}

bool DailyChallengeWrapper::IsTabWindow(const ui::IWindowController& window) const {
    return window.ScreenId() == daily::DailyChallengeAnalytics::CalendarScreenId;
}

void DailyChallengeWrapper::OpenCalendar(const menus::CalendarRequest& request) {
    _dailyChallengeController->Ui().OpenCalendar(static_cast<daily::ShowCalendarPlacement>(request.Placement),
                                                 request.Corners, request.OpenMonth, request.ResetSelectedMonth,
                                                 request.AutoClickPlay);
}

void DailyChallengeWrapper::UpdateFirstMonthDate() {
    daily::DailyChallengeModuleDataModel data = _dailyChallengeController->Data();
    data.FirstMonthDate = daily::ToUnixTimestamp(std::min(GetStartDate(), daily::DailyChallengeTimeManager::Today()));
    _dailyChallengeController->DataController().SetModuleData(std::move(data));
}

core::DateTime DailyChallengeWrapper::GetStartDate() const {
    for (const auto& [locale, date] : shell::GetDailyChallengeStartDates(_nimboConfig.get()))
        if (ToCatalogLocale(locale) == ToCatalogLocale(_userProfileManager->Locale())) return date;
    const shell::DcLocaleSettings& own = LocaleSettings();
    const daily::DailyChallengeSettings& common = *_dailyChallengeController->InitializationData().Settings;
    return {own.InstallDateYear < 1 ? common.InstallDateYear() : own.InstallDateYear,
            own.InstallDateMonth < 1 ? common.InstallDateMonth() : own.InstallDateMonth, 1};
}

}  // namespace quillora::app
