/*
 * Takes a client's report of finished levels and answers with the leaderboard of one event. The
 * levels go through the store first, in two lists: those that the client is known to have heard
 * of, and those whose answer may have been lost. Both make up the player's standing, which is set
 * beside rivals worked out anew from a seed for each request. After the end the player's place
 * also decides on a medal.
 */
#include "services/tournaments/PaperPlanes.h"

#include "modules/events_paper_plane/data/ServiceRecords.h"
#include "services/Bodies.h"
#include "services/tournaments/Players.h"

namespace services {

using namespace quillora::paper_plane;

namespace {

constexpr int UsualPlanes = 16;  // a level, lost ones among them

PaperPlaneTournamentResponseUserDataModel rowOf(const Standing& of, bool isPlayer) {
    return {.Username = of.name,
            .IsPlayer = isPlayer,
            .Score = static_cast<std::uint32_t>(of.total),
            .Time = static_cast<std::uint64_t>(of.totalTime)};
}

}  // namespace

HttpAnswer answerPaperPlanes(const Content& content, Store& store, const LiveOps& liveOps, const Clock& clock,
                             const HttpRequest& request) {
    const std::string name = std::filesystem::path(request.path).filename();
    const auto run = liveOps.published(static_cast<std::uint32_t>(std::stoul(name)));
    if (!run) return {.status = 406, .body = "There is no such event"};
    const auto asked = recordOf<PaperPlaneTournamentRequestDataModel>(request);
    const std::string user = userOf(request, "X-Nimbo-Qaid");
    const std::int64_t now = clock.unixSeconds();

    const std::string unheard = name + "_unheard";  // the answer that counted these may have been lost
    // The client sends this count back to show which answer reached it. With 5 levels counted and
    // 2 unheard it is told 7. If it sends 7, the 2 move to the counted ones; if it still sends 5,
    // they stay, and add() matches the repeated levels against them.
    const auto countOf = [&](const PlayerLevels& all) {
        return std::to_string(all.in(name).size() + all.in(unheard).size());
    };
    PlayerLevels levels;
    store.change("paper_planes/players/" + user, [&](engine::Value& document) {
        levels = levelsIn(document);
        std::vector<PlayedLevel> told;
        for (const PaperPlaneTournamentRequestGamesDataModel& game : asked.Games)
            told.push_back({static_cast<std::int64_t>(game.Time), static_cast<std::int32_t>(game.Score)});
        // What the client has heard of it doesn't tell again, so a level like those is another one.
        if (request.header("X-Nimbo-State") == countOf(levels)) {
            auto& counted = levels.levels[name];
            const auto heard = std::exchange(levels.levels[unheard], {});
            counted.insert(counted.end(), heard.begin(), heard.end());
        }
        levels.add(unheard, told);
        document = documentOf(levels);
    });

    PaperPlaneTournamentResponseDataModel told{.EventId = run->id, .IsSilent = false};
    std::uint32_t place = 0;
    for (const std::uint32_t medal : medalsOf(content, *run)) told.Awards.push_back({medal, ++place});
    Standing player = levels.standingIn(name);
    for (const PlayedLevel& level : levels.in(unheard)) player.add(level.score, level.time);
    player.name = "You";
    // The seed brings back the same rivals at each request, and the cut at the end keeps them from
    // gaining anything after it.
    const auto rivals = rivalsAt(seedOf(name + user), UsualPlanes, run->start, std::min<std::int64_t>(now, run->end()));
    auto& board = told.Leaderboard.emplace();
    for (const Standing& rival : rivals) board.Users.push_back(rowOf(rival, false));
    board.Users.push_back(rowOf(player, true));  // last, so that there is no medal for having no planes
    if (now > run->end() && player.total > 0) {
        const auto ahead = std::ranges::count_if(rivals, [&](const Standing& rival) {
            // The negated total puts the higher one first; of equal totals, the one reached
            // earlier is ahead.
            return std::pair(-rival.total, rival.totalTime) < std::pair(-player.total, player.totalTime);
        });
        // Awards are numbered from 1, one place each: with one rival ahead the player gets the
        // second, with more ahead than there are medals none.
        for (const auto& award : told.Awards)
            if (award.MaxPlace == ahead + 1) board.AchievedAwards.push_back(award);
    }
    HttpAnswer answer = answerWith(told);
    answer.headers = clockHeaders(now, run->end());
    answer.headers.emplace_back("X-Nimbo-State", countOf(levels));
    return answer;
}

}  // namespace services
