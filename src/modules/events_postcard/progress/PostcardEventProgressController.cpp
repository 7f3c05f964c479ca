/*
 * Applies a balance of stages and levels to an event's saved progress and moves that progress
 * forward. The saved state holds entries for levels, the current stage, two counters of completed
 * levels and a flag for a step not yet watched. LevelCompleted marks an entry and calls TakeStep,
 * which closes a full stage, saves and tells the owner what is due; ApplyWatchedStep clears the
 * flag later. After a change of balance, Reindex and Recount bring positions and counters back in
 * line with the entries, and synchronized data goes through Recount too.
 */
#include "modules/events_postcard/progress/PostcardEventProgressController.h"

#include "modules/events_postcard/balance/BalanceHelper.h"
#include "modules/events_postcard/data/PostcardSyncData.h"
#include "modules/events_postcard/progress/PostcardEventPrizes.h"

namespace quillora::postcard {

using Progress = PostcardEventProgressController;
using events::EventPlayRequest;
using PostcardLevelState::Played;
using PostcardLevelState::Unlocked;

void Progress::ApplyBalance(PostcardEventBalanceData balance, Count count) {
    _balance = std::move(balance);
    FillCommonData(count);
}

// Counts again only if the total differs from the cached one or the caller insists. With 40 levels
// cached and 45 in the new balance, the entries are reindexed and recounted and 45 is cached. A
// complete event is left as it is, apart from its unwatched prizes.
void Progress::FillCommonData(Count count) {
    if (StagesCount() == 0) return;
    const bool isNew = Data().LevelsTotalCached != LevelsTotal();
    if (IsComplete() || (!isNew && count == Count::IfNew)) return FillUnwatchedParams();
    // Must precede Recount, which looks for complete cells by their local index.
    Reindex();
    Recount();
    Data().LevelsTotalCached = LevelsTotal();
    // A balance with fewer levels in the current stage can make it full without a level being
    // played, so it is closed here with a time of 0. TakeStep saves by itself.
    IsStageFull() ? TakeStep(0) : Save();
    if (IsComplete()) CompleteCall();
}

std::span<const PostcardEventBalanceLevel> Progress::LevelsOf(std::uint32_t stage) const {
    // An empty span lets callers loop or search without checking the stage first.
    if (stage >= StagesCount()) return {};
    return _balance.Stages[stage].Levels;
}

// With stages of 9, 9 and 16 levels, stage 2 gives 18. A stage past the end gives the whole total,
// 34.
std::uint32_t Progress::LevelsBefore(std::uint32_t stage) const {
    std::uint32_t count = 0;
    for (std::uint32_t i = 0; i < std::min(stage, StagesCount()); ++i) count += LevelsByStages(i);
    return count;
}

std::vector<std::uint32_t> Progress::MedalsByLevels() const {
    std::vector<std::uint32_t> levels;
    for (const auto& award : _balance.Awards) levels.push_back(award.Level - 1);
    return levels;
}

std::vector<std::uint32_t> Progress::AvatarsByLevels() const {
    std::vector<std::uint32_t> levels;
    for (const auto& avatar : _balance.Avatars) levels.push_back(avatar.Level);
    return levels;
}

// Searches the current stage only, which is how SetProgress refuses levels of other stages. The
// pointer leads into the balance and is good until that is replaced.
const PostcardEventBalanceLevel* Progress::GetLevel(const std::string& levelId) const {
    const auto levels = LevelsOf(CurrentStageIndex());
    const auto found = std::ranges::find(levels, levelId, &PostcardEventBalanceLevel::LevelId);
    return found == levels.end() ? nullptr : &*found;
}

Progress::LevelIndexes Progress::GetLevelIndexes(std::uint32_t stage, const std::string& levelId) const {
    const auto levels = LevelsOf(stage);
    const auto found = std::ranges::find(levels, levelId, &PostcardEventBalanceLevel::LevelId);
    if (found == levels.end()) return {};
    const auto local = static_cast<std::uint32_t>(found - levels.begin());
    // The fifth level of stage 1, after a stage of 9, gives 4 and 13.
    return {local, LevelsBefore(stage) + local};
}

float Progress::GetProgress(std::uint32_t stage, const std::string& levelId) const {
    const Level* entry = FindEntry(stage, levelId);
    return entry ? entry->LevelProgress : 0;
}

std::optional<Progress::AvatarProgress> Progress::GetCurrentAvatarProgress() const {
    const std::vector<std::uint32_t> levels = AvatarsByLevels();
    const auto next = std::ranges::find_if(levels, [&](auto level) { return level > CurrentLevelIndexGlobal(); });
    if (next == levels.end()) return std::nullopt;
    const auto avatarId = _avatars.GetAvatarId(static_cast<std::uint32_t>(next - levels.begin()));
    if (avatarId == 0) return std::nullopt;
    // At index 12 with the next avatar at level 20 this is 0.6. The divisor can't be 0, because it
    // is greater than an unsigned index.
    return AvatarProgress{avatarId, static_cast<float>(CurrentLevelIndexGlobal()) / static_cast<float>(*next)};
}

// The pointer leads into the vector of entries, so adding or erasing an entry may invalidate it.
Progress::Level* Progress::FindEntry(std::uint32_t stage, const std::string& levelId) const {
    for (Level& entry : Data().LevelsProgress)
        if (entry.StageIndex == stage && entry.LevelId == levelId) return &entry;
    return nullptr;
}

// Ignores the stage, so it also finds a level that another balance has moved to a different stage.
Progress::Level* Progress::FindEntry(const std::string& levelId) const {
    const auto found = std::ranges::find(Data().LevelsProgress, levelId, &Level::LevelId);
    return found == Data().LevelsProgress.end() ? nullptr : &*found;
}

Progress::Level& Progress::AddEntry(std::uint32_t stage, std::uint32_t localIndex, PostcardLevelState state) {
    // The index isn't checked here: the caller must pass one that lies within the stage.
    const PostcardEventBalanceLevel& level = LevelsOf(stage)[localIndex];
    return Data().LevelsProgress.emplace_back(Level{.StageIndex = stage,
                                                    .LocalLevelIndex = localIndex,
                                                    .LevelId = level.LevelId,
                                                    .Difficulty = level.Difficulty,
                                                    .State = state,
                                                    .GlobalLevelIndex = LevelsBefore(stage) + localIndex,
                                                    .BackgroundId = level.BackgroundId});
}

// More than a getter: it creates missing entries as Unlocked and refreshes the positions and
// backgrounds of the others. It returns copies, which later growth of the entries can't disturb,
// and leaves saving to others.
std::vector<Progress::Level> Progress::GetStageLevelProgressDatas(std::uint32_t stage) {
    std::vector<Level> cells;
    for (std::uint32_t i = 0; i < LevelsByStages(stage); ++i) {
        const PostcardEventBalanceLevel& level = LevelsOf(stage)[i];
        Level* entry = FindEntry(stage, level.LevelId);
        if (!entry) entry = &AddEntry(stage, i, Unlocked);
        // The balance may have moved it; the game finds its puzzle by the index in the event.
        entry->LocalLevelIndex = i;
        entry->GlobalLevelIndex = LevelsBefore(stage) + i;
        entry->BackgroundId = level.BackgroundId;
        // Stages already passed are shown as complete, whatever their entries say.
        if (stage < CurrentStageIndex()) entry->State = PostcardLevelState::Complete;
        cells.push_back(*entry);
    }
    return cells;
}

// Offers the unfinished levels of the current stage in the balance's order. A level without an
// entry is skipped, so GetPlayRequest never has to add one from here.
std::vector<EventPlayRequest> Progress::GetNextLevels(std::uint32_t limit) {
    const std::uint32_t stage = CurrentStageIndex();
    std::vector<EventPlayRequest> requests;
    for (std::uint32_t i = 0; i < LevelsByStages(stage) && requests.size() < limit; ++i)
        if (const Level* entry = FindEntry(stage, LevelsOf(stage)[i].LevelId); entry && !entry->IsComplete())
            requests.push_back(GetPlayRequest(entry->GlobalLevelIndex, stage, i));
    return requests;
}

EventPlayRequest Progress::GetPlayRequest(std::uint32_t globalIndex, std::uint32_t stageIndex,
                                          std::uint32_t localIndex) {
    // An index outside the balance throws instead of reading past the end.
    const PostcardEventBalanceLevel& level = _balance.Stages.at(stageIndex).Levels.at(localIndex);
    if (!FindEntry(stageIndex, level.LevelId)) AddEntry(stageIndex, localIndex, Played);
    EventPlayRequest request = _owner.NewPlayRequest();
    // Numbers start at 1: global index 13 becomes level 14.
    request.LevelNum = globalIndex + 1;
    request.LevelId = level.LevelId;
    request.Difficulty = level.Difficulty;
    request.Progress = GetProgress(stageIndex, level.LevelId);
    return request;
}

// Gives column and row, both counted from 1. With a side of 3, local index 5 lies in row 1, so the
// result is "3, 2". A side of 0 would divide by zero and is treated as a single row.
std::string Progress::GetLevelAnalyticsLoc(const std::string& levelId) const {
    const Level* entry = FindEntry(levelId);
    if (!entry) return "0, 0";
    const std::uint32_t side = BalanceHelper::GridSide(LevelsByStages(entry->StageIndex));
    const std::uint32_t row = side == 0 ? 0 : entry->LocalLevelIndex / side;
    return fmt::format("{}, {}", entry->LocalLevelIndex - row * side + 1, row + 1);
}

// Returns false, with nothing changed, if the level isn't in the current stage, the event is
// complete or the level already is. A late progress report therefore can't reopen a finished
// level. Saving is left to the caller.
bool Progress::SetProgress(const std::string& levelId, float progress, PostcardLevelState state) {
    const std::uint32_t stage = CurrentStageIndex();
    if (!GetLevel(levelId) || IsComplete()) return false;
    Level* entry = FindEntry(stage, levelId);
    if (!entry) entry = &AddEntry(stage, GetLevelIndexes(stage, levelId).Local, Played);
    if (entry->IsComplete()) return false;
    entry->LevelProgress = progress;
    entry->State = state;
    return true;
}

void Progress::LevelCompleted(const EventPlayRequest& request, std::uint32_t timeSec) {
    // A second completion of the same level stops here, so the counters below rise once per level.
    if (!SetProgress(request.LevelId, 1, PostcardLevelState::Complete)) return;
    ++Data().CurrentStageCompletedCounter;
    ++Data().CompletedLevelGlobalCounter;
    // Comes after the counters, which decide whether the stage is full.
    TakeStep(timeSec);
    // Set after TakeStep, which rebuilds the whole record and would wipe the id, and before the
    // signal, so that its listeners find it.
    _unwatched.LevelId = request.LevelId;
    OnLevelCompleted.raise();
    if (IsComplete()) CompleteCall();
}

void Progress::LevelFailed(const EventPlayRequest& request) {
    if (SetProgress(request.LevelId, 0, Played)) Save();
}

void Progress::LevelProgressChanged(const EventPlayRequest& request, float progress) {
    progress = std::clamp(progress, 0.f, 1.f);
    // Compared after clamping, so a repeated 1.2 counts as an unchanged 1 and costs no save.
    if (progress == GetProgress(CurrentStageIndex(), request.LevelId)) return;
    if (SetProgress(request.LevelId, progress, Played)) Save();
}

void Progress::ClearLevelsProgress() {
    if (Data().LevelsProgress.empty()) return;
    // Only started levels lose their progress; complete ones keep theirs.
    for (Level& entry : Data().LevelsProgress)
        if (entry.State == Played) entry.LevelProgress = 0;
    Save();
}

// Sets the local index alone. The global index and the background are refreshed when the stage's
// cells are asked for.
void Progress::Reindex() {
    for (std::uint32_t stage = 0; stage < StagesCount(); ++stage)
        for (std::uint32_t i = 0; i < LevelsByStages(stage); ++i)
            if (Level* entry = FindEntry(LevelsOf(stage)[i].LevelId)) entry->LocalLevelIndex = i;
}

/// A complete cell stays complete when another balance puts another level there.
void Progress::Recount() {
    if (StagesCount() == 0) return;
    // A new balance may have fewer stages: a saved stage 6 becomes 3 when there are four. The
    // check above keeps the subtraction from wrapping round at zero stages.
    const std::uint32_t stage = Data().CurrentStageIndex = std::min(CurrentStageIndex(), StagesCount() - 1);
    std::uint32_t completed = 0;
    for (std::uint32_t i = 0; i < LevelsByStages(stage); ++i) {
        const auto entry = std::ranges::find_if(Data().LevelsProgress, [&](const Level& each) {
            return each.StageIndex == stage && each.LocalLevelIndex == i && each.IsComplete();
        });
        if (entry == Data().LevelsProgress.end()) continue;
        const std::string& levelId = entry->LevelId = LevelsOf(stage)[i].LevelId;
        // The open entry of a level that has moved onto this cell would let the cell count twice.
        std::erase_if(Data().LevelsProgress, [stage, levelId](const Level& each) {
            return each.StageIndex == stage && each.LevelId == levelId && !each.IsComplete();
        });
        ++completed;
    }
    Data().CurrentStageCompletedCounter = completed;
    // Earlier stages count in full, whatever their entries say: 9 levels before this stage and 4
    // complete in it give 13.
    Data().CompletedLevelGlobalCounter = LevelsBefore(stage) + completed;
}

bool Progress::IsStageFull() const {
    return StagesCount() > 0 && CurrentStageCompletedCounter() >= LevelsByStages(CurrentStageIndex());
}

// Completing the ninth of nine levels in stage 0 resets the stage counter and moves on to stage 1.
// In the last stage the index and the counter stay, and the event is marked complete instead. The
// owner is given the stage as it was before the move, and a time only if that stage was closed.
void Progress::TakeStep(std::uint32_t timeSec) {
    const std::uint32_t stage = CurrentStageIndex();
    const bool isFull = IsStageFull();
    if (isFull) {
        if (stage + 1 == StagesCount()) {
            Data().IsCompleted = true;
        } else {
            Data().CurrentStageCompletedCounter = 0;
            ++Data().CurrentStageIndex;
        }
    }
    Data().HasUnwatchedStep = true;
    Save();
    // Needs the new counters and the raised flag: prizes are matched against the level just
    // reached, and without the flag nothing is filled in.
    FillUnwatchedParams();
    _owner.OnStep(_unwatched, stage, isFull ? std::optional(timeSec) : std::nullopt);
}

// Works from saved state alone, so a step left unwatched can be restored when the balance is
// applied again. A prize is due only on an exact match: at index 12 one for level 12 is taken and
// one for level 11 isn't. All due rewards are taken, but only the first due award and avatar.
void Progress::FillUnwatchedParams() {
    if (!ProgressHasUnwatchedStep()) return;
    const auto isDue = [this](const auto& prize) { return prize.Level == CurrentLevelIndexGlobal(); };
    _unwatched = {.IsStageChange = CurrentStageCompletedCounter() == 0};
    std::ranges::copy_if(_balance.Rewards, std::back_inserter(_unwatched.Rewards), isDue);
    const auto dueValue = [&](const auto& prizes, auto value) {
        const auto found = std::ranges::find_if(prizes, isDue);
        return found == prizes.end() ? std::nullopt : std::optional((*found).*value);
    };
    _unwatched.Award = _awards.SelectValue(dueValue(_balance.Awards, &PostcardEventBalanceAward::AwardValue));
    _unwatched.Avatar = _avatars.SelectValue(dueValue(_balance.Avatars, &PostcardEventBalanceAvatar::AvatarValue));
}

void Progress::ApplyWatchedStep() {
    Data().HasUnwatchedStep = false;
    Save();
    _unwatched = {};
}

void Progress::FillSyncData(PostcardCurrentEventSyncData& data) const {
    data.Onboarding = EventData().Onboarding;
    data.IsCompleted = IsComplete();
    data.CurrentStageIndex = CurrentStageIndex();
    data.HasUnwatchedStep = ProgressHasUnwatchedStep();
    data.LevelsProgress = Data().LevelsProgress;
    // Entries that were merely created for display are left out. The counters aren't sent either;
    // the receiver recounts them from the entries.
    std::erase_if(data.LevelsProgress, [](const Level& entry) { return entry.State < Played; });
}

// Replaces the local entries instead of merging them. Without `syncLevels`, started levels are
// dropped and complete ones stay. The counters are then derived from what is left.
void Progress::HotOverrideBySyncData(const PostcardCurrentEventSyncData& syncData, bool syncLevels) {
    Data().LevelsProgress = syncData.LevelsProgress;
    if (!syncLevels) std::erase_if(Data().LevelsProgress, [](const Level& entry) { return entry.State == Played; });
    Data().CurrentStageIndex = syncData.CurrentStageIndex;
    Data().HasUnwatchedStep = syncData.HasUnwatchedStep;
    Recount();
}

void Progress::HotMergeBySyncData(const PostcardCurrentEventSyncData& syncData, bool syncLevels) {
    const bool wasClosed = IsStageFull();  // the last stage of a complete event, whose prizes have been granted
    // The further stage wins, and its unwatched flag comes along; at an equal or earlier stage the
    // local flag is kept.
    if (syncData.CurrentStageIndex > CurrentStageIndex()) {
        Data().CurrentStageIndex = syncData.CurrentStageIndex;
        Data().HasUnwatchedStep = syncData.HasUnwatchedStep;
    }
    for (const Level& theirs : syncData.LevelsProgress) {
        // Complete levels are always taken over, started ones only with `syncLevels`.
        if (!theirs.IsComplete() && !(syncLevels && theirs.State == Played)) continue;
        // The state is compared first and the progress only between equal states: a local 0.8
        // survives a remote 0.5 of the same state. This relies on the order of the state's
        // enumerators.
        Level* ours = FindEntry(theirs.LevelId);
        if (!ours) {
            Data().LevelsProgress.push_back(theirs);
        } else if (std::tie(ours->State, ours->LevelProgress) <= std::tie(theirs.State, theirs.LevelProgress)) {
            ours->State = theirs.State;
            ours->LevelProgress = theirs.LevelProgress;
        }
    }
    if (StagesCount() == 0) Data().LevelsTotalCached = 0;  // the balance will have them counted when it comes
    Recount();
    // Levels from two devices can fill a stage together, which is then closed with a time of 0. A
    // stage that was full before the merge is left alone, so its step isn't taken twice.
    if (IsStageFull() && !wasClosed) TakeStep(0);
}

}  // namespace quillora::postcard
