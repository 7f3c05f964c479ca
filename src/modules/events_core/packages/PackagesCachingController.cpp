#include "modules/events_core/packages/PackagesCachingController.h"

#include "modules/events_core/analytics/EventsCoreAnalytics.h"
#include "modules/events_core/packages/PackagesUtils.h"
#include "platform/utils/NimboUtils.h"

namespace quillora::events {

namespace {

constexpr char FileName[] = "packages";
using Entries = std::vector<CachedPackageMeta>;

void ReportRegistry(ExceptionReason reason, const std::string& message) {
    EventsCoreAnalytics::GameHandledExceptionInternal(FileName, reason, "packages_registry", message);
}

auto AnyVersionOf(const CachedPackageMeta& package) {
    return [package](const CachedPackageMeta& other) {
        return other.PackageType == package.PackageType && other.PackageId == package.PackageId;
    };
}

bool Lists(const Entries& entries, const CachedPackageMeta& entry) {
    return std::ranges::find(entries, entry) != entries.end();
}

void PutLast(Entries& entries, const CachedPackageMeta& entry) {
    std::erase(entries, entry);
    entries.push_back(entry);
}

bool HasSavedFile(const CachedPackageMeta& entry) {
    return PathFilesUtils::Downloadable().IsFileExists(PackagesUtils::GetPackagePathSave(entry));
}

bool HasUpdateFile(const CachedPackageMeta& entry) {
    return PathFilesUtils::Downloadable().IsFileExists(PackagesUtils::GetPackagePathUpdate(entry));
}

void Delete(const std::string& file) {
    std::string ignored;  // it is no longer listed, and the next download replaces it
    PathFilesUtils::Downloadable().TryRemoveFile(file, ignored);
}

}  // namespace

void PackagesCachingController::InitializeAndApplyUpdates(engine::Ref<platform::INimboUtils> utils) {
    ReadRegistry();
    ApplyUpdates();
    DeleteUnlistedFiles();
    _utils = utils;
    _downloader.Initialize(utils, std::bind_front(&PackagesCachingController::AddToRegistry, this),
                           std::bind_front(&PackagesCachingController::AddToUpdate, this));
}

void PackagesCachingController::ReadRegistry() {
    Bytes bytes;
    std::string error;
    if (!PathFilesUtils::Downloadable().TryGetFileBytes(FileName, bytes, error)) return;
    std::optional<PackagesCachingControllerData> data;
    if (!EventsCoreSerializer::TryDeserialize(bytes, data, &error)) ReportRegistry(ExceptionReason::parse_error, error);
    if (data) _data = std::move(*data);
}

void PackagesCachingController::SaveRegistry() const {
    Bytes bytes;
    std::string error;
    if (!EventsCoreSerializer::TrySerialize(_data, bytes, &error) ||
        !PathFilesUtils::Downloadable().TrySaveFile(FileName, bytes, error))
        ReportRegistry(ExceptionReason::write_exception, error);
}

void PackagesCachingController::ApplyUpdates() {
    if (_data.ToUpdate.empty()) return;
    std::erase_if(_data.ToUpdate, std::not_fn(HasUpdateFile));
    for (const CachedPackageMeta& entry : Entries(_data.ToUpdate)) {
        if (std::string error; !TryPutInUse(entry, error)) continue;  // the next start tries again
        const auto replaced = std::ranges::find_if(_data.Registry, AnyVersionOf(entry));
        if (*replaced != entry) _data.Registry.erase(replaced);
    }
    SaveRegistry();
}

/// A kill leaves parts of downloads, and whole ones that it kept from being listed.
void PackagesCachingController::DeleteUnlistedFiles() const {
    std::set<std::filesystem::path> listed;
    for (const CachedPackageMeta& entry : _data.Registry) listed.insert(PackagesUtils::GetPackagePathSaveFull(entry));
    for (const CachedPackageMeta& entry : _data.ToUpdate) listed.insert(PackagesUtils::GetPackagePathUpdateFull(entry));
    std::error_code ignored;
    for (const auto& anyFile : {PackagesUtils::GetPackagePathSaveFull({}), PackagesUtils::GetPackagePathUpdateFull({})})
        for (const auto& file : std::filesystem::directory_iterator(anyFile.parent_path(), ignored))
            if (file.is_regular_file(ignored) && !listed.contains(file.path()))
                std::filesystem::remove(file.path(), ignored);
}

bool PackagesCachingController::TryPutInUse(const CachedPackageMeta& entry, std::string& error) {
    if (!PackagesUtils::Update(entry, error)) return false;
    std::erase(_data.ToUpdate, entry);
    PutLast(_data.Registry, entry);
    return true;
}

bool PackagesCachingController::IsPackageDownloaded(const MasterConfigEventPackage& package, bool withVersionCheck) {
    const CachedPackageMeta entry = PackagesUtils::MetaOf(package);
    const bool isListed =
        withVersionCheck ? Lists(_data.Registry, entry) : std::ranges::any_of(_data.Registry, AnyVersionOf(entry));
    if (!isListed || HasSavedFile(entry)) return isListed;
    std::erase_if(_data.Registry, AnyVersionOf(entry));
    SaveRegistry();
    return false;
}

bool PackagesCachingController::IsPackageDownloadedUpdatable(const MasterConfigEventPackage& package) const {
    const CachedPackageMeta entry = PackagesUtils::MetaOf(package);
    if (Lists(_data.Registry, entry)) return HasSavedFile(entry);
    return Lists(_data.ToUpdate, entry) && HasUpdateFile(entry);
}

void PackagesCachingController::Download(const MasterConfigEventPackage& package, PackageOrder order) {
    if (!IsPackageDownloaded(package, true)) return _downloader.Download(package, std::move(order));
    if (order.OnDone) order.OnDone(PackageCallbackReason::Success);
}

void PackagesCachingController::Remove(const MasterConfigEventPackage& package) {
    const CachedPackageMeta entry = PackagesUtils::MetaOf(package);
    if (!Lists(_data.Registry, entry) && !Lists(_data.ToUpdate, entry)) return;
    if (std::erase(_data.ToUpdate, entry) > 0) Delete(PackagesUtils::GetPackagePathUpdate(entry));
    const auto inFile = std::find_if(_data.Registry.rbegin(), _data.Registry.rend(), AnyVersionOf(entry));
    if (inFile != _data.Registry.rend() && *inFile == entry) {
        Delete(PackagesUtils::GetPackagePathSave(entry));
        std::erase_if(_data.Registry, AnyVersionOf(entry));
    }
    std::erase(_data.Registry, entry);
    SaveRegistry();
}

bool PackagesCachingController::AddToRegistry(const MasterConfigEventPackage& package, const AnalyticsEventMeta& meta) {
    const CachedPackageMeta entry = PackagesUtils::MetaOf(package);
    if (std::string error; !TryPutInUse(entry, error)) {
        EventsCoreAnalytics::GameHandledExceptionInternal(
            PackagesUtils::GetPackagePathUpdate(entry), ExceptionReason::write_exception,
            fmt::format("package_{}_{}_{}", meta.EventId, entry.PackageType, entry.PackageId), error);
        return false;
    }
    SaveRegistry();
    ReportSuccess(package, meta, false);
    return true;
}

bool PackagesCachingController::AddToUpdate(const MasterConfigEventPackage& package, const AnalyticsEventMeta& meta) {
    const CachedPackageMeta entry = PackagesUtils::MetaOf(package);
    std::string error;
    const bool waits = IsPackageDownloaded(package, false) || !TryPutInUse(entry, error);
    if (waits) PutLast(_data.ToUpdate, entry);
    ReportSuccess(package, meta, waits);
    SaveRegistry();
    return true;
}

void PackagesCachingController::ReportSuccess(const MasterConfigEventPackage& package, const AnalyticsEventMeta& meta,
                                              bool isUpdate) const {
    const float spaceMb = static_cast<float>(_utils->GetAvailableDiskMemoryBytes()) / 1024 / 1024;
    EventsCoreAnalytics::DownloadSuccess(meta, spaceMb, package.Type(), isUpdate);
}

}  // namespace quillora::events
