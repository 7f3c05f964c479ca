/*
 * Takes an event's packages from the configuration to assets in use, and removes them when the
 * event is cleared. Downloads run as a chain of banner, resources and levels, where the success of
 * one step starts the next and ResourcesLoaded tells the outcome. Two saved lists steer this: the
 * current packages, and the updates fetched alongside them. Once a package is downloaded, its
 * texts, themes and sounds are registered on first use, and an asset that can't be used is
 * reported and its package rejected.
 */
#include "modules/events_stages/EventPackages.h"

#include "engine/base/WhileAlive.h"
#include "localization/texts/LocalizationFiles.h"
#include "modules/events_core/banners/EventBannerBase.h"
#include "modules/events_core/packages/BalanceVariantsUtils.h"
#include "modules/events_core/packages/CommonEventPackagesInitialSelector.h"
#include "modules/events_core/services/CommonEventSounds.h"
#include "modules/events_core/services/SubControllerLocalization.h"
#include "modules/events_core/themes/SubControllerThemes.h"
#include "modules/events_core/toolkit/ErrorTexts.h"
#include "modules/events_core/toolkit/PackageUpdates.h"

namespace quillora::stages {

using events::PackageCallbackReason;

EventPackages::EventPackages(std::shared_ptr<events::AnalyticsEventMeta> meta,
                             std::unique_ptr<ISavedPart<SavedPackages>> saved, Services services, Owner owner)
    : _meta(std::move(meta)), _saved(std::move(saved)), _services(services), _owner(std::move(owner)) {}

bool EventPackages::IsDownloaded(Type type) const {
    const Package* package = Current(type);
    return package && _services.Packages.IsPackageDownloaded(package, true);
}

// ---- Downloads

void EventPackages::Select() {
    SavedPackages& saved = Saved();
    auto selection = events::CommonEventPackagesInitialSelector::SelectPackages(
        saved.PackagesCurrent, saved.PackagesUpdate, _configured, _services.Packages);
    saved.PackagesCurrent = std::move(selection.Current);
    saved.PackagesUpdate = std::move(selection.Update);
    Save();
}

// onDone may run before Fetch returns, when the package is already there, and it isn't called at
// all after Clear, which raises ResourcesLoaded itself.
void EventPackages::Fetch(Type type, bool isColdUpdate, Callback onDone) {
    if (_isCleared) return;  // the step before may have shown its last popup
    if (IsDownloaded(type)) return onDone(PackageCallbackReason::Success);
    const bool hasOlder = Current(type) && _services.Packages.IsPackageDownloaded(Current(type), false);
    // An older copy keeps its entry and may be brought up to date by a cold update; without one,
    // the configured package takes over the entry first.
    if (!hasOlder) TakeConfigured(type);
    const Package* package = Current(type);
    if (!package) return onDone(PackageCallbackReason::Error);
    // HurryResources can come here while a download is running; the old request is dropped, and
    // the new one goes out with the last attempt forced.
    _services.Packages.AbortDownloadPackage(package);
    _services.Packages.RequestDownloadPackage(package, {.Meta = _meta,
                                                        .OnDone = engine::whileAlive(this, std::move(onDone)),
                                                        .UseColdUpdate = isColdUpdate && hasOlder});
    if (_isAwaited) _services.Packages.RequestForceLastAttempt(package);
}

void EventPackages::DownloadBanner() {
    _isAwaited = false;
    Fetch(Type::Banner, _services.Kind.KeepsBanner, [this](PackageCallbackReason reason) {
        if (reason != PackageCallbackReason::Success) return;  // the next configuration tries again
        OnArrived(Type::Banner);
        DownloadResources();
    });
}

// Starts at the resources without asking for the banner. The flag stays set for the levels too,
// until DownloadBanner clears it.
void EventPackages::HurryResources() {
    _isAwaited = true;
    DownloadResources();
}

void EventPackages::DownloadResources() {
    Fetch(Type::Resources, true, [this](PackageCallbackReason reason) {
        // A failure is raised at once; success waits until the levels have been taken as well.
        if (reason != PackageCallbackReason::Success) return ResourcesLoaded.raise(reason);
        OnArrived(Type::Resources);
        DownloadLevels();
    });
}

void EventPackages::OnArrived(Type type) {
    _owner.OnArrived(type);
    _owner.ShowWhatIsReady();
}

void EventPackages::DownloadLevels() {
    if (!_services.Kind.KeepsLevels) TakeConfigured(Type::Levels);
    // Asked after the switch to the configured package but before the fetch, since on success the
    // callback would find the levels downloaded either way.
    const bool isNew = !IsDownloaded(Type::Levels);
    Fetch(Type::Levels, false, [this, isNew](PackageCallbackReason reason) {
        if (reason == PackageCallbackReason::Success && !_owner.TakeLevels(isNew))
            reason = PackageCallbackReason::Error;
        _owner.ShowWhatIsReady();
        ResourcesLoaded.raise(reason);
    });
}

void EventPackages::TakeConfigured(Type type) {
    const Package* wanted = events::GetPackage(_configured, type);
    const Package* current = Current(type);
    if (!wanted || (current && *current == *wanted)) return;
    // Only a change of package id removes the old files; with the same id just the saved entry is
    // replaced.
    if (current && current->PackageId != wanted->PackageId) {
        _services.Packages.AbortDownloadPackage(current);
        _services.Packages.RemovePackage(current);
    }
    std::erase_if(Saved().PackagesCurrent, [&](const Package& package) { return package.Type() == type; });
    Saved().PackagesCurrent.push_back(*wanted);
    Save();
}

void EventPackages::DownloadUpdates() {
    std::vector<Package> wanted = _configured;
    // DownloadLevels switches these kinds to the configured levels itself, so they need no update
    // in reserve.
    if (!_services.Kind.KeepsLevels)
        std::erase_if(wanted, [](const Package& package) { return package.Type() == Type::Levels; });
    const std::vector<Package> updates = events::GetPackageUpdates(Saved().PackagesCurrent, wanted);
    const std::vector<Package> before = std::exchange(Saved().PackagesUpdate, updates);
    if (updates != before) Save();
    for (const Package& update : before) {
        // If the list goes from A, B to B, C, then A is aborted and removed, while B and C are
        // each requested below unless already downloaded.
        if (std::ranges::count(updates, update) > 0) continue;
        _services.Packages.AbortDownloadPackage(&update);
        _services.Packages.RemovePackageUpdate(&update);
    }
    // No callback is given, so nothing here reacts when an update arrives; Select weighs the list
    // again.
    for (const Package& update : updates)
        if (!_services.Packages.IsPackageUpdateDownloaded(&update))
            _services.Packages.RequestDownloadPackage(&update, {.Meta = _meta, .UseColdUpdate = true});
}

void EventPackages::Clear() {
    // Set first, so that nothing called from below can start a new download through Fetch.
    _isCleared = true;
    _services.Themes.RemoveThemesProvider(_services.Kind.Id, EventId());
    _services.Localization.TryRemoveLocalizationEvent(_services.Kind.Id, EventId());
    for (const Type type : _used) _services.Sounds.RemoveSettings(EventId(), static_cast<std::uint32_t>(type));
    _used.clear();
    _banner = nullptr;
    _resources = nullptr;
    // The packages are read from the saved part, so they are removed before it is deleted.
    for (const Package& package : Saved().All()) {
        _services.Packages.AbortDownloadPackage(&package);
        _services.Packages.RemovePackage(&package);
    }
    _saved->Delete();
    ResourcesLoaded.raise(PackageCallbackReason::BadFile);  // whoever waits for them goes back to the start screen
}

// ---- What is in them

bool EventPackages::Use(Type type) {
    if (_used.contains(type)) return true;
    const StagesType& kind = _services.Kind;
    const auto texts = LoadOrReject<localization::LocalizationTextFiles>(type, kind.Assets.Texts);
    // Themes are loaded only if the texts were, so one null test covers both. Nothing is
    // registered until the last needed asset has loaded, and a failed call leaves no
    // half-registered package.
    const auto themes =
        texts ? LoadOrReject<events::CommonEventThemesProviderSimpleScriptableStrings>(type, kind.Assets.Themes)
              : nullptr;
    if (!themes) return false;
    if (!kind.Assets.Sounds.empty()) {
        const auto sounds = LoadOrReject<sound::SoundEngineSettingsScriptable>(type, kind.Assets.Sounds);
        if (!sounds) return false;
        _services.Sounds.AddSettings(EventId(), static_cast<std::uint32_t>(type), *sounds);
    }
    _services.Localization.TryAddLocalizationEvent(
        _services.Localization.CreateAdditionalProvider(kind.Id, EventId(), texts, {.Part = engine::enumName(type)}));
    _services.Themes.AddThemesProvider(kind.Id, EventId(), static_cast<std::uint32_t>(type), themes);
    // Marked last, so a failed call is tried again next time. Clear goes by this set when it
    // removes the sounds.
    _used.insert(type);
    return true;
}

engine::Ref<engine::Template> EventPackages::Banner() {
    if (_banner || !IsDownloaded(Type::Banner)) return _banner;
    const StagesType& kind = _services.Kind;
    const auto data = LoadOrReject<StagedBannerData>(Type::Banner, kind.Assets.Banner);
    if (!data) return nullptr;
    // The full list of missing parts is gathered before the loads below, which stop at the first
    // failure and may reject the package. An empty subject turns this report off.
    const std::string missing = kind.BannerSubject.empty() ? "" : FindMissingBannerParts(*data);
    if (Use(Type::Banner)) _banner = LoadOrReject<events::EventBannerBase>(Type::Banner, data->GetBanner()).asset();
    if (!missing.empty())
        Report(Type::Banner, Reason::invalid_value, kind.BannerSubject,
               fmt::format("event_id:{} error:{}", EventId(), missing));
    return _banner;
}

std::string EventPackages::FindMissingBannerParts(const StagedBannerData& data) const {
    const AssetNames& names = _services.Kind.Assets;
    events::ErrorTexts missing;
    if (!Find<events::EventBannerBase>(Type::Banner, data.GetBanner())) missing.Add("banner_null");
    if (!Find<events::CommonEventThemesProviderSimpleScriptableStrings>(Type::Banner, names.Themes))
        missing.Add("themes_provider_null");
    if (!Find<localization::LocalizationTextFiles>(Type::Banner, names.Texts))
        missing.Add("localization_text_files_null");
    if (!Find<sound::SoundEngineSettingsScriptable>(Type::Banner, names.Sounds))
        missing.Add("sound_engine_settings_null");
    return missing.Joined();
}

engine::Ref<StagedResourcesData> EventPackages::Resources() {
    if (_resources || !IsDownloaded(Type::Resources)) return _resources;
    const auto data = LoadOrReject<StagedResourcesData>(Type::Resources, _services.Kind.Assets.Resources);
    if (!data || !HasAll(Type::Resources, data->Paths())) return nullptr;
    // Kept only after every listed asset was found, and before the owner takes the table, so a
    // call back to Resources gets the same data.
    _resources = data;
    _owner.TakeTable(*data);
    return _resources;
}

bool EventPackages::HasAll(Type type, const std::vector<std::string>& names) {
    // Needs a current package of this type; Resources makes sure of that through IsDownloaded.
    const Package& package = *Current(type);
    Dictionary<std::string, bool> found;
    for (const std::string& name : names) found[name] = false;
    if (!_services.Packages.TryCheckBundleResourcesExists(package.PackageType, package.PackageId, EventId(), found)) {
        RejectAsset(type, _services.Kind.Assets.Resources, {});
        return false;
    }
    bool isWhole = true;
    for (const std::string& name : names) {
        // A name is marked as found once it has been handled, so of a, b, b with b missing, only
        // the first b is reported.
        if (std::exchange(found[name], true)) continue;
        if (isWhole || _services.Kind.ReportsAllMissing) ReportMissing(type, name);
        isWhole = false;
    }
    // Removed after the loop, since each report names the current package.
    if (!isWhole) Remove(type);
    return isWhole;
}

std::optional<BalancePlayer> EventPackages::FindVariant(const SavedEvent& player) const {
    BalancePlayer wanted{.EventId = EventId(),
                         .Segment = player.ContentSegment,
                         .SharesDefaultLevels = _services.Kind.SharesDefaultLevels};
    std::string error;
    if (events::BalanceVariantsUtils::TrySelectBalanceVariant(_services.Packages, Current(Type::Levels),
                                                              player.VariantIndex, wanted.Variant, error))
        return wanted;
    Report(Type::Levels, Reason::invalid_value, "balance_variant_table",
           fmt::format("event_id: {}. variant_index: {}, error: '{}'", EventId(), player.VariantIndex, error));
    return std::nullopt;
}

BalanceFiles EventPackages::LevelsFiles() const {
    // Both callbacks hold a pointer to this object, so the returned files must not outlive it.
    return {.Load = [this](const std::string& name) { return LoadBytes(name); },
            .Report = [this](Reason reason, const std::string& name,
                             const std::string& message) { Report(Type::Levels, reason, name, message); }};
}

void EventPackages::Report(Type type, Reason reason, std::string_view subject, const std::string& message) const {
    const Package* package = Current(type);
    // Type value 2 with package id 7 gives package_2_7; id 0 is written when there is no current
    // package.
    const std::string source =
        fmt::format("package_{}_{}", static_cast<std::uint32_t>(type), package ? package->PackageId : 0);
    _services.Kind.Module.ReportFailure(source, reason, subject, message);
}

void EventPackages::ReportMissing(Type type, std::string_view name) const {
    Report(type, Reason::no_data, name, fmt::format("event_id:{}", EventId()));
}

void EventPackages::RejectAsset(Type type, std::string_view name, const std::string& errors) const {
    // No error text means the asset is absent rather than broken. The report comes before the
    // removal, as it takes the package id from the current entry.
    if (errors.empty())
        ReportMissing(type, name);
    else
        Report(type, Reason::invalid_value, name, fmt::format("event_id:{}. error: {}", EventId(), errors));
    Remove(type);
}

}  // namespace quillora::stages
