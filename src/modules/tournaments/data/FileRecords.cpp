/*
 * Keeps the stored records usable: text that no request header could hold is emptied, and the
 * lists of seen ranks and scores are grown, updated and read within their bounds. Custom values
 * pass through one lookup that rejects empty names.
 */
#include "modules/tournaments/data/FileRecords.h"

#include "net/web/HeaderValidator.h"

namespace quillora::tournaments {

using Progress = TournamentsEventProgressData;

namespace {

// Throws on an empty name, which guards both reading and setting, since TrySetCustomValue looks
// the value up first.
const std::string& Named(const std::string& key) {
    return key.empty() ? throw std::invalid_argument("key") : key;
}

void KeepOnlyForHeader(std::string& text) {
    if (net::HeaderValidator::ValidateHeaderValue(text) != net::HeaderErrorType::None) text.clear();
}

}  // namespace

void LastRequestData::DropDamage() {
    KeepOnlyForHeader(ServerState);
}

void TournamentsSavedGameResultsData::DropDamage() {
    // Just the token is emptied; the score itself stays in the queue.
    for (TournamentsSavedGameResultData& game : GameResults) KeepOnlyForHeader(game.Token);
}

void Progress::CreateSeenData(std::size_t count) {
    // Adds places behind the existing ones and leaves those untouched.
    SeenPlayerRanks.resize(SeenPlayerRanks.size() + count, Unseen);
    SeenPlayerScores.resize(SeenPlayerScores.size() + count, Unseen);
}

void Progress::ModifySeenData(std::size_t index, std::int32_t rank, std::int32_t score) {
    if (rank >= 0 && index < SeenPlayerRanks.size()) SeenPlayerRanks[index] = rank;
    if (score >= 0 && index < SeenPlayerScores.size()) SeenPlayerScores[index] = score;
}

void Progress::TryPopulateSeen() {
    // One zero for each rank, so that ModifySeenData finds a place for the score.
    if (SeenPlayerScores.empty()) SeenPlayerScores.resize(SeenPlayerRanks.size());
}

std::int32_t Progress::GetSeenPlayerRanks(LeaderboardType type) const {
    // The value 1 gives index 0, while 0 wraps around to the largest index and fails the bounds
    // check.
    const std::size_t index = static_cast<std::size_t>(type) - 1;  // `None` is beyond any list
    return index < SeenPlayerRanks.size() ? SeenPlayerRanks[index] : Unseen;
}

bool Progress::TrySetCustomValue(const std::string& key, const std::string& value) {
    // A missing name gives no value, which differs from an empty one, so storing "" for the first
    // time counts as a change.
    if (TryGetCustomValue(key) == value) return false;
    CustomValues[key] = value;
    return true;
}

std::optional<std::string> Progress::TryGetCustomValue(const std::string& key) const {
    const std::string* value = CustomValues.find(Named(key));
    return value ? std::optional(*value) : std::nullopt;
}

}  // namespace quillora::tournaments
