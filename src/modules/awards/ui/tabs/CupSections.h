#pragma once

#include <functional>

#include "modules/awards/backend/ServiceRecords.h"

namespace quillora::awards {

struct AwardTabChallengeMonth {
    int Month = 0, Year = 0;
    CupPtr AwardChallenge;
};

struct AwardTabChallengeSection {
    int Year = 0;
    std::vector<AwardTabChallengeMonth> AwardTabChallengeMonths;
};

/// The cups by the years and months that the catalog gives them, the latest first; those without are left out. Of two
/// cups of one month, the later one is taken when it is earned or has more days.
std::vector<AwardTabChallengeSection> CreateSections(
    const std::vector<CupPtr>& cups, const std::function<const AwardsCatalogAwardMetaModel*(std::uint32_t)>& describe);

}  // namespace quillora::awards
