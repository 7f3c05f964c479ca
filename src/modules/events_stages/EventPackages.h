#pragma once

#include <set>

#include "modules/events_core/analytics/AnalyticsTypes.h"
#include "modules/events_core/packages/SubControllerPackages.h"
#include "modules/events_stages/PackageTables.h"
#include "modules/events_stages/StagesFiles.h"
#include "modules/events_stages/StagesType.h"
#include "modules/events_stages/balance/BalanceReader.h"

namespace quillora::events {
class CommonEventSoundsControllerParted;
class SubControllerLocalization;
class SubControllerThemes;
}  // namespace quillora::events

namespace quillora::stages {

/// The packages of one event: Banner, Resources and Levels are downloaded one after the other, and each is put to use
/// as soon as it is there. One that turns out to be bad is removed, and so fetched again: in the next session, or when
/// the player asks for the event.
class EventPackages : public engine::Tracked {
public:
    using Type = events::EventPackageType;
    using Package = events::MasterConfigEventPackage;
    using Reason = events::ExceptionReason;

    struct Services {
        const StagesType& Kind;
        events::SubControllerPackages& Packages;
        events::SubControllerLocalization& Localization;
        events::SubControllerThemes& Themes;
        events::CommonEventSoundsControllerParted& Sounds;
    };
    /// What the event hears of them.
    struct Owner {
        std::function<void(Type)> OnArrived;                        ///< Banner or Resources is there
        std::function<bool(bool isNew)> TakeLevels;                 ///< false when the event can't be played with them
        std::function<void(const StagedResourcesData&)> TakeTable;  ///< of contents, in Resources
        std::function<void()> ShowWhatIsReady;  ///< after each of them, and when the levels have failed
    };

    EventPackages(std::shared_ptr<events::AnalyticsEventMeta> meta, std::unique_ptr<ISavedPart<SavedPackages>> saved,
                  Services services, Owner owner);

    SavedPackages& Saved() const { return _saved->Data(); }
    void Save() const { _saved->Save(); }
    void SaveAndWait() const { _saved->SaveAndWait(); }
    /// The one in use; none when the event has none of that type.
    const Package* Current(Type type) const { return events::GetPackage(Saved().PackagesCurrent, type); }
    bool IsDownloaded(Type type) const;
    bool IsResourcesAndLevelsLoaded() const { return IsDownloaded(Type::Resources) && IsDownloaded(Type::Levels); }
    bool IsAllLoaded() const { return IsDownloaded(Type::Banner) && IsResourcesAndLevelsLoaded(); }

    // ---- Downloads

    /// Those of the configuration, for the next downloads.
    void SetConfigured(std::vector<Package> packages) { _configured = std::move(packages); }
    /// Once, before all that follows: puts the updates of the last run in use.
    void Select();
    /// And the others after it; what is on the device is used at once.
    void DownloadBanner();
    /// The player waits for the others, so a host that doesn't answer is soon given up.
    void HurryResources();
    /// New versions, for the next start.
    void DownloadUpdates();
    /// The event is over: nothing of them stays, and nothing comes any more.
    void Clear();
    /// Resources and Levels are there, or one of them has failed.
    engine::Event<events::PackageCallbackReason> ResourcesLoaded;

    // ---- What is in them. Where a name says "reject", a package without it is reported and removed from the device.

    /// An asset of a downloaded bundle; none when it is missing or, where it has a `FindErrors`, wrong.
    template <class T>
    auto LoadOrReject(Type type, std::string_view name) {
        auto asset = Find<T>(type, name);
        std::string errors;
        if constexpr (requires { asset->FindErrors(); })
            if (asset) errors = asset->FindErrors();
        if (asset && errors.empty()) return asset;
        if (IsDownloaded(type)) RejectAsset(type, name, errors);
        return decltype(asset)();
    }
    /// The same without a report.
    template <class T>
    auto Find(Type type, std::string_view name) const {
        const Package* package = IsDownloaded(type) ? Current(type) : nullptr;
        return package
                   ? _services.Packages.GetBundleResource<T>(package->PackageType, package->PackageId, EventId(), name)
                   : decltype(_services.Packages.GetBundleResource<T>(0, 0, 0))();
    }
    /// A resource of the Levels package, by its name or the hash of it; empty when it is missing.
    Bytes LoadBytes(const auto& name) const {
        const Package* package = IsDownloaded(Type::Levels) ? Current(Type::Levels) : nullptr;
        return package ? _services.Packages.GetQlrResourceBytes(package->PackageType, package->PackageId, name)
                       : Bytes();
    }
    /// The levels of the player whose event that is; none while there are no good ones.
    template <class BalanceRecord, class SegmentRecord>
    auto LoadBalanceOrReject(const SavedEvent& player) const {
        std::optional<typename BalanceReader<BalanceRecord, SegmentRecord>::Result> read;
        if (!IsDownloaded(Type::Levels)) return read;
        if (const auto wanted = FindVariant(player))
            read = BalanceReader<BalanceRecord, SegmentRecord>(LevelsFiles()).Read(*wanted);
        if (!read) Remove(Type::Levels);
        return read;
    }

    // Loaded when first asked for, and then kept; none while the package is missing or bad.
    engine::Ref<engine::Template> Banner();
    engine::Ref<StagedResourcesData> Resources();
    /// The texts, colours and sounds that come with a bundle are the event's from now on. False when one is missing.
    bool Use(Type type);

    /// What is wrong with the package.
    void Report(Type type, Reason reason, std::string_view subject, const std::string& message) const;
    /// From the device, so that it comes again.
    void Remove(Type type) const { _services.Packages.RemovePackage(Current(type)); }
    void Reject(Type type, Reason reason, std::string_view subject, const std::string& message) const {
        Report(type, reason, subject, message);
        Remove(type);
    }

private:
    using Callback = std::function<void(events::PackageCallbackReason)>;

    std::uint32_t EventId() const { return _meta->EventId; }
    void Fetch(Type type, bool isColdUpdate, Callback onDone);
    void DownloadResources();
    void DownloadLevels();
    /// In place of the one in use, at once.
    void TakeConfigured(Type type);
    void OnArrived(Type type);
    bool HasAll(Type type, const std::vector<std::string>& names);
    std::string FindMissingBannerParts(const StagedBannerData& data) const;
    void ReportMissing(Type type, std::string_view name) const;
    void RejectAsset(Type type, std::string_view name, const std::string& errors) const;
    /// None when the Levels package doesn't know the player's group.
    std::optional<BalancePlayer> FindVariant(const SavedEvent& player) const;
    BalanceFiles LevelsFiles() const;

    const std::shared_ptr<events::AnalyticsEventMeta> _meta;
    const std::unique_ptr<ISavedPart<SavedPackages>> _saved;
    const Services _services;
    const Owner _owner;
    std::vector<Package> _configured;
    bool _isAwaited = false, _isCleared = false;
    std::set<Type> _used;
    engine::Ref<engine::Template> _banner;
    engine::Ref<StagedResourcesData> _resources;
};

}  // namespace quillora::stages
