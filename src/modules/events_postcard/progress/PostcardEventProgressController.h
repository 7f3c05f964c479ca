#pragma once

#include "engine/base/Event.h"
#include "modules/events_postcard/balance/PostcardEventBalanceData.h"
#include "modules/events_postcard/data/PostcardEventData.h"

namespace quillora::postcard {

class PostcardEventAvatarsController;
class PostcardEventAwardsController;
struct PostcardCurrentEventSyncData;

/// What a completed level has brought.
struct PostcardStep {
    std::string LevelId;  ///< empty once the program has been restarted
    bool IsStageChange = false;
    std::vector<PostcardEventBalanceReward> Rewards;
    std::optional<std::uint32_t> Award, Avatar;  ///< their ids
};

/// The player's way through one event's postcards: arithmetic on the saved record and the balance. Prizes are due when
/// their level is completed; until the screen has shown them, they are the *unwatched step*. Without a balance there
/// are no levels, and reports are ignored.
class PostcardEventProgressController {
public:
    using Level = PostcardLevelProgressData;

    /// What the event does for it.
    struct Owner {
        std::function<void()> Save;
        /// With all that names the event, and nothing of a level.
        std::function<events::EventPlayRequest()> NewPlayRequest;
        /// To be granted. A stage that it has finished took so many seconds.
        std::function<void(const PostcardStep&, std::uint32_t stage, std::optional<std::uint32_t> stageTime)> OnStep;
    };
    enum class Count { IfNew, Anew };

    /// All but the owner's functions outlives it.
    PostcardEventProgressController(PostcardEventData& saved, const PostcardEventAwardsController& awards,
                                    const PostcardEventAvatarsController& avatars, Owner owner)
        : _saved(saved), _awards(awards), _avatars(avatars), _owner(std::move(owner)) {}

    /// `IfNew`: the counters are worked out when it has another number of levels than the last one.
    void ApplyBalance(PostcardEventBalanceData balance, Count count = Count::IfNew);
    void FillCommonData(Count count = Count::IfNew);
    void Save() const { _owner.Save(); }

    // The balance.
    bool IsEventUniversal() const { return _balance.Meta.IsUniversal; }
    bool IsPreview() const { return _balance.Meta.IsPreview; }
    bool IsAvatars() const { return !_balance.Avatars.empty(); }
    std::uint32_t StagesCount() const { return static_cast<std::uint32_t>(_balance.Stages.size()); }
    std::uint32_t LevelsByStages(std::uint32_t stage) const {
        return static_cast<std::uint32_t>(LevelsOf(stage).size());
    }
    std::uint32_t LevelsTotal() const { return LevelsBefore(StagesCount()); }
    /// For each stage, the index in the event of its last level.
    std::vector<std::uint32_t> MedalsByLevels() const;
    std::vector<std::uint32_t> AvatarsByLevels() const;
    /// Of the current stage; may be none.
    const PostcardEventBalanceLevel* GetLevel(const std::string& levelId) const;
    struct LevelIndexes {
        std::uint32_t Local = 0;   ///< in its stage
        std::uint32_t Global = 0;  ///< in the event
    };
    /// Both 0 for a level that the stage hasn't got.
    LevelIndexes GetLevelIndexes(std::uint32_t stage, const std::string& levelId) const;

    // How far the player has come.
    PostcardEventData& EventData() const { return _saved; }
    bool IsComplete() const { return Data().IsCompleted; }
    std::uint32_t CurrentStageIndex() const { return Data().CurrentStageIndex; }
    std::uint32_t CurrentStageCompletedCounter() const { return Data().CurrentStageCompletedCounter; }
    /// The completed levels of the whole event.
    std::uint32_t CurrentLevelIndexGlobal() const { return Data().CompletedLevelGlobalCounter; }
    float GetProgress(std::uint32_t stage, const std::string& levelId) const;
    struct AvatarProgress {
        std::uint32_t AvatarId = 0;
        float Progress = 0;  ///< the part of the way to it that is done
    };
    /// Of the next avatar to win.
    std::optional<AvatarProgress> GetCurrentAvatarProgress() const;

    // Laying out and playing.
    /// Row by row.
    std::vector<Level> GetStageLevelProgressDatas(std::uint32_t stage);
    /// Of the current stage, those that are laid out and not complete.
    std::vector<events::EventPlayRequest> GetNextLevels(std::uint32_t limit);
    events::EventPlayRequest GetPlayRequest(std::uint32_t globalIndex, std::uint32_t stageIndex,
                                            std::uint32_t localIndex);
    /// "column, row", counted from 1.
    std::string GetLevelAnalyticsLoc(const std::string& levelId) const;
    void SetSelectedLevel(std::optional<Level> level) { _selectedLevel = std::move(level); }
    const std::optional<Level>& SelectedLevel() const { return _selectedLevel; }
    /// The time ran out while the screen was open: the selected level may still be played.
    bool IsLastChance = false;

    // The game's reports. They count only for a level of the current stage that isn't complete.
    void LevelCompleted(const events::EventPlayRequest& request, std::uint32_t timeSec);
    void LevelFailed(const events::EventPlayRequest& request);
    void LevelProgressChanged(const events::EventPlayRequest& request, float progress);
    /// Of all that are begun.
    void ClearLevelsProgress();

    // The unwatched step.
    bool ProgressHasUnwatchedStep() const { return Data().HasUnwatchedStep; }
    const std::string& UnwatchedLevelId() const { return _unwatched.LevelId; }
    bool IsUnwatchedStageChange() const { return _unwatched.IsStageChange; }
    bool IsUnwatchedReward() const { return !_unwatched.Rewards.empty(); }
    bool IsUnwatchedAward() const { return _unwatched.Award.has_value(); }
    bool IsUnwatchedAvatar() const { return _unwatched.Avatar.has_value(); }
    const std::vector<PostcardEventBalanceReward>& UnwatchedRewards() const { return _unwatched.Rewards; }
    std::optional<std::uint32_t> UnwatchedAward() const { return _unwatched.Award; }
    std::optional<std::uint32_t> UnwatchedAvatar() const { return _unwatched.Avatar; }
    void ApplyWatchedStep();
    void CompleteCall() const { Complete.raise(); }

    // Synchronisation. A level that is only begun comes over when `syncLevels` says so.
    void FillSyncData(PostcardCurrentEventSyncData& data) const;
    void HotOverrideBySyncData(const PostcardCurrentEventSyncData& syncData, bool syncLevels);
    void HotMergeBySyncData(const PostcardCurrentEventSyncData& syncData, bool syncLevels);

    engine::Event<> OnLevelCompleted;
    /// The last postcard is done.
    engine::Event<> Complete;

private:
    PostcardEventProgressData& Data() const { return EventData().ProgressData; }
    std::span<const PostcardEventBalanceLevel> LevelsOf(std::uint32_t stage) const;
    std::uint32_t LevelsBefore(std::uint32_t stage) const;
    Level* FindEntry(std::uint32_t stage, const std::string& levelId) const;
    Level* FindEntry(const std::string& levelId) const;
    Level& AddEntry(std::uint32_t stage, std::uint32_t localIndex, PostcardLevelState state);
    /// False when the report doesn't count.
    bool SetProgress(const std::string& levelId, float progress, PostcardLevelState state);

    void Reindex();
    void Recount();
    bool IsStageFull() const;
    /// Closes the stage if it is full, saves, and tells what lies on the new count.
    void TakeStep(std::uint32_t timeSec);
    void FillUnwatchedParams();

    PostcardEventData& _saved;
    const PostcardEventAwardsController& _awards;
    const PostcardEventAvatarsController& _avatars;
    const Owner _owner;
    PostcardEventBalanceData _balance;
    PostcardStep _unwatched;
    std::optional<Level> _selectedLevel;
};

}  // namespace quillora::postcard
