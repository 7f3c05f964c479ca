/*
 * Opens the save with the migration flags; the getters and setters all work through this one
 * wrapper.
 */
#include "game_data/profile/MigrationFlagsManager.h"

#include "game_data/saves/LocalDataManagerBase.h"

namespace quillora::game {

MigrationFlagsManager::MigrationFlagsManager(const storage::LocalStorage& storage)
    : _wrapper(OpenSave<storage::LazyDataWrapper<MigrationFlagsData>>(storage, "MigrationFlagsData")) {}

}  // namespace quillora::game
