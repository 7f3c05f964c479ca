#pragma once

#include "modules/events_book_story/data/BookRecords.h"
#include "modules/events_stages/StagesEvent.h"

namespace quillora::book {

class EventsBookStoryController;

/// One book: its levels, and how far the player has come in it.
class BookStoryEvent : public stages::StagesEvent {
public:
    BookStoryEvent(EventsBookStoryController& controller, const events::MasterConfigEvent& config);

    EventsBookStoryController& Type() const { return _type; }
    EventProgressModel& Saved() const { return static_cast<EventProgressModel&>(StagesEvent::Saved()); }

    // ---- Its levels
    /// Without levels until there is a balance.
    const SegmentBalance& Balance() const { return _segment; }
    stages::LevelsMode LevelsMode() const override { return _balance.LevelsMode; }
    int LevelsCount() const override { return static_cast<int>(_segment.Levels.size()); }
    const stages::StagedLevel& LevelAt(int index) const override { return _segment.Levels.at(index); }
    EventProgressVariantModel& Position() const override;
    std::uint32_t Stage() const override { return Position().CurrentStage; }
    /// The book's screen has shown what the levels up to that one have uncovered.
    void SetLastAwardedLevel(int index);

    /// There is nothing more to show of it.
    bool IsOver() const { return IsGone(State()) || IsAutoFinishedByTime(); }
    bool IsCanShowBanner() const override;
    bool IsCanShowWidget() const override;
    events::EventsCoreAnalytics::Parameters ReportAdditions() const override;
    events::EventsCoreAnalytics::Parameters WidgetReportAdditions() const override { return {{"stage", Stage()}}; }

private:
    bool TrySetBalance() override;
    void OnVariantChanged() override;
    void OnLevelCompleted(int index) override;
    void OnWon() override;
    std::string NameOfTimeout() const override { return Saved().IsWinPopupShown ? "time_out_win" : "time_out"; }
    /// Of a book that is won but was never celebrated, it hears both.
    bool IsEndReported() const override { return Saved().IsWinPopupShown; }
    bool IsFinishPopupDue() const override;
    void OnPlaceMoved() override;

    void TakeStageOf(const LevelBalance& level);
    void ClaimAwards();
    void ClaimRewards();

    EventsBookStoryController& _type;
    EventBalance _balance;
    SegmentBalance _segment;
};

}  // namespace quillora::book
