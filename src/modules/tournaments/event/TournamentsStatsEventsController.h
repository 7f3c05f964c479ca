#pragma once

#include <functional>
#include <string>

namespace quillora::tournaments {

class TournamentEvent;

/// Tells the game of the player's way through a tournament that is shown.
class TournamentsStatsEventsController {
public:
    using OnFinish = std::function<void(const std::string& id, int rank)>;

    void Initialize(std::function<void(const std::string& id)> onBecameParticipant, OnFinish onFinish) {
        _becameTournamentParticipant = std::move(onBecameParticipant);
        _tournamentFinished = std::move(onFinish);
    }

    /// Once for each tournament, as soon as the player has a place and points.
    void ProceedTournamentUpdated(TournamentEvent& current) const;
    void ProceedTournamentFinished(const TournamentEvent& current) const;
    /// There is a tournament, and it is shown.
    static bool NeedSendEvent(const TournamentEvent* current);

private:
    static bool TakesPart(const TournamentEvent& current);

    std::function<void(const std::string&)> _becameTournamentParticipant;
    OnFinish _tournamentFinished;
};

}  // namespace quillora::tournaments
