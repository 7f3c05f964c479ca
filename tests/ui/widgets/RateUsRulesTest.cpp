/*
 * Plays strings of won and lost games against the rate-us rules and checks after how many wins the
 * player is asked, or why the question is held back. `play` makes a fresh controller for each
 * game, so what the rules know of earlier games has to come through `store`. Limits come from
 * `defaults`, from remote values in `config` that override them, and from the device's times since
 * the last hang and crash.
 */
#include "Widgets.h"
#include "core/time/VTime.h"
#include "ui/widgets/rate_us/RateUsLogicController.h"

namespace quillora::widgets {

namespace {

using enum RateUsAnalytics::RateFailedReason;
using Reasons = std::vector<RateUsAnalytics::RateFailedReason>;

struct ScriptedDevice : NativeRateUsProviderMock {
    ScriptedDevice() : NativeRateUsProviderMock(nullptr) {}
    core::TimeSpan GetLastAnrDateTime() override { return sinceAnr; }
    core::TimeSpan GetLastCrashDateTime() override { return sinceCrash; }
    core::TimeSpan sinceAnr, sinceCrash;
};

class RateUsRulesTest : public WidgetsTest {
protected:
    RateUsRulesTest() {
        // Undisturbed, these ask at wins 1 and 5 and then 10 after the last: 15. With -1 as error
        // limits a loss holds nothing back.
        defaults.Impressions = {1, 5};
        defaults.Interval = 10;
        defaults.ActualLevelError = defaults.PrevLevelError = -1;
    }
    /// Plays games, "w" won and "l" lost, each in a run of its own; answers the wins after which the player was asked.
    std::vector<int> play(std::string_view games) {
        std::vector<int> asked;
        for (const char game : games) {
            rules.emplace(&store, &config, device, &defaults, &json);
            rules->RegisterEvent(game == 'w' ? RateEventType::Success : RateEventType::Failure);
            // A loss skips the query, so the fresh controller has no cached answer or reasons from
            // it.
            if (game != 'w' || !rules->NeedShowRateUs().Result) continue;
            rules->RegisterEvent(RateEventType::ShowingRateUs);
            asked.push_back(rules->SuccessCounter());
            step(0.2f);
        }
        return asked;
    }

    RateUsConfig defaults;
    json::CorvaneJsonProvider json;
    std::shared_ptr<ScriptedDevice> device = std::make_shared<ScriptedDevice>();
    std::optional<RateUsLogicController> rules;
};

TEST_F(RateUsRulesTest, RemoteThresholdsAreSortedAndBadOnesIgnored) {
    // "3, 1,2" is sorted and goes on from 3 by the interval, to 13. One bad entry discards the
    // whole list: "2,x" gives the default 1, 5, 15.
    const std::pair<const char*, std::vector<int>> cases[] = {
        {"3, 1,2", {1, 2, 3, 13}}, {"2,x", {1, 5, 15}}, {"", {1, 5, 15}}};
    for (const auto& [remote, asked] : cases) {
        store.DeleteAll();
        config.values["rate_us_impression"] = remote;
        EXPECT_EQ(play(std::string(16, 'w')), asked) << remote;
    }
}

TEST_F(RateUsRulesTest, LostGamesHoldTheQuestionBackUntilTheyAreForgotten) {
    defaults.ActualLevelError = 1;
    defaults.PrevLevelError = 1;
    defaults.PrevLevelCounted = 2;
    EXPECT_TRUE(play("llw").empty());
    // Two losses before the win exceed the limit of 1.
    EXPECT_EQ(rules->LastFailedReasons(), Reasons{level_failed});
    EXPECT_TRUE(play("lww").empty());
    EXPECT_EQ(rules->LastFailedReasons(), Reasons{previous_level_failed});
    // Losses per level, newest first: the wins so far had 2, 1 and 0 before them, and the leading
    // 0 belongs to the level not yet played.
    EXPECT_EQ(store.GetValue<std::string>("rate_actual_level_fail_array"), R"({"Array":[0,0,1,2]})");
    // The two earlier levels counted now have 0 and 1 losses, within the limit. The threshold of 1
    // was still due, so the question comes at 4, not at 5.
    EXPECT_EQ(play("w"), std::vector{4});
}

TEST_F(RateUsRulesTest, RequestsCrashesAndHangsBeginPauses) {
    defaults.Impressions = {1, 2};
    defaults.DaysAfterRate = defaults.DaysAfterCrash = defaults.DaysAfterAnr = 2;
    EXPECT_EQ(play("w"), std::vector{1});
    // Two days are 48 hours, so 47 is inside the pause and 49 outside.
    device->sinceAnr = device->sinceCrash = core::TimeSpan::FromHours(47);
    EXPECT_TRUE(play("w").empty());
    EXPECT_EQ(rules->LastFailedReasons(), (Reasons{anr, crash, days_after_rate}));

    device->sinceAnr = device->sinceCrash = core::TimeSpan::FromHours(49);
    const auto stored = store.GetValue<std::int64_t>("rate_time");
    EXPECT_LT(stored, 0);
    // The stored time is negative, yet subtracting ticks still moves it into the past.
    store.SetValue("rate_time", stored - core::TimeSpan::FromHours(49).ticks);
    EXPECT_EQ(play("w"), std::vector{3});
}

TEST_F(RateUsRulesTest, AnAnswerHoldsUntilItIsClearedUnlessAskingIsForbidden) {
    play("l");
    EXPECT_FALSE(rules->NeedShowRateUs().Result);
    rules->RegisterEvent(RateEventType::Success);
    EXPECT_FALSE(rules->NeedShowRateUs().Result);
    // The earlier no was cached and outlived the win.
    rules->ClearCachedResponse();
    EXPECT_TRUE(rules->NeedShowRateUs().Result);
    config.values["rate_us_custom_ui"] = false;
    setOnline(false);
    EXPECT_FALSE(rules->NeedShowRateUs().Result);
}

TEST_F(RateUsRulesTest, DamagedCountsAndAbsurdSettingsDontStopTheGame) {
    store.SetValue("rate_time", "yesterday");
    store.SetValue("rate_actual_level_fail_array", "{\"Array\":[1,");
    config.values = {{"rate_us_prev_level_counted", -7}, {"rate_us_days_after_rate", 2'000'000'000}};
    // Win 5 is a threshold too, but the huge pause after the first request must hold instead of
    // overflowing.
    EXPECT_EQ(play("lwwwww"), std::vector{1});
}

TEST_F(RateUsRulesTest, MigratedCountsGoOn) {
    play("l");
    const RateUsMigrationData old{.SuccessCounter = 13, .ActualImpressionIndex = 2, .LastShowSuccess = 5};
    rules->MigrateFromCustomRate(&old);
    // Both thresholds are used up and the last request was at win 5, so the next is at 5 + 10 =
    // 15, two wins after the 13 brought over.
    EXPECT_EQ(play("www"), std::vector{15});
}

}  // namespace

}  // namespace quillora::widgets
