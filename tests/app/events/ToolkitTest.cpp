// What the event types build their logic on.

#include "FullDisk.h"
#include "engine/platform/Files.h"
#include "modules/events_core/toolkit/CommonEventDataProviderBase.h"
#include "modules/events_core/toolkit/CommonEventFeatureDeeplink.h"
#include "modules/events_core/toolkit/CommonEventOnboardingController.h"
#include "modules/events_core/toolkit/CommonEventsProcessorBase.h"
#include "modules/events_core/toolkit/EventNotificationPlanner.h"
#include "modules/events_core/toolkit/EventTimer.h"
#include "player/GamePlayer.h"

namespace {

using namespace quillora;
using namespace quillora::events;
using core::DateTime;
using Strings = std::vector<std::string>;

// Writes what is done to it into the log of the processor that made it. It holds that log by
// reference, so it must not be used after the processor is gone.
struct Instance : ICommonEventInstance {
    Instance(std::uint32_t id, std::string& log) : id(id), log(log) {}
    std::uint32_t EventId() const override { return id; }
    bool IsLevelsValid() const override { return true; }
    bool IsCanShowBanner() const override { return true; }
    bool IsCanShowFullUi() const override { return true; }
    void Initialize() override { log += fmt::format(" create{}", id); }
    void UpdateConfig(const MasterConfigEvent&) override { log += fmt::format(" update{}", id); }

    std::uint32_t id;
    std::string& log;
};

struct Processor : CommonEventsProcessorBase<Instance> {
    Processor() : CommonEventsProcessorBase(900) {}
    /// Answers what came of it.
    std::string Configure(const std::vector<std::uint32_t>& ids) {
        // Turns each id into a bare config and hands them over in the given order, duplicates
        // included. The exchange empties the log, so an answer holds just what this one call
        // caused.
        std::vector<MasterConfigEvent> configs;
        for (const std::uint32_t id : ids) configs.push_back({.Meta = MasterConfigEventMeta{900, id}});
        SetEvents(configs);
        return std::exchange(log, {});
    }

    std::optional<EventPlayInfo> GetEventInfo(Instance& ev) override { return EventPlayInfo{900, ev.id}; }
    // An empty list of configs leads here, a filled one to the overload below. The two words in
    // the log tell which of them the base class chose.
    void MarkEventsFinishedAsRemoved() override { log += "removeAll"; }
    void MarkEventsFinishedAsRemoved(const std::vector<MasterConfigEvent>&) override { log += "removeOthers"; }
    bool IsConfigValid(const MasterConfigEvent& config) override { return config.Meta->EventId != 13; }
    void WorkWithInvalidConfig(const MasterConfigEvent&) override { log += " invalid"; }
    EventFinish IsEventFinished(const MasterConfigEvent& config) override {
        // The two flags are independent: an id can be in both sets, and the test below relies on
        // that for event 1.
        return {.ByRemove = removed.contains(config.Meta->EventId), .Fully = ended.contains(config.Meta->EventId)};
    }
    void RestoreRemovedEvent(const MasterConfigEvent&) override { log += " restore"; }
    std::unique_ptr<Instance> CreateEventInstance(const MasterConfigEvent& config) override {
        return std::make_unique<Instance>(config.Meta->EventId, log);
    }
    void MoveEventToFullyFinished(Instance& ev) override { ended.insert(ev.id); }

    // They take the place of saved state. The base class adds to ended through
    // MoveEventToFullyFinished, while the test fills removed by hand.
    std::set<std::uint32_t> removed, ended;
    std::string log;
};

TEST(EventsProcessorTest, AnEventThatHasEndedComesBackOnlyWhenItHadBeenRemoved) {
    Processor events;
    // 13 is turned down by IsConfigValid. 0 passes that check and is still logged as invalid, so
    // the base class itself rejects it. The second 1 finds an instance already there and updates
    // it instead of creating another.
    EXPECT_EQ(events.Configure({2, 13, 0, 1, 1}), "removeOthers create2 invalid invalid create1 update1");
    EXPECT_EQ(events.Configure({}), "removeAll");
    // An empty configuration marks events as removed but leaves the instances in place, in the
    // order of their creation.
    EXPECT_EQ(events.GetEventsInfos().front().EventId, 2u);

    events.MoveToFullyFinished(*events.GetEvent(1));
    // Instance answers true to IsLevelsValid whatever its id, so false here means that event 1 is
    // no longer among the instances.
    EXPECT_FALSE(events.IsLevelsValidated(1));
    // Event 1 is in ended and not in removed, so its config creates nothing. Event 2 still has its
    // instance and is only updated.
    EXPECT_EQ(events.Configure({1, 2}), "removeOthers update2");
    events.removed = {1, 2};
    // Being removed outweighs having ended. Both events are restored first; then 1, which has no
    // instance, is created, and 2, which kept its own, is updated.
    EXPECT_EQ(events.Configure({1, 2}), "removeOthers restore create1 restore update2");
}

TEST(EventLinksTest, ALinkOpensTheEventThatItNamesOrTheFirstThatOpens) {
    // The first isn't ready, the second fails to open.
    struct Links : CommonEventFeatureDeeplink<Instance> {
        Links() : CommonEventFeatureDeeplink("cards") { events.Configure({1, 2, 3, 4}); }
        std::vector<Instance*> Events() const override { return events.Events(); }
        bool CanOpen(Instance& ev) const override { return ev.id != 1; }
        bool Open(Instance& ev) override { return ev.id != 2; }
        // The event is null when the link led to none that could be opened, which the report shows
        // as 0.
        void Report(Instance* ev, const std::string&, bool isAccepted) override {
            report += fmt::format("{} {}", ev ? ev->id : 0, isAccepted);
        }

        Processor events;
        std::string report;
    };
    // Without an id the search passes over 1, tries 2 in vain and stops at 3, with a single report
    // at the end. A named event gets no substitute: 2 fails under its own id, and 1, which isn't
    // ready, is reported as no event. A link to another feature isn't reported at all.
    for (const auto& [link, report] : {std::pair<std::string, std::string>("abc://cards", "3 true"),
                                       {"abc://cards?eventid=4", "4 true"},
                                       {"abc://cards?eventid=2", "2 false"},
                                       {"abc://cards?eventid=1", "0 false"},
                                       {"abc://book", ""}}) {
        Links links;
        EXPECT_EQ(links.TryOpenByDeeplink(EventDeeplink(link)), report.ends_with("true")) << link;
        EXPECT_EQ(links.report, report) << link;
    }
}

class EventToolkitTest : public GameTest {
protected:
    EventToolkitTest() { startInMenu(); }
};

TEST_F(EventToolkitTest, OnboardingReportsEachStepOnceAlsoOverARestart) {
    using Steps = CommonEventOnboardingController;
    std::uint32_t saved = 0;
    const auto slide = [](int index) { return [index](Steps& steps) { steps.ChangeTutorialSlide(index); }; };
    const std::function<void(Steps&)> deeds[] = {&Steps::OpenEventScreen,
                                                 &Steps::BannerClick,
                                                 &Steps::OpenEventScreen,
                                                 &Steps::OpenTutorial,
                                                 slide(0),
                                                 slide(1),
                                                 slide(0),
                                                 &Steps::LevelStarted,
                                                 slide(2),
                                                 &Steps::OpenEventScreen,
                                                 &Steps::LevelFinished,
                                                 &Steps::OpenEventScreen,
                                                 &Steps::LevelFinished,
                                                 &Steps::BannerClick};
    // A new controller for every deed acts as a restart: nothing but the saved number passes from
    // one to the next. Repeated deeds must therefore be recognised from that number alone.
    for (const auto& deed : deeds) {
        Steps steps({"sample", 7, "probe", "1"}, saved, [&](std::uint32_t value) { saved = value; });
        deed(steps);
    }
    // Fourteen deeds give eight reports. Repeated screens, clicks, slides and finished levels add
    // nothing, and no step comes after a higher one.
    EXPECT_EQ(reported("lo_onboarding", "step"), (Strings{"1", "2", "3", "3.1", "3.2", "4", "5", "6"}));
    // One number holds two: 6 in the lower 16 bits, like the last step reported, and 2 in the
    // upper ones, like the last slide step, 3.2.
    EXPECT_EQ(saved, 2 * 65536u + 6);
}

TEST_F(EventToolkitTest, NoSaveSpoilsTheOnlyCopyOfARecord) {
    // A word in small letters.
    struct Word : CommonEventDataProviderBase<std::string> {
        // Reads at once, so every new Word shows what a fresh start would find on the disk.
        explicit Word(const CommonEventBinaryFilesProvider& files) : CommonEventDataProviderBase(files) {
            Initialize("Word", "word");
            Read();
        }
        void CreateNewData() override { Data() = "new"; }
        std::optional<std::string> TryDeserialize(const Bytes& bytes, std::string& error) override {
            // The first letter decides whether a record can be read. Serialize has no such check,
            // so the test can write a record that later fails to load.
            if (std::islower(static_cast<char>(bytes.front())))
                return std::string(reinterpret_cast<const char*>(bytes.data()), bytes.size());
            error = "capitals";
            return std::nullopt;
        }
        Bytes Serialize(const std::string& data) override {
            const auto bytes = std::as_bytes(std::span(data));
            return {bytes.begin(), bytes.end()};
        }
    };
    CommonEventBinaryFilesProvider files;
    files.Initialize("probe");
    // Loads the present record before replacing it, as the game would, so a save after an
    // unreadable record also goes through the failed read.
    const auto save = [&](const char* text) {
        Word word(files);
        word.Data() = text;
        word.Save();
    };
    EXPECT_EQ(Word(files).Data(), "new");
    save("first");
    // An empty record must not replace a good one: the word read after the full disk is still the
    // first.
    save("");
    {
        // The block limits the full disk to this one save; the reads and saves after it find room
        // again.
        const FullDisk full;
        save("second");
    }
    EXPECT_EQ(Word(files).Data(), "first");

    // This save succeeds, but the next read is refused, so the data starts anew while the old
    // bytes are set aside.
    save("UNREADABLE");
    EXPECT_EQ(Word(files).Data(), "new");
    save("third");
    EXPECT_EQ(Word(files).Data(), "third");
    // The ten letters of UNREADABLE are still there after a later save has written a good record.
    EXPECT_EQ(engine::readFile(files.Syncable().Directory() / "word.damaged")->size(), 10u);
    EXPECT_EQ(reported("game_handled_exception", "message").back(), "deserialize error: capitals");
}

TEST_F(EventToolkitTest, ADayHasOneNotificationAndTheStartComesInWakingHours) {
    // The number ranks the reminders, and the lower one takes the day: on 3 March a last (1)
    // displaces a second (2) in the plan below.
    const EventReminder start{0, "start"}, last{1, "last"}, second{2, "second"};
    const core::TimeSpan evening = core::TimeSpan::FromHours(18);
    // Sets the clock before planning, since reminders whose time has passed are left out. The key
    // is returned as the text, so no translations are needed.
    const auto plan = [&](DateTime now, const std::vector<EventNotificationPlanner::Event>& events) {
        setDate(now);
        EventNotificationPlanner planner(900, [](const std::string& key, std::uint32_t) { return key; });
        for (const auto& ev : events) {
            planner.PlanStart(ev, start);
            planner.Plan(ev, second, ev.Start.Date().AddDays(1) + evening);
            planner.Plan(ev, last, planner.LastBefore(ev.Finish, evening));
        }
        std::string all;
        for (const EventNotificationData& each : planner.Notifications())
            all += fmt::format("{}{} {};", each.NotificationId, each.EventId,
                               extensions::FromUnixTimestamp(each.TimeUnixSec).Format("dd HH:mm"));
        return all;
    };
    const EventNotificationPlanner::Event week{1, {2026, 3, 2}, {2026, 3, 9, 12}}, twin{2, week.Start, week.Finish},
        brief{3, week.Start, {2026, 3, 3, 20}};
    // At 06:40 the start is put off to 08:30. The twin asks for the same three days and gets none
    // of them, because the event planned first keeps a day when the reminders are equal. The
    // finish on the 9th at noon is before that day's evening, so the last reminder moves to the
    // 8th.
    EXPECT_EQ(plan({2026, 3, 2, 6, 40}, {week, twin}), "start1 02 08:30;second1 03 18:00;last1 08 18:00;");
    // In waking hours the start follows an hour after now, 11:17:30, shown without its seconds.
    // The brief event's last evening is 3 March, where it takes the place of the second reminder
    // of the week.
    EXPECT_EQ(plan({2026, 3, 2, 10, 17, 30}, {week, brief}), "start1 02 11:17;last1 08 18:00;last3 03 18:00;");
    // An hour after 20:30 is too late in the evening, and the start is dropped rather than moved
    // to the next morning.
    EXPECT_EQ(plan({2026, 3, 2, 20, 30}, {brief}), "last3 03 18:00;");
    EXPECT_EQ(plan({2026, 3, 3, 19}, {week}), "last1 08 18:00;");
}

TEST_F(EventToolkitTest, ATimerWaitsForItsLastMomentOnlyAndEndsWithItsOwner) {
    std::string calls;
    EventTimer timer;
    timer.Start(date().AddSeconds(1), [&] { calls += "replaced"; });
    // This second start discards the first callback. Its moment has already passed, so it is due
    // at once, and it starts the same timer from inside its own callback, which must not be lost
    // when the running one ends.
    timer.Start(date().AddSeconds(-1), [&] { timer.Start(date().AddSeconds(1), [&] { calls += "again"; }); });
    EXPECT_TRUE(timer.IsRunning());
    // The unnamed timer is destroyed at the end of this statement, a second before its moment, and
    // its callback must never run.
    EventTimer().Start(date().AddSeconds(1), [&] { calls += "destroyed"; });
    wait(1.5f);
    EXPECT_EQ(calls, "again");
    EXPECT_FALSE(timer.IsRunning());
}

}  // namespace
