#pragma once

#include "game_data/catalogs/StoredCatalogs.h"
#include "game_data/saves/LocalDataManagerBase.h"

namespace quillora::game {

/// One change between two versions of the saves.
class AbstractMigrationStep {
public:
    explicit AbstractMigrationStep(const storage::LocalStorage& localStorage) : LocalStorage(localStorage) {}
    virtual ~AbstractMigrationStep() = default;

    /// False, with a report, when it has failed.
    bool Migrate();

protected:
    /// Finds out whether there is something to do, and does it.
    virtual void MigrateInternal() = 0;
    virtual void OnException(const std::exception& error) = 0;

    /// Throws when the record can't be written.
    template <class Wrapper>
    static void Write(Wrapper& wrapper) {
        if (const auto result = wrapper.Write(); !result.IsSuccess()) FailWrite(result);
    }
    /// In which the player plays; empty when there is no profile that tells it.
    std::string GetProfileLocale() const;

    const storage::LocalStorage& LocalStorage;

private:
    [[noreturn]] static void FailWrite(const storage::WriteResult& result);
};

/// None when the locale has no catalog with that level.
const kelda::vexa::VexaLevel* FindInCatalog(const kelda::vexa::VexaCatalogsStorageData& catalogs,
                                            const std::string& locale, std::uint32_t levelId);

}  // namespace quillora::game
