/*
 * Fixed values of the games with friends: header names, endpoint paths, status codes, default
 * settings and the log tag. Everything but the tag is a compile-time constant. The retry delays
 * double from 5 to 40 seconds and then stay at 60, so all ten together wait 435 seconds.
 */
#pragma once

#include <array>
#include <string_view>

#include "core/log/Tag.h"

namespace quillora::multiplayer {

struct MultiplayerConstants {
    static constexpr float GameHubUpdateInterval = 30;  ///< seconds, unless the remote configuration names others
    // `MultiplayerManager::PlayerName` shows it before initialisation and as long as the stored
    // name is empty.
    static constexpr char DefaultPlayerName[] = "Offline Player";
    /// Seconds before each repetition of the push token's requests.
    static constexpr std::array RemoteNotificationRetryDelays{5, 10, 20, 40, 60, 60, 60, 60, 60, 60};

    struct Headers {
        static constexpr char ContentTypeHeader[] = "Content-Type";
        static constexpr char QuidHeader[] = "X-Nimbo-Quid";
        static constexpr char QaidHeader[] = "X-Nimbo-Qaid";
        static constexpr char VersionHeader[] = "X-Nimbo-Version";
        static constexpr char HashHeader[] = "X-Nimbo-Hash";
        static constexpr char UserAgentHeader[] = "user-agent";
        static constexpr char CodeHeader[] = "X-Nimbo-Code";
        static constexpr char RoomIdHeader[] = "X-Nimbo-Rid";
        static constexpr char LocaleHeader[] = "X-Nimbo-Locale";
        static constexpr char TokenHeader[] = "X-Nimbo-Token";
    };
    // Paths only, each with a leading slash and without a host. Most of the games' endpoints lie
    // under "/cm", while those of the profile and the token don't.
    struct Network {
        static constexpr char ProfileApiEndpoint[] = "/api/v1/profile";
        static constexpr char CodeApiEndpoint[] = "/cm/api/v1/code";
        static constexpr char JoinApiEndpoint[] = "/cm/api/v1/join";
        static constexpr char GamesApiEndpoint[] = "/cm/api/v1/games";
        static constexpr char GameApiEndpoint[] = "/cm/api/v1/game";
        static constexpr char GameStateApiEndpoint[] = "/api";
        static constexpr char TokenApiEndpoint[] = "/api/v1/token";
    };
    struct Paths {
        static constexpr char RootDirectory[] = "multiplayer";  ///< of the module's saves
    };
    struct ResponseCode {
        static constexpr int Success = 200, Error = 400;
    };
};

struct MultiplayerLogs {
    // `inline` makes this one object for the whole program, however many sources include the
    // header.
    static inline const log::Tag Tag{"[Multiplayer]"};
};

}  // namespace quillora::multiplayer
