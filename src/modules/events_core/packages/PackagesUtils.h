#pragma once

#include "modules/events_core/config/MasterConfig.h"
#include "modules/events_core/files/PathFilesUtils.h"

namespace quillora::events {

/// Where a package lies, below `PathFilesUtils::Downloadable()`.
struct PackagesUtils {
    static CachedPackageMeta MetaOf(const MasterConfigEventPackage& package) {
        return {package.PackageType, package.PackageId, package.UpdatedAtUnix};
    }

    /// The file in use: one for all versions.
    static std::string GetPackagePathSave(const CachedPackageMeta& package) {
        return fmt::format("packages-save/{}_{}", package.PackageType, package.PackageId);
    }
    /// The file of a download, and of an update that waits for the next start.
    static std::string GetPackagePathUpdate(const CachedPackageMeta& package) {
        return fmt::format("packages-update/{}_{}_{}", package.PackageType, package.PackageId, package.PackageVersion);
    }
    static std::filesystem::path GetPackagePathSaveFull(const CachedPackageMeta& package) {
        return PathFilesUtils::Downloadable().Directory() / GetPackagePathSave(package);
    }
    static std::filesystem::path GetPackagePathUpdateFull(const CachedPackageMeta& package) {
        return PathFilesUtils::Downloadable().Directory() / GetPackagePathUpdate(package);
    }

    /// Makes the downloaded file the one in use.
    static bool Update(const CachedPackageMeta& package, std::string& error) {
        const FilesRoot files = PathFilesUtils::Downloadable();
        if (files.IsFileExists(GetPackagePathUpdate(package)))
            return files.TryMove(GetPackagePathUpdate(package), GetPackagePathSave(package), error);
        error = "file for move not exists";
        return false;
    }
};

}  // namespace quillora::events
