#pragma once

#include <memory>
#include <vector>

#include "game_data/profile/MigrationFlagsManager.h"

namespace quillora::game {

class AbstractMigrationStep;

/// Turns the saves of earlier versions into today's. It runs at every start, before anything else opens a save, and
/// finds by the files whether there is anything to do. An old file goes only when all that was in it has been written
/// anew; one that is of no use is put aside under a name that ends in ".damaged", and counts as missing.
class SavedDataMigration {
public:
    SavedDataMigration(const storage::LocalStorage& localStorage, MigrationFlagsManager& migrationFlagsManager);
    ~SavedDataMigration();

    /// A step that fails is reported; it and those after it are tried again at the next start.
    void Migrate();

private:
    std::vector<std::unique_ptr<AbstractMigrationStep>> _migrationSteps;
};

}  // namespace quillora::game
