#pragma once

#include "modules/events_postcard/balance/PostcardEventBalanceData.h"

namespace quillora::postcard {

struct BalanceHelper {
    static constexpr std::uint8_t DefaultSegment = 0;

    /// The name of a segment's balance in the Levels package.
    static std::string GetBalancePath(std::uint8_t segment);
    /// The cells along one side of a postcard of so many levels.
    static std::uint32_t GridSide(std::size_t levelsCount);
    /// One for each type, in the order of their first mention, with the amounts added up.
    static std::vector<PostcardEventBalanceReward> SumByType(std::span<const PostcardEventBalanceReward> rewards);
};

struct PostcardEventBalanceDataExt {
    /// All that is wrong, as in "reward-2-amount-is-zero,wrong-awards-count"; empty for a good one.
    static std::string FindErrors(const std::optional<PostcardEventBalanceData>& balance);
};

}  // namespace quillora::postcard
