/*
 * Turns records read from the old JSON into the present data types. The response converters call
 * each other from the outside in: the whole response converts its tournament and its result, and
 * each of these converts its info, rows and achievements. The max score flag is known only at the
 * outermost level, so it is handed down to the info. Both formats of saved games end in the same
 * validity check and give nothing for a game that can't be kept.
 */
#include "modules/tournaments/migration/LegacyRecords.h"

#include <charconv>

namespace quillora::tournaments {

namespace {

template <class Number>
std::optional<Number> ParseNumber(const std::string& text) {
    // The whole text has to be the number, and it has to fit the type: "12" gives 12, while "12a",
    // " 12" and, for 32 signed bits, "3000000000" give none.
    Number number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

std::uint32_t AwardId(const std::string& text) {
    // An id that can't be read becomes 0 instead of dropping its trophy or achievement. The type
    // is unsigned, so "-1" ends as 0 too.
    return ParseNumber<std::uint32_t>(text).value_or(0);
}

std::optional<TournamentsSavedGameResultData> IfValid(TournamentsSavedGameResultData game) {
    return game.IsValid() ? std::optional(std::move(game)) : std::nullopt;
}

}  // namespace

TournamentsResponseTournamentInfoData TournamentInfoResponse::ToTournamentInfoResponseData(bool hasMaxScore) const {
    TournamentsResponseTournamentInfoData data{.Name = name,
                                               .Qgas = qgas,
                                               .IsSilent = is_silent,
                                               .StartTime = start_time,
                                               .EndTime = end_time,
                                               .HasMaxScore = hasMaxScore};
    for (const TournamentTrophyResponse& trophy : trophies)
        data.Trophies.push_back({AwardId(trophy.award), trophy.type, trophy.medal, trophy.max_place});
    return data;
}

TournamentsResponseTournamentData TournamentResponse::ToTournamentResponseData(bool hasMaxScore) const {
    TournamentsResponseTournamentData data{
        .Uuid = uuid, .Status = status, .GamesLeft = games_left, .TimeZone = timezone, .ScoreGroup = score_group};
    // The optional becomes a list of one element; without an info the list stays empty.
    if (info) data.InfoOptionalField = {info->ToTournamentInfoResponseData(hasMaxScore)};
    for (const TournamentLeaderboardResponse& row : scores)
        data.Scores.push_back({.U = row.u, .P = row.p, .Ms = row.ms, .Ts = row.ts, .Mt = row.mt, .Tt = row.tt});
    for (const AchievementResponse& won : achievements)
        data.Achievements.push_back(
            {won.trophy, AwardId(won.award), won.type, won.medal, won.is_silent, won.claimed_at});
    return data;
}

TournamentsResponseData BackendSingleResponse::ToBackendSingleResponseData() const {
    TournamentsResponseData data;
    const bool hasMaxScore = application.has_max_score;
    if (tournament) data.TournamentOptionalField = {tournament->ToTournamentResponseData(hasMaxScore)};
    if (tournament_result)
        data.TournamentResultOptionalField = {tournament_result->ToTournamentResponseData(hasMaxScore)};
    return data;
}

bool TournamentsEventProgress::TrySetCustomValue(const std::string& key, const std::string& value) {
    // A missing key gives nullopt, which differs from every string, so even an empty value is
    // added the first time. An empty key throws here, before anything has changed.
    if (TryGetCustomValue(key) == value) return false;
    const auto old = std::ranges::find(CustomValues, key, &SimpleKeyValue::Key);
    (old == CustomValues.end() ? CustomValues.emplace_back(SimpleKeyValue{key}) : *old).Value = value;
    return true;
}

std::optional<std::string> TournamentsEventProgress::TryGetCustomValue(const std::string& key) const {
    if (key.empty()) throw std::invalid_argument("key");
    const auto found = std::ranges::find(CustomValues, key, &SimpleKeyValue::Key);
    return found == CustomValues.end() ? std::nullopt : std::optional(found->Value);
}

TournamentsEventProgressData TournamentsEventProgress::ToTournamentsEventProgressData(const std::string& uuid) const {
    // Copies only the base part. The pairs of this type hide the base's member of the same name,
    // so they have to be carried over one by one.
    TournamentsEventProgressData data = *this;
    for (const SimpleKeyValue& value : CustomValues) data.CustomValues[value.Key] = value.Value;
    data.TournamentId = uuid;
    return data;
}

std::optional<TournamentsSavedGameResultData> SavedGames::GameResult::ToSavedGame() const {
    const auto text = [this](const char* name) {
        const auto found = Result.RequestInfo.find(name);
        return found == Result.RequestInfo.end() ? "" : found->second;
    };
    const auto score = ParseNumber<std::int32_t>(text("score"));
    const auto time = ParseNumber<std::int64_t>(text("time"));
    // Both numbers are needed: a game without a readable score is dropped, not kept with a score
    // of 0.
    if (!score || !time) return std::nullopt;
    return IfValid({ResultId, Token, {{*time, *score}, Result.hasServerTimeStamp}});
}

std::optional<TournamentsSavedGameResultData> TournamentsSavedGameResult::ToSavedGame() const {
    if (!Result.GameInfo) return std::nullopt;
    return IfValid({ResultId, Token, {{Result.GameInfo->time, Result.GameInfo->score}, Result.hasServerTimeStamp}});
}

}  // namespace quillora::tournaments
