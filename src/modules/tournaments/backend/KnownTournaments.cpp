/*
 * Checks answers of the service against the stored one and takes over what fits. CallOffForgotten
 * comes first, as it may add the result that IsValid looks for, and Merge relies on an answer that
 * has passed IsValid. Merge works directly on the file's data and writes it before it returns
 * true.
 */
#include "modules/tournaments/backend/KnownTournaments.h"

namespace quillora::tournaments {

std::optional<TournamentsResponseData> KnownTournaments::Read(std::span<const std::byte> body) {
    std::optional<TournamentsResponseData> answer;
    storage::GeneratedContainer<TournamentsResponseData>::DeserializeContainerSafe(body, answer);
    return answer;
}

bool KnownTournaments::IsOver(std::int64_t serverTime) const {
    const auto* known = Data().Tournament();
    return known && known->Info() && serverTime >= known->Info()->EndTime;
}

void KnownTournaments::CallOffForgotten(TournamentsResponseData& answer, std::int64_t serverTime) const {
    constexpr std::int64_t Day = 24 * 3600;
    const auto* next = answer.Tournament();
    // Shifting the time back a day makes IsOver hold only from EndTime plus 86400 on. It also
    // proves that there is a known tournament, on which the next line relies.
    if (!IsOver(serverTime - Day) || answer.IsFinished() || !next || !next->Info()) return;
    const std::string& known = Data().Tournament()->Uuid;
    if (next->Uuid == known) return;
    answer.TournamentResultOptionalField = {
        {.Uuid = known, .Status = std::string(TournamentsResponseTournamentData::NotFound)}};
}

bool KnownTournaments::IsValid(const TournamentsResponseData& answer) const {
    const auto *known = Data().Tournament(), *next = answer.Tournament(), *result = answer.TournamentResult();
    if (next && !next->IsValid()) return false;
    if (result && answer.IsForceKill()) return true;
    if (result && !result->IsValid()) return false;
    if (!known) return true;
    // The result of another tournament is old news, as long as there is also something about the known one.
    if (result && result->Uuid == known->Uuid) return true;
    // With A as the known tournament, a next one B alone is refused, while B together with A's
    // result has passed above. An answer with neither is valid, one with only a foreign result
    // isn't.
    return next ? next->Uuid == known->Uuid : !result;
}

bool KnownTournaments::Merge(TournamentsResponseData answer) {
    TournamentsResponseData& data = _file->Data();
    if (answer.IsFinished()) {
        TournamentsResponseTournamentData& result = answer.TournamentResultOptionalField.front();
        const bool isKnown = data.Tournament() && data.Tournament()->Uuid == result.Uuid;
        if (isKnown && !answer.IsForceKill()) {
            // The service describes a tournament only once. A player on its leaderboard has been calibrated, also by
            // levels that reached the service after the end.
            result.InfoOptionalField = data.Tournament()->InfoOptionalField;
            if (result.Scores.empty()) result.GamesLeft = data.Tournament()->GamesLeft;
        }
        // A result of another tournament is dropped here unless it is forced; a tournament beside
        // it is still taken over below.
        if (isKnown || answer.IsForceKill()) {
            data.TournamentResultOptionalField = std::move(answer.TournamentResultOptionalField);
            data.TournamentOptionalField.clear();
        } else if (!answer.Tournament()) {
            return false;
        }
    }
    if (answer.Tournament()) {
        auto& next = answer.TournamentOptionalField.front();
        // If a result has just been stored, the old tournament is cleared, so its description
        // can't pass to the next one.
        if (next.InfoOptionalField.empty() && data.Tournament())
            next.InfoOptionalField = data.Tournament()->InfoOptionalField;
        data.TournamentOptionalField = std::move(answer.TournamentOptionalField);
    }
    data.IsUpdatedFromServer = true;
    _file->Write();
    return true;
}

void KnownTournaments::ClearFinish() {
    if (!Data().IsFinished()) return;
    _file->Data().ClearFinish();
    _file->WriteAsync();
}

}  // namespace quillora::tournaments
