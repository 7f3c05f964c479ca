#pragma once

#include "modules/events_core/packages/PackagesDownloader.h"

namespace quillora::events {

/// Knows which versions of which packages are on the device, in use or waiting for the next start, and has the others
/// downloaded. All versions of a package share one file in use, which holds the one that was registered last.
class PackagesCachingController {
public:
    explicit PackagesCachingController(SubControllerNetwork& network) : _downloader(network) {}
    void InitializeAndApplyUpdates(engine::Ref<platform::INimboUtils> utils);

    /// In use. Forgets a package whose file is gone.
    bool IsPackageDownloaded(const MasterConfigEventPackage& package, bool withVersionCheck);
    /// This version is in use or waits.
    bool IsPackageDownloadedUpdatable(const MasterConfigEventPackage& package) const;

    void Download(const MasterConfigEventPackage& package, PackageOrder order);
    /// This version, in use or waiting. A file that holds another version by now stays.
    void Remove(const MasterConfigEventPackage& package);
    PackagesDownloader& Downloader() { return _downloader; }

private:
    void ReadRegistry();
    void SaveRegistry() const;
    void ApplyUpdates();
    void DeleteUnlistedFiles() const;
    bool TryPutInUse(const CachedPackageMeta& entry, std::string& error);
    bool AddToRegistry(const MasterConfigEventPackage& package, const AnalyticsEventMeta& meta);
    bool AddToUpdate(const MasterConfigEventPackage& package, const AnalyticsEventMeta& meta);
    void ReportSuccess(const MasterConfigEventPackage& package, const AnalyticsEventMeta& meta, bool isUpdate) const;

    PackagesDownloader _downloader;
    PackagesCachingControllerData _data;
    engine::Ref<platform::INimboUtils> _utils;
};

}  // namespace quillora::events
