/*
 * Vets a tournament's config, builds the event from it and its saved record, clears away ended
 * events, and picks the one whose lost multiplier can be offered back. `_saved` supplies the
 * record for a config and the progress file for an id, while `_create` makes the event itself.
 * FindSecondChance then searches the events that the base class lists.
 */
#include "modules/events_paper_plane/services/PaperPlaneTournamentEventsProcessor.h"

#include "modules/events_paper_plane/PaperPlaneTournamentAnalytics.h"

namespace quillora::paper_plane {

using Processor = PaperPlaneTournamentEventsProcessor;

std::optional<events::EventPlayInfo> Processor::GetEventInfo(PaperPlaneTournamentEvent& ev) {
    if (!ev.IsPlayed()) return std::nullopt;
    return events::EventPlayInfo{
        .EventTypeId = EventTypeId(), .EventId = ev.EventId(), .FinishDateUnixSec = ev.MetaData().FinishDateUtc()};
}

bool Processor::IsConfigValid(Config config) {
    if (!config.Meta) return false;
    bool isValid = true;
    // Returns false as well as clearing `isValid`: an empty list of packages leaves at once, while
    // the loop below goes on and reports each missing type.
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
    const auto record = _saved.GetMetaData(config);
    if (record.IsNew) PaperPlaneTournamentAnalytics::State(*record.Data, events::EventState::new_);
    return _create(config, record.Data);
}

void Processor::TerminateEvents() {
    const auto ended = EndPreRemoved();
    for (const auto& record : ended) _saved.ProgressFile(record->EventId)->DeleteFiles();
    // A start that ended at least one event stops here, so the two saves run only when there was
    // nothing to end.
    if (!ended.empty()) return;
    _saved.SaveFinished();  // both files are there from the first start on
    _saved.SaveCommon();
}

PaperPlaneTournamentEvent* Processor::FindSecondChance() const {
    PaperPlaneTournamentEvent* best = nullptr;
    int highest = 0;
    for (PaperPlaneTournamentEvent* ev : Events()) {
        const int index = ev->Progress().GetLastMultiplierIndexBeforeLose();
        // Because `highest` starts at 0, an event with index 0 is not chosen. With played events
        // at 2, 3 and 3, the second one wins.
        if (!ev->IsPlayed() || index <= highest) continue;
        highest = index;
        best = ev;
    }
    return best;
}

}  // namespace quillora::paper_plane
