/*
 * Names, measures and checks the balance of a postcard event. `FindErrors` collects the faults of
 * a balance as one comma-separated text, using `StagesAndAwardsError` for the layout, which in
 * turn relies on `GridSide` to see whether the levels of a stage form a square. `SumByType` works
 * apart from these and merges rewards.
 */
#include "modules/events_postcard/balance/BalanceHelper.h"

#include <fmt/ranges.h>

#include <cmath>

namespace quillora::postcard {

namespace {

// Squaring the rounded-down side reveals counts that aren't squares: 20 levels give side 4, and 16
// is not 20. 25 levels pass with side 5, while 4 levels fail because side 2 is under the minimum.
bool IsGrid(std::size_t levelsCount) {
    constexpr std::uint32_t MinSide = 3, MaxSide = 15;
    const std::uint32_t side = BalanceHelper::GridSide(levelsCount);
    return side >= MinSide && side <= MaxSide && side * side == levelsCount;
}

/// The first that it finds.
std::optional<std::string> StagesAndAwardsError(const PostcardEventBalanceData& balance) {
    if (balance.Awards.empty()) return "awards-list-is-null-or-empty";
    if (balance.Stages.empty()) return "stages-list-is-null-or-empty";
    if (balance.Awards.size() != balance.Stages.size()) return "wrong-awards-count";
    std::size_t total = 0;
    for (std::size_t i = 0; i < balance.Stages.size(); ++i) {
        const std::size_t count = balance.Stages[i].Levels.size();
        if (count == 0) return fmt::format("stage[{}]-list-is-null", i);
        if (!IsGrid(count)) return fmt::format("stage[{}]-wrong-levels-count", i);
        total += count;
        // Awards are placed at the running total, not at the size of their own stage: stages of 9
        // and 16 levels need awards at 9 and 25.
        if (balance.Awards[i].Level != total) return fmt::format("award[{}]-wrong-position", i);
    }
    return std::nullopt;
}

}  // namespace

// The default segment has no suffix; segment 3 gives "postcard_balance_3".
std::string BalanceHelper::GetBalancePath(std::uint8_t segment) {
    return segment == DefaultSegment ? "postcard_balance" : fmt::format("postcard_balance_{}", segment);
}

// Rounds down, so 10 levels give 3. The result is the true side only for a square count.
std::uint32_t BalanceHelper::GridSide(std::size_t levelsCount) {
    return static_cast<std::uint32_t>(std::sqrt(static_cast<double>(levelsCount)));
}

std::vector<PostcardEventBalanceReward> BalanceHelper::SumByType(std::span<const PostcardEventBalanceReward> rewards) {
    std::vector<PostcardEventBalanceReward> sums;
    for (const PostcardEventBalanceReward& reward : rewards) {
        const auto sum = std::ranges::find(sums, reward.RewardType, &PostcardEventBalanceReward::RewardType);
        // The first reward of a type is copied whole, so the sum keeps that one's `Level`. Later
        // amounts are cut to the room that is left: 4294967290 plus 10 stops at 4294967295 and
        // doesn't wrap round.
        if (sum == sums.end())
            sums.push_back(reward);
        else
            sum->Amount += std::min(reward.Amount, std::numeric_limits<std::uint32_t>::max() - sum->Amount);
    }
    return sums;
}

std::string PostcardEventBalanceDataExt::FindErrors(const std::optional<PostcardEventBalanceData>& balance) {
    if (!balance) return "balance-is-null";
    std::vector<std::string> errors;
    for (std::size_t i = 0; i < balance->Rewards.size(); ++i)
        if (balance->Rewards[i].Amount == 0) errors.push_back(fmt::format("reward-{}-amount-is-zero", i));
    // Adds at most one fault, since the layout check stops at its first, whereas every reward of
    // amount zero is listed above.
    if (auto wrong = StagesAndAwardsError(*balance)) errors.push_back(std::move(*wrong));
    return fmt::format("{}", fmt::join(errors, ","));
}

}  // namespace quillora::postcard
