/*
 * Derives each reward's state and ring from the level reached. Rewards beyond that level keep the
 * defaults, locked and empty. If the level lies past them all, every one is completed and the
 * focus stays 0.
 */
#include "modules/events_preparation/ui/panel/LevelsPanelData.h"

namespace quillora::preparation {

LevelsPanelData LevelsPanelData::Of(const SegmentBalance& balance, const Place& place) {
    using State = EventPreparationLevelState;
    LevelsPanelData data;
    for (const RewardInfo& reward : balance.RewardsInfo()) {
        EventPreparationLevelData& level = data.Levels.emplace_back();
        level.RewardIndex = reward.Index;
        if (reward.LevelIndexTo < place.LevelIndex) {
            level.State = State::Completed;
            level.Progress = 1;
        } else if (reward.LevelIndexFrom <= place.LevelIndex) {
            data.Focus = reward.Index;
            level.State = place.IsWin ? State::CompletedLast : State::Current;
            // For a reward starting at level 10 with 5 levels, level 12 gives "2/5" and 0.4; with
            // full progress asked for, "5/5" and 1.
            const int count = reward.LevelsCount(),
                      done = place.NeedFullProgress ? count : place.LevelIndex - reward.LevelIndexFrom;
            if (!place.IsWin) level.Text = fmt::format("{}/{}", done, count);
            level.Progress = place.IsWin ? 1 : static_cast<float>(done) / static_cast<float>(count);
        }
    }
    return data;
}

}  // namespace quillora::preparation
