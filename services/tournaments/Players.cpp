/*
 * Holds what the services share about players: who asks, which levels they have finished, a seed
 * from a text and the headers with the clock. A service reads the levels with levelsIn, adds what
 * a request tells and writes them back with documentOf, all within one change of the store.
 */
#include "services/tournaments/Players.h"

#include <algorithm>

#include "core/json/Json.h"

namespace services {

namespace {
constexpr char TimeHeader[] = "X-Nimbo-Time";
}

// Raises the count of each level to that in told, never beyond it. With one stored and two alike
// told, one is inserted; told once more, none. The search needs the list sorted by time and keeps
// it so.
void PlayerLevels::add(const std::string& competition, const std::vector<PlayedLevel>& told) {
    auto& all = levels[competition];
    for (const PlayedLevel& level : told)
        while (std::ranges::count(all, level) < std::ranges::count(told, level))
            all.insert(std::ranges::upper_bound(all, level.time, {}, &PlayedLevel::time), level);
}

const std::vector<PlayedLevel>& PlayerLevels::in(const std::string& competition) const {
    // Lets a lookup return a reference without adding an empty entry to the map.
    static const std::vector<PlayedLevel> none;
    const auto found = levels.find(competition);
    return found == levels.end() ? none : found->second;
}

Standing PlayerLevels::standingIn(const std::string& competition) const {
    Standing standing;
    for (const PlayedLevel& level : in(competition)) standing.add(level.score, level.time);
    return standing;
}

std::string userOf(const HttpRequest& request, std::string_view header) {
    const std::string user(request.header(header));
    const auto isAllowed = [](unsigned char c) { return std::isalnum(c) || c == '-' || c == '_'; };
    if (user.empty() || !std::ranges::all_of(user, isAllowed)) throw std::invalid_argument("The request names no user");
    return user;
}

PlayerLevels levelsIn(const engine::Value& document) {
    PlayerLevels levels;
    quillora::json::FromValue(document, levels);
    return levels;
}

engine::Value documentOf(const PlayerLevels& levels) {
    return quillora::json::ToValue(levels);
}

std::uint64_t seedOf(std::string_view text) {
    // This is FNV-1a with 64 bits; std::hash may differ between libraries.
    std::uint64_t seed = 0xcbf29ce484222325;
    for (const unsigned char c : text) seed = (seed ^ c) * 0x100000001b3;
    return seed;
}

HttpHeaders clockHeaders(std::int64_t now, std::int64_t end) {
    constexpr std::int64_t Usually = 10 * 60, AfterTheEnd = 5;
    // With now 1000 and end 1300 this gives 1305 instead of 1600.
    const std::int64_t next = now < end ? std::min(now + Usually, end + AfterTheEnd) : now + Usually;
    return {{TimeHeader, std::to_string(now)}, {"X-Nimbo-Update-Time", std::to_string(next)}};
}

HttpAnswer answerTime(const Clock& clock) {
    return {.headers = {{TimeHeader, std::to_string(clock.unixSeconds())}}};
}

}  // namespace services
