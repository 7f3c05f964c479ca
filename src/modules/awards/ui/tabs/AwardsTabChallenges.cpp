/*
 * Turns the daily challenge's cups into rows. The cups are grouped by year from the catalog's
 * data, and `AddSection` cuts each year into rows. The groups are made anew at each call, and the
 * same grouping decides whether there is a list at all or the row that offers to try again.
 */
#include "modules/awards/ui/tabs/AwardsTabChallenges.h"

#include "modules/awards/AwardsManager.h"
#include "modules/awards/backend/AwardsMetaManager.h"
#include "modules/awards/ui/rows/AwardRowViews.h"
#include "modules/awards/ui/tabs/CupSections.h"

namespace quillora::awards {

namespace {

constexpr int ClosingSpace = 24, ClosingSpaceInner = 8;

std::vector<AwardTabChallengeSection> SectionsOf(const AwardsManager& manager) {
    return CreateSections(manager.GetChallengesAwards(),
                          [&](std::uint32_t cup) { return manager.AwardsMetaManager().ProvideMeta(cup); });
}

}  // namespace

bool AwardsTabChallenges::HasCollectedAwards() const {
    // `CreateSections` drops cups without a month and year in the catalog, so collected cups alone
    // don't prove that there is a row to build. Without the second test such a tab would hold no
    // cups and no offer to try again.
    return Manager().HasCollectedDailyChallengesAwards() && !SectionsOf(Manager()).empty();
}

void AwardsTabChallenges::SetupScrollerContent() {
    for (const AwardTabChallengeSection& section : SectionsOf(Manager())) {
        std::vector<CupPtr> cups;
        for (const auto& month : section.AwardTabChallengeMonths) cups.push_back(month.AwardChallenge);
        AddSection(section.Year, cups);
    }
    AddSpace(IsInnerMode ? ClosingSpaceInner : ClosingSpace);
}

void AwardsTabChallenges::FillSpecificData(AScrollerRowItem& item, const RowEntry& entry) {
    // The reference cast and `std::get` both throw on a mismatch, so `_rowTemplate` has to carry a
    // `ChallengeRowView`.
    dynamic_cast<ChallengeRowView&>(item).SetData(std::get<ChallengeRowData>(entry), rect().width(), Offsets(), _space);
}

}  // namespace quillora::awards
