#include "modules/events_stages/EventPackages.h"

#include "engine/base/WhileAlive.h"
#include "localization/texts/LocalizationFiles.h"
#include "modules/events_core/banners/EventBannerBase.h"
#include "modules/events_core/packages/CommonEventPackagesInitialSelector.h"
#include "modules/events_core/services/SubControllerLocalization.h"
#include "modules/events_core/themes/SubControllerThemes.h"
#include "modules/events_core/toolkit/PackageUpdates.h"
#include "modules/events_stages/StagesController.h"
#include "modules/events_stages/StagesEvent.h"

namespace quillora::stages {

using events::PackageCallbackReason;

EventPackages::EventPackages(StagesEvent& ev) : _ev(ev), _saved(ev.Controller().Files().OpenPackages(ev.EventId())) {}

events::SubControllerPackages& EventPackages::Source() const {
    return *_ev.Controller().CoreInitializationData().Packages;
}

std::uint32_t EventPackages::EventId() const {
    return _ev.EventId();
}

bool EventPackages::IsDownloaded(Type type) const {
    const Package* package = Current(type);
    return package && Source().IsPackageDownloaded(package, true);
}

// ---- Downloads

void EventPackages::Select() {
    SavedPackages& saved = Saved();
    auto selection = events::CommonEventPackagesInitialSelector::SelectPackages(
        saved.PackagesCurrent, saved.PackagesUpdate, _ev.Config().Packages, Source());
    saved.PackagesCurrent = std::move(selection.Current);
    saved.PackagesUpdate = std::move(selection.Update);
    Save();
}

void EventPackages::Fetch(Type type, bool isColdUpdate, Callback onDone) {
    if (IsGone(_ev.State())) return;  // the step before may have shown its last popup
    if (IsDownloaded(type)) return onDone(PackageCallbackReason::Success);
    const bool hasOlder = Current(type) && Source().IsPackageDownloaded(Current(type), false);
    if (!hasOlder) TakeConfigured(type);
    const Package* package = Current(type);
    if (!package) return onDone(PackageCallbackReason::Error);
    Source().AbortDownloadPackage(package);
    Source().RequestDownloadPackage(package, {.Meta = _ev._analyticsMeta,
                                              .OnDone = engine::whileAlive(this, std::move(onDone)),
                                              .UseColdUpdate = isColdUpdate && hasOlder});
    if (_isAwaited) Source().RequestForceLastAttempt(package);
}

void EventPackages::DownloadBanner() {
    _isAwaited = false;
    Fetch(Type::Banner, _ev.Controller().Type().KeepsBanner, [this](PackageCallbackReason reason) {
        if (reason != PackageCallbackReason::Success) return;  // the next configuration tries again
        OnArrived(Type::Banner);
        DownloadResources();
    });
}

void EventPackages::HurryResources() {
    _isAwaited = true;
    DownloadResources();
}

void EventPackages::DownloadResources() {
    Fetch(Type::Resources, true, [this](PackageCallbackReason reason) {
        if (reason != PackageCallbackReason::Success) return ResourcesLoaded.raise(reason);
        OnArrived(Type::Resources);
        DownloadLevels();
    });
}

void EventPackages::OnArrived(Type type) {
    const bool isWaited = _ev.State() == RunState::Wait || _ev.State() == RunState::Active;
    if (isWaited && _ev.IsFirstArrival(type)) _ev.ReportState();
    _ev.Controller().Banner().RequestShowBanner(_ev);
    _ev.Controller().RequestShowPopup(_ev);
}

void EventPackages::DownloadLevels() {
    if (!_ev.Controller().Type().KeepsLevels) TakeConfigured(Type::Levels);
    const bool isNew = !IsDownloaded(Type::Levels);
    Fetch(Type::Levels, false, [this, isNew](PackageCallbackReason reason) {
        if (reason == PackageCallbackReason::Success && !_ev.TakeLevels(isNew)) reason = PackageCallbackReason::Error;
        _ev.Controller().Banner().RequestShowBanner(_ev);
        _ev.Controller().RequestShowPopup(_ev);
        ResourcesLoaded.raise(reason);
    });
}

void EventPackages::TakeConfigured(Type type) {
    const Package* wanted = events::GetPackage(_ev.Config().Packages, type);
    const Package* current = Current(type);
    if (!wanted || (current && *current == *wanted)) return;
    if (current && current->PackageId != wanted->PackageId) {
        Source().AbortDownloadPackage(current);
        Source().RemovePackage(current);
    }
    std::erase_if(Saved().PackagesCurrent, [&](const Package& package) { return package.Type() == type; });
    Saved().PackagesCurrent.push_back(*wanted);
    Save();
}

void EventPackages::DownloadUpdates() {
    std::vector<Package> wanted = _ev.Config().Packages;
    if (!_ev.Controller().Type().KeepsLevels)
        std::erase_if(wanted, [](const Package& package) { return package.Type() == Type::Levels; });
    const std::vector<Package> updates = events::GetPackageUpdates(Saved().PackagesCurrent, wanted);
    const std::vector<Package> before = std::exchange(Saved().PackagesUpdate, updates);
    if (updates != before) Save();
    for (const Package& update : before) {
        if (std::ranges::count(updates, update) > 0) continue;
        Source().AbortDownloadPackage(&update);
        Source().RemovePackageUpdate(&update);
    }
    for (const Package& update : updates)
        if (!Source().IsPackageUpdateDownloaded(&update))
            Source().RequestDownloadPackage(&update, {.Meta = _ev._analyticsMeta, .UseColdUpdate = true});
}

void EventPackages::Clear() {
    const events::EventInitializationData& core = _ev.Controller().CoreInitializationData();
    core.Themes->RemoveThemesProvider(_ev.Controller().Type().Id, EventId());
    core.Localization->TryRemoveLocalizationEvent(_ev.Controller().Type().Id, EventId());
    for (const Type type : _used) _ev.Controller().Sounds().RemoveSettings(EventId(), static_cast<std::uint32_t>(type));
    _used.clear();
    _banner = nullptr;
    _resources = nullptr;
    for (const Package& package : Saved().All()) {
        Source().AbortDownloadPackage(&package);
        Source().RemovePackage(&package);
    }
    _saved->Delete();
    ResourcesLoaded.raise(PackageCallbackReason::BadFile);  // whoever waits for them goes back to the start screen
}

// ---- What is in them

bool EventPackages::Use(Type type) {
    if (_used.contains(type)) return true;
    const StagesType& names = _ev.Controller().Type();
    const auto texts = Load<localization::LocalizationTextFiles>(type, names.Assets.Texts);
    const auto themes =
        texts ? Load<events::CommonEventThemesProviderSimpleScriptableStrings>(type, names.Assets.Themes) : nullptr;
    if (!themes) return false;
    if (!names.Assets.Sounds.empty()) {
        const auto sounds = Load<sound::SoundEngineSettingsScriptable>(type, names.Assets.Sounds);
        if (!sounds) return false;
        _ev.Controller().Sounds().AddSettings(EventId(), static_cast<std::uint32_t>(type), *sounds);
    }
    const events::EventInitializationData& core = _ev.Controller().CoreInitializationData();
    core.Localization->TryAddLocalizationEvent(
        core.Localization->CreateAdditionalProvider(names.Id, EventId(), texts, {.Part = engine::enumName(type)}));
    core.Themes->AddThemesProvider(names.Id, EventId(), static_cast<std::uint32_t>(type), themes);
    _used.insert(type);
    return true;
}

engine::Ref<engine::Template> EventPackages::Banner() {
    if (_banner || !IsDownloaded(Type::Banner)) return _banner;
    const auto data = Load<StagedBannerData>(Type::Banner, _ev.Controller().Type().Assets.Banner);
    if (data && Use(Type::Banner)) _banner = Load<events::EventBannerBase>(Type::Banner, data->GetBanner()).asset();
    return _banner;
}

engine::Ref<StagedResourcesData> EventPackages::Resources() {
    if (_resources || !IsDownloaded(Type::Resources)) return _resources;
    const auto data = Load<StagedResourcesData>(Type::Resources, _ev.Controller().Type().Assets.Resources);
    if (data && HasAll(Type::Resources, data->Paths())) _resources = data;
    return _resources;
}

bool EventPackages::HasAll(Type type, const std::vector<std::string>& names) {
    const Package& package = *Current(type);
    Dictionary<std::string, bool> found;
    for (const std::string& name : names) found[name] = false;
    if (!Source().TryCheckBundleResourcesExists(package.PackageType, package.PackageId, EventId(), found)) {
        RejectAsset(type, _ev.Controller().Type().Assets.Resources, {});
        return false;
    }
    bool isWhole = true;
    for (const std::string& name : names) {
        if (std::exchange(found[name], true)) continue;
        if (isWhole || _ev.Controller().Type().ReportsAllMissing) ReportMissing(type, name);
        isWhole = false;
    }
    if (!isWhole) Remove(type);
    return isWhole;
}

void EventPackages::Report(Type type, events::ExceptionReason reason, std::string_view subject,
                           const std::string& message) const {
    const Package* package = Current(type);
    _ev.Controller().ReportFailure(
        fmt::format("package_{}_{}", static_cast<std::uint32_t>(type), package ? package->PackageId : 0), reason,
        subject, message);
}

void EventPackages::ReportMissing(Type type, std::string_view name) const {
    Report(type, events::ExceptionReason::no_data, name, fmt::format("event_id:{}", EventId()));
}

void EventPackages::RejectAsset(Type type, std::string_view name, const std::string& errors) {
    if (errors.empty())
        ReportMissing(type, name);
    else
        Report(type, events::ExceptionReason::invalid_value, name,
               fmt::format("event_id:{}. error: {}", EventId(), errors));
    Remove(type);
}

}  // namespace quillora::stages
