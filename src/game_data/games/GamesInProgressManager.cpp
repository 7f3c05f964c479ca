/*
 * Keeps the games of all modes in one map and tells them apart by text keys. The storages build
 * the keys and the manager looks up, creates, renames and removes the records. A save key is the
 * delete key followed by the version, which lets one deletion reach every version of a level.
 * Creating a record changes only memory, while renaming and removing also write the file.
 */
#include "game_data/games/GamesInProgressManager.h"

#include "core/log/VLog.h"

namespace quillora::game {

std::string DataStorageBase::GetSaveKey(const VexaLevel& level, const std::string& prefix) const {
    // With static prefix "DC", prefix "2030-05-01", level 12 and version 3 this gives
    // "DC-2030-05-01-12-3".
    return fmt::format("{}-{}", GetDeleteKey(level, prefix), level.Version);
}

std::string DataStorageBase::GetDeleteKey(const VexaLevel& level, const std::string& prefix) const {
    // An empty prefix takes its dash with it: "DC-12", not "DC--12".
    return fmt::format("{}-{}{}{}", _staticPrefix, prefix, prefix.empty() ? "" : "-", level.LevelId);
}

GameInstanceData* DataStorageBase::Get(const VexaLevel& level, const std::string& prefix) {
    // Moves a game saved without a prefix first, or it wouldn't be found under the new key. A
    // lookup may therefore write the file.
    SanitizeSavedData(level, prefix);
    return _manager.GetData(GetSaveKey(level, prefix));
}

GameInstanceData& DataStorageBase::Create(const VexaLevel& level, const std::string& prefix) {
    return _manager.CreateData(GetSaveKey(level, prefix));
}

void DataStorageBase::Delete(const VexaLevel& level, const std::string& prefix) {
    // Otherwise a game still under the old key would survive the deletion and return with the next
    // `Get`.
    SanitizeSavedData(level, prefix);
    _manager.DeleteDataByKey(GetDeleteKey(level, prefix));
}

void DataStorageBase::SanitizeSavedData(const VexaLevel& level, const std::string& prefix) {
    const auto oldKey = GetSaveKey(level), newKey = GetSaveKey(level, prefix);
    // With an empty prefix both keys are the same and there is nothing to move.
    if (prefix.empty() || !_manager.GetData(oldKey)) return;
    // The old game is known to exist here, so a refusal means that the new key is taken: the game
    // under it wins and the old one is dropped.
    if (!_manager.ChangeKey(oldKey, newKey)) return _manager.DeleteDataByKey(oldKey);
    log::VDebug::Log(fmt::format("save key from '{}' to '{}' for level: [id: {}, version: {}]", oldKey, newKey,
                                 level.LevelId, level.Version));
}

std::string MultiplayerStorage::GetSaveKey(const VexaLevel& level, const std::string& roomId) {
    return fmt::format("{}-{}", GetDeleteKey(level, roomId), level.Version);
}

std::string MultiplayerStorage::GetDeleteKey(const VexaLevel& level, const std::string& roomId) {
    // The room follows the level here: level 12, room "abc" and version 3 have the save key
    // "MP-12-abc-3".
    return fmt::format("MP-{}-{}", level.LevelId, roomId);
}

GameInstanceData* MultiplayerStorage::Get(const VexaLevel& level, const std::string& roomId) {
    return _manager.GetData(GetSaveKey(level, roomId));
}

GameInstanceData& MultiplayerStorage::Create(const VexaLevel& level, const std::string& roomId) {
    return _manager.CreateData(GetSaveKey(level, roomId));
}

void MultiplayerStorage::Delete(const VexaLevel& level, const std::string& roomId) {
    _manager.DeleteDataByKey(GetDeleteKey(level, roomId));
}

GameInstanceData& DefaultStorage::Data() {
    return _manager.Data().GameInstances[std::string(DefaultProgressKey)];
}

void DefaultStorage::Clear(bool clearAnalytics) {
    Data().Clear(clearAnalytics);
    _manager.Save();
    // Raised after the write, so that listeners find the game already cleared.
    OnClearProgress.raise();
}

bool GamesInProgressManager::ChangeKey(const std::string& oldKey, const std::string& newKey) {
    if (!Data().GameInstances.changeKey(oldKey, newKey)) return false;
    Save();
    return true;
}

void GamesInProgressManager::DeleteDataByKey(const std::string& key) {
    auto& games = Data().GameInstances;
    // Keys are gathered first, so the map isn't changed while it is walked. The dash in the test
    // matters: "EC-7_1-12" takes "EC-7_1-12-3" along but leaves "EC-7_1-123-1".
    std::vector<std::string> found;
    for (const auto& [each, game] : games)
        if (each == key || each.starts_with(key + "-")) found.push_back(each);
    for (const auto& each : found) games.erase(each);
    if (!found.empty()) Save();
}

void GamesInProgressManager::ClearAllData() {
    Data().GameInstances.clear();
    Save();
    OnClearAllProgress.raise();
}

}  // namespace quillora::game
