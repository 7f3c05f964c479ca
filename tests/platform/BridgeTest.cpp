#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "platform/analytics/AnalyticsEvents.h"
#include "platform/native/AndroidInvoker.h"
#include "platform/native/NimboDispatcher.h"
#include "platform/standin/Journal.h"
#include "platform/standin/StandIn.h"
#include "platform/utils/NimboUtils.h"

namespace {

using namespace quillora::platform;
using standin::Journal;

class BridgeTest : public testing::Test {
protected:
    engine::Application _app;
};

TEST_F(BridgeTest, CallsReachTheNativeClassOrSayWhyNot) {
    EXPECT_EQ(AndroidInvoker::GetModuleVersion(AndroidModule::GameboxPlugin), "1.0");
    EXPECT_EQ(Journal::Calls("GameboxPlugin.GetModuleVersion").size(), 1u);
    // The two failures differ in type. This module ends in std::out_of_range, while a module that
    // is found but lacks the method ends in NativeException.
    EXPECT_THROW(AndroidInvoker::CallStatic(AndroidModule::GameboxUtils, "Any", "_"), std::out_of_range);
    EXPECT_THROW(AndroidInvoker::CallStatic(AndroidModule::Rate, "NoSuchMethod", "_"), quillora::core::NativeException);
}

// Joins message and data, so "VAny" with "1" is recorded as "VAny1". Deriving from engine::Tracked
// matters for the listener that is destroyed without being unregistered.
struct Listener : engine::Tracked {
    std::vector<std::string> heard;
    std::function<void()> meanwhile;
    void Hear(const std::string& message, const std::string& data) {
        heard.push_back(message + data);
        // The exchange empties meanwhile before running it, so the action happens once even when
        // it throws. The message has been recorded by then, so a throwing listener still counts as
        // having heard it.
        if (meanwhile) std::exchange(meanwhile, nullptr)();
    }
};

TEST_F(BridgeTest, EveryListenerHearsEveryMessageInALaterFrame) {
    Listener first, late;
    auto gone = std::make_unique<Listener>();
    NimboDispatcher::RegisterListener(&first, &Listener::Hear);
    // Registering the same pair again must not double delivery: first is expected to hear "VAny1"
    // a single time.
    NimboDispatcher::RegisterListener(&first, &Listener::Hear);
    NimboDispatcher::RegisterListener(gone.get(), &Listener::Hear);
    // Registers late in the middle of a delivery. Its record must then equal that of first, so a
    // listener added this way still gets the message being delivered.
    first.meanwhile = [&] { NimboDispatcher::RegisterListener(&late, &Listener::Hear); };
    // Destroyed while still registered; the step below must pass over it.
    gone.reset();

    standin::SendMessage("VAny", "1");
    // Sending just queues the message; the step delivers it.
    EXPECT_TRUE(first.heard.empty());
    _app.step();
    EXPECT_EQ(first.heard, std::vector<std::string>{"VAny1"});
    EXPECT_EQ(late.heard, first.heard);

    // The failure strikes on "VAny2", after first has recorded it. Late misses that message, but
    // "VAny3", queued behind it in the same frame, must still reach both.
    first.meanwhile = [] { throw std::runtime_error("a listener fails"); };
    standin::SendMessage("VAny", "2");
    standin::SendMessage("VAny", "3");
    _app.step();
    EXPECT_EQ(first.heard, (std::vector<std::string>{"VAny1", "VAny2", "VAny3"}));
    EXPECT_EQ(late.heard, (std::vector<std::string>{"VAny1", "VAny3"}));
    // One call undoes both registrations, since "VAny4" leaves the count at 3.
    NimboDispatcher::UnregisterListener(&first, &Listener::Hear);
    standin::SendMessage("VAny", "4");
    _app.step();
    EXPECT_EQ(first.heard.size(), 3u);
}

/// Every event so far, one a line.
std::string Sent() {
    std::string sent;
    // The first argument is the event's name and the second its parameters, so a "plain" event
    // without parameters reads "plain{}".
    for (const auto& event : Journal::Calls("AnalyticsPlugin.AnalyticsSendEvent"))
        sent += event.items()[0].asString() + event.items()[1].text() + "\n";
    return sent;
}

TEST_F(BridgeTest, EventsAreFlatJson) {
    using quillora::core::DateTime;
    QuilloraAnalytics::Create("plain").Send(false, "Test");
    // An enumerator can name the event, here "Dark". An empty optional is sent as "", while 9,
    // which has no enumerator, is sent as "9". AddParamIfNotNull leaves out the missing text but
    // keeps the empty one. The 3 fails the test for more than 10, so "big" is left out, and
    // AddJson without text gives {}.
    QuilloraAnalytics::Create(StatusBarStyle::Dark)
        .AddParam("count", 5)
        .AddParam("name", "a\"b\\c\td")
        .AddParam("letter", u'Ä')
        .AddParam("flag", true)
        .AddParam("half", 0.5f)
        .AddParam("none", std::optional<int>())
        .AddParam("some", std::optional<int>(7))
        .AddParam("when", DateTime(2026, 1, 2, 3, 4, 5))
        .AddParam("state", RateDialogState::rated)
        .AddParam("odd", static_cast<RateDialogState>(9))
        .AddParamIfNotNull("absent", {})
        .AddParamIfNotNull("empty", "")
        .AddOptionalParam(
            "big", [](int value) { return value > 10; }, 3)
        .AddJson("more", R"({"a":1})")
        .AddJson("less", {})
        .Send(false, "Test");
    QuilloraAnalytics::SendEvent("map", {{"a", 1}, {"b", "x"}}, "Test");
    QuilloraAnalytics::SendEvent("map", {}, "Test");
    // Keys must come in the order they were added. The date is written month first, so 2 January
    // 2026 becomes 01/02/2026, and the letter Ä arrives as UTF-8 rather than as an escape.
    EXPECT_EQ(Sent(),
              "plain{}\n"
              "Dark{\"count\":5,\"name\":\"a\\\"b\\\\c\\td\",\"letter\":\"Ä\",\"flag\":true,\"half\":0.5,\"none\":\"\","
              "\"some\":7,"
              "\"when\":\"01/02/2026 "
              "03:04:05\",\"state\":\"rated\",\"odd\":\"9\",\"empty\":\"\",\"more\":{\"a\":1},\"less\":{}}\n"
              "map{\"a\":1,\"b\":\"x\"}\nmap{}\n");
}

TEST_F(BridgeTest, HandledFailuresAreEventsAndMissingNamesAreReported) {
    QuilloraAnalytics::WrappersException("[config]", HandledExceptionReason::parse_error, "key");
    // The quote is dropped from the object, so a"b arrives as ab, and the empty fifth argument
    // adds no key.
    AnalyticsEvents::SendModuleHandledException("module", "source", GameHandledReason::no_file, "a\"b", {}, "1.2");
    // Two mistakes in one chain give two reports: the missing key when it is added, the empty name
    // when the event is sent. The event itself, with "a" and "c", doesn't go out.
    QuilloraAnalytics::Create("").AddParam("a", 1).AddParam({}, 2).AddParam("c", 3).Send(false, "Settings");
    const std::string failure = "game_handled_exception{\"module\":";
    const std::string analytic =
        failure + "\"wrapper\",\"source\":\"analytic\",\"reason\":\"invalid_value\",\"message\":";
    EXPECT_EQ(Sent(),
              failure +
                  "\"wrapper\",\"source\":\"[config]\",\"reason\":\"parse_error\",\"object\":\"key\",\"version\":\"2."
                  "11.1\"}\n" +
                  failure +
                  "\"module\",\"source\":\"source\",\"reason\":\"no_file\",\"version\":\"1.2\",\"object\":\"ab\"}\n" +
                  analytic + "\"key is null, caller: AddParam\",\"version\":\"2.11.1\"}\n" + analytic +
                  "\"event_id is empty, caller: Settings/SendEvent\",\"version\":\"2.11.1\"}\n");
}

TEST_F(BridgeTest, ManyEventsMayBeOpenAtOnceAndTheJournalKeepsEach) {
    // These point to builders owned elsewhere. Nine are held before the first is sent, so Create
    // may not hand out one that is still open, or the numbers would overwrite each other.
    std::vector<QuilloraAnalytics*> open;
    for (int i = 0; i < 9; ++i) open.push_back(&QuilloraAnalytics::Create("open").AddParam("number", i));
    for (auto* event : open) event->Send(false, "Test");
    const auto events = Journal::Events("open");
    ASSERT_EQ(events.size(), 9u);
    for (int i = 0; i < 9; ++i) EXPECT_EQ(events[i].at("number").asInteger(), i);
}

TEST_F(BridgeTest, DeviceUtilitiesAskThePluginsAndPassTheirAnswersOn) {
    NimboUtils utils;
    std::vector<std::string> heard;
    utils.RateDialogStateChanged().subscribe(
        [&](RateDialogState state) { heard.emplace_back(engine::enumName(state)); });
    utils.RequestForNotificationsResult().subscribe(
        [&](bool allowed) { heard.emplace_back(allowed ? "allowed" : "refused"); });
    utils.Initialize();
    // The second call has to do nothing: RateInit is expected once.
    utils.Initialize();
    EXPECT_TRUE(utils.IsInitialized());
    EXPECT_EQ(Journal::Calls("RateDialogPlugin.RateInit").size(), 1u);

    utils.SetStatusBar(StatusBarStyle::Dark);
    utils.SetStatusBar(StatusBarStyle::Default);
    utils.ShowStatusBar();
    EXPECT_TRUE(utils.IsStatusBarShowLastInvoke());
    EXPECT_EQ(Journal::Calls("NimboUtils.SetStatusBarStyle").size(), 2u);
    // The screen's name is sent in lower case, and the flag isn't among the arguments recorded
    // here.
    utils.SetActiveScreenToModule("MainMenu", true);
    EXPECT_EQ(Journal::Calls("AdsPlugin.SetAppScreen").front().text(), "[\"mainmenu\"]");

    ASSERT_EQ(utils.GetDevicePreferredLanguages().size(), 1u);
    EXPECT_EQ(utils.GetDevicePreferredLanguages().front().ToString(), "en_US");
    // The older form keeps a separator at the end even when no third part follows it.
    EXPECT_EQ(NimboUtilsObsoleteExtensions::GetLocalizationCode(utils), "en_US_");
    EXPECT_GT(utils.GetAvailableDiskMemoryBytes(), 0);

    utils.RequestPermissionForNotifications();
    // Shares its message with the answer about notifications, so the permission's name has to be
    // checked. Without that, "allowed" would be heard twice.
    standin::SendMessage("VPermissionRequestResult", R"({"permission":"android.permission.CAMERA","result":true})");
    // Of these three messages just the first is passed on; the other spelling and the text that
    // isn't JSON add nothing.
    standin::SendMessage("VRDialogStateChanged", R"({"state":"closed"})");
    standin::SendMessage("VRDialogStateChanged", R"({"state":"Closed"})");
    standin::SendMessage("VRDialogStateChanged", "no JSON");
    _app.step();
    EXPECT_EQ(heard, (std::vector<std::string>{"allowed", "closed"}));
}

}  // namespace
