/*
 * Plain structs that hold a player's multiplayer state, each with a constexpr `record` that ties
 * numbers to its members for storage. ProfileData, GameHubData and NotificationDataContainer have
 * a ContainerId of their own and are the roots. The other structs have just a ClassId and live
 * inside a root: games and friends in the hub's dictionaries, notifications in the container's
 * vector. The class ids are distinct across the whole set, so a new struct needs an unused one.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/base/Reflect.h"
#include "storage/record/Dictionary.h"
#include "storage/record/Record.h"

// What the device keeps of the games with friends.
namespace quillora::multiplayer {

struct ProfileData {
    std::string UserName;  ///< empty until the server has given one
    std::uint64_t WinCount = 0, GameCount = 0;
    Dictionary<std::string, std::uint8_t> NotificationBadges;  ///< by room; the value is always 255
    bool IsMainMenuButtonDisplayed = false;

    // Each number must stay unique within its struct and keep its member, since the number is what
    // the description gives a field besides its type. Numbering starts at 1 here and at 0 in the
    // game and friend structs.
    static constexpr auto record =
        describe(ContainerId{100}, ClassId{100}, "ProfileData", field<1>(&ProfileData::UserName),
                 field<2>(&ProfileData::WinCount), field<3>(&ProfileData::GameCount),
                 field<4>(&ProfileData::NotificationBadges), field<5>(&ProfileData::IsMainMenuButtonDisplayed));
};

// The values follow from the order: 0, 1 and 2. ActiveGameData stores one of them, so a status put
// in the middle would change the meaning of records already saved; a new one belongs at the end,
// and in ENUM_NAMES too.
enum class MultiplayerGameStatus : std::int32_t { WaitingForOpponent, CanMakeMove, MoveHasBeenMade };
ENUM_NAMES(MultiplayerGameStatus, WaitingForOpponent, CanMakeMove, MoveHasBeenMade)

struct ActiveGameData {
    std::uint32_t Priority = 0;  ///< the highest is shown first
    std::string UserId;          ///< the opponent's
    std::string SessionId, RoomId;
    std::uint32_t LevelId = 0, LevelVersion = 0;
    MultiplayerGameStatus Status = MultiplayerGameStatus::WaitingForOpponent;
    std::string OpponentName;
    std::int32_t OpponentScore = 0, PlayerScore = 0;

    static constexpr auto record =
        describe(ClassId{102}, "ActiveGameData", field<0>(&ActiveGameData::Priority), field<1>(&ActiveGameData::UserId),
                 field<2>(&ActiveGameData::SessionId), field<3>(&ActiveGameData::RoomId),
                 field<4>(&ActiveGameData::LevelId), field<5>(&ActiveGameData::LevelVersion),
                 field<6>(&ActiveGameData::Status), field<7>(&ActiveGameData::OpponentName),
                 field<8>(&ActiveGameData::OpponentScore), field<9>(&ActiveGameData::PlayerScore));
};

// Unlike an active game it has no session, level version or status, as there is nothing left to
// ask the server about.
struct FinishedGameData {
    /// Of one that has ended on a board here, until the server's hub has it.
    static constexpr std::uint32_t PriorityUntilListed = std::numeric_limits<std::uint32_t>::max();

    // PriorityUntilListed is 4294967295, the largest value that fits, so no other priority can
    // rank above it.
    std::uint32_t Priority = 0;
    std::string UserId, RoomId;
    std::uint32_t LevelId = 0;
    std::string OpponentName;
    std::int32_t OpponentScore = 0, PlayerScore = 0;

    static constexpr auto record =
        describe(ClassId{103}, "FinishedGameData", field<0>(&FinishedGameData::Priority),
                 field<1>(&FinishedGameData::UserId), field<2>(&FinishedGameData::RoomId),
                 field<3>(&FinishedGameData::LevelId), field<4>(&FinishedGameData::OpponentName),
                 field<5>(&FinishedGameData::OpponentScore), field<6>(&FinishedGameData::PlayerScore));
};

// The hub files friends by user while games are filed by room, so RoomId here is plain data and
// not the key.
struct FriendData {
    std::uint32_t Priority = 0;
    std::string UserId;
    std::string RoomId;  ///< in which a new game is asked for
    std::string Name;

    static constexpr auto record =
        describe(ClassId{104}, "FriendData", field<0>(&FriendData::Priority), field<1>(&FriendData::UserId),
                 field<2>(&FriendData::RoomId), field<3>(&FriendData::Name));
};

// The dictionary keys repeat an id that is also inside the value, and both have to agree. A room
// has at most one active and one finished game, but nothing in the struct stops it from having
// both.
struct GameHubData {
    // Tells a hub that is really empty from one that was never received.
    bool HasPrevState = false;                                ///< it has come from the server at least once
    Dictionary<std::string, ActiveGameData> ActiveGames;      ///< by room
    Dictionary<std::string, FinishedGameData> FinishedGames;  ///< by room
    Dictionary<std::string, FriendData> Friends;              ///< by user

    static constexpr auto record = describe(ContainerId{101}, ClassId{101}, "GameHubData",
                                            field<1>(&GameHubData::HasPrevState), field<2>(&GameHubData::ActiveGames),
                                            field<3>(&GameHubData::FinishedGames), field<4>(&GameHubData::Friends));
};

// Stored as one byte, 0 to 3 in this order, so the order must not change either.
enum class MultiplayerNotificationType : std::uint8_t { InviteAccepted, NewGameStarted, NewMove, GameFinished };
ENUM_NAMES(MultiplayerNotificationType, InviteAccepted, NewGameStarted, NewMove, GameFinished)

struct NotificationData {
    std::string Id;  ///< the room
    std::string OpponentName;
    MultiplayerNotificationType Type = MultiplayerNotificationType::InviteAccepted;

    static constexpr auto record =
        describe(ClassId{106}, "NotificationData", field<1>(&NotificationData::Id),
                 field<2>(&NotificationData::OpponentName), field<3>(&NotificationData::Type));
};

// A vector keeps the order of arrival, which decides the toast that comes next.
struct NotificationDataContainer {
    std::vector<NotificationData> Notifications;  ///< the oldest first

    static constexpr auto record = describe(ContainerId{102}, ClassId{105}, "NotificationDataContainer",
                                            field<1>(&NotificationDataContainer::Notifications));
};

}  // namespace quillora::multiplayer
