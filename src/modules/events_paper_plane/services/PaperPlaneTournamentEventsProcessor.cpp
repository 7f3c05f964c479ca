#include "modules/events_paper_plane/services/PaperPlaneTournamentEventsProcessor.h"

#include "modules/events_paper_plane/PaperPlaneTournamentAnalytics.h"
#include "modules/events_paper_plane/PaperPlaneTournamentController.h"

namespace quillora::paper_plane {

using Processor = PaperPlaneTournamentEventsProcessor;

Processor::PaperPlaneTournamentEventsProcessor(PaperPlaneTournamentController& controller)
    : CommonEventsLedgerProcessor(Constants::EventTypeId, controller.CommonData(), controller.CoreInitializationData()),
      _controller(controller) {}

std::optional<events::EventPlayInfo> Processor::GetEventInfo(PaperPlaneTournamentEvent& ev) {
    if (!ev.IsPlayed()) return std::nullopt;
    return events::EventPlayInfo{
        .EventTypeId = EventTypeId(), .EventId = ev.EventId(), .FinishDateUnixSec = ev.MetaData().FinishDateUtc()};
}

bool Processor::IsConfigValid(Config config) {
    if (!config.Meta) return false;
    bool isValid = true;
    const auto reject = [&](const char* subject, const std::string& message) {
        PaperPlaneTournamentAnalytics::GameHandledException("config", subject, message,
                                                            events::ExceptionReason::invalid_value);
        return isValid = false;
    };
    const std::uint32_t id = config.Meta->EventId;
    if (config.Packages.empty()) return reject("packages", fmt::format("packages are empty, ev id: {}", id));
    for (const events::EventPackageType type : PackageTypes)
        if (!GetPackage(config.Packages, type))
            reject("package", fmt::format("package is null, ev id: {}, package type: {}", id, engine::enumName(type)));
    return isValid;
}

std::unique_ptr<PaperPlaneTournamentEvent> Processor::CreateEventInstance(Config config) {
    const auto record = _controller.CommonData().GetMetaData(config);
    if (record.IsNew) PaperPlaneTournamentAnalytics::State(*record.Data, events::EventState::new_);
    return std::make_unique<PaperPlaneTournamentEvent>(config, record.Data, _controller);
}

void Processor::TerminateEvents() {
    PaperPlaneTournamentCommonDataController& saved = _controller.CommonData();
    const auto ended = EndPreRemoved();
    for (const auto& record : ended) saved.ProgressFile(record->EventId)->DeleteFiles();
    if (!ended.empty()) return;
    saved.SaveFinished();  // both files are there from the first start on
    saved.SaveCommon();
}

}  // namespace quillora::paper_plane
