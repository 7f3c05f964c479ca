// The services that every event type gets, in the running game.
#include <thread>

#include "app/modules/events/EventsCoreWrapper.h"
#include "core/extensions/Dates.h"
#include "engine/assets/Assets.h"
#include "game_data/saves/SaveDataManager.h"
#include "modules/events_core/conditions/CommonEventStartConditions.h"
#include "modules/events_core/conditions/CommonEventTerminator.h"
#include "modules/events_core/conditions/SubControllerStartConditions.h"
#include "modules/events_core/services/CommonEventSounds.h"
#include "modules/events_core/services/GameServices.h"
#include "modules/events_core/services/LocalizationUtils.h"
#include "modules/events_core/time/TimerFormatter.h"
#include "player/BoardPlayer.h"
#include "sound/PlaybackController.h"

namespace {

using namespace quillora;
using namespace quillora::events;
using core::TimeSpan;
using enum EventConditionType;

class EventsFrameworkTest : public BoardTest {
protected:
    // With this fact at 1, two seconds away are enough to begin another session.
    EventsFrameworkTest() {
        setFact("session_seconds", 1);
        startPastFirstLevel();
    }

    EventsController& controller() const { return *EventsController::Instance(); }
    std::uint32_t now() const { return extensions::ToUnixTimestamp(date()); }
    // The conditions come from the game's own factory and are already started when returned. The
    // caller owns them and must hold them for as long as they are to wait.
    std::unique_ptr<CommonEventStartConditions> waitFor(const std::map<EventConditionType, std::uint32_t>& named) {
        const auto& game = controller().Managers();
        SubControllerStartConditions factory;
        factory.Initialize(game.AppController, *game.AdapterTutorial, *game.AdapterLevels);
        SubControllerStartConditions::Parameters input;
        for (const auto& [type, parameter] : named) input[static_cast<std::uint32_t>(type)] = parameter;
        auto conditions = std::make_unique<CommonEventStartConditions>(factory.GetConditions(input).Conditions);
        conditions->Start();
        return conditions;
    }
};

TEST_F(EventsFrameworkTest, EachStartConditionWaitsForItsOwnThingAndAnEventForAllOfThem) {
    engine::app().clock().setZoneOffsetSeconds(2 * 3600);
    // The device shows two hours more than UTC. At noon UTC it shows 14:00, so a local date of
    // 13:00 has passed at once, while the same number read as UTC is still an hour away.
    const auto inAnHourHere = waitFor({{DateLocal, now() + 3600}}), inAnHour = waitFor({{DateUtc, now() + 3600}});
    const auto tomorrow = waitFor({{Days, 1}}), secondSession = waitFor({{Sessions, 2}});
    const auto all = waitFor({{Tutorial, 0}, {Levels, 1}, {DateUtc, now() + 60}});
    // The aborted one waits for the same level as the group above, so the win would reach it
    // otherwise. The largest 32-bit number of days must stay far off and not wrap around to a day
    // that has passed.
    const auto never = waitFor({{ImpossibleToLaunch, 0}}), aborted = waitFor({{Levels, 1}}),
               far = waitFor({{Days, ~0u}});
    aborted->Abort();
    EXPECT_TRUE(waitFor({})->IsReached());
    EXPECT_TRUE(inAnHourHere->IsReached());
    EXPECT_FALSE(inAnHour->IsReached() || secondSession->IsReached());

    leave();
    wait(2);
    setDate(date().AddHours(1));
    comeBack();
    wait(0.2f);
    EXPECT_TRUE(inAnHour->IsReached() && secondSession->IsReached());
    EXPECT_FALSE(tomorrow->IsReached() || all->IsReached());

    setDate(date().AddDays(1));
    startGame();
    skipToLastMove(-1);
    playToEnd();
    EXPECT_TRUE(tomorrow->IsReached() && all->IsReached());
    EXPECT_FALSE(never->IsReached() || aborted->IsReached() || far->IsReached());
}

TEST_F(EventsFrameworkTest, DaysCountFromTheDayThatTheDeviceShowedAtTheInstallation) {
    engine::app().clock().setZoneOffsetSeconds(13 * 3600);  // then it was one in the night, on the next day
    const auto tomorrow = waitFor({{Days, 1}});
    // The steps add up to 29 and then 30 hours. A plain count of 24 hours would be over at both,
    // so the first expectation shows that something else decides.
    for (const auto& [hours, isReached] : {std::pair{29, false}, {1, true}}) {
        setDate(date().AddHours(hours));
        wait(0.1f);
        EXPECT_EQ(tomorrow->IsReached(), isReached);
    }
}

TEST_F(EventsFrameworkTest, ATerminatorCallsOnlyWhenItsMomentComesWhileItWaits) {
    int calls = 0;
    CommonEventTerminator late(3600), waiting(3600);
    auto dropped = std::make_unique<CommonEventTerminator>(3600);
    for (auto* each : {&late, &waiting, dropped.get()}) each->Initialize([&] { ++calls; });
    EXPECT_TRUE(waiting.ForceCheck());  // never launched
    // A start 3600 seconds ago with a duration of 3600 ends right now. The caller learns this from
    // the answer alone; the callback isn't called.
    EXPECT_TRUE(late.Launch(now() - 3600));
    EXPECT_FALSE(waiting.Launch(now()) || dropped->Launch(now()));
    // It goes while its hour still runs, so its callback must not come. Of the three, only the
    // waiting one adds to the count.
    dropped.reset();
    setDate(date().AddHours(1));
    wait(0.1f);
    EXPECT_EQ(calls, 1);
}

TEST_F(EventsFrameworkTest, WhatWaitsOnAServersClockDoesntCareForTheDevices) {
    // The test moves this clock by changing its field, and the condition, the timer and the
    // terminator see the change. They read this very object, so it must be declared before them
    // and outlive them.
    struct Server : modules::IClock {
        core::DateTime Now() const override { return now; }
        core::DateTime now{2026, 3, 2};
    } server;
    struct Condition : EventStartConditionTime {
        using EventStartConditionTime::EventStartConditionTime;
        void OnStart() override { WaitUntil({2026, 3, 3}); }
    } condition(server);
    std::string calls;
    EventTimer timer;
    CommonEventTerminator terminator(60, server);
    condition.Reached.subscribe([&] { calls += "started "; });
    condition.Start();
    timer.Start(core::DateTime(2026, 3, 4), [&] { calls += "finished "; }, server);
    terminator.Initialize([&] { calls += "terminated"; });
    // The end is 60 seconds after midnight, 00:01 on the 4th, and the server is later set to
    // exactly that: a moment counts as soon as it is reached.
    terminator.Launch(extensions::ToUnixTimestamp({2026, 3, 4}));

    setDate({2030, 1, 1});
    wait(0.1f);
    EXPECT_EQ(calls, "");
    server.now = {2026, 3, 4, 0, 1};
    setDate({2020, 1, 1});
    wait(0.1f);
    EXPECT_EQ(calls, "started finished terminated");
}

TEST_F(EventsFrameworkTest, TimesAndAmountsAreWrittenShort) {
    TimerFormatter timer;
    timer.Initialize(107, 1, {"common_ok", "common_done", "main_play", "common_ok"});
    timer.Reset();
    // The four labels stand for days, hours, minutes and seconds. A larger unit comes in only
    // beyond its full size: 1440 minutes are still 24 hours, while 1470 are 1 day and 00 hours,
    // with the 30 minutes left out.
    const std::pair<double, std::string> minutes[] = {{1470, "1OK 00Done"}, {1440, "24Done 00Play"},
                                                      {61, "1Done 01Play"}, {60, "60Play 00OK"},
                                                      {0.5, "0Play 30OK"},  {-1, ""}};
    for (const auto& [left, text] : minutes) EXPECT_EQ(timer.Format(TimeSpan::FromMinutes(left)), text);
    // Both times have 5 whole seconds, so the second call has no new text to give and answers with
    // nothing.
    timer.Format(TimeSpan::FromSeconds(5.2));
    EXPECT_EQ(timer.Format(TimeSpan::FromSeconds(5.1)), std::nullopt);

    // Amounts are cut, not rounded: 1999 gives 1.9, and 1050 gives 1.0, whose zero is left out.
    const std::pair<int, std::string> amounts[] = {{950, "+950"}, {1050, "+1K"}, {1999, "+1.9K"}, {1'250'000, "+1.2M"}};
    for (const auto& [amount, text] : amounts)
        EXPECT_EQ(LocalizationUtils::GetCounterFormatted(amount, "{0}{1}{2}", "K", "M", true), text);
}

TEST_F(EventsFrameworkTest, SoundsThatAreAddedTwiceAreMarkedOnce) {
    const auto& settings = engine::app().assets().get<sound::SoundEngineSettingsScriptable>("daily/sounds");
    const std::string id = settings.SoundsModels().front().Id + "_7";
    const auto isHeard = [&] {
        sound::PlaybackController::StopAllSounds();
        sound::PlaybackController::PlaySound(id);
        step();
        return sound::PlaybackController::GetPlayingSounds(id) == 1;
    };
    CommonEventSoundsControllerSimple sounds;
    sounds.AddSettings(7, settings);
    sounds.AddSettings(7, settings);
    EXPECT_TRUE(isHeard());
    // One removal undoes both additions, so they aren't counted.
    sounds.RemoveSettings(7);
    EXPECT_FALSE(isHeard());
}

TEST_F(EventsFrameworkTest, ASessionThatEndsOnAnotherThreadIsToldOnTheMainOne) {
    std::vector<std::thread::id> heardOn;
    auto listening =
        controller().SessionStateChanged.subscribe([&](auto) { heardOn.push_back(std::this_thread::get_id()); });
    auto& sessions = controller().Managers().AppController->SessionStateChanged();
    // The join comes before the step, so the list isn't touched from two threads at once. Had the
    // listener run directly, the other thread's id would stand in the list.
    std::thread([&] { sessions.raise(platform::NimboSessionState::stopped); }).join();
    step();
    listening.end();
    EXPECT_EQ(heardOn, std::vector{std::this_thread::get_id()});
}

TEST_F(EventsFrameworkTest, HintsStopAtTheMostAndAnUnknownRewardCostsNoOther) {
    using enum EventsRewardType;
    // The unknown type comes first, so the others show that claiming goes on after it. Added in 32
    // bits, the two hint rewards would wrap around to 199, which the limit of 255 wouldn't catch.
    controller().Rewards().ClaimReward({{EventsRewardType(9), 1}, {Coins, 5}, {Hints, 200}, {Hints, ~0u}});
    EXPECT_EQ(gameReports().size(), 1u);
    restart();
    waitForScreen("main_screen");
    EXPECT_EQ(service<game::SaveDataManager>().ConsumableItems.Hints(), 255);
}

}  // namespace
