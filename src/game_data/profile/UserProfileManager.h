#pragma once

#include "game_data/ILocaleProvider.h"
#include "platform/app/INimboAppController.h"
#include "storage/LocalStorage.h"

namespace quillora::game {

struct UserProfileData {
    bool IsSound = true;
    bool IsMusic = true;
    bool IsAutolock = false;  ///< the screen may turn itself off during the game
    bool IsVibration = true;
    std::string InstallData;     ///< the day of the installation
    std::string InstallVersion;  ///< that made this record
    bool IsZendeskMessageReceivedAtLeastOnce = false;
    std::string Locale;
    bool IsAnimatedReactions = true;

    static constexpr auto record = describe(
        ContainerId{1}, ClassId{1}, "UserProfileData", field<1>(&UserProfileData::IsSound),
        field<2>(&UserProfileData::IsMusic), field<3>(&UserProfileData::IsAutolock),
        field<4>(&UserProfileData::IsVibration), field<6>(&UserProfileData::InstallData),
        field<7>(&UserProfileData::InstallVersion), field<8>(&UserProfileData::IsZendeskMessageReceivedAtLeastOnce),
        field<9>(&UserProfileData::Locale), field<11>(&UserProfileData::IsAnimatedReactions));
};

class UserProfileDataWrapper : public storage::LazyDataWrapper<UserProfileData> {
public:
    /// Without it a new record doesn't know the day of the installation.
    void Init(engine::Ref<platform::INimboAppController> appController) { _appController = std::move(appController); }

protected:
    UserProfileData Create() override;

private:
    engine::Ref<platform::INimboAppController> _appController;
};

/// The player's settings. Every change is written at once, in the background; setting what is set already does nothing.
class UserProfileManager : public core::VInitializeBase {
public:
    UserProfileManager() { DependOn<platform::INimboAppController, ILocaleProvider>(); }

    /// For those who read the profile before this service runs.
    static std::shared_ptr<UserProfileDataWrapper> CreateDataWrapper(const storage::LocalStorage& storage);

    bool IsSound() const { return Data().IsSound; }
    void SetSound(bool on) { Change(&UserProfileData::IsSound, on); }
    bool IsMusic() const { return Data().IsMusic; }
    void SetMusic(bool on) { Change(&UserProfileData::IsMusic, on); }
    bool IsAutolock() const { return Data().IsAutolock; }
    void SetAutolock(bool on) { Change(&UserProfileData::IsAutolock, on, &OnAutolockChanged); }
    bool IsVibration() const { return Data().IsVibration; }
    void SetVibration(bool on) { Change(&UserProfileData::IsVibration, on, &OnVibrationChanged); }
    bool IsAnimatedReactions() const { return Data().IsAnimatedReactions; }
    void SetAnimatedReactions(bool on) {
        Change(&UserProfileData::IsAnimatedReactions, on, &OnAnimatedReactionsChanged);
    }
    /// An answer of the support.
    bool IsZendeskMessageReceivedAtLeastOnce() const { return Data().IsZendeskMessageReceivedAtLeastOnce; }
    void SetZendeskMessageReceivedAtLeastOnce(bool received) {
        Change(&UserProfileData::IsZendeskMessageReceivedAtLeastOnce, received);
    }
    /// In which the game is played; its progress and levels are kept by it.
    const std::string& Locale() const { return Data().Locale; }
    void SetLocale(const std::string& locale);

    engine::Event<> OnLocaleChanged;
    engine::Event<bool> OnAutolockChanged, OnVibrationChanged, OnAnimatedReactionsChanged;

    /// Forgets the profile. The next use begins a new one.
    void ClearAllUserData(const platform::DataRemoved& callback);

protected:
    void OnInitialize() override;

private:
    UserProfileData& Data() const;
    /// False when it has the value already.
    template <class Value>
    bool Change(Value UserProfileData::* field, const Value& value, engine::Event<bool>* changed = nullptr) {
        if (Data().*field == value) return false;
        Data().*field = value;
        _wrapper->WriteAsync();
        if constexpr (std::is_same_v<Value, bool>)
            if (changed) changed->raise(value);
        return true;
    }

    std::shared_ptr<UserProfileDataWrapper> _wrapper;
    engine::Ref<ILocaleProvider> _localeProvider;

    REFLECT(UserProfileManager, (core::VInitializeBase))
};

}  // namespace quillora::game
