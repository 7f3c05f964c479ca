/*
 * Opens the files that all events of the module share, and reads and changes what they hold.
 * Initialize has to come first, since the lists, the flags and the progress files are reached
 * through the pointers it sets. Progress is opened on request, one file for each event id.
 */
#include "modules/events_paper_plane/data/PaperPlaneTournamentCommonDataController.h"

#include "modules/events_paper_plane/Constants.h"
#include "modules/events_paper_plane/PaperPlaneTournamentAnalytics.h"
#include "net/web/HeaderValidator.h"

namespace quillora::paper_plane {

using Controller = PaperPlaneTournamentCommonDataController;

void Controller::Initialize(engine::Ref<storage::LocalStorage> localStorage) {
    _localStorage = std::move(localStorage);
    _common = PaperPlaneTournamentCommonDataProvider::Open(*_localStorage, "common_data");
    _finish = PaperPlaneTournamentFinishDataProvider::Open(*_localStorage, "finish_data");
    // No write is asked for here: the version reaches the file with the next save of the common
    // data.
    _common->Data().Version = Constants::Version;
    // With a damaged state, which no header can hold, no request would ever leave.
    for (const Record& record : Cached())
        if (std::string& state = record->BackendData.State;
            net::HeaderValidator::ValidateHeaderValue(state) != net::HeaderErrorType::None)
            state.clear();
}

// The finished list goes first: if the app ends between the two writes, a record that has just
// moved there from the cached list is in both files, not in neither.
void Controller::WriteAll() {
    _finish->Write();
    _common->Write();
}

bool Controller::HasFlag(PaperPlaneTournamentCommonFlags flag) const {
    return (_common->Data().Flags & static_cast<std::uint64_t>(flag)) != 0;
}

// Adds the bit to those already set, so 1 with PromoPopupShown becomes 3, and asks for a save at
// once.
void Controller::SetFlag(PaperPlaneTournamentCommonFlags flag) {
    _common->Data().Flags |= static_cast<std::uint64_t>(flag);
    SaveCommon();
}

// Event 42 gets the name progress/42. The controller keeps no pointer to the provider, so the
// caller has to hold it.
std::shared_ptr<PaperPlaneTournamentEventDataProvider> Controller::ProgressFile(std::uint32_t eventId) const {
    return PaperPlaneTournamentEventDataProvider::Open(*_localStorage,
                                                       std::filesystem::path("progress") / std::to_string(eventId));
}

void Controller::OnDisappeared(const PaperPlaneTournamentEventMetaData& record) {
    PaperPlaneTournamentAnalytics::State(record, events::EventState::disappeared);
}

}  // namespace quillora::paper_plane
