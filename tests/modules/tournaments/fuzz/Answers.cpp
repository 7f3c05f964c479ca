// Whatever answers in the place of the tournaments service must give an answer or a reason, and no answer may be able
// to break a leaderboard.
#include <cstdlib>

#include "modules/tournaments/event/LeaderboardData.h"
#include "storage/record/GeneratedContainer.h"

using namespace quillora;
using namespace quillora::tournaments;

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    using Container = storage::GeneratedContainer<TournamentsResponseData>;
    std::optional<TournamentsResponseData> answer, again;
    std::string error;
    if (!Container::DeserializeContainerSafe(std::as_bytes(std::span(data, size)), answer, &error)) {
        if (error.empty()) std::abort();
        return 0;
    }
    Bytes written, writtenAgain;
    if (!Container::SerializeContainerSafe(*answer, written)) return 0;
    if (!Container::DeserializeContainerSafe(written, again) ||
        !Container::SerializeContainerSafe(*again, writtenAgain) || written != writtenAgain)
        std::abort();
    for (const auto* tournament : {answer->Tournament(), answer->TournamentResult()}) {
        if (!tournament || !tournament->IsValid() || tournament->Scores.empty()) continue;
        for (const auto type : {LeaderboardType::total_score, LeaderboardType::max_score})
            if (!LeaderboardData(type, tournament->Scores).Player()) std::abort();
    }
    return 0;
}
