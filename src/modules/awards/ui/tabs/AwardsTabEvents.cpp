/*
 * Lists the collected medals under their years, in the order in which the manager gives the years,
 * and fills their rows.
 */
#include "modules/awards/ui/tabs/AwardsTabEvents.h"

#include "modules/awards/AwardsManager.h"
#include "modules/awards/ui/rows/AwardRowViews.h"

namespace quillora::awards {

bool AwardsTabEvents::HasCollectedAwards() const {
    return Manager().HasCollectedEventAwards();
}

void AwardsTabEvents::SetupScrollerContent() {
    constexpr int ClosingSpace = 24;
    for (const auto& [year, medals] : Manager().GetCollectedEventAwardsByYears()) AddSection(year, medals);
    AddSpace(ClosingSpace);
}

void AwardsTabEvents::FillSpecificData(AScrollerRowItem& item, const RowEntry& entry) {
    // The entry must hold `EventRowData` and the item an `EventRowView`, or this throws. The width
    // is read at each filling, so the tab has to be laid out before.
    dynamic_cast<EventRowView&>(item).SetData(std::get<EventRowData>(entry), rect().width(), Offsets(), _space);
}

}  // namespace quillora::awards
