#pragma once

#include "engine/assets/Asset.h"
#include "storage/saves/DataWrapper.h"
#include "storage/saves/Migration.h"

namespace quillora::storage {

class LocalStorageConfig : public engine::Settings {
public:
    static constexpr int MaxBackupsToKeep = 10, DefaultBackupsToKeep = 2;

    /// One made in code; others come from a settings file.
    static LocalStorageConfig Create(int backupsToKeep) { return LocalStorageConfig(backupsToKeep); }
    LocalStorageConfig() = default;

    int BackupsToKeep() const { return _backupsToKeep; }

private:
    explicit LocalStorageConfig(int backupsToKeep) : _backupsToKeep(backupsToKeep) {}

    int _backupsToKeep = DefaultBackupsToKeep;

    REFLECT(LocalStorageConfig, (engine::Settings), _backupsToKeep)
};

/// Keeps the records of the game in files. There is one; whoever saves something makes a data wrapper for each record:
///
///     auto progress = storage.CreateDataWrapper<LazyDataWrapper<TutorialProgress>>(saveFolder, "TutorialProgress");
///     progress->Data().completed = true;
///     progress->Write();
class LocalStorage : public engine::Tracked {
public:
    LocalStorage(const LocalStorageConfig& config, platform::INimboUtils& nimboUtils);

    /// For the record of that name in an absolute folder. Throws when either is empty.
    template <class Wrapper>
    std::shared_ptr<Wrapper> CreateDataWrapper(const std::string& directory, const std::string& fileName) const {
        auto path = GetFullPath(directory, fileName, engine::typeOf<Wrapper>());
        auto wrapper = std::make_shared<Wrapper>();
        wrapper->Initialize(_io, _analytic, std::move(path));
        return wrapper;
    }

    storage::IO& IO() const { return *_io; }
    const storage::Migration& Migration() const { return _migration; }

private:
    LocalStorage(int saveFilesCount, std::shared_ptr<Disk> disk);
    std::string GetFullPath(const std::string& directory, const std::string& fileName,
                            const engine::TypeInfo& wrapper) const;

    const std::shared_ptr<AnalyticEvents> _analytic;
    const std::shared_ptr<storage::IO> _io;
    const storage::Migration _migration;

    REFLECT(LocalStorage, (engine::Tracked))
};

}  // namespace quillora::storage
