/*
 * Reports through two callbacks that a player has joined a tournament and with which rank it
 * ended, both held back unless the tournament is shown and the player is calibrated with points.
 */
#include "modules/tournaments/event/TournamentsStatsEventsController.h"

#include "modules/tournaments/event/TournamentEvent.h"

namespace quillora::tournaments {

bool TournamentsStatsEventsController::NeedSendEvent(const TournamentEvent* current) {
    return current && !current->Silent();
}

bool TournamentsStatsEventsController::TakesPart(const TournamentEvent& current) {
    return NeedSendEvent(&current) && current.IsCalibrated() && current.HasPoints();
}

void TournamentsStatsEventsController::ProceedTournamentUpdated(TournamentEvent& current) const {
    if (!TakesPart(current) || current.Data().IsParticipant()) return;
    // Set before the callback runs, so a further update, even one made from within it, reports
    // nothing.
    current.Data().SetParticipant();
    _becameTournamentParticipant(current.Id());
}

void TournamentsStatsEventsController::ProceedTournamentFinished(const TournamentEvent& current) const {
    // Rank 0 is reported, a negative one is not.
    const int rank = current.GetPlayerRank(0);
    if (TakesPart(current) && rank >= 0) _tournamentFinished(current.Id(), rank);
}

}  // namespace quillora::tournaments
