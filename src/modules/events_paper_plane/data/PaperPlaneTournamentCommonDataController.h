/*
 * Ties the general event ledger to the files of this module. The private overrides hand out its
 * three lists, and the save overrides start the write of the file that holds them. Cached and
 * pre-removed records lie in one file, so SaveCommon covers both, while finished ones have their
 * own.
 */
#pragma once

#include "modules/events_core/toolkit/EventLedger.h"
#include "modules/events_paper_plane/data/PaperPlaneTournamentDataProvider.h"

namespace quillora::paper_plane {

/// All files of the module.
class PaperPlaneTournamentCommonDataController : public events::EventLedger<PaperPlaneTournamentEventMetaData> {
public:
    void Initialize(engine::Ref<storage::LocalStorage> localStorage);

    void SaveCommon() override { _common->WriteAsync(); }
    void SaveFinished() override { _finish->WriteAsync(); }
    void WriteAll();

    bool HasFlag(PaperPlaneTournamentCommonFlags flag) const;
    void SetFlag(PaperPlaneTournamentCommonFlags flag);

    std::shared_ptr<PaperPlaneTournamentEventDataProvider> ProgressFile(std::uint32_t eventId) const;

private:
    // These are references into the loaded records, so a change to a list is what the next save
    // writes.
    Records& Cached() override { return _common->Data().CachedEvents; }
    Records& PreRemoved() override { return _common->Data().PreRemovedEvents; }
    Records& Finished() override { return _finish->Data().FinishedEvents; }
    void OnDisappeared(const PaperPlaneTournamentEventMetaData& record) override;

    // Kept after Initialize because ProgressFile opens more files later.
    engine::Ref<storage::LocalStorage> _localStorage;
    std::shared_ptr<PaperPlaneTournamentCommonDataProvider> _common;
    std::shared_ptr<PaperPlaneTournamentFinishDataProvider> _finish;
};

}  // namespace quillora::paper_plane
