#pragma once

#include "modules/awards/AwardsManager.h"
#include "player/Sight.h"
#include "services/AwardIds.h"

/// Gives the player awards as the modules do, without the months and events that they take.
namespace collection {

inline quillora::awards::AwardsManager& awards() {
    return *quillora::awards::AwardsManager::Instance();
}

inline std::size_t eventMedals() {
    return awards().GetEventsAwards().size();
}

/// So many of the month's days are done; all of them win the cup.
inline void playMonth(int year, int month, std::optional<int> days = {}) {
    const std::uint32_t cup = services::cupAwardId(year, month);
    const int all = quillora::core::DateTime::DaysInMonth(year, month);
    awards().ClaimAward({cup, quillora::awards::AwardType::Challenge, false});
    awards().SetChallengeAwardsValues({{cup, 0, all}, {cup, days.value_or(all), all}});
}

/// One a week, back from New Year's Day 2026.
inline void winMedals(int count) {
    std::vector<quillora::awards::ClaimAwardModel> claims;
    for (int event = 0; event < count; ++event)
        claims.emplace_back(services::eventMedalId(event), quillora::awards::AwardType::Event, false,
                            quillora::core::DateTime(2026, 1, 1).AddDays(-7 * event));
    awards().ClaimAwards(claims, true);
}

/// Today. All who are not among the first three get the third's medal.
inline void placeInTournament(int tournament, std::uint32_t crown, std::uint32_t rank) {
    using Keys = quillora::awards::Constants::AdditionalParams;
    awards().ClaimAward({services::tournamentMedalId(tournament, services::TrophyType(std::min(rank, 3u))),
                         quillora::awards::AwardType::Event, false,
                         quillora::awards::AwardParams{{Keys::CrownTypeKey, crown}, {Keys::RankKey, rank}}});
}

/// The dot on the profile's tab.
inline bool tabHasNews() {
    return std::ranges::any_of(sight::images(), [](auto* image) { return image->object().name() == "News"; });
}

}  // namespace collection
