/*
 * Ties the parts of the postcard event to the framework. The constructor keeps what the game gave
 * and builds the UI part; `OnInitialize` then hands storage, UI, localization and themes to the
 * parts, registers two features and has the processor terminate events. Later questions about
 * running events go to `_processor`, and those about stored records to `_commonData`.
 * `GetCachedEvents` joins the two.
 */
#include "modules/events_postcard/PostcardController.h"

#include "modules/events_core/conditions/SubControllerStartConditions.h"
#include "modules/events_core/services/GameServices.h"
#include "modules/events_postcard/PostcardEventExt.h"
#include "modules/events_postcard/features/PostcardFeatureDeeplink.h"
#include "modules/events_postcard/features/PostcardFeatureNotifications.h"
#include "modules/events_postcard/ui/SubControllerUi.h"
#include "platform/config/IConfigController.h"

namespace quillora::postcard {

engine::Ref<PostcardController> PostcardController::_Instance;

// `_data` is declared before `_ui`, so the moved-in settings can already be read here. `Settings`
// is dereferenced at once and must not be null.
PostcardController::PostcardController(PostcardControllerInitializationData initializationData)
    : _data(std::move(initializationData)), _ui(std::make_unique<SubControllerUi>(*this, _data.Settings->UseOpenFade)) {
    _Instance = this;
}

PostcardController::~PostcardController() = default;

events::IEventTypeProviderUi& PostcardController::ProviderUi() {
    return *_ui;
}

bool PostcardController::CheckIsEnabled() {
    // Only the value 1 enables the type; any other number, not just 0, leaves it off.
    // `IsEnabledByDefault` is turned into 1 or 0 to serve as the fallback.
    return _data.ConfigController->GetConfigValue("events_postcard_enabled", _data.IsEnabledByDefault ? 1 : 0) == 1;
}

events::CachedConfig PostcardController::OnInitialize() {
    const events::EventInitializationData& core = CoreInitializationData();
    _commonData.Initialize(_data.LocalStorage);
    _ui->Initialize(*core.Ui);
    _localization.Initialize(*core.Localization);
    _themes.Initialize(*core.Themes);
    _sounds.Initialize(_data.Settings->ClickSoundId);
    AddFeature<events::IEventTypeFeatureNotifications>(
        std::make_shared<PostcardFeatureNotifications>(_processor, _localization));
    AddFeature<events::IEventTypeFeatureDeeplink>(std::make_shared<PostcardFeatureDeeplink>(_processor, *_ui));
    _processor.TerminateEvents();
    return events::CachedConfig::Keep;
}

std::vector<std::uint32_t> PostcardController::GetCachedEvents() {
    std::vector<std::uint32_t> ids;
    for (const PostcardEvent* ev : _processor.Events()) ids.push_back(ev->EventId());
    // Adds events known only from another copy of the game. The `GetEvent` check keeps an id from
    // being listed twice once the processor has an event for it.
    for (const auto& record : _commonData.GetCachedEvents())
        if (record->HasFlag(PostcardEventFlags::AppearedFromSync) && !_processor.GetEvent(record->EventId))
            ids.push_back(record->EventId);
    return ids;
}

void PostcardController::OnSessionStateChanged(platform::NimboSessionState state) {
    using enum platform::NimboSessionState;
    if (!IsEnabled()) return;
    // Both states write the data, so what changed between `may_stop` and `stopped` is also
    // written.
    if (state == may_stop || state == stopped) _commonData.WriteAll();
    if (state == started)
        for (const PostcardEvent* ev : _processor.Events()) ev->BannerAnalytics().ResetSessionFlag();
}

NextLevels PostcardController::GetNextLevels(std::uint32_t eventId, std::uint32_t limit) const {
    const PostcardEvent* ev = _processor.GetEvent(eventId);
    // An id that the processor doesn't know gets the same answer as a finished event, with no
    // levels, so callers need no separate case for it.
    return ev ? ev->GetNextLevels(limit) : NextLevels{NextLevelRequestStatus::EventFinished, {}};
}

events::StartConditionList PostcardController::GetConditions(
    const Dictionary<std::uint32_t, std::uint32_t>& configConditions, std::uint32_t eventId) const {
    return CoreInitializationData().StartConditions->GetConditions(configConditions, EventTypeId(), eventId).Conditions;
}

std::uint8_t PostcardController::GetSegment() const {
    return static_cast<std::uint8_t>(CoreInitializationData().Client->GetSegmentationParameter(EventTypeId()));
}

}  // namespace quillora::postcard
