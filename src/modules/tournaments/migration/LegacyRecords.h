/*
 * Mirrors the stored values member by member, so that they can be read by name and then turned
 * into the present types. The records nest as the JSON did, with BackendSingleResponse as the root
 * of a cached answer, and its conversion reaches everything below it. Small records such as
 * TournamentInfo have no conversion, as the migration copies their members itself. Renaming a
 * member cuts it off from the values already stored.
 */
#pragma once

// What older versions kept as JSON in the settings store, with these names. Members may be missing or null.

#include <map>

#include "modules/tournaments/data/FileRecords.h"

namespace quillora::tournaments {

struct TournamentTrophyResponse {
    std::string award, type, medal;
    std::int32_t max_place = 0;

    REFLECT(TournamentTrophyResponse, (), award, type, medal, max_place)
};

struct TournamentInfoResponse {
    std::string name, qgas;
    bool is_silent = false;
    std::int64_t start_time = 0, end_time = 0;
    std::vector<TournamentTrophyResponse> trophies;

    /// Without a total leaderboard: whether there is one, nobody said then.
    TournamentsResponseTournamentInfoData ToTournamentInfoResponseData(bool hasMaxScore) const;

    REFLECT(TournamentInfoResponse, (), name, qgas, is_silent, start_time, end_time, trophies)
};

struct TournamentLeaderboardResponse {
    std::string u;
    bool p = false;
    std::int32_t ms = 0;
    std::int64_t mt = 0;
    std::int32_t ts = 0;
    std::int64_t tt = 0;

    REFLECT(TournamentLeaderboardResponse, (), u, p, ms, mt, ts, tt)
};

struct AchievementResponse {
    std::string trophy, award, type, medal;
    bool is_silent = false;
    std::int64_t claimed_at = 0;

    REFLECT(AchievementResponse, (), trophy, award, type, medal, is_silent, claimed_at)
};

struct TournamentResponse {
    std::string uuid, status;
    std::int32_t games_left = 0, timezone = 0, score_group = 0;
    // Optional, so that an answer without an info can be told from one whose info is empty.
    std::optional<TournamentInfoResponse> info;
    std::vector<TournamentLeaderboardResponse> scores;
    std::vector<AchievementResponse> achievements;

    TournamentsResponseTournamentData ToTournamentResponseData(bool hasMaxScore) const;

    REFLECT(TournamentResponse, (), uuid, status, games_left, timezone, score_group, info, scores, achievements)
};

struct ApplicationResponse {
    // Said once for the application, so the conversion applies it to the tournament and to the
    // result alike.
    bool has_max_score = false;

    REFLECT(ApplicationResponse, (), has_max_score)
};

struct BackendSingleResponse {
    ApplicationResponse application;
    // Either can be absent without the other; each is converted by itself.
    std::optional<TournamentResponse> tournament, tournament_result;

    TournamentsResponseData ToBackendSingleResponseData() const;

    REFLECT(BackendSingleResponse, (), application, tournament, tournament_result)
};

struct LastRequestDataOld {
    // The group starts at -1 here, but at 0 in TournamentResponse. The migration copies it
    // unchanged.
    std::int32_t timezone = 0, score_group = -1;
    std::string serverState;

    REFLECT(LastRequestDataOld, (), timezone, score_group, serverState)
};

struct TournamentInfo {
    std::string id;

    REFLECT(TournamentInfo, (), id)
};

struct CachedResources {
    // The list alone: the app version has a key of its own, and both end up in the same file.
    std::vector<std::string> Resources;

    REFLECT(CachedResources, (), Resources)
};

struct SimpleKeyValue {
    std::string Key, Value;

    REFLECT(SimpleKeyValue, (), Key, Value)
};

/// In one tournament; the game may have kept some. It is as the present record, but has its custom values as pairs.
struct TournamentsEventProgress : TournamentsEventProgressData {
    // Hides the base's member of the same name. Code that sees this object as a
    // TournamentsEventProgressData doesn't see these pairs until they have been converted.
    std::vector<SimpleKeyValue> CustomValues;

    // True when the key is new or its value differs, false when nothing had to change. An empty
    // key throws.
    bool TrySetCustomValue(const std::string& key, const std::string& value);
    // A key with an empty value counts as set, and an empty key throws.
    bool IsCustomValue(const std::string& key) const { return TryGetCustomValue(key).has_value(); }
    std::optional<std::string> TryGetCustomValue(const std::string& key) const;

    // The id comes from the caller and replaces the one in the base part.
    TournamentsEventProgressData ToTournamentsEventProgressData(const std::string& uuid) const;

    // The members of the base are named one by one, with the pairs standing in for its
    // CustomValues.
    REFLECT(TournamentsEventProgress, (), SeenPlayerRanks, SeenPlayerScores, VisitedTournamentScreen,
            VisitedLeaderboards, InitialGamesToCalibrate, PendingScore, CalibrationEventSend, NewTournamentEventSend,
            FinishEventSend, CustomValues)
};

/// The queue of scores, which had two formats, one after the other.
struct SavedGames {
    struct GameInfo {
        // Both numbers are text here, such as "1200" for a score, so the conversion has to parse
        // them.
        std::map<std::string, std::string> RequestInfo;  ///< "score" and "time", in decimal
        bool hasServerTimeStamp = false;

        REFLECT(SavedGames::GameInfo, (), RequestInfo, hasServerTimeStamp)
    };
    struct GameResult {
        std::int64_t ResultId = 0;
        std::string Token;
        GameInfo Result;

        /// None when it says no score or no time.
        std::optional<TournamentsSavedGameResultData> ToSavedGame() const;

        REFLECT(SavedGames::GameResult, (), ResultId, Token, Result)
    };
    // This format is an object around the list, which is how the migration tells it from the other
    // one.
    std::vector<GameResult> Results;

    REFLECT(SavedGames, (), Results)
};

// One element of the format that is a bare array. Its numbers are stored as numbers, so there is
// nothing to parse.
struct TournamentsSavedGameResult {
    struct TournamentsGameRequest {
        std::int64_t time = 0;
        std::int32_t score = 0;

        REFLECT(TournamentsSavedGameResult::TournamentsGameRequest, (), time, score)
    };
    struct SavedGameInfo {
        // Without it there is no time or score, and the conversion gives no game.
        std::optional<TournamentsGameRequest> GameInfo;
        bool hasServerTimeStamp = false;

        REFLECT(TournamentsSavedGameResult::SavedGameInfo, (), GameInfo, hasServerTimeStamp)
    };
    std::int64_t ResultId = 0;
    std::string Token;
    SavedGameInfo Result;

    std::optional<TournamentsSavedGameResultData> ToSavedGame() const;

    REFLECT(TournamentsSavedGameResult, (), ResultId, Token, Result)
};

}  // namespace quillora::tournaments
