#pragma once

#include "core/time/DateTime.h"
#include "game/model/EventKey.h"
#include "game/model/level/VexaLevel.h"
#include "game_data/games/GameInstanceData.h"
#include "game_data/saves/LocalDataManagerBase.h"

namespace quillora::game {

class GamesInProgressManager;

/// The saved games of one mode. What it returns stays in place until that game is removed.
class DataStorageBase {
public:
    using VexaLevel = kelda::vexa::VexaLevel;

    DataStorageBase(GamesInProgressManager& manager, std::string staticPrefix)
        : _manager(manager), _staticPrefix(std::move(staticPrefix)) {}
    DataStorageBase(const DataStorageBase&) = delete;
    virtual ~DataStorageBase() = default;

    // `prefix` tells apart the games of one level; it may be empty.
    std::string GetSaveKey(const VexaLevel& level, const std::string& prefix = "") const;
    /// Begins the keys of all the level's versions.
    std::string GetDeleteKey(const VexaLevel& level, const std::string& prefix = "") const;

    /// None when there is no such game.
    GameInstanceData* Get(const VexaLevel& level, const std::string& prefix = "");
    /// A new one in place of the old. It is written when its game is saved.
    GameInstanceData& Create(const VexaLevel& level, const std::string& prefix = "");
    /// In every version.
    void Delete(const VexaLevel& level, const std::string& prefix = "");

private:
    /// Earlier versions saved without a prefix.
    void SanitizeSavedData(const VexaLevel& level, const std::string& prefix);

    GamesInProgressManager& _manager;
    const std::string _staticPrefix;
};

class EventsCoreStorage : public DataStorageBase {
public:
    explicit EventsCoreStorage(GamesInProgressManager& manager) : DataStorageBase(manager, "EC") {}

    // Two events may have the same level.
    GameInstanceData* Get(const VexaLevel& level, EventKey event) {
        return DataStorageBase::Get(level, GetEventPrefix(event));
    }
    GameInstanceData& Create(const VexaLevel& level, EventKey event) {
        return DataStorageBase::Create(level, GetEventPrefix(event));
    }
    void Delete(const VexaLevel& level, EventKey event) { DataStorageBase::Delete(level, GetEventPrefix(event)); }
    static std::string GetEventPrefix(EventKey event) { return fmt::format("{}_{}", event.Type, event.Id); }
};

class DailyChallengeStorage : public DataStorageBase {
public:
    explicit DailyChallengeStorage(GamesInProgressManager& manager) : DataStorageBase(manager, "DC") {}

    // A level may be played on several days.
    GameInstanceData* Get(const VexaLevel& level, core::DateTime date) {
        return DataStorageBase::Get(level, GetDatePrefix(date));
    }
    GameInstanceData& Create(const VexaLevel& level, core::DateTime date) {
        return DataStorageBase::Create(level, GetDatePrefix(date));
    }
    void Delete(const VexaLevel& level, core::DateTime date) { DataStorageBase::Delete(level, GetDatePrefix(date)); }
    static std::string GetDatePrefix(core::DateTime date) { return date.Format("yyyy-MM-dd"); }
};

class MultiplayerStorage {
public:
    using VexaLevel = kelda::vexa::VexaLevel;

    explicit MultiplayerStorage(GamesInProgressManager& manager) : _manager(manager) {}
    MultiplayerStorage(const MultiplayerStorage&) = delete;

    static std::string GetSaveKey(const VexaLevel& level, const std::string& roomId);
    static std::string GetDeleteKey(const VexaLevel& level, const std::string& roomId);
    GameInstanceData* Get(const VexaLevel& level, const std::string& roomId);
    GameInstanceData& Create(const VexaLevel& level, const std::string& roomId);
    void Delete(const VexaLevel& level, const std::string& roomId);

private:
    GamesInProgressManager& _manager;
};

/// The one ordinary game.
class DefaultStorage {
public:
    static constexpr std::string_view DefaultProgressKey = "Default";

    explicit DefaultStorage(GamesInProgressManager& manager) : _manager(manager) {}
    DefaultStorage(const DefaultStorage&) = delete;

    /// An empty one when there is none, see `HasSavedData`.
    GameInstanceData& Data();
    void Clear(bool clearAnalytics);
    engine::Event<> OnClearProgress;

private:
    GamesInProgressManager& _manager;
};

/// All games that the player has begun and not finished, in one file.
class GamesInProgressManager : public LocalDataManagerBase<GameInstancesStorageData> {
public:
    GamesInProgressManager() = default;
    GamesInProgressManager(const GamesInProgressManager&) = delete;

    DefaultStorage Default{*this};
    DailyChallengeStorage DailyChallenge{*this};
    EventsCoreStorage EventsCore{*this};
    MultiplayerStorage Multiplayer{*this};

    GameInstanceData* GetData(const std::string& key) { return Data().GameInstances.find(key); }
    /// Replaces one that is there, and writes nothing yet.
    GameInstanceData& CreateData(const std::string& key) { return Data().GameInstances[key] = {}; }
    /// False when there is no such game or the new key is taken.
    bool ChangeKey(const std::string& oldKey, const std::string& newKey);
    /// The game with that key and all whose keys go on after it with a "-".
    void DeleteDataByKey(const std::string& key);
    void ClearAllData();
    engine::Event<> OnClearAllProgress;

    /// Always writes.
    void Save(bool = true) override { LocalDataManagerBase::Save(true); }
};

}  // namespace quillora::game
