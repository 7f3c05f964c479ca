/*
 * Works out from the event's progress and balance which rewards are new to the field and which
 * item pictures a visit can need. The results follow from two indices, the last level already
 * awarded and the current one; nothing is stored here.
 */
#include "modules/events_preparation/ui/screen/EventPreparationScreenHelper.h"

namespace quillora::preparation {

std::vector<EventPreparationAwardedLevelInfo> EventPreparationScreenHelper::GetNewAwardedLevelsInfo(
    IPreparationEvent& ev) {
    // A won event has no further level, so its last one counts too.
    const int awarded = ev.LastAwardedLevelIndex(), reached = ev.CurrentLevelIndex() - (ev.Saved().IsWon ? 0 : 1);
    std::vector<EventPreparationAwardedLevelInfo> levels;
    // With level 3 awarded and level 7 current in an unfinished event, reached is 6, so rewards
    // ending at levels 4 to 6 pass while 3 and 7 don't.
    for (const RewardInfo& reward : ev.Balance().RewardsInfo())
        if (awarded < reward.LevelIndexTo && reward.LevelIndexTo <= reached)
            levels.push_back({reward.LevelIndexTo, reward.Index});
    // The flag goes to the last match in the balance's order; the animations end differently on
    // it.
    if (!levels.empty()) levels.back().IsLast = true;
    return levels;
}

std::optional<EventPreparationAwardedLevelInfo> EventPreparationScreenHelper::GetAwardedLevelInfo(
    const SegmentBalance& balance, int rewardIndex) {
    const std::vector<RewardInfo> rewards = balance.RewardsInfo();
    const auto found = std::ranges::find(rewards, rewardIndex, &RewardInfo::Index);
    if (found == rewards.end()) return std::nullopt;
    return EventPreparationAwardedLevelInfo{found->LevelIndexTo, rewardIndex};
}

std::vector<std::string> EventPreparationScreenHelper::GetCurrentItemsWithSpritesIds(
    IPreparationEvent& ev, const EventPreparationItemsSettings& items) {
    std::vector<std::string> ids = ev.Balance().ItemsAfter(ev.LastAwardedLevelIndex());
    const auto& levels = ev.Balance().Levels;
    // The current level's items count too. The cap keeps the index inside the list: with 10 levels
    // and a current index of 10, last is 9.
    const int last = std::min(ev.CurrentLevelIndex(), static_cast<int>(levels.size()) - 1);
    for (int index = ev.LastAwardedLevelIndex() + 1; index <= last; ++index)
        ids.insert(ids.end(), levels[index].ShowItemIds.begin(), levels[index].ShowItemIds.end());
    std::erase_if(ids, [&](const std::string& id) {
        return std::ranges::find(items.Lighting(), id, &EventPreparationLightingSettings::Id) != items.Lighting().end();
    });
    return ids;
}

}  // namespace quillora::preparation
