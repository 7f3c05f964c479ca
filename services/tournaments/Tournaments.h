#pragma once

#include "modules/tournaments/data/ServiceRecords.h"
#include "services/Clock.h"
#include "services/tournaments/Players.h"

namespace services {

/// One tournament. Times are Unix seconds.
struct TournamentRun {
    std::string id;
    int number = 0;  ///< counts them, for their names and medals
    std::int64_t start = 0, end = 0;
    int levelsToCalibrate = 3;
    bool isSilent = false, hasTotal = true, hasBest = true;
    std::string content;       ///< the remote resource with its screens; empty for the one that the game names
    std::uint32_t avatar = 0;  ///< what the first three win besides their medals, in games with avatars; 0 for none

    REFLECT(TournamentRun, (), id, number, start, end, levelsToCalibrate, isSilent, hasTotal, hasBest, content, avatar)
};

/// The service of the tournaments: a new one begins each Monday at midnight and ends on Sunday at nine in the evening,
/// universal time. Its levels count by the time at which they were finished. What is changed here outlives the
/// services. Any thread may use it.
class Tournaments {
public:
    static constexpr int MedalPlaces = 10;
    /// The weekly ones are counted by their weeks.
    static int numberAt(std::int64_t unixSeconds);

    Tournaments(Store& store, const Clock& clock) : _store(store), _clock(clock) {}

    /// From now on there are only the tournaments that are started. It chooses the id; one without a start begins now.
    TournamentRun start(TournamentRun run, std::int64_t seconds);
    /// The one that is on ends.
    void finish();
    /// The service knows it no more.
    void callOff(const std::string& id);
    /// What is on, or comes next; none when nothing comes.
    std::optional<TournamentRun> current() const;

    HttpAnswer answer(const HttpRequest& request);

private:
    std::int64_t now() const { return _clock.unixSeconds(); }
    quillora::tournaments::TournamentsResponseTournamentData stateOf(const TournamentRun& run, const std::string& user,
                                                                     const PlayerLevels& levels) const;

    Store& _store;
    const Clock& _clock;
};

}  // namespace services
