#pragma once

#include "storage/LocalStorage.h"

namespace quillora::game {

struct MigrationFlagsData {
    bool EventsCoreConfigMigrated = false;
    bool SavedDataOptimisationMigrated = false;
    bool EnCatalogsTo7x9Migrated = false;

    static constexpr auto record = describe(ContainerId{10}, ClassId{19}, "MigrationFlagsData",
                                            field<1>(&MigrationFlagsData::EventsCoreConfigMigrated),
                                            field<2>(&MigrationFlagsData::SavedDataOptimisationMigrated),
                                            field<3>(&MigrationFlagsData::EnCatalogsTo7x9Migrated));
};

/// Remembers what has been done once and for all on this installation. Changes are written at once, in the background.
class MigrationFlagsManager : public engine::Tracked {
public:
    explicit MigrationFlagsManager(const storage::LocalStorage& storage);

    /// The live events have run before.
    bool EventsCoreConfigMigrated() const { return _wrapper->Data().EventsCoreConfigMigrated; }
    void SetEventsCoreConfigMigrated(bool done) { Change(&MigrationFlagsData::EventsCoreConfigMigrated, done); }
    /// The one progress file of earlier versions has become several.
    bool SavedDataOptimisationMigrated() const { return _wrapper->Data().SavedDataOptimisationMigrated; }
    void SetSavedDataOptimisationMigrated(bool done) {
        Change(&MigrationFlagsData::SavedDataOptimisationMigrated, done);
    }
    /// The progress in English fits the catalogs of larger grids.
    bool EnCatalogsTo7x9Migrated() const { return _wrapper->Data().EnCatalogsTo7x9Migrated; }
    void SetEnCatalogsTo7x9Migrated(bool done) { Change(&MigrationFlagsData::EnCatalogsTo7x9Migrated, done); }
    void SaveData() { _wrapper->WriteAsync(); }

private:
    void Change(bool MigrationFlagsData::* flag, bool done) {
        if (std::exchange(_wrapper->Data().*flag, done) != done) SaveData();
    }

    const std::shared_ptr<storage::LazyDataWrapper<MigrationFlagsData>> _wrapper;

    REFLECT(MigrationFlagsManager, (engine::Tracked))
};

}  // namespace quillora::game
