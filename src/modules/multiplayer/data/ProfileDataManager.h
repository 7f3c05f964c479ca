#pragma once

#include "modules/multiplayer/data/MultiplayerDataManager.h"
#include "modules/multiplayer/data/SavedRecords.h"

namespace quillora::multiplayer {

/// The player as friends know them. Every change is saved at once, and setting what is set already does nothing.
class ProfileDataManager : public MultiplayerDataManager<ProfileData> {
public:
    const std::string& UserName() const { return Data().UserName; }
    void SetUserName(const std::string& name) { Change(&ProfileData::UserName, name, UserNameChangeEvent); }
    std::uint64_t WinCount() const { return Data().WinCount; }
    void SetWinCount(std::uint64_t count) { Change(&ProfileData::WinCount, count, VictoryCountChangeEvent); }
    std::uint64_t GameCount() const { return Data().GameCount; }
    void SetGameCount(std::uint64_t count) { Change(&ProfileData::GameCount, count, GameCountChangeEvent); }
    /// The main menu has offered a game with a friend before.
    bool IsMainMenuButtonDisplayed() const { return Data().IsMainMenuButtonDisplayed; }
    void SetMainMenuButtonDisplayed(bool isDisplayed);

    /// There is news that the player hasn't looked at.
    bool NotificationBadge() const { return !Data().NotificationBadges.empty(); }
    /// By room. Both answer whether anything has changed.
    bool AddNotificationBadge(const std::string& id);
    bool RemoveNotificationBadge(const std::string& id);
    void RemoveAllNotificationBadges();

    engine::Event<const std::string&> UserNameChangeEvent;
    engine::Event<std::uint64_t> VictoryCountChangeEvent, GameCountChangeEvent;
    engine::Event<bool> NotificationBadgeChangeEvent;

private:
    template <class Value, class Event>
    void Change(Value ProfileData::* field, const Value& value, Event& changed) {
        if (Data().*field == value) return;
        Data().*field = value;
        changed.raise(value);
        SaveData();
    }

    REFLECT(ProfileDataManager, (core::VInitializeBase))
};

}  // namespace quillora::multiplayer
