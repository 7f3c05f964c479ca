/*
 * Follows one tournament from the service's answers to its end. An answer passes through ReadInfo,
 * ReadCalibration and ReadLeaderboards, after which the state is taken from the server clock, or
 * is set to Finished for a result, and listeners are told. Flags in the progress data keep the
 * new-tournament, calibration and finish events from being sent again, while the banner event
 * relies on member flags.
 */
#include "modules/tournaments/event/TournamentEvent.h"

#include "modules/tournaments/TournamentsAnalytics.h"
#include "modules/tournaments/event/TournamentsStatsEventsController.h"

namespace quillora::tournaments {

using enum TournamentState;

TournamentEvent::TournamentEvent(const TournamentsResponseTournamentData& tournament,
                                 const modules::TimeStampController& clock, const storage::LocalStorage& storage,
                                 GetEventProgressData legacyProgress, TournamentsStatsEventsController& stats)
    : _id(tournament.Uuid), _clock(clock), _stats(stats), _data(storage, _id, std::move(legacyProgress)) {
    // Only the info is read here; scores and calibration come with an update.
    ReadInfo(tournament);
    UpdateState();
    SendNewTournament();
}

void TournamentEvent::SendNewTournament() {
    const std::int64_t now = _clock.ServerTimeStamp();
    // An ended tournament returns before the exchange, so its flag stays as it was. Otherwise the
    // exchange tests and marks in one step, and a second call finds true.
    if (now >= FinishDate() || std::exchange(_data.Progress().NewTournamentEventSend, true)) return;
    TournamentsAnalytics::NewTournament(Name(), now < StartDate() ? "wait" : "active");
    _data.OnProgressChanged();
}

void TournamentEvent::UpdateWithResponse(const TournamentsResponseTournamentData& tournament, bool isFromServer) {
    // ReadLeaderboards looks at this flag to decide whether the pending score is now counted, so
    // it is set first.
    _waitingForUpdate = !isFromServer;
    ReadInfo(tournament);
    ReadCalibration(tournament);
    ReadLeaderboards(tournament.Scores);
    UpdateState();
    OnTournamentUpdated.raise();
    _stats.ProceedTournamentUpdated(*this);
}

void TournamentEvent::UpdateWithResponse_Finished(const TournamentsResponseTournamentData& result) {
    _waitingForUpdate = false;
    // Set before reading, so that ReadCalibration doesn't ask to show a calibration and a later
    // UpdateState stays at Finished whatever the clock says.
    _isFinished = true;
    ReadInfo(result);
    ReadCalibration(result);
    ReadLeaderboards(result.Scores);
    // An empty list leaves earlier prizes alone. Otherwise they are replaced and grouped by board,
    // with the service's order kept within one.
    const auto read = [](const auto& won, auto& list, auto board) {
        if (won.empty()) return;
        list.clear();
        for (const auto& each : won) list.push_back(std::remove_reference_t<decltype(list)>::value_type::Create(each));
        std::ranges::stable_sort(list, {}, board);
    };
    read(result.Achievements, _achievements, &AchievementInfo::Type);
    read(result.AchievedAvatars, _achievedAvatars, &TournamentsAchievementAvatarInfo::BoardType);
    SetState(Finished);
    // Comes after the reads, as it reports the medals and places that they fill in.
    FinishTournament();
    OnTournamentUpdated.raise();
}

void TournamentEvent::ReadInfo(const TournamentsResponseTournamentData& tournament) {
    if (!tournament.Info()) return;
    _info = *tournament.Info();
    if (!_info.Trophies.empty()) {
        _trophies.clear();
        for (const auto& trophy : _info.Trophies)
            _trophies[TournamentsHelper::ParseLeaderboardType(trophy.Type)].push_back(TrophyInfo::Create(trophy));
        // The narrowest range comes first: with limits 1, 3 and 10, a search from the front finds
        // 3 for place 2.
        for (auto& [type, trophies] : _trophies) std::ranges::stable_sort(trophies, {}, &TrophyInfo::MaxPlace);
    }
    if (!_info.Avatars.empty()) {
        _avatars.clear();
        for (const auto& avatar : _info.Avatars)
            _avatars[TournamentsHelper::ParseLeaderboardType(avatar.BoardType)].push_back(
                TournamentsAvatarInfo::Create(avatar));
    }
}

void TournamentEvent::ReadCalibration(const TournamentsResponseTournamentData& tournament) {
    TournamentsEventProgressData& progress = _data.Progress();
    _calibrationGamesLeft = tournament.GamesLeft;
    if (_calibrationGamesLeft > 0 && !_isFinished) {
        // Zero means that no count is kept yet. The first one stays: 5 games left, then 3, keeps
        // 5.
        if (progress.InitialGamesToCalibrate == 0) {
            progress.InitialGamesToCalibrate = _calibrationGamesLeft;
            _data.OnProgressChanged();
        }
        _data.SetNeedShowCalibration(_state == Active);
    }
    if (_calibrationGamesLeft > 0 || std::exchange(progress.CalibrationEventSend, true)) return;
    TournamentsAnalytics::TournamentCalibrationFinish(Name(), progress.InitialGamesToCalibrate, tournament.ScoreGroup,
                                                      tournament.TimeZone);
    _data.OnProgressChanged();
}

void TournamentEvent::ReadLeaderboards(const std::vector<TournamentsResponseTournamentLeaderboardData>& rows) {
    // Without rows or boards the last standings and the pending score stay.
    if (rows.empty() || (!HasTotalScoreLeaderboard() && !HasMaxScoreLeaderboard())) return;
    // An old answer, as after a start without a network, doesn't count them either.
    if (!_waitingForUpdate && std::exchange(_data.Progress().PendingScore, 0) != 0) _data.OnProgressChanged();
    _leaderboards.clear();
    if (HasTotalScoreLeaderboard()) _leaderboards.emplace_back(LeaderboardType::total_score, rows);
    if (HasMaxScoreLeaderboard()) _leaderboards.emplace_back(LeaderboardType::max_score, rows);

    const std::vector<PlayerEntryData> before = std::exchange(_player, {});
    // The boards are built from the same rows, so the player is on all of them or none, and
    // _player shares the indexes of _leaderboards.
    for (const LeaderboardData& board : _leaderboards)
        if (const LeaderboardUserData* player = board.Player()) _player.push_back({player->Score(), player->Pos, 0});
    // A positive delta is a rise: rank 7 before and 4 now gives 3. With fewer entries before, as
    // at first, it stays 0.
    if (before.size() >= _player.size())
        for (std::size_t i = 0; i < _player.size(); ++i) _player[i].RankDelta = before[i].Rank - _player[i].Rank;
    if (!_player.empty()) _score = _player.front().Score;
}

void TournamentEvent::UpdateState() {
    const std::int64_t now = _clock.ServerTimeStamp();
    // The start itself is still Pending and the end already Finished: for 100 to 200, Active
    // covers 101 to 199.
    _state = _isFinished || now >= FinishDate() ? Finished : now > StartDate() ? Active : Pending;
}

void TournamentEvent::TryCalculateState() {
    if (!_isStateLocked) CalculateState();
}

void TournamentEvent::CalculateState() {
    UpdateState();
    OnTournamentUpdated.raise();
}

void TournamentEvent::AddPendingScore(int score) {
    if (_state != Active) return;
    // Set even for an uncalibrated player, whose score isn't added to the pending one.
    _waitingForUpdate = true;
    if (!IsCalibrated()) return;
    _data.Progress().PendingScore += score;
    _data.OnProgressChanged();
}

const TournamentEvent::PlayerEntryData* TournamentEvent::PlayerAt(int index) const {
    return index >= 0 && std::cmp_less(index, _player.size()) ? &_player[index] : nullptr;
}

int TournamentEvent::GetPlayerRank(int index) const {
    return PlayerAt(index) ? PlayerAt(index)->Rank : -1;
}

int TournamentEvent::GetPlayerScore(int index) const {
    return PlayerAt(index) ? PlayerAt(index)->Score : -1;
}

int TournamentEvent::GetRankDelta(int index) const {
    return PlayerAt(index) ? PlayerAt(index)->RankDelta : -1;
}

TournamentEvent::Places TournamentEvent::GetPlaces() const {
    Places places;
    // Ranks count from 0 and places from 1, so rank 0 is place 1.
    for (std::size_t i = 0; i < _player.size(); ++i)
        (_leaderboards[i].Type == LeaderboardType::total_score ? places.Total : places.Best) = _player[i].Rank + 1;
    return places;
}

bool TournamentEvent::LeaderboardProgressDiffers(int index) const {
    const std::vector<std::int32_t>& seen = _data.Progress().SeenPlayerRanks;
    if (!_data.VisitedLeaderboards() || seen.empty() || _player.empty()) return false;
    if (seen.size() != _player.size()) return true;
    // A negative seen rank never counts as a change.
    const auto differs = [&](std::size_t i) { return seen[i] >= 0 && seen[i] != _player[i].Rank; };
    // An index outside the entries, such as -1, asks about all boards.
    if (PlayerAt(index)) return differs(index);
    for (std::size_t i = 0; i < seen.size(); ++i)
        if (differs(i)) return true;
    return false;
}

void TournamentEvent::OnLeaderboardVisited(int index) {
    if (!PlayerAt(index)) return;
    _data.Progress().ModifySeenData(index, GetPlayerRank(index), GetPlayerScore(index));
    _data.OnProgressChanged();
}

std::string TournamentEvent::MedalOn(bool isTotal) const {
    for (const AchievementInfo& achievement : _achievements)
        if ((achievement.Type == LeaderboardType::total_score) == isTotal)
            return TournamentsHelper::NameOf(achievement.Medal);
    return "";
}

void TournamentEvent::FinishTournament() {
    // The flag goes up before anything is sent, so a repeated result reports nothing more.
    if (std::exchange(_data.Progress().FinishEventSend, true)) return;
    _data.OnProgressChanged();
    _stats.ProceedTournamentFinished(*this);
    if (!IsCalibrated() || !HasLeaderboards()) return TournamentsAnalytics::TournamentFinish(Name(), "", "", "", "");
    const auto text = [](int place) { return place < 0 ? "" : std::to_string(place); };
    TournamentsAnalytics::TournamentFinish(Name(), MedalOn(true), text(GetPlaces().Total), MedalOn(false),
                                           text(GetPlaces().Best));
}

void TournamentEvent::OnBannerShown() {
    if (!_data.IsBannerShown()) {
        _data.SetBannerShown();
        FirstBannerShown.raise();
    }
    OnBannerShown_Analytics();
}

void TournamentEvent::OnBannerShown_Analytics() {
    _isBannerShown = true;
    TryToSendBannerShowEvent();
}

void TournamentEvent::OnFocusChanged(bool isFocused) {
    if (std::exchange(_isBannerFocused, isFocused) != isFocused) TryToSendBannerShowEvent();
}

// Allows another report, which goes out at once if the banner has been shown and has focus.
void TournamentEvent::ResetSessionFlag() {
    _isBannerReported = false;
    TryToSendBannerShowEvent();
}

void TournamentEvent::TryToSendBannerShowEvent() {
    // Shown and focused can come in either order, as each of them leads here; the last to come
    // sends the event.
    if (_isBannerReported || !_isBannerFocused || !_isBannerShown) return;
    _isBannerReported = true;
    TournamentsAnalytics::ShowBannerFirst(Name());
}

}  // namespace quillora::tournaments
