// Whatever a Levels package holds as its balance must give a reason, or a balance that keeps what the progress relies
// on: square postcards, and a medal at the end of each.
#include <cstdlib>

#include "modules/events_postcard/balance/BalanceHelper.h"

using namespace quillora::postcard;

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    std::optional<PostcardEventBalanceData> balance;
    std::string error;
    if (!PostcardBalanceSerializer::TryDeserialize(std::as_bytes(std::span(data, size)), balance, &error)) {
        if (error.empty()) std::abort();
        return 0;
    }
    if (!PostcardEventBalanceDataExt::FindErrors(balance).empty()) return 0;
    std::size_t levels = 0;
    for (std::size_t stage = 0; stage < balance->Stages.size(); ++stage) {
        const std::size_t count = balance->Stages[stage].Levels.size(), side = BalanceHelper::GridSide(count);
        levels += count;
        if (side == 0 || side * side != count || balance->Awards.at(stage).Level != levels) std::abort();
    }
    for (const PostcardEventBalanceReward& sum : BalanceHelper::SumByType(balance->Rewards))
        if (sum.Amount == 0) std::abort();
    return 0;
}
