/*
 * Runs one book for the player: reads its balance, keeps the saved place in step with the levels,
 * notes what the widget has yet to show, and hands out awards and rewards on a win. There are no
 * levels until TrySetBalance has succeeded. The saved place belongs to one balance and is picked
 * by `BalanceIndex`, so that index must be right before the place is read or written. Stage and
 * chapter are copies of the current level's numbers and are taken anew when the level changes.
 */
#include "modules/events_book_story/event/BookStoryEvent.h"

#include "modules/events_book_story/EventsBookStoryController.h"
#include "modules/events_core/services/GameServices.h"

namespace quillora::book {

using Analytics = events::EventsCoreAnalytics;
using events::EventPackageType;
using stages::RunState;

BookStoryEvent::BookStoryEvent(EventsBookStoryController& controller, const events::MasterConfigEvent& config)
    : StagesEvent(controller, config), _type(controller) {}

bool BookStoryEvent::IsCanShowBanner() const {
    return IsAlive() && IsLevelsValid() && !IsAutoFinishedByTime() && Packages().IsAllLoaded() &&
           Packages().Resources();
}

bool BookStoryEvent::IsCanShowWidget() const {
    if (!IsLevelsValid() || IsAutoFinishedByTime() || !Packages().IsAllLoaded() || !IsRunning()) return false;
    // A won book keeps its widget until the animation of the last level has been shown.
    return !Saved().IsWon || Position().Needs(WidgetNews::Animation);
}

Analytics::Parameters BookStoryEvent::ReportAdditions() const {
    return {{"chapter", Position().CurrentChapter}};
}

bool BookStoryEvent::IsFinishPopupDue() const {
    return !IsSkipped() && Packages().Current(EventPackageType::Resources) && !Saved().IsFinishPopupShown;
}

// ---- Its levels

EventProgressVariantModel& BookStoryEvent::Position() const {
    // Each balance has a place of its own, so progress in one variant doesn't overwrite that in
    // another.
    return Saved().VariantProgress[Saved().BalanceIndex];
}

void BookStoryEvent::SetLastAwardedLevel(int index) {
    Position().LastAwardedLevelIndex = index;
    Save();
}

void BookStoryEvent::TakeStageOf(const LevelBalance& level) {
    Position().CurrentStage = level.Stage;
    Position().CurrentChapter = level.Chapter;
}

void BookStoryEvent::OnPlaceMoved() {
    EventProgressVariantModel& place = Position();
    // Levels before the new place count as already shown in the book. At index 0 this gives -1,
    // the same as for a fresh place.
    place.LastAwardedLevelIndex = CurrentLevelIndex() - 1;
    // News about levels of the old place no longer applies.
    place.Flags = 0;
    TakeStageOf(_segment.Levels[CurrentLevelIndex()]);
    Save();
}

void BookStoryEvent::OnLevelCompleted(int index) {
    const LevelBalance& level = _segment.Levels[index];
    EventProgressVariantModel& place = Position();
    place.Set(WidgetNews::Animation, true);
    // While a badge already waits, a further piece changes nothing, so its appearance isn't
    // animated again.
    if (level.OpenPiece && !place.Needs(WidgetNews::Badge)) {
        place.Set(WidgetNews::Badge, true);
        place.Set(WidgetNews::BadgeAnimation, true);
    }
    // Reported before the place takes the next level's numbers, so that the chapter sent is the
    // one just finished.
    if (level.OpenChapter)
        Analytics::ProgressChanged(AnalyticsMeta(), Saved().ContentSegment,
                                   {{"time_1s", SecondsFromStart()}, {"chapter", place.CurrentChapter}});
    // After the last level, stage and chapter stay at those of that level.
    if (index + 1 < LevelsCount()) TakeStageOf(_segment.Levels[index + 1]);
}

void BookStoryEvent::OnWon() {
    ClaimAwards();
    ClaimRewards();
}

void BookStoryEvent::ClaimAwards() {
    for (const events::MasterConfigEventAward& award : Config().Awards) {
        _type.CoreInitializationData().Awards->ClaimAward(award.AwardId);
        Analytics::RewardClaim(AnalyticsMeta(), Saved().ContentSegment, SecondsFromStart(),
                               {{Analytics::RewardAward, award.AwardId}}, ReportAdditions());
    }
}

void BookStoryEvent::ClaimRewards() {
    const auto rewards = _type.CoreInitializationData().Rewards;
    std::vector<events::EventsReward> claimed;
    Dictionary<events::EventsRewardType, std::uint32_t> amounts;
    for (const EventBalanceReward& reward : _segment.Rewards) {
        // What the game can't show is neither claimed nor reported. The win popup filters with the
        // same test, so the two must agree.
        if (!rewards->CanShowReward(reward.Type())) continue;
        claimed.push_back({reward.Type(), reward.Amount});
        // One amount per type; `SegmentBalance::FindErrors` reports a balance that has a type
        // twice.
        amounts[reward.Type()] = reward.Amount;
    }
    if (claimed.empty()) return;
    rewards->ClaimReward(claimed);
    Analytics::RewardClaim(AnalyticsMeta(), Saved().ContentSegment, SecondsFromStart(), std::nullopt, amounts,
                           ReportAdditions());
}

// ---- Its balance

bool BookStoryEvent::TrySetBalance() {
    // Repeated calls are harmless: once there are levels, nothing is read again.
    if (IsLevelsValid()) return true;
    if (!Saved().IsSegmentSet) return false;
    const auto read = Packages().LoadBalanceOrReject<EventBalance, SegmentBalance>(Saved());
    if (!read) return false;
    _balance = read->Balance;
    _segment = read->Segment;
    // Has to come before the comparison below, because until then each level says chapter 1 and
    // stage 1.
    _segment.Prepare();
    // Set before the place is looked up, since `Position` reads the entry of this index.
    Saved().BalanceIndex = read->BalanceIndex;
    Save();
    FindPlace();
    const LevelBalance& level = _segment.Levels[CurrentLevelIndex()];
    const EventProgressVariantModel& place = Position();
    // The saved numbers may come from a balance with other pieces. If stage 3 is saved but the
    // level now works towards stage 2, the place is treated as moved and its news is dropped.
    if (place.CurrentStage != level.Stage || place.CurrentChapter != level.Chapter) OnPlaceMoved();
    _type.Processor().InvokeLevelsValidated(EventId(), Saved().ContentSegment);
    if (State() == RunState::Wait || State() == RunState::Active) ReportState();
    return true;
}

void BookStoryEvent::OnVariantChanged() {
    if (!IsLevelsValid()) return;
    // Emptied so that `TrySetBalance` doesn't stop at its first check. If the new balance can't be
    // read, the book stays without levels.
    _segment = {};
    Saved().BalanceIndex = 0;
    Save();
    TrySetBalance();
}

}  // namespace quillora::book
