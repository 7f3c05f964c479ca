/*
 * Holds the player's profile, fills in what a new one needs, and tells listeners when settings
 * change. Reads and changes go through Data, which supplies a locale if there is none. Removing
 * the user's data deletes the save, lets the wrapper make a new record and raises events for the
 * differences.
 */
#include "game_data/profile/UserProfileManager.h"

#include "core/di/ProjectContext.h"
#include "engine/platform/Saves.h"
#include "game_data/saves/LocalDataManagerBase.h"

namespace quillora::game {

namespace {

/// The moment in steps of 100 nanoseconds, with a mark above them for UTC or for the device's own zone.
std::string ToBinaryText(core::DateTime time) {
    constexpr std::uint64_t utc = 1ull << 62, local = 1ull << 63;
    const bool isLocal = time.Kind() == core::DateTimeKind::Local;
    // A local time is converted to UTC first, so both kinds count the same ticks and differ in the
    // mark alone.
    const auto ticks = static_cast<std::uint64_t>((isLocal ? time.ToUniversalTime() : time).Ticks());
    // Five ticks in UTC give 2^62 + 5, or 4611686018427387909. The local mark is the sign bit, so
    // a local time comes out as a negative number.
    return std::to_string(static_cast<std::int64_t>(ticks | (isLocal ? local : utc)));
}

}  // namespace

UserProfileData UserProfileDataWrapper::Create() {
    UserProfileData data;
    // Wrappers from CreateDataWrapper have no controller until Init is called; a record made
    // before that has an empty InstallData.
    if (_appController) data.InstallData = ToBinaryText(_appController->InstallDate());
    data.InstallVersion = engine::app().settings().version;
    return data;
}

std::shared_ptr<UserProfileDataWrapper> UserProfileManager::CreateDataWrapper(const storage::LocalStorage& storage) {
    return OpenSave<UserProfileDataWrapper>(storage, "UserProfileData");
}

void UserProfileManager::OnInitialize() {
    const auto appController = core::ProjectContext::GetInstance<platform::INimboAppController>();
    _localeProvider = core::ProjectContext::GetInstance<ILocaleProvider>();
    _wrapper = CreateDataWrapper(*core::ProjectContext::GetInstance<storage::LocalStorage>());
    // Must come before the first use of the data, which may create the record.
    _wrapper->Init(appController);
    appController->RemoveUserData().subscribe(this, &UserProfileManager::ClearAllUserData);
    // Damaged, or of a version that had more languages.
    if (!std::ranges::count(_localeProvider->SupportedLocaleCodes(), _wrapper->Data().Locale)) {
        _wrapper->Data().Locale = _localeProvider->GetPreferredLocale();
        _wrapper->WriteAsync();
        OnLocaleChanged.raise();
    }
    SetInitialized();
}

UserProfileData& UserProfileManager::Data() const {
    auto& data = _wrapper->Data();
    // A new one, made after the player's data was removed.
    if (data.Locale.empty()) data.Locale = _localeProvider->GetPreferredLocale();
    return data;
}

void UserProfileManager::SetLocale(const std::string& locale) {
    const auto deed = engine::app().saves().together();  // the saved games end with their language
    if (Change(&UserProfileData::Locale, locale)) OnLocaleChanged.raise();
}

void UserProfileManager::ClearAllUserData(const platform::DataRemoved& callback) {
    auto deed = engine::app().saves().together();
    // This has to be a copy, because the record is about to be replaced and the old values are
    // needed for the comparison.
    const UserProfileData before = Data();
    _wrapper->Delete();
    const UserProfileData now = Data();
    if (now.IsAutolock != before.IsAutolock) OnAutolockChanged.raise(now.IsAutolock);
    if (now.IsVibration != before.IsVibration) OnVibrationChanged.raise(now.IsVibration);
    if (now.IsAnimatedReactions != before.IsAnimatedReactions)
        OnAnimatedReactionsChanged.raise(now.IsAnimatedReactions);
    if (now.Locale != before.Locale) OnLocaleChanged.raise();
    // Ends the group of saves before the callback reports that the removal is done.
    deed.end();
    callback();
}

}  // namespace quillora::game
