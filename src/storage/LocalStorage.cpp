/*
 * Sets up the storage from its configuration and gives data wrappers what they work with. One disk
 * and one analytics object are shared by the parts built here, and a wrapper gets its path only
 * after both of its pieces were checked.
 */
#include "storage/LocalStorage.h"

namespace quillora::storage {

namespace {

int saveFilesCount(const LocalStorageConfig& config) {
    const int backups = config.BackupsToKeep();
    const bool isValid = backups >= 0 && backups <= LocalStorageConfig::MaxBackupsToKeep;
    // Counts the main file too: 3 backups make 4 files. A value out of range isn't clamped but
    // replaced, so 11 gives 1 + 2 = 3.
    return 1 + (isValid ? backups : LocalStorageConfig::DefaultBackupsToKeep);
}

}  // namespace

void DataWrapperCore::Initialize(std::shared_ptr<IO> io, std::shared_ptr<AnalyticEvents> analytic, std::string path) {
    _io = std::move(io);
    _analytic = std::move(analytic);
    _path = std::move(path);
    // Comes last, so that it finds all three members set.
    OnInitialize();
}

LocalStorage::LocalStorage(const LocalStorageConfig& config, platform::INimboUtils& nimboUtils)
    : LocalStorage(saveFilesCount(config), std::make_shared<Disk>(nimboUtils)) {}

LocalStorage::LocalStorage(int saveFilesCount, std::shared_ptr<Disk> disk)
    : _analytic(std::make_shared<AnalyticEvents>(disk)),
      _io(std::make_shared<storage::IO>(saveFilesCount, _analytic, disk)),
      _migration(saveFilesCount, _analytic) {}

std::string LocalStorage::GetFullPath(const std::string& directory, const std::string& fileName,
                                      const engine::TypeInfo& wrapper) const {
    if (!directory.empty() && !fileName.empty()) return std::filesystem::path(directory) / fileName;
    const auto error = fmt::format("directory or file name is null or empty. Dir: {}, file: {}", directory, fileName);
    _analytic->SendIncorrectPathOnDataWrapperCreation(directory, fileName, wrapper.shortName(), error);
    throw std::invalid_argument(error);
}

}  // namespace quillora::storage
