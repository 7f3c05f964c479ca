/*
 * Works out the first month of the calendar and writes it into the module's data, once at the
 * start and again whenever the player's locale or the date changes. A start date from the config
 * wins over the locale's own settings, and those win over the common ones.
 */
#include "app/modules/daily_challenge/DailyChallengeLocaleChangeHandler.h"

#include "app/modules/daily_challenge/DailyChallengeContentProvider.h"
#include "modules/daily_challenge/DailyChallengeTimeManager.h"
#include "modules/daily_challenge/progress/DailyChallengeDataController.h"
#include "shell/config/ConfigExtensions.h"

namespace quillora::app {

void DailyChallengeLocaleChangeHandler::OnDailyChallengeInitialized(daily::DailyChallengeController& controller) {
    _dailyChallengeController = &controller;
    UpdateFirstMonthDate();
    // A date that was behind has begun the calendar too early.
    for (auto* event : {&_userProfileManager->OnLocaleChanged, &controller.OnDateChanged})
        event->subscribe(this, &DailyChallengeLocaleChangeHandler::UpdateFirstMonthDate);
}

void DailyChallengeLocaleChangeHandler::UpdateFirstMonthDate() {
    daily::DailyChallengeModuleDataModel data = _dailyChallengeController->Data();
    // A start that lies ahead is cut to today, so the calendar never begins in the future: with a
    // start of 1 June and today 20 May, it begins on 20 May.
    data.FirstMonthDate = daily::ToUnixTimestamp(std::min(GetStartDate(), daily::DailyChallengeTimeManager::Today()));
    _dailyChallengeController->DataController().SetModuleData(std::move(data));
}

core::DateTime DailyChallengeLocaleChangeHandler::GetStartDate() const {
    for (const auto& [locale, date] : shell::GetDailyChallengeStartDates(_config.get()))
        if (ToCatalogLocale(locale) == ToCatalogLocale(_userProfileManager->Locale())) return date;
    const shell::DcLocaleSettings& own = _localeProvider->GetSettings(_userProfileManager->Locale()).DcSettings;
    const daily::DailyChallengeSettings& common = *_dailyChallengeController->InitializationData().Settings;
    // Year and month fall back separately, a value below 1 meaning not set: an own year of 2021
    // without a month and a common start of May 2020 give 1 May 2021.
    return {own.InstallDateYear < 1 ? common.InstallDateYear() : own.InstallDateYear,
            own.InstallDateMonth < 1 ? common.InstallDateMonth() : own.InstallDateMonth, 1};
}

}  // namespace quillora::app
