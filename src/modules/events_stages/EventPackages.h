#pragma once

#include <set>

#include "modules/events_core/packages/SubControllerPackages.h"
#include "modules/events_core/toolkit/ErrorTexts.h"
#include "modules/events_stages/PackageTables.h"
#include "modules/events_stages/StagesFiles.h"

namespace quillora::stages {

class StagesEvent;

/// The packages of one event: Banner, Resources and Levels are downloaded one after the other, and each is put to use
/// as soon as it is there. One that turns out to be bad is removed, and so fetched again: in the next session, or when
/// the player asks for the event.
class EventPackages : public engine::Tracked {
public:
    using Type = events::EventPackageType;
    using Package = events::MasterConfigEventPackage;

    explicit EventPackages(StagesEvent& ev);

    SavedPackages& Saved() const { return _saved->Data(); }
    void Save() const { _saved->Save(); }
    /// The one in use; none when the event has none of that type.
    const Package* Current(Type type) const { return events::GetPackage(Saved().PackagesCurrent, type); }
    bool IsDownloaded(Type type) const;
    bool IsResourcesAndLevelsLoaded() const { return IsDownloaded(Type::Resources) && IsDownloaded(Type::Levels); }
    bool IsAllLoaded() const { return IsDownloaded(Type::Banner) && IsResourcesAndLevelsLoaded(); }

    /// And the others after it; what is on the device is used at once.
    void DownloadBanner();
    /// The player waits for the others, so a host that doesn't answer is soon given up.
    void HurryResources();
    /// New versions, for the next start.
    void DownloadUpdates();
    /// Resources and Levels are there, or one of them has failed.
    engine::Event<events::PackageCallbackReason> ResourcesLoaded;

    /// An asset of a downloaded bundle; none when it is missing or, where it has a `FindErrors`, wrong.
    template <class T>
    auto Load(Type type, std::string_view name) {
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
        return package ? Source().GetBundleResource<T>(package->PackageType, package->PackageId, EventId(), name)
                       : decltype(Source().GetBundleResource<T>(0, 0, 0))();
    }
    /// A resource of the Levels package, by its name or the hash of it; empty when it is missing.
    Bytes LoadBytes(const auto& name) const {
        const Package* package = IsDownloaded(Type::Levels) ? Current(Type::Levels) : nullptr;
        return package ? Source().GetQlrResourceBytes(package->PackageType, package->PackageId, name) : Bytes();
    }

    // Loaded when first asked for, and then kept; none while the package is missing or bad.
    engine::Ref<engine::Template> Banner();
    engine::Ref<StagedResourcesData> Resources();
    /// The texts, colours and sounds that come with a bundle are the event's from now on. False when one is missing.
    bool Use(Type type);

    /// About the package.
    void Report(Type type, events::ExceptionReason reason, std::string_view subject, const std::string& message) const;
    /// From the device, so that it comes again.
    void Remove(Type type) { Source().RemovePackage(Current(type)); }

private:
    friend class StagesEvent;

    using Callback = std::function<void(events::PackageCallbackReason)>;

    events::SubControllerPackages& Source() const;
    std::uint32_t EventId() const;
    /// What an event starts with.
    void Select();
    void Fetch(Type type, bool isColdUpdate, Callback onDone);
    void DownloadResources();
    void DownloadLevels();
    /// In place of the one in use, at once.
    void TakeConfigured(Type type);
    void OnArrived(Type type);
    void Clear();
    bool HasAll(Type type, const std::vector<std::string>& names);
    void ReportMissing(Type type, std::string_view name) const;
    void RejectAsset(Type type, std::string_view name, const std::string& errors);

    StagesEvent& _ev;
    const std::unique_ptr<ISavedPart<SavedPackages>> _saved;
    bool _isAwaited = false;
    std::set<Type> _used;
    engine::Ref<engine::Template> _banner;
    engine::Ref<StagedResourcesData> _resources;
};

}  // namespace quillora::stages
