/*
 * Fits the preparation event into the shared StagesController: it checks configs, creates the
 * events and supplies the segment, reminders, click sound and files. Beside the event objects it
 * keeps a saved copy of each event's config, which Remember writes, Forget deletes and OpenConfig
 * opens.
 */
#include "modules/events_preparation/EventPreparationController.h"

#include "modules/events_core/services/GameServices.h"
#include "modules/events_preparation/Constants.h"
#include "modules/events_preparation/event/PreparationEvent.h"
#include "sound/PlaybackController.h"

namespace quillora::preparation {

using Controller = EventPreparationController;
using events::EventPackageType;

engine::Ref<Controller> Controller::_Instance;

// The game is moved into the base, which is built first, so _files has to reach the storage
// through Game() and not through the parameter.
Controller::EventPreparationController(engine::Ref<EventPreparationSettings> settings, stages::StagesGame game)
    : StagesController(Constants::Type, std::move(game)),
      _settings(std::move(settings)),
      _files(*Game().LocalStorage, Type().Module, Type().Directory) {
    // Set in the body, when all members exist, so that Instance() doesn't give out a controller
    // that is still being built.
    _Instance = this;
}

PreparationEvent* Controller::GetEvent(std::uint32_t eventId) {
    // The cast is unchecked. It holds because CreateEvent makes nothing but PreparationEvent, and
    // a null stays null.
    return static_cast<PreparationEvent*>(Processor().GetEvent(eventId));
}

std::unique_ptr<stages::StagesEvent> Controller::CreateEvent(const events::MasterConfigEvent& config) {
    return std::make_unique<PreparationEvent>(*this, config);
}

bool Controller::IsConfigValid(const events::MasterConfigEvent& config) const {
    using enum events::ExceptionReason;
    // Meta has to be set in the config passed in, since each report names the event.
    const std::uint32_t id = config.Meta->EventId;
    // Reports and returns false in one go. The checks that use it stop at the first failure.
    const auto reject = [&](events::ExceptionReason reason, const char* message) {
        Type().Module.ReportFailure("config", reason, "MasterConfigEvent", fmt::format("{}. EventId: {}", message, id));
        return false;
    };
    if (config.SpecificConfigData.empty()) return reject(no_data, "Specific config data is null or empty");
    if (config.Packages.empty()) return reject(invalid_value, "Packages are empty");
    if (config.Awards.empty()) return reject(invalid_value, "Awards are empty");
    // The packages are all looked at before the answer is given, so a config without banner and
    // levels yields two reports, not one.
    bool isComplete = true;
    for (const EventPackageType type :
         {EventPackageType::Banner, EventPackageType::Resources, EventPackageType::Levels}) {
        if (GetPackage(config.Packages, type)) continue;
        const std::string_view name = engine::enumName(type);
        Type().Module.ReportFailure(fmt::format("package_{}", name), no_data, "MasterConfigEventPackage",
                                    fmt::format("event_id:{} package:{} - package is null", id, name));
        isComplete = false;
    }
    return isComplete;
}

std::uint32_t Controller::GetSegment() const {
    return static_cast<std::uint32_t>(CoreInitializationData().Client->GetSegment());
}

stages::StagesReminderKinds Controller::Reminders() const {
    // The id and the texts have separate stems: the second kind below has the id
    // "holiday_notiffication_1dayleft_" and the title "um_holiday_notiffication_1left_title". The
    // spelling is part of the keys, so it has to stay in step with the texts.
    const auto kind = [](int priority, const char* id, const char* text) {
        return events::EventReminder{priority, fmt::format("holiday_notiffication_{}_", id),
                                     fmt::format("um_holiday_notiffication_{}_title", text),
                                     fmt::format("um_holiday_notiffication_{}_body", text)};
    };
    // Evening comes to 1078 minutes, that is 17 hours and 58 minutes.
    return {.Start = kind(0, "start", "1day"),
            .LastDay = kind(1, "1dayleft", "1left"),
            .SecondDay = kind(2, "day_2", "2day"),
            .ThreeDaysLeft = kind(3, "3daysleft", "3left"),
            .FiveDaysLeft = kind(4, "5daysleft", "5left"),
            .Evening = core::TimeSpan::FromMinutes(17 * 60 + 58)};
}

void Controller::PlayClickSound(std::uint32_t eventId) const {
    constexpr auto Part = static_cast<std::uint32_t>(EventPackageType::Banner);
    // The marker ties the sound to this event and its banner package. An override from the
    // settings is used as it stands, without a marker.
    const std::string own =
        "um_ev_preparation_click" + events::CommonEventSoundsControllerParted::GetMarker(eventId, Part);
    sound::PlaybackController::PlaySound(_settings->OverrideClickSoundId.empty() ? own
                                                                                 : _settings->OverrideClickSoundId);
}

std::unique_ptr<stages::SavedPart<EventConfigData, EventConfigData>> Controller::OpenConfig(
    std::uint32_t eventId) const {
    // Each call opens the part afresh, and the caller owns it.
    return _files.Open<EventConfigData>("events/event_configs", eventId);
}

void Controller::Remember(const events::MasterConfigEvent& config) {
    const auto file = OpenConfig(config.Meta->EventId);
    // An unchanged config isn't written again.
    if (file->Data().Config == config) return;
    file->Data().Config = config;
    file->Save();
}

void Controller::Forget(std::uint32_t eventId) {
    OpenConfig(eventId)->Delete();
}

std::string Controller::GetAnalyticsId(std::uint32_t eventId) const {
    const auto& meta = OpenConfig(eventId)->Data().Config.Meta;
    return meta ? meta->AnalyticsId : "";
}

}  // namespace quillora::preparation
