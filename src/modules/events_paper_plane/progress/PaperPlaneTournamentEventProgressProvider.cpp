/*
 * Keeps the player's progress in one event: the multiplier that wins raise and a loss resets, the
 * planes earned, and what the player has already seen. FinishLevel is the main path; it moves the
 * multiplier, records a win, saves, and only then reports. The leaderboard is read from the last
 * service response and ranked on each request, apart from the locally earned score. Indexes read
 * from the file are clamped before use.
 */
#include "modules/events_paper_plane/progress/PaperPlaneTournamentEventProgressProvider.h"

#include <numeric>

namespace quillora::paper_plane {

using Provider = PaperPlaneTournamentEventProgressProvider;

// With 10 for mode 2 at any difficulty and 20 for difficulty 3 in any mode, a level of mode 2 and
// difficulty 3 gives 10. Of two equal rules the first in the list counts, and without a match the
// default does.
std::uint32_t Provider::GetBaseAmount(int mode, int difficulty) const {
    constexpr int Any = -1;
    const PaperPlaneTournamentGameplayData& balance = Data().GameplayData;
    // What names both counts more than what names the mode, and that more than what names the opponent.
    for (const auto& [wantedMode, wantedDifficulty] : {std::pair{mode, difficulty}, {mode, Any}, {Any, difficulty}})
        for (const PaperPlaneTournamentGameplayDataRule& rule : balance.Rules)
            if (rule.LevelMode == wantedMode && rule.Difficulty == wantedDifficulty) return rule.Value;
    return balance.PlanesPerLevelDefault;
}

int Provider::LastMultiplierIndex() const {
    // The cast comes before the subtraction, as an unsigned size of 0 would wrap. The result is at
    // least 0, since std::clamp needs a lower bound that isn't above the upper one.
    return std::max(static_cast<int>(GetMultipliers().size()) - 1, 0);
}

// A damaged file may hold anything.

int Provider::GetCurrentMultiplierIndex() const {
    return std::clamp(Progress().MultiplierIndex, 0, LastMultiplierIndex());
}

int Provider::GetLastSeenMultiplierIndex() const {
    return std::clamp(Progress().LastSeenMultiplierIndex, 0, LastMultiplierIndex());
}

// The 0 is for a list that is still empty. FinishLevel returns early then, so no win is multiplied
// by it.
std::uint32_t Provider::GetCurrentMultiplier() const {
    return GetMultipliers().empty() ? 0 : GetMultipliers()[GetCurrentMultiplierIndex()];
}

void Provider::FinishLevel(int mode, int difficulty, bool isWin) {
    if (GetMultipliers().empty()) return;  // it ended before its levels package had come
    PaperPlaneTournamentEventProgressData& progress = Data().Progress;
    Earned earned{.GameMode = mode, .OldMultiplier = GetCurrentMultiplier(), .IsWin = isWin};
    const int index = GetCurrentMultiplierIndex();
    // With three multipliers, a win moves index 0 to 1 and leaves 2 at 2, and a loss leads to 0
    // from anywhere.
    const int next = isWin ? std::min(index + 1, LastMultiplierIndex()) : 0;
    if (!isWin || next != index) progress.LastSeenMultiplierIndex = index;  // else the last change is still to be seen
    progress.MultiplierIndex = next;
    progress.LastEarnedAmount = 0;
    if (isWin) {
        // The index has already moved, but Win uses OldMultiplier, taken before that. With a base
        // of 10, a win that goes from 2 to 3 earns 20.
        Win(earned, difficulty);
    } else {
        // A field of this object and not of the saved progress; RestoreLastMultiplier reads it.
        _lastMultiplierIndexBeforeLose = index;
    }
    earned.NewMultiplier = GetCurrentMultiplier();
    // Saved before the report and the event, so their receivers run when the new state is already
    // stored.
    Save();
    _report(earned);
    if (isWin) LevelComplete.raise();
}

/// A level is played at the multiplier of its beginning.
void Provider::Win(Earned& earned, int difficulty) {
    PaperPlaneTournamentEventProgressData& progress = Data().Progress;
    earned.Planes = GetBaseAmount(earned.GameMode, difficulty) * earned.OldMultiplier;
    progress.LastEarnedAmount = static_cast<std::int32_t>(earned.Planes);
    // Finds the lowest free key: with 0, 1 and 3 taken, the level gets 2, and no recorded level is
    // overwritten.
    std::int32_t key = 0;
    while (progress.CompletedLevels.find(key)) ++key;
    progress.CompletedLevels[key] = {.Score = progress.LastEarnedAmount, .Timestamp = _metaData->ServerDate()};
    ++progress.LevelsByMultipliers[earned.OldMultiplier];
}

void Provider::RestoreLastMultiplier() {
    PaperPlaneTournamentEventProgressData& progress = Data().Progress;
    // After a loss at index 3 the current 0 becomes 3 again, while a current 4 stays. The inner
    // min keeps the remembered index within the list.
    progress.MultiplierIndex =
        std::max(progress.MultiplierIndex, std::min(_lastMultiplierIndexBeforeLose, LastMultiplierIndex()));
    Save();
}

void Provider::ApplySeenMultiplier() {
    Data().Progress.LastSeenMultiplierIndex = GetCurrentMultiplierIndex();
    Save();
}

int Provider::GetPendingScore() const {
    int sum = 0;
    for (const auto& [key, level] : Progress().CompletedLevels) sum += level.Score;
    return sum;
}

std::vector<LeaderboardUserData> Provider::GetUserDataList() const {
    return HasUsers() ? Ranked(LastResponse().Leaderboard->Users) : std::vector<LeaderboardUserData>();
}

// The row is copied out, as the ranked list is a local. Nullopt when there are no users or none is
// marked as the player.
std::optional<LeaderboardUserData> Provider::GetPlayerData() const {
    const auto users = GetUserDataList();
    const auto player = std::ranges::find(users, true, &LeaderboardUserData::IsPlayer);
    return player == users.end() ? std::nullopt : std::optional(*player);
}

std::vector<PaperPlaneTournamentResponseResultAwardDataModel> Provider::GetAchievedAwards() const {
    using Awards = std::vector<PaperPlaneTournamentResponseResultAwardDataModel>;
    // A response may come without a leaderboard, so both are checked before it is read.
    return HasResponse() && LastResponse().Leaderboard ? LastResponse().Leaderboard->AchievedAwards : Awards();
}

void Provider::ApplySeenScoreAndPlace() {
    const auto player = GetPlayerData();
    // Without a row for the player the values seen before stay as they are.
    if (!player) return;
    Data().Progress.LastSeenPlayerIndex = player->PlaceIndex;
    Data().Progress.LastSeenPlayerScore = static_cast<std::int32_t>(player->Score);
    Save();
}

void Provider::ApplyBalance(const PaperPlaneTournamentEventBalance& balance) {
    // The exchange sets the flag and returns its old value, so the first balance is stored and
    // later ones change nothing.
    if (std::exchange(Data().IsBalanceSet, true)) return;
    Data().GameplayData = PaperPlaneTournamentGameplayData(balance);
    Save();
}

void Provider::RemoveEventData() {
    _file->DeleteFiles();
}

}  // namespace quillora::paper_plane
