#include "modules/awards/ui/tabs/CupSections.h"

#include <charconv>

#include "modules/awards/Constants.h"

namespace quillora::awards {

namespace {

std::string Parameter(const AwardsCatalogAwardMetaModel* meta, const std::string& name) {
    const std::string* found = meta ? meta->UiParams.find(name) : nullptr;
    return found ? *found : "";
}

std::optional<int> ToNumber(std::string_view text) {
    int number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

}  // namespace

std::vector<AwardTabChallengeSection> CreateSections(
    const std::vector<CupPtr>& cups, const std::function<const AwardsCatalogAwardMetaModel*(std::uint32_t)>& describe) {
    std::map<std::string, AwardTabChallengeMonth> byKey;
    for (const CupPtr& cup : cups) {
        const AwardsCatalogAwardMetaModel* meta = describe(cup->AwardId);
        const std::string monthText = Parameter(meta, Constants::DcMonth),
                          yearText = Parameter(meta, Constants::DcYear);
        const std::optional<int> month = ToNumber(monthText), year = ToNumber(yearText);
        if (!month || !year) continue;
        AwardTabChallengeMonth& place = byKey[monthText + yearText];
        if (!place.AwardChallenge || cup->IsAccepted() || place.AwardChallenge->CurrentValue < cup->CurrentValue)
            place = {*month, *year, cup};
    }

    std::vector<AwardTabChallengeMonth> months;
    for (const auto& [key, month] : byKey) months.push_back(month);
    std::ranges::stable_sort(months, std::greater(), [](const auto& each) { return std::pair(each.Year, each.Month); });

    std::vector<AwardTabChallengeSection> sections;
    for (const AwardTabChallengeMonth& month : months) {
        if (sections.empty() || sections.back().Year != month.Year) sections.push_back({month.Year});
        sections.back().AwardTabChallengeMonths.push_back(month);
    }
    return sections;
}

}  // namespace quillora::awards
