#pragma once

#include <set>

#include "modules/common/time/TimeStampController.h"
#include "modules/tournaments/data/Files.h"

namespace quillora::tournaments {

/// The scores that the service hasn't got yet, on the disk from the moment their level is finished. They are sent under
/// the user who played them, at the service's time.
class SavedGamesProvider {
public:
    using Games = std::vector<TournamentsSavedGameResultData>;

    SavedGamesProvider(const TournamentsFiles& files, const modules::TimeStampController& clock)
        : _file(files.SavedGameResults()), _clock(clock) {}

    /// Without a token it belongs to the next user who logs in. Negative scores don't count.
    void SavePassedLevel(int score, const std::string& token);
    void OverrideEmptyTokensForSavedGameResults(const std::string& token);
    /// The times that are still the device's become the service's, once that has told its own.
    void TryApplyServerTimestamp();

    bool HasSavedGameResults() const { return !_file->Data().GameResults.empty(); }
    /// On its way.
    bool IsPending(std::int64_t resultId) const { return _pendingForResponse.contains(resultId); }
    /// What can be sent now, by the token of its user; without those that are on their way.
    Dictionary<std::string, Games> GetGameResultsToSendPerUser();
    void AppToPending(const Games& games);
    /// They are on their way no longer; those that have arrived leave the queue.
    void RemoveFromPending(const Games& games, bool haveArrived);

private:
    Games& Queue() { return _file->Data().GameResults; }
    /// At once: what a player has won outlives any end of the program.
    void Save() { _file->Write(); }

    const FilePtr<TournamentsSavedGameResultsData> _file;
    const modules::TimeStampController& _clock;
    std::set<std::int64_t> _pendingForResponse;
};

}  // namespace quillora::tournaments
