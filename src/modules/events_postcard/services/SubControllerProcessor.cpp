/*
 * Supplies the shared ledger with its postcard parts: the check of a config, the making of an
 * event from its saved record, and the info of an event in play. CreateEventInstance ties a config
 * to that record, while TerminateEvents settles what an earlier run left behind.
 */
#include "modules/events_postcard/services/SubControllerProcessor.h"

#include "modules/events_postcard/PostcardController.h"

namespace quillora::postcard {

using Processor = SubControllerProcessor;

bool ValidatePostcard(const events::MasterConfigEvent& config) {
    // Without Meta there is no event id to put in a report, so this one failure is silent, and
    // reject may rely on Meta.
    if (!config.Meta) return false;
    bool isValid = true;
    // Clears isValid and also returns false. The empty lists leave at once with that result, while
    // the package loop drops it and goes on, so two missing packages give two reports and one
    // false at the end.
    const auto reject = [&](const char* subject, std::string_view what) {
        PostcardAnalytics::HandledException("config", subject, fmt::format("{}. ev id: {}", what, config.Meta->EventId),
                                            events::ExceptionReason::invalid_value);
        return isValid = false;
    };
    if (config.Awards.empty()) return reject("awards", "awards are empty");
    if (config.Packages.empty()) return reject("packages", "packages are empty");
    for (const events::EventPackageType type : PackageTypes)
        if (!GetPackage(config.Packages, type))
            reject("packages", fmt::format("{} package null", engine::enumName(type)));
    return isValid;
}

Processor::SubControllerProcessor(PostcardController& controller)
    : CommonEventsLedgerProcessor(Constants::EventTypeId, controller.CommonData(), controller.CoreInitializationData()),
      _controller(controller) {}

std::uint32_t Processor::GetFinishedEventsCount(events::EventFinishFilter filter) {
    return _controller.CommonData().GetFinishedCount(filter);
}

std::optional<events::EventPlayInfo> Processor::GetEventInfo(PostcardEvent& ev) {
    if (!ev.MetaData().IsActive() || !ev.IsCanShowFullUi()) return std::nullopt;
    return events::EventPlayInfo{
        .EventTypeId = EventTypeId(), .EventId = ev.EventId(), .FinishDateUnixSec = ev.FinishDate()};
}

std::unique_ptr<PostcardEvent> Processor::CreateEventInstance(Config config) {
    const auto record = _controller.CommonData().GetMetaData(config);
    auto ev = std::make_unique<PostcardEvent>(config, record.Data, _controller);
    // Reported after the event is built, since the report takes the event itself.
    if (record.IsNew) PostcardAnalytics::StateNew(*ev);
    return ev;
}

void Processor::TerminateEvents() {
    // An event that was removed from the config gets no finish call.
    for (const auto& record : EndPreRemoved())
        if (!record->IsRemovedFromConfig()) InvokeFinished(record->EventId, record->Segment);
}

}  // namespace quillora::postcard
