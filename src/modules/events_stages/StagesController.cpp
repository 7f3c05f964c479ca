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

bool StagesController::CheckIsEnabled() {
    return _game.ConfigController->GetConfigValue(std::string(_type.Switch), _game.IsEnabledByDefault ? 1 : 0) == 1;
}

events::CachedConfig StagesController::OnInitialize() {
    const events::EventInitializationData& core = CoreInitializationData();
    AddFeature<events::IEventTypeFeatureNotifications>(
        std::make_shared<StagesReminders>(_processor, *core.Localization, Reminders()));
    AddFeature<events::IEventTypeFeatureDeeplink>(std::make_shared<StagesDeeplink>(_type, _processor, Ui()));
    AddFeature<events::IEventTypeFeatureAnyLevels>(
        std::make_shared<StagesAnyLevels>(_processor, _game.CountedGameModes, _game.ReportsAnyLevels));
    AddFeature<events::IEventTypeFeatureWinScreenWidgets>(std::make_shared<StagesWidgets>(_processor, Ui()));
    const bool isTooOld = TakeVersion();
    if (isTooOld) _processor.RemovePackagesOfAll();
    core.Client->ActiveVariantChanged.subscribe(this, [this] { _processor.UpdateVariants(); });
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

void StagesController::OnSessionStateChanged(platform::NimboSessionState state) {
    using enum platform::NimboSessionState;
    if (!IsEnabled()) return;
    for (const StagesEvent* ev : _processor.Events()) {
        if (state == started) ev->BannerAnalytics().ResetSessionFlag();
        if (state == may_stop || state == stopped) ev->SaveAndWait();
    }
    if (state == may_stop || state == stopped) Files().Type().SaveAndWait();
}

}  // namespace quillora::stages
