/*
 * Keeps the module's saved state in a common file, a finish file and one progress file per event.
 * Flag setters change the common data in memory and then start a write that isn't waited for. The
 * synchronisation methods change memory only, so their caller has to save. Initialize must run
 * before anything else, as the other methods use the files without checking them.
 */
#include "modules/events_postcard/data/SubControllerCommonData.h"

#include "modules/events_postcard/Constants.h"
#include "modules/events_postcard/PostcardAnalytics.h"

namespace quillora::postcard {

void SubControllerCommonData::Initialize(engine::Ref<storage::LocalStorage> localStorage) {
    // Stored first, because both calls below and later ProgressFile open their files through it.
    _localStorage = std::move(localStorage);
    _common =
        PostcardCommonDataProvider::Open(*_localStorage, Constants::Module, Constants::ModuleDirectory, "common_data");
    _finish =
        PostcardFinishDataProvider::Open(*_localStorage, Constants::Module, Constants::ModuleDirectory, "finish_data");
}

void SubControllerCommonData::WriteAll() {
    _finish->Write();
    _common->Write();
    // Holds only the events whose progress file has been asked for since start.
    for (const auto& [eventId, file] : _progresses) file->Write();
}

bool SubControllerCommonData::HasFlag(PostcardCommonFlags flag) const {
    return (_common->Data().Flags & static_cast<std::uint64_t>(flag)) != 0;
}

void SubControllerCommonData::SetFlag(PostcardCommonFlags flag) {
    _common->Data().Flags |= static_cast<std::uint64_t>(flag);
    SaveCommon();
}

void SubControllerCommonData::RemoveFlag(PostcardCommonFlags flag) {
    _common->Data().Flags &= ~static_cast<std::uint64_t>(flag);
    SaveCommon();
}

void SubControllerCommonData::SetMigratedState(bool isComplete) {
    _common->Data().MigrationComplete = isComplete;
    SaveCommon();
}

PostcardEventDataProvider& SubControllerCommonData::ProgressFile(std::uint32_t eventId) {
    // An unknown id inserts an empty pointer, which is filled below. PostcardEvent keeps the
    // returned reference for its whole life, so entries must not be erased or replaced.
    auto& file = _progresses[eventId];
    const auto folder = std::filesystem::path(Constants::ModuleDirectory) / "progresses";
    if (!file)
        file = PostcardEventDataProvider::Open(*_localStorage, Constants::Module, folder, std::to_string(eventId));
    return *file;
}

std::vector<PostcardEventMetaBase> SubControllerCommonData::GetFinishedEventsData() {
    std::vector<PostcardEventMetaBase> records;
    for (const Record& record : Finished()) records.push_back(*record);
    return records;
}

std::vector<std::uint32_t> SubControllerCommonData::ApplyFinishedEventsData(
    const std::vector<PostcardEventMetaBase>& finishedSyncEvents) {
    std::vector<std::uint32_t> news;
    for (const PostcardEventMetaBase& finished : finishedSyncEvents) {
        // Entries added by this loop are found too: for the ids 7, 7 with 7 unknown, one record is
        // added and 7 is answered once.
        if (Find(Finished(), finished.EventId)) continue;
        Finished().push_back(std::make_shared<PostcardEventMetaData>(finished));
        news.push_back(finished.EventId);
    }
    return news;
}

void SubControllerCommonData::SetFinishedEventFlag(std::uint32_t eventId) {
    // An unknown id is ignored, and the finish reason stays as it was.
    if (const Record record = Find(Finished(), eventId)) record->GeneralState = PostcardGeneralState::Finished;
}

void SubControllerCommonData::OnDisappeared(const PostcardEventMetaData& record) {
    PostcardAnalytics::StateRemoved(record);
}

}  // namespace quillora::postcard
