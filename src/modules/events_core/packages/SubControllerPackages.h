#pragma once

#include "engine/assets/Template.h"
#include "engine/object/Component.h"
#include "modules/events_core/packages/AssetBundleReader.h"
#include "modules/events_core/packages/PackagesCachingController.h"

namespace quillora::events {

class EventsController;

/// The packages as the event types see them: to download, to remove and to read. A package is given as `GetPackage`
/// finds it; asking for none, or about none, is reported.
class SubControllerPackages : public engine::Tracked {
public:
    using Package = const MasterConfigEventPackage*;

    explicit SubControllerPackages(EventsController& controller);
    /// Puts the updates of the last run in use, and asks for the hosts.
    void Initialize();

    void RequestDownloadPackage(Package package, PackageOrder order);
    /// A download that waits between two attempts goes on at once, for the last time.
    void RequestForceLastAttempt(Package package);
    bool IsPackageDownloading(const MasterConfigEventPackage& package) {
        return _caching.Downloader().IsDownloading(package);
    }
    void AbortDownloadPackage(Package package);
    void RemovePackage(Package package);
    void RemovePackageUpdate(Package package) { RemovePackage(package); }

    /// In use: without the check, in whatever version.
    bool IsPackageDownloaded(Package package, bool withVersionCheck);
    /// In use, or waiting for the next start.
    bool IsPackageUpdateDownloaded(Package package) const;

    // Banner, Resources and Localization are bundles. An asset is named like its file without the last ending.

    /// Sets for each name whether there is such an asset. False when the package can't be opened.
    bool TryCheckBundleResourcesExists(std::uint32_t packageType, std::uint32_t packageId, std::uint32_t eventId,
                                       Dictionary<std::string, bool>& resources) {
        return _assetBundleReader.TryCheckResourcesExists({packageType, packageId, eventId}, resources);
    }
    /// A `Ref<T>`, or a `TemplateOf<T>` for a component; none when it is missing or bad. Without a name, the first of
    /// the type. Keep the answer: it stays loaded for as long as that is held.
    template <class T>
    auto GetBundleResource(std::uint32_t packageType, std::uint32_t packageId, std::uint32_t eventId,
                           std::optional<std::string_view> name = {}) {
        const auto asset = _assetBundleReader.GetResource({packageType, packageId, eventId}, engine::typeOf<T>(), name);
        if constexpr (std::is_base_of_v<engine::Component, T>)
            return engine::TemplateOf<T>(dynamic_cast<engine::Template*>(asset.get()));
        else
            return engine::Ref<T>(dynamic_cast<T*>(asset.get()));
    }

    // Levels is a resource package. By a resource's name or the hash of it; empty when there is none.
    Bytes GetQlrResourceBytes(std::uint32_t packageType, std::uint32_t packageId, std::string_view name) const;
    Bytes GetQlrResourceBytes(std::uint32_t packageType, std::uint32_t packageId, std::uint32_t hash) const;
    std::string GetQlrResourceString(std::uint32_t packageType, std::uint32_t packageId, std::string_view name) const;
    std::string GetQlrResourceString(std::uint32_t packageType, std::uint32_t packageId, std::uint32_t hash) const;

private:
    EventsController& _controller;
    AssetBundleReader _assetBundleReader;
    PackagesCachingController _caching;
};

}  // namespace quillora::events
