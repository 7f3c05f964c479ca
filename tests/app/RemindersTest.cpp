#include "LiveEvents.h"
#include "app/notifications/ModuleNotificationProviders.h"
#include "core/extensions/Dates.h"
#include "platform/standin/StandIn.h"
#include "player/GamePlayer.h"

namespace quillora::app {
namespace {

using core::DateTime;
using Texts = std::vector<std::string>;

class RemindersTest : public GameTest {
protected:
    // The daily challenge's reminders would push the game's own aside.
    RemindersTest() { setInAsset("locales/en_us.json", "DcSettings", engine::Value::object()); }

    /// One field of each notification that waits on the device.
    static Texts Waiting(const char* field) {
        Texts values;
        // The empty array is the default, so a device on which nothing was remembered gives no
        // texts instead of an error.
        const auto waiting = platform::standin::Remembered("notifications", engine::Value::array());
        for (const auto& each : waiting.items()) values.push_back(each.at(field).asString());
        return values;
    }
    // Reads after leave() and before comeBack(), and hands out a copy, since nothing waits any
    // more once the player is back. Each call is one whole absence and so also moves the texts on
    // to their next wording.
    Texts WhileAway(const char* field) {
        leave();
        const Texts values = Waiting(field);
        comeBack();
        return values;
    }
    // 2 March 2026 is a Monday. The time is UTC, so a test that shifts the device's zone has to
    // add the offset to get the local hour.
    static DateTime Monday(int hour, int minute, int second = 0) {
        return {2026, 3, 2, hour, minute, second, core::DateTimeKind::Utc};
    }
};

TEST_F(RemindersTest, WaitOnlyWhileThePlayerIsAwayAndChangeTheirWords) {
    startInMenu();
    EXPECT_EQ(Journal::Calls("NotificationCenter.RegisterChannel").size(), 1u);
    const Texts first = WhileAway("title");
    EXPECT_EQ(first, (Texts{"Your move", "Your opponent is getting bored", "The table is still set"}));
    EXPECT_EQ(Journal::Calls("NotificationCenter.Send").size(), 3u);
    EXPECT_EQ(Waiting("title"), Texts());

    // Closing the game is leaving it, and starting it is coming back.
    quit();
    startInMenu();
    // The first absence made calls 0 to 2, so call 3 is the first one sent on quitting. It is read
    // from the Journal because the new start has already emptied the waiting list.
    EXPECT_EQ(Journal::Calls("NotificationCenter.Send").at(3).items().at(0).at("title").asString(),
              "Five quiet minutes");
    EXPECT_EQ(Waiting("title"), Texts());
    EXPECT_EQ(WhileAway("title").at(0), "A handful of letters");
    // The wordings go round in threes: "Your move", "Five quiet minutes", "A handful of letters",
    // and the fourth absence begins again with the first.
    EXPECT_EQ(WhileAway("title").at(0), first.at(0));
}

TEST_F(RemindersTest, LeaveTheNightAloneByTheDevicesOwnClock) {
    // The two entries made with this differ only in SkipIfSilentTime; both are due one day after
    // leaving.
    const auto tomorrow = [](bool skipsNights) {
        return engine::Value::object({{"AfterDays", 1},
                                      {"SkipIfSilentTime", skipsNights},
                                      {"ContentList", engine::Value::parse(R"([{ "Id": "reminder_week" }])")}});
    };
    setInAsset("contexts/reminders.json", "LocalNotifications",
               engine::Value::array({tomorrow(false), tomorrow(true)}));
    startInMenu();
    // With two hours added, leaving at 21:30 UTC is 23:30 on the device. The expected 16:58 UTC is
    // 18:58 there on the next day, and just one notification waits although two entries are
    // configured.
    engine::app().clock().setZoneOffsetSeconds(2 * 3600);
    setDate(Monday(21, 30));
    WhileAway("title");
    EXPECT_EQ(WhileAway("fire_time"), Texts{"2026-03-03T16:58:00Z"});
}

TEST_F(RemindersTest, ComeBesideThoseOfTheDailyPuzzle) {
    setInAsset("locales/en_us.json", "DcSettings", engine::Value::object({{"IsEnabled", true}}));
    startInMenu();
    for (const int hour : {9, 14, 21})
        for (const int minutesOfPlay : {3, 15}) {
            // The date jumps while the player is away and then moves on by 3 or 15 minutes in
            // play, so each hour is tried shortly after it and a quarter past it. All six cases
            // expect the same ten: seven of the puzzle and three of the game.
            leave();
            setDate(Monday(hour, 0));
            comeBack();
            setDate(Monday(hour, minutesOfPlay));
            const Texts titles = WhileAway("title");
            EXPECT_EQ(std::ranges::count(titles, "Today’s puzzle is ready"), 7) << hour;
            EXPECT_EQ(titles.size(), 7u + 3u) << hour;
        }
}

TEST_F(RemindersTest, NoneWithoutThePlayersPermission) {
    // Set before the start, because the channel is registered during it; without permission even
    // that call is left out.
    setFact("notifications_allowed", false);
    startInMenu();
    EXPECT_EQ(WhileAway("title"), Texts());
    EXPECT_TRUE(Journal::Calls("NotificationCenter.RegisterChannel").empty());
}

TEST_F(RemindersTest, OfThoseWithinTenMinutesTheMostImportantStays) {
    struct Daily : engine::Tracked, IDailyChallenge {
        bool IsFeatureShown() const override { return true; }
    } daily;
    constexpr std::uint32_t Ordinary = 1, Postcard = 107;
    const auto event = [](const char* title, DateTime time, std::uint32_t type) {
        return EventNotificationData{title, title, "", extensions::ToUnixTimestamp(time), type};
    };
    startInMenu();
    engine::app().clock().setZoneOffsetSeconds(-3600);
    LiveEvents events;
    // Traced through: "past" is over. "b" is 6 minutes after "a" and goes; "c" is 12 minutes after
    // "a" but only 6 after "b", and goes too. "d" and "e" are exactly 10 minutes apart, so both
    // stay. "f" and "g" are 9:59 apart, and "g" wins by its type although it is later.
    events.notifications = {event("past", Monday(11, 0), Postcard), event("a", Monday(13, 0), Ordinary),
                            event("b", Monday(13, 6), Ordinary),    event("c", Monday(13, 12), Ordinary),
                            event("d", Monday(14, 0), Ordinary),    event("e", Monday(14, 10), Ordinary),
                            event("f", Monday(15, 0), Ordinary),    event("g", Monday(15, 9, 59), Postcard),
                            event("h", Monday(16, 5), Ordinary)};
    DailyChallengeNotificationProvider challenge;
    challenge.Initialize(service<shell::LocalNotificationScheduler>(), &daily, [&] {
        std::vector<shell::NotificationData> list(2);
        // Local times at an offset of minus one hour: 15:00 is 16:00 UTC, five minutes before "h",
        // which wins; 19:00 is 20:00 UTC and has no neighbour.
        list[0].Title = "with h", list[0].TimeToShow = Monday(15, 0).As(core::DateTimeKind::Local);
        list[1].Title = "daily", list[1].TimeToShow = Monday(19, 0).As(core::DateTimeKind::Local);
        challenge.AddNotifications(list);
    });

    Texts titles = WhileAway("title");
    titles.resize(titles.size() - 3);  // the game's own
    EXPECT_EQ(titles, (Texts{"a", "d", "e", "g", "h", "daily"}));
    // With the events hidden, "h" no longer stands beside "with h", which now comes first.
    events.isVisible = false;
    EXPECT_EQ(WhileAway("title").at(0), "with h");
}

}  // namespace
}  // namespace quillora::app
