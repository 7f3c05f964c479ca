#pragma once

#include "modules/common/time/TimeStampController.h"
#include "modules/tournaments/event/LeaderboardData.h"
#include "modules/tournaments/event/Prizes.h"
#include "modules/tournaments/event/TournamentEventData.h"

namespace quillora::tournaments {

class TournamentsStatsEventsController;

enum class TournamentState { Pending, Active, Finished };
ENUM_NAMES(TournamentState, Pending, Active, Finished)

/// The tournament in which the player takes part: what the screens, the banner and the widget show. It lives until it
/// is over and its popups are closed, or another user plays. Times are Unix seconds on the service's clock.
class TournamentEvent : public engine::Tracked {
public:
    TournamentEvent(const TournamentsResponseTournamentData& tournament, const modules::TimeStampController& clock,
                    const storage::LocalStorage& storage, GetEventProgressData legacyProgress,
                    TournamentsStatsEventsController& stats);

    /// What is shown has changed: rows, places, state, calibration.
    engine::Event<> OnTournamentUpdated;

    const std::string& Id() const { return _id; }
    const std::string& Name() const { return _info.Name; }  ///< for analytics
    std::int64_t StartDate() const { return _info.StartTime; }
    std::int64_t FinishDate() const { return _info.EndTime; }
    bool Silent() const { return _info.IsSilent; }  ///< never shown
    TournamentState State() const { return _state; }
    /// Its final result has come.
    bool IsFinished() const { return _isFinished; }
    /// The shown scores are known to be old.
    bool WaitingForUpdate() const { return _waitingForUpdate; }

    /// Levels that the player has to finish before having a place; until then there are no leaderboards.
    int CalibrationGamesLeft() const { return _calibrationGamesLeft; }
    bool IsCalibrated() const { return _calibrationGamesLeft == 0; }

    // Which leaderboards it has; they are there once the player has a place.
    bool HasTotalScoreLeaderboard() const { return _info.HasTotalScore; }
    bool HasMaxScoreLeaderboard() const { return _info.HasMaxScore; }
    /// At most two: the total scores, then the best ones. A leaderboard's index is its place in this list.
    const std::vector<LeaderboardData>& Leaderboards() const { return _leaderboards; }
    bool HasLeaderboards() const { return !_leaderboards.empty(); }
    // The player's, from 0; -1 without that leaderboard.
    int GetPlayerRank(int index) const;
    int GetPlayerScore(int index) const;
    /// By how many places the last answer has moved the player up.
    int GetRankDelta(int index) const;
    struct Places {
        int Total = -1, Best = -1;
    };
    /// From 1; -1 without that leaderboard.
    Places GetPlaces() const;
    /// Of the first leaderboard.
    int Score() const { return _score; }
    bool HasPoints() const { return _score > 0; }
    /// With the levels that the service hasn't counted yet.
    int LocalTotalScore() const { return _score + Data().Progress().PendingScore; }
    int LocalMaxScore() const { return _score; }

    /// The place isn't the one that the player has seen, on that leaderboard or, for -1, on any.
    bool LeaderboardProgressDiffers(int index) const;
    bool NeedShowBannerBadge() const { return LeaderboardProgressDiffers(-1); }
    /// The player looks at the present place.
    void OnLeaderboardVisited(int index);

    /// On offer, the better ones first; empty for a leaderboard without any.
    const std::vector<TrophyInfo>& AvailableTrophies(LeaderboardType type) const { return ListOf(_trophies, type); }
    const std::vector<TournamentsAvatarInfo>& AvailableAvatars(LeaderboardType type) const {
        return ListOf(_avatars, type);
    }
    // Won, those for the total score first.
    const std::vector<AchievementInfo>& Achievements() const { return _achievements; }
    const std::vector<TournamentsAchievementAvatarInfo>& AchievedAvatars() const { return _achievedAvatars; }
    bool HasAchievements() const { return !_achievements.empty(); }
    bool HasAchievedAvatars() const { return !_achievedAvatars.empty(); }

    /// What the player has seen and done in it.
    TournamentEventData& Data() { return _data; }
    const TournamentEventData& Data() const { return _data; }

    // The banner. It is reported once in a session, while it is both shown and in view.
    void OnBannerShown();
    void OnBannerShown_Analytics();  ///< for the report only
    void OnFocusChanged(bool isFocused);
    void ResetSessionFlag();
    /// The first time that this tournament's banner is shown.
    engine::Event<> FirstBannerShown;

    // For the module.
    bool ForceShowFinishPopUp = false;  ///< also for who didn't take part
    bool SkipTournamentUpdate = false;  ///< its last popups are open
    void UpdateWithResponse(const TournamentsResponseTournamentData& tournament, bool isFromServer);
    void UpdateWithResponse_Finished(const TournamentsResponseTournamentData& result);
    /// As the clock says; not while the state is locked.
    void TryCalculateState();
    void CalculateState();  ///< also while it is locked
    void SetState(TournamentState state) { _state = state; }
    void LockState(bool isLocked) { _isStateLocked = isLocked; }
    /// A level was finished.
    void AddPendingScore(int score);

private:
    template <class T>
    using ByBoard = std::map<LeaderboardType, std::vector<T>>;
    struct PlayerEntryData {
        int Score, Rank, RankDelta;
    };

    template <class T>
    static const std::vector<T>& ListOf(const ByBoard<T>& lists, LeaderboardType type) {
        static const std::vector<T> none;
        const auto found = lists.find(type);
        return found == lists.end() ? none : found->second;
    }

    void ReadInfo(const TournamentsResponseTournamentData& tournament);
    void ReadCalibration(const TournamentsResponseTournamentData& tournament);
    void ReadLeaderboards(const std::vector<TournamentsResponseTournamentLeaderboardData>& rows);
    void UpdateState();
    void FinishTournament();
    void SendNewTournament();
    void TryToSendBannerShowEvent();
    const PlayerEntryData* PlayerAt(int index) const;
    std::string MedalOn(bool isTotal) const;

    const std::string _id;
    const modules::TimeStampController& _clock;
    TournamentsStatsEventsController& _stats;
    TournamentEventData _data;

    TournamentsResponseTournamentInfoData _info;
    TournamentState _state = TournamentState::Pending;
    bool _isStateLocked = false, _isFinished = false, _waitingForUpdate = false;
    int _calibrationGamesLeft = 0, _score = 0;
    std::vector<LeaderboardData> _leaderboards;
    std::vector<PlayerEntryData> _player;  ///< by leaderboard
    ByBoard<TrophyInfo> _trophies;
    ByBoard<TournamentsAvatarInfo> _avatars;
    std::vector<AchievementInfo> _achievements;
    std::vector<TournamentsAchievementAvatarInfo> _achievedAvatars;
    bool _isBannerReported = false, _isBannerFocused = false, _isBannerShown = false;

    REFLECT(TournamentEvent, (engine::Tracked))
};

}  // namespace quillora::tournaments
