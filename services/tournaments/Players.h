#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "engine/base/Reflect.h"
#include "services/Clock.h"
#include "services/HttpServer.h"
#include "services/Store.h"
#include "services/tournaments/Rivals.h"

namespace services {

struct PlayedLevel {
    std::int64_t time = 0;
    std::int32_t score = 0;

    friend bool operator==(const PlayedLevel&, const PlayedLevel&) = default;
    REFLECT(PlayedLevel, (), time, score)
};

/// The levels that a player has finished, the oldest first, by the competition in which they count.
struct PlayerLevels {
    int timeZone = 0;
    std::map<std::string, std::vector<PlayedLevel>> levels;

    /// The levels of one request. One that is told again, as its answer was lost, counts once. A client that was
    /// offline may give several the same time, so some may be alike: as many count as it tells at once.
    void add(const std::string& competition, const std::vector<PlayedLevel>& told);
    Standing standingIn(const std::string& competition) const;
    const std::vector<PlayedLevel>& in(const std::string& competition) const;

    REFLECT(PlayerLevels, (), timeZone, levels)
};

/// Throws when the request names no user that may be part of a file's name.
std::string userOf(const HttpRequest& request, std::string_view header);
PlayerLevels levelsIn(const engine::Value& document);
engine::Value documentOf(const PlayerLevels& levels);
/// The same for the same text on every machine.
std::uint64_t seedOf(std::string_view text);
/// When a client asks again, on the service's clock, so that places change while it looks; soon after the end at the
/// latest.
HttpHeaders clockHeaders(std::int64_t now, std::int64_t end);
/// "/timestamp": all is in the headers.
HttpAnswer answerTime(const Clock& clock);

}  // namespace services
