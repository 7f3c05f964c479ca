/*
 * Connects the events module to the game's hints, tutorial state and windows. Claimed hints go
 * straight into the saved consumables, and the end of the tutorial is passed on as an event. For
 * navigation, the UI adapter looks for an open end-of-game window to go back to and falls back to
 * the main menu.
 */
#include "app/modules/events/EventsAdapters.h"

#include "app/modules/popups/DailyChallengeLoseScreenDudurazar.h"
#include "game_data/saves/SaveDataManager.h"
#include "modules/daily_challenge/results/DailyChallengeWinScreen.h"
#include "platform/analytics/QuilloraAnalytics.h"
#include "screens/menus/TabBarManager.h"
#include "screens/session/game_end/WinScreenController.h"
#include "ui/framework/windows/WindowsManager.h"
#include "ui/kit/Services.h"

namespace quillora::app {

void EventsAdapterRewards::ClaimRewards(const std::vector<events::EventsReward>& rewards) {
    using enum events::EventsRewardType;
    // Coins and Custom are skipped silently. Another unsupported type is reported as a handled
    // exception, and the loop goes on, so the rewards after it are still claimed.
    for (const events::EventsReward& reward : rewards)
        if (reward.RewardType == Hints)
            AddHints(reward.Amount);
        else if (reward.RewardType != Coins && reward.RewardType != Custom)
            platform::QuilloraAnalytics::GameHandledException(
                "events_reward_apply", platform::HandledExceptionReason::invalid_value,
                fmt::format("not supported reward type {}", static_cast<std::uint32_t>(reward.RewardType)));
}

void EventsAdapterRewards::AddHints(std::uint32_t amount) {
    constexpr std::uint32_t MostHints = 255;
    auto& items = _saves->ConsumableItems;
    // The cap holds for one reward, not for the total: an amount of 300 adds 255. Limiting before
    // the cast also keeps a huge unsigned amount from turning negative.
    items.SetHints(items.Hints() + static_cast<int>(std::min(amount, MostHints)));
    items.Save(true);
}

EventsAdapterTutorial::EventsAdapterTutorial(engine::Ref<game::SaveDataManager> saves) : _saves(std::move(saves)) {
    _saves->TutorialProgress.OnTutorialCompleted.subscribe(this, [this] { TutorialCompleted.raise(); });
}

bool EventsAdapterTutorial::IsTutorialCompleted() const {
    return _saves->TutorialProgress.IsTutorialCompleted();
}

ui::IWindowsManager* EventsAdapterUi::GetWindowsManager() {
    return kit::FindService<ui::WindowsManager>().get();
}

void EventsAdapterUi::OpenStartScreen() {
    kit::FindService<menus::TabBarManager>()->OpenMainMenu();
}

void EventsAdapterUi::ReturnToWinScreen() {
    ui::IWindowsManager* windows = GetWindowsManager();
    // The order decides when several of these are open: the first type found is taken. If it is
    // already on top, nothing needs to move.
    for (const engine::TypeInfo* type :
         {&engine::typeOf<session::WinScreenController>(), &engine::typeOf<daily::DailyChallengeWinScreen>(),
          &engine::typeOf<DailyChallengeLoseScreenDudurazar>()}) {
        if (!windows || !windows->IsOpened(*type)) continue;
        if (windows->GetTop() != windows->GetController(*type)) windows->BackToSelectWindow(*type, nullptr);
        return;
    }
    OpenStartScreen();
}

}  // namespace quillora::app
