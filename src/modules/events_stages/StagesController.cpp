#include "modules/events_stages/StagesController.h"

#include "core/app/ApplicationUtils.h"
#include "modules/events_core/services/GameServices.h"
#include "modules/events_stages/StagesEvent.h"
#include "modules/events_stages/features/StagesAnyLevels.h"
#include "modules/events_stages/features/StagesDeeplink.h"
#include "modules/events_stages/features/StagesWidgets.h"
#include "modules/events_stages/ui/StagesUi.h"
#include "platform/config/IConfigController.h"

namespace quillora::stages {

StagesController::StagesController(const StagesType& type, StagesGame game) : _type(type), _game(std::move(game)) {}

events::IEventTypeProviderUi& StagesController::ProviderUi() {
    return Ui();
}

void StagesController::RequestShowPopup(const StagesEvent& ev) const {
    if (ev.Packages().IsAllLoaded()) CoreInitializationData().Ui->RequestShowPopup();
}

bool StagesController::CheckIsEnabled() {
    return _game.ConfigController->GetConfigValue(std::string(_type.Switch), _game.IsEnabledByDefault ? 1 : 0) == 1;
}

events::CachedConfig StagesController::OnInitialize() {
    AddFeature<events::IEventTypeFeatureNotifications>(std::make_shared<StagesReminders>(*this));
    AddFeature<events::IEventTypeFeatureDeeplink>(std::make_shared<StagesDeeplink>(*this));
    AddFeature<events::IEventTypeFeatureAnyLevels>(std::make_shared<StagesAnyLevels>(*this));
    AddFeature<events::IEventTypeFeatureWinScreenWidgets>(std::make_shared<StagesWidgets>(*this));
    const bool isTooOld = TakeVersion();
    if (isTooOld) _processor.RemovePackagesOfAll();
    CoreInitializationData().Client->ActiveVariantChanged.subscribe(this, [this] { _processor.UpdateVariants(); });
    return isTooOld ? events::CachedConfig::Clear : events::CachedConfig::Keep;
}

bool StagesController::TakeVersion() {
    SavedType& saved = Files().Type().Data();
    if (saved.Version == _type.Module.Version) return false;
    const bool isNew = saved.Version.empty() && saved.CachedEvents.empty();
    const std::string before = std::exchange(saved.Version, Version());
    Files().Type().Save();
    return !isNew && utils::ApplicationUtils::CompareVersions(before, std::string(_type.OldestPackages)) > 0;
}

std::vector<std::uint32_t> StagesController::GetCachedEvents() {
    std::vector<std::uint32_t> ids;
    for (const CachedEvent& cached : Files().Type().Data().CachedEvents)
        if (cached.State == RunState::Active) ids.push_back(cached.EventId);
    return ids;
}

void StagesController::OnSessionStateChanged(platform::NimboSessionState state) {
    using enum platform::NimboSessionState;
    if (!IsEnabled()) return;
    for (const StagesEvent* ev : _processor.Events()) {
        if (state == started) ev->BannerAnalytics().ResetSessionFlag();
        if (state == may_stop || state == stopped) ev->SaveAndWait();
    }
    if (state == may_stop || state == stopped) Files().Type().SaveAndWait();
}

void StagesController::ReportFailure(const std::string& source, events::ExceptionReason reason,
                                     std::string_view subject, const std::string& message) const {
    _type.Module.ReportFailure(source, reason, std::string(subject), message);
}

}  // namespace quillora::stages
