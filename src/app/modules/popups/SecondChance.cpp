/*
 * Asks for a rewarded video and reduces its states to two callbacks. A shared stage tells an offer
 * that fails while it starts from one that ends later.
 */
#include "app/modules/popups/SecondChance.h"

namespace quillora::app {

namespace {
constexpr char RewardKey[] = "paper_streek_save";
constexpr int AboveResultScreens = 30000;
enum class Stage { Starting, Open, Over };
}  // namespace

bool OfferSecondChance(widgets::RewardedManager& rewarded, std::function<void()> onEarned,
                       std::function<void()> onFinallyDone) {
    using enum widgets::RewardedState;
    const auto stage = std::make_shared<Stage>(Stage::Starting);
    const auto onState = [=](widgets::RewardedState state, int, const auto*, const auto*) {
        if (state == CompletedAd) onEarned();
        if (state != FinallyDone && state != Error) return;
        // The exchange lets only the first final state after opening through. One that comes
        // during GetReward finds Starting, calls nothing and leaves Over, which makes the function
        // return false.
        if (std::exchange(*stage, Stage::Over) == Stage::Open && onFinallyDone) onFinallyDone();
    };
    rewarded.GetReward(RewardKey, onState, true, AboveResultScreens);
    if (*stage == Stage::Over) return false;
    *stage = Stage::Open;
    return true;
}

}  // namespace quillora::app
