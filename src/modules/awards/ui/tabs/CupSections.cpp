/*
 * Picks one cup for each month and groups the months by year. A map first settles which of several
 * cups stands for a month; the winners are then sorted by number and cut into sections wherever
 * the year changes.
 */
#include "modules/awards/ui/tabs/CupSections.h"

#include "modules/awards/Constants.h"

namespace quillora::awards {

std::vector<AwardTabChallengeSection> CreateSections(
    const std::vector<CupPtr>& cups, const std::function<const AwardsCatalogAwardMetaModel*(std::uint32_t)>& describe) {
    std::map<std::string, AwardTabChallengeMonth> byKey;
    for (const CupPtr& cup : cups) {
        const AwardsCatalogAwardMetaModel* meta = describe(cup->AwardId);
        if (!meta) continue;
        const std::optional<int> month = meta->UiNumber(Constants::DcMonth), year = meta->UiNumber(Constants::DcYear);
        if (!month || !year) continue;
        AwardTabChallengeMonth& place =
            byKey[*meta->UiParams.find(Constants::DcMonth) + *meta->UiParams.find(Constants::DcYear)];
        // The first cup of a month takes the free place. After a cup with 10 days, one with 12
        // replaces it, and then an accepted one with 5 replaces that; at equal days an unaccepted
        // cup leaves the earlier one in place.
        if (!place.AwardChallenge || cup->IsAccepted() || place.AwardChallenge->CurrentValue < cup->CurrentValue)
            place = {*month, *year, cup};
    }

    std::vector<AwardTabChallengeMonth> months;
    for (const auto& [key, month] : byKey) months.push_back(month);
    // The map is ordered by text, where "102024" comes before "22024". Pairs of numbers in
    // descending order give (2024, 10), (2024, 2), (2023, 12).
    std::ranges::stable_sort(months, std::greater(), [](const auto& each) { return std::pair(each.Year, each.Month); });

    std::vector<AwardTabChallengeSection> sections;
    for (const AwardTabChallengeMonth& month : months) {
        // The months of a year are neighbours after the sort, so comparing with the last section
        // is enough to give each year a single one, and no section is ever empty.
        if (sections.empty() || sections.back().Year != month.Year) sections.push_back({month.Year});
        sections.back().AwardTabChallengeMonths.push_back(month);
    }
    return sections;
}

}  // namespace quillora::awards
