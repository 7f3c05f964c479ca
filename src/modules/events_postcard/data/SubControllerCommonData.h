#pragma once

#include "modules/events_core/toolkit/EventLedger.h"
#include "modules/events_core/toolkit/EventSaveFile.h"
#include "modules/events_postcard/data/PostcardCommonData.h"
#include "modules/events_postcard/data/PostcardEventData.h"

namespace quillora::postcard {

using PostcardCommonDataProvider = events::EventSaveFile<PostcardCommonData>;
using PostcardFinishDataProvider = events::EventSaveFile<PostcardFinishData>;
using PostcardEventDataProvider = events::EventSaveFile<PostcardEventData>;

/// All files of the module. None of them is ever deleted.
class SubControllerCommonData : public events::EventLedger<PostcardEventMetaData> {
public:
    void Initialize(engine::Ref<storage::LocalStorage> localStorage);

    // Neither waits for the disk.
    void SaveCommon() override { _common->WriteAsync(); }
    void SaveFinished() override { _finish->WriteAsync(); }
    /// Waits until every file that is in use is written.
    void WriteAll();

    bool HasFlag(PostcardCommonFlags flag) const;
    void SetFlag(PostcardCommonFlags flag);
    void RemoveFlag(PostcardCommonFlags flag);
    bool IsMigrateComplete() const { return _common->Data().MigrationComplete; }
    void SetMigratedState(bool isComplete);

    const Records& GetCachedEvents() { return Cached(); }
    /// The same one each time.
    PostcardEventDataProvider& ProgressFile(std::uint32_t eventId);

    // For synchronisation; they don't save.
    std::vector<PostcardEventMetaBase> GetFinishedEventsData();
    /// Answers the ids of those that were news.
    std::vector<std::uint32_t> ApplyFinishedEventsData(const std::vector<PostcardEventMetaBase>& finishedSyncEvents);
    void SetFinishedEventFlag(std::uint32_t eventId);

private:
    Records& Cached() override { return _common->Data().CachedEvents; }
    Records& PreRemoved() override { return _common->Data().PreRemovedEvents; }
    Records& Finished() override { return _finish->Data().FinishedEvents; }
    void OnDisappeared(const PostcardEventMetaData& record) override;
    bool AwaitsConfig(const PostcardEventMetaData& record) const override {
        return record.HasFlag(PostcardEventFlags::AppearedFromSync);
    }

    engine::Ref<storage::LocalStorage> _localStorage;
    std::shared_ptr<PostcardCommonDataProvider> _common;
    std::shared_ptr<PostcardFinishDataProvider> _finish;
    std::map<std::uint32_t, std::shared_ptr<PostcardEventDataProvider>> _progresses;
};

}  // namespace quillora::postcard
