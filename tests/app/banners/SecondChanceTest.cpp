/*
 * Checks that the daily lose screen holds back while a second chance by rewarded video is on
 * offer, and goes on once when the offer ends. A streak bound as the live events popups makes the
 * offer, and callbacks in the window's settings count what follows. One test ends the offer by
 * watching the video, the other by an error; both then share the same expectations for the lose
 * screen.
 */
#include "app/Helps.h"
#include "app/modules/popups/DailyChallengeLoseScreenDudurazar.h"
#include "app/modules/popups/PopupModules.h"
#include "app/modules/popups/SecondChance.h"
#include "shell/ads/RewardedInitializer.h"
#include "ui/framework/windows/WindowsManager.h"

namespace quillora::app {
namespace {

widgets::RewardedManager& Rewarded() {
    return *core::ProjectContext::GetInstance<shell::RewardedInitializer>()->Manager();
}

struct Streak : engine::Tracked, ILiveEventsPopups {
    bool TryShowMainScreenPopUp(std::function<void()>) override { return false; }
    bool TryShowInvitation(std::function<void()>) override { return false; }
    bool AwaitsResult() const override { return false; }
    // For a win the && stops before the offer, so the callback stays unmoved and the caller gets
    // false.
    bool TryShowRewardedPopup(bool isWin, std::function<void()> onFinallyDone) override {
        return !isWin && OfferSecondChance(Rewarded(), [this] { ++Restored; }, std::move(onFinallyDone));
    }
    engine::Event<>& RequestToShowPopup() override { return Requests; }

    int Restored = 0;
    engine::Event<> Requests;

    REFLECT(Streak, (engine::Tracked, ILiveEventsPopups))
};

class SecondChanceTest : public HelpsTest {
protected:
    void loseTheDailyPuzzle() {
        startGame();
        // Bound before the window opens, so that the lose screen finds the streak's offer to wait
        // for.
        _module.emplace(streak);
        daily::DailyChallengeLoseScreenSettings settings;
        settings.Month = date().Date();
        settings.OpenDailyChallengeCalendar = [this](const auto&) { ++leftForCalendar; };
        settings.WidgetAnimationComplete = [this] { ++animationsCompleted; };
        service<ui::WindowsManager>().Open<DailyChallengeLoseScreenDudurazar>(settings, false);
        waitForScreen("rewarded_popup");
        // Leaves a second in which a completion that comes too early would be counted.
        wait(1);
        EXPECT_EQ(animationsCompleted, 0);
    }
    void expectTheLoseScreenToGoOn() {
        waitForScreen("dc_lose_screen");
        wait(1);
        EXPECT_EQ(animationsCompleted, 1);
        back();
        waitUntil("the calendar", [&] { return leftForCalendar == 1; });
    }

    Streak streak;
    int animationsCompleted = 0, leftForCalendar = 0;

private:
    // Declared after streak, so it is destroyed first and does not outlive the object it was
    // given.
    std::optional<Module<ILiveEventsPopups>> _module;
};

TEST_F(SecondChanceTest, TheDailyLoseScreenWaitsForTheVideo) {
    loseTheDailyPuzzle();
    tapText(text("rewarded_watch_button"));
    watchAdvertisement();
    expectTheLoseScreenToGoOn();
    EXPECT_EQ(streak.Restored, 1);
}

TEST_F(SecondChanceTest, AnErrorEndsTheOfferOnce) {
    loseTheDailyPuzzle();
    Rewarded().InvokeError(core::MessageFallbackData("The video broke"));
    tapText(text("noads_cancel_button"));
    expectTheLoseScreenToGoOn();
    EXPECT_EQ(streak.Restored, 0);
}

}  // namespace
}  // namespace quillora::app
