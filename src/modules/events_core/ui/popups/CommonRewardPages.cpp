/*
 * Builds two lists in step: the page at an index shows the value at the same index. A reward
 * without a page adds to neither.
 */
#include "modules/events_core/ui/popups/CommonRewardPages.h"

namespace quillora::events {

bool CommonRewardPages::Fill(CommonRewardPopupSettings& settings, std::optional<std::uint32_t> award,
                             const std::vector<Reward>& rewards) const {
    auto& pages = settings.PagesPrefabs;
    auto& data = settings.SpecificPagesObjects;
    for (const Reward& reward : rewards) {
        const auto found = std::ranges::find(_commonRewardPages, reward.Type, &CommonRewardItem::RewardType);
        if (found == _commonRewardPages.end() || !found->RewardPage) continue;
        pages.push_back(found->RewardPage);
        data.emplace_back(reward.Amount);
    }
    // Chosen after the loop, so rewards that got no page don't make the medal an additional one.
    // An id of 0 still counts, as only the optional is tested.
    if (const Page& medal = pages.empty() ? _awardPageSolo : _awardPageAdditional; medal && award) {
        pages.insert(pages.begin(), medal);
        data.emplace(data.begin(), *award);
    }
    return !pages.empty();
}

}  // namespace quillora::events
