/*
 * Works out which tournament is on and answers clients with its state. Weekly runs are computed
 * from the time alone; only what departs from them is kept, in one document that start, finish and
 * callOff rewrite. A request first resolves the run that the client knows and the current one,
 * then sorts the told levels into these two by time and stores them, and only then builds the
 * states, so that they include the new levels. Rivals aren't stored: the same seed, strength and
 * time bring them back.
 */
#include "services/tournaments/Tournaments.h"

#include <algorithm>
#include <charconv>

#include "core/json/Json.h"
#include "services/AwardIds.h"
#include "services/Bodies.h"

namespace services {

using namespace quillora::tournaments;
namespace json = quillora::json;

namespace {

constexpr char Document[] = "tournaments/runs", WeeklyId[] = "week-";
constexpr std::int64_t Hour = 3600, Day = 24 * Hour, Week = 7 * Day;
// Day 0 was a Thursday, so day 4 is the first Monday. A run lasts until Sunday at 21:00, which
// leaves three hours before the next one starts.
constexpr std::int64_t FirstMonday = 4 * Day, Length = 6 * Day + 21 * Hour;  // 1970 began on a Thursday
constexpr int UsualScore = 60;                                               // of a level, for who has played none yet

/// All that differs from the weekly ones.
struct Changes {
    bool isScheduleSuspended = false;
    std::vector<TournamentRun> started;
    // Ids of weekly runs may be here too. An id stays for good, as the number of entries also
    // serves to choose new ids in start().
    std::vector<std::string> calledOff;

    REFLECT(Changes, (), isScheduleSuspended, started, calledOff)
};

Changes changesIn(const engine::Value& document) {
    Changes changes;
    json::FromValue(document, changes);
    return changes;
}

TournamentRun weekly(std::int64_t week) {
    const std::int64_t start = FirstMonday + week * Week;
    return {
        .id = WeeklyId + std::to_string(week), .number = static_cast<int>(week), .start = start, .end = start + Length};
}

std::optional<TournamentRun> currentOf(const Changes& changes, std::int64_t now) {
    if (!changes.isScheduleSuspended) {
        const std::int64_t week = Tournaments::numberAt(now);
        // In the three hours after a week's end this is already the next run, which then has the
        // status "waiting".
        return weekly(now < weekly(week).end ? week : week + 1);
    }
    // Takes the first in the order in which they were started by start(), not the one with the
    // earliest begin. A run that is yet to come is found as well.
    const auto found = std::ranges::find_if(changes.started, [&](const auto& run) { return now < run.end; });
    return found == changes.started.end() ? std::nullopt : std::optional(*found);
}

// Finds runs that are over too, since a client asks for the result of its last one. Weekly ids are
// still understood while the schedule is suspended, so a week that was played before keeps its
// result.
std::optional<TournamentRun> runOf(const Changes& changes, const std::string& id) {
    if (std::ranges::find(changes.calledOff, id) != changes.calledOff.end()) return std::nullopt;
    for (const TournamentRun& run : changes.started)
        if (run.id == id) return run;
    std::int64_t week = 0;
    const char* const end = id.data() + id.size();
    // The size of WeeklyId includes the closing zero, hence the 1 less: the digits of "week-12"
    // begin at 5. Anything after the digits, as in "week-12x", makes the id unknown.
    if (!id.starts_with(WeeklyId) || std::from_chars(id.data() + std::size(WeeklyId) - 1, end, week).ptr != end)
        return std::nullopt;
    // The bounds keep the number within an int and the start from overflowing, whatever number a
    // client sends.
    return weekly(std::clamp<std::int64_t>(week, 0, 1'000'000));
}

constexpr int AvatarPlaces = 3;

// The last place that still earns the medal. Copper covers 4 to 10, and the 0 for None is below
// any place, as they count from 1.
int lastPlaceOf(TrophyType medal) {
    switch (medal) {
        case TrophyType::Gold:
            return 1;
        case TrophyType::Silver:
            return 2;
        case TrophyType::Bronze:
            return 3;
        case TrophyType::Copper:
            return Tournaments::MedalPlaces;
        case TrophyType::None:
            break;
    }
    return 0;
}

// The total comes before the best score, and infoOf and stateOf list their medals in this order.
std::vector<LeaderboardType> boardsOf(const TournamentRun& run) {
    std::vector<LeaderboardType> boards;
    if (run.hasTotal) boards.push_back(LeaderboardType::total_score);
    if (run.hasBest) boards.push_back(LeaderboardType::max_score);
    return boards;
}

TournamentsResponseTournamentInfoData infoOf(const TournamentRun& run) {
    TournamentsResponseTournamentInfoData info{.Name = "tournament_" + std::to_string(run.number),
                                               .Qgas = run.content,
                                               .IsSilent = run.isSilent,
                                               .StartTime = run.start,
                                               .EndTime = run.end,
                                               .HasMaxScore = run.hasBest,
                                               .HasTotalScore = run.hasTotal};
    constexpr auto ByPlace = static_cast<int>(TournamentsAvatarGiveType::PrizePlace);
    for (const LeaderboardType board : boardsOf(run)) {
        if (run.avatar != 0)
            info.Avatars.push_back({.Id = run.avatar,
                                    .BoardType = std::string(engine::enumName(board)),
                                    .MaxPlace = AvatarPlaces,
                                    .GiveType = ByPlace});
        for (const TrophyType medal : TournamentsHelper::Medals())
            info.Trophies.push_back({tournamentMedalId(run.number, medal, board), std::string(engine::enumName(board)),
                                     TournamentsHelper::NameOf(medal), lastPlaceOf(medal)});
    }
    return info;
}

/// From 1 on; of equal scores, the earlier one is ahead.
int placeOf(const Standing& player, const std::vector<Standing>& rivals, LeaderboardType board) {
    // Pairs compare by the score first, then by the time. The score is negated so that the higher
    // one is less: 50 reached at 100 is ahead of 50 reached at 200, and both are ahead of 40.
    const auto rank = [&](const Standing& of) {
        return board == LeaderboardType::max_score ? std::pair(-of.best, of.bestTime)
                                                   : std::pair(-of.total, of.totalTime);
    };
    // Only rivals strictly ahead are counted, so a full tie goes to the player.
    return 1 + static_cast<int>(std::ranges::count_if(rivals, [&](const auto& of) { return rank(of) < rank(player); }));
}

TournamentsResponseTournamentLeaderboardData rowOf(const Standing& of, bool isPlayer) {
    return {.U = of.name, .P = isPlayer, .Ms = of.best, .Ts = of.total, .Mt = of.bestTime, .Tt = of.totalTime};
}

}  // namespace

int Tournaments::numberAt(std::int64_t unixSeconds) {
    return static_cast<int>((unixSeconds - FirstMonday) / Week);
}

// The end follows from the start and the length, so an end that the caller has set is overwritten.
// The run returned carries the id and number that were chosen inside the change.
TournamentRun Tournaments::start(TournamentRun run, std::int64_t seconds) {
    if (run.start == 0) run.start = now();
    run.end = run.start + seconds;
    _store.change(Document, [&](engine::Value& document) {
        Changes changes = changesIn(document);
        changes.isScheduleSuspended = true;
        // Calling off moves a started run from one list to the other, so the sum never falls and
        // no id is used twice. With started-0 there and started-1 called off it is 2, and the next
        // is started-2.
        const auto started = changes.started.size() + changes.calledOff.size();
        run.number = static_cast<int>(started % TournamentsOfTurn);  // the catalog describes the medals of these
        run.id = "started-" + std::to_string(started);
        changes.started.push_back(run);
        document = json::ToValue(changes);
    });
    return run;
}

void Tournaments::finish() {
    const std::int64_t end = now();
    _store.change(Document, [&](engine::Value& document) {
        Changes changes = changesIn(document);
        for (TournamentRun& run : changes.started)
            if (run.start <= end && end < run.end) run.end = end;
        document = json::ToValue(changes);
    });
}

void Tournaments::callOff(const std::string& id) {
    _store.change(Document, [&](engine::Value& document) {
        Changes changes = changesIn(document);
        // currentOf doesn't look at calledOff. Without this, a weekly run that was called off
        // would still be handed out as the current one.
        changes.isScheduleSuspended = true;
        std::erase_if(changes.started, [&](const TournamentRun& run) { return run.id == id; });
        changes.calledOff.push_back(id);
        document = json::ToValue(changes);
    });
}

std::optional<TournamentRun> Tournaments::current() const {
    return currentOf(changesIn(_store.read(Document)), now());
}

TournamentsResponseTournamentData Tournaments::stateOf(const TournamentRun& run, const std::string& user,
                                                       const PlayerLevels& levels) const {
    const auto& played = levels.in(run.id);
    TournamentsResponseTournamentData state{
        .Uuid = run.id,
        .Status = now() < run.start ? "waiting"
                  : now() < run.end ? "running"
                                    : "finished",
        .GamesLeft = std::max(0, run.levelsToCalibrate - static_cast<int>(played.size())),
        .TimeZone = levels.timeZone,
        .InfoOptionalField = {infoOf(run)}};
    // Until the calibration is over there is no strength to make rivals from, so the state has no
    // scores yet, only the levels left.
    if (state.GamesLeft > 0 || now() < run.start) return state;

    // The first levels tell how strong the player is, and with them come rivals of that strength. The later ones count.
    const std::size_t first = std::min<std::size_t>(played.size(), run.levelsToCalibrate);
    Standing player{.name = "You"};
    int usual = 0;
    // The list is sorted by time, so these are the earliest levels, not the first ones told.
    // Scores of 30, 60, 90 and 40 with three to calibrate give a usual 60, group 4 and a total of
    // 40 for the player.
    for (std::size_t i = 0; i < played.size(); ++i)
        i < first ? void(usual += played[i].score) : player.add(played[i].score, played[i].time);
    // A sum of 0 also covers a run without calibration, where first is 0 and must not be divided
    // by.
    usual = usual > 0 ? usual / static_cast<int>(first) : UsualScore;
    state.ScoreGroup = 1 + usual / 20;
    const auto rivals = rivalsAt(seedOf(run.id + user), usual, run.start, std::min(now(), run.end));
    state.Scores.push_back(rowOf(player, true));
    for (const Standing& rival : rivals) state.Scores.push_back(rowOf(rival, false));

    // Places are final only after the end, and without points in a level that counts there is
    // nothing to win.
    if (now() < run.end || player.total == 0) return state;
    for (const LeaderboardType board : boardsOf(run)) {
        const int place = placeOf(player, rivals, board);
        const auto medals = TournamentsHelper::Medals();
        // For place 5 the limits 1, 2 and 3 are too low and Copper's 10 fits. The first match
        // wins, so the medals have to come from the best down.
        const auto medal = std::ranges::find_if(medals, [&](TrophyType each) { return place <= lastPlaceOf(each); });
        if (medal == medals.end()) continue;
        const std::string type(engine::enumName(board)), name = TournamentsHelper::NameOf(*medal);
        state.Achievements.push_back({.Trophy = run.id + "-" + type + "-" + name,
                                      .Award = tournamentMedalId(run.number, *medal, board),
                                      .Type = type,
                                      .Medal = name,
                                      .ClaimedAt = run.end});
        if (run.avatar != 0 && place <= AvatarPlaces)
            state.AchievedAvatars.push_back({.Id = run.avatar, .BoardType = type, .ClaimedAt = run.end});
    }
    return state;
}

HttpAnswer Tournaments::answer(const HttpRequest& request) {
    const auto asked = recordOf<TournamentsRequestData>(request);
    const std::string user = userOf(request, "X-Nimbo-Quid");
    // Read once, so that the known run and the current one are judged by the same document.
    const Changes changes = changesIn(_store.read(Document));
    const auto current = currentOf(changes, now());
    // What the client has now: it names it when the player asks, else it repeats what the last answer told it to.
    std::string known(request.header("X-Nimbo-Tournament"));
    if (known.empty()) known = request.header("X-Nimbo-State");
    const auto last = known.empty() ? std::nullopt : runOf(changes, known);

    PlayerLevels levels;
    _store.change("tournaments/players/" + user, [&](engine::Value& document) {
        levels = levelsIn(document);
        // Without a new zone the stored one stays.
        if (asked.TimeZone != TournamentsRequestData::Unchanged) levels.timeZone = std::clamp(asked.TimeZone, -12, 12);
        // Gathered by run before add() sees them, since it compares counts within one call: two
        // alike levels handed over one by one would count as one.
        std::map<std::string, std::vector<PlayedLevel>> told;
        for (const TournamentsRequestGameData& game : asked.Games)
            for (const auto& run : {last, current})
                if (run && game.Time >= run->start && game.Time < run->end) {
                    told[run->id].push_back({game.Time, game.Score});
                    // Both may be the same run, and a level must not be told to it twice. One
                    // outside both runs is dropped.
                    break;
                }
        for (const auto& [run, games] : told) levels.add(run, games);
        document = documentOf(levels);
    });

    TournamentsResponseData told;
    // An unknown id gets a bare NotFound, a run that is over its result, and one still going on
    // nothing here, as it is told below. The state header then names the current run, so a client
    // that repeats it doesn't get the old result again.
    if (!known.empty() && !last)
        told.TournamentResultOptionalField = {
            {.Uuid = known, .Status = std::string(TournamentsResponseTournamentData::NotFound)}};
    else if (last && last->end <= now())
        told.TournamentResultOptionalField = {stateOf(*last, user, levels)};
    if (current) told.TournamentOptionalField = {stateOf(*current, user, levels)};

    HttpAnswer answer = answerWith(told);
    // An end of 0 is always past, so with no run the client is asked to come back after the usual
    // ten minutes.
    answer.headers = clockHeaders(now(), current ? current->end : 0);
    if (current) answer.headers.emplace_back("X-Nimbo-State", current->id);
    return answer;
}

}  // namespace services
