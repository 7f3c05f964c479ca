#pragma once

#include <map>
#include <optional>

#include "modules/multiplayer/data/SavedRecords.h"

// What the main server answers, as JSON. The fields have the names that it writes.
namespace quillora::multiplayer {

/// The envelope of every answer.
struct ResponseData {
    bool success = false;
    std::vector<std::string> errors;

    REFLECT(ResponseData, (), success, errors)
};

struct ProfileResponseData : ResponseData {
    std::map<std::string, std::string> content;

    REFLECT(ProfileResponseData, (ResponseData), content)
};

struct CodeResponseData : ResponseData {
    std::map<std::string, std::string> content;

    REFLECT(CodeResponseData, (ResponseData), content)
};

/// A game that has just begun.
struct StartedGame {
    std::string RoomId, SessionId;
    std::uint32_t LevelId = 0;
    std::string OpponentName, OpponentUserId;
    std::uint32_t AndroidLevelVersion = 0, IosLevelVersion = 0;

    std::uint32_t LevelVersion() const { return AndroidLevelVersion; }

    REFLECT(StartedGame, (), RoomId, SessionId, LevelId, OpponentName, OpponentUserId, AndroidLevelVersion,
            IosLevelVersion)
};

struct NewGameResponseData : ResponseData {
    std::optional<StartedGame> Content;

    REFLECT(NewGameResponseData, (ResponseData), Content)
};

// Scores are the player's and then the opponent's.

struct ServerActiveGame {
    std::string UserId, RoomId, SessionId;
    std::uint32_t LevelId = 0;
    MultiplayerGameStatus Status = MultiplayerGameStatus::WaitingForOpponent;
    std::string OpponentName;
    std::vector<std::int32_t> Scores;
    std::uint32_t AndroidLevelVersion = 0, IosLevelVersion = 0;

    std::uint32_t LevelVersion() const { return AndroidLevelVersion; }

    REFLECT(ServerActiveGame, (), UserId, RoomId, SessionId, LevelId, Status, OpponentName, Scores, AndroidLevelVersion,
            IosLevelVersion)
};

struct ServerFinishedGame {
    std::string UserId, RoomId;
    std::uint32_t LevelId = 0;
    std::string OpponentName;
    std::vector<std::int32_t> Scores;

    REFLECT(ServerFinishedGame, (), UserId, RoomId, LevelId, OpponentName, Scores)
};

struct ServerFriend {
    std::string UserId, RoomId, Name;

    REFLECT(ServerFriend, (), UserId, RoomId, Name)
};

struct ServerStatistics {
    std::uint32_t WinCount = 0, GameCount = 0;

    REFLECT(ServerStatistics, (), WinCount, GameCount)
};

/// All games and friends of a player. Each list is in the order in which it should be shown.
struct ServerGameHub {
    ServerStatistics Statistics;
    std::vector<ServerActiveGame> ActiveGames;
    std::vector<ServerFinishedGame> FinishedGames;
    std::vector<ServerFriend> Friends;

    REFLECT(ServerGameHub, (), Statistics, ActiveGames, FinishedGames, Friends)
};

struct MatchResponseData : ResponseData {
    std::optional<ServerGameHub> gameHubData;

    REFLECT(MatchResponseData, (ResponseData), gameHubData)
};

}  // namespace quillora::multiplayer
