/*
 * Runs the controller, the configuration, the test groups and the device utilities through whole
 * starts, with the device's behaviour set by small JSON files. The usual pattern is to write
 * files, subscribe, call Start and then step time while collecting what is heard. Several tests
 * count the journal's failure events as well, since bad input should be reported rather than stop
 * the program. Waiting times are checked from both sides, or with room for one step of a tenth of
 * a second.
 */
#include "platform/Services.h"

#include "engine/platform/Device.h"
#include "platform/app/InAppUpdate.h"
#include "platform/utils/NimboStaticUtils.h"
#include "platform/utils/NimboUtils.h"

namespace {

TEST_F(ServicesTest, AConfigurationOfThisVersionIsReadyAtOnce) {
    Start();
    EXPECT_FALSE(_controller->IsInitialized());
    // Asking before the configuration has arrived is an error, not a reason to return the default.
    EXPECT_THROW(_config->GetConfigValue("any", 1), NimboInitializationException);
    EXPECT_LE(TimeUntilReady(*_config), 0.1f);
    EXPECT_LE(TimeUntilReady(*_groups), 0.1f);
}

TEST_F(ServicesTest, AConfigurationOfAnotherVersionIsReadyAfterThreeSeconds) {
    WriteDeviceFile("remote_config.jsonc", R"({"config_app_version":"0.0.1","key":1})");
    Start();
    // Game time stands still, yet the wait must end after three seconds, so it can't depend on the
    // time scale.
    _app.clock().setTimeScale(0);
    EXPECT_NEAR(TimeUntilReady(*_config), 3.f, 0.11f);
    // After the wait the configuration of the other version is used, not thrown away.
    EXPECT_EQ(_config->GetConfigValue("key", 0), 1);
}

TEST_F(ServicesTest, WithoutANetworkEverythingBecomesReadyWithItsDefaults) {
    _app.device().setReachability(engine::Reachability::None);
    Start();
    EXPECT_NEAR(TimeUntilReady(*_config), 3.f, 0.11f);
    // Measured after the three seconds above, so the groups became ready during that time or right
    // after it.
    EXPECT_LE(TimeUntilReady(*_groups), 0.1f);
    EXPECT_EQ(_config->GetConfigValue("key", 7), 7);
    EXPECT_TRUE(_groups->ActualGroups().empty());
    // Once the network is back, the configuration has to arrive without another start.
    _app.device().setReachability(engine::Reachability::LocalNetwork);
    _app.stepFor(2);
    EXPECT_EQ(_config->GetConfigValue("config_app_version", ""), _app.settings().version);
}

TEST_F(ServicesTest, ADamagedMemoryOfTheDeviceStopsNoStart) {
    // A value of the wrong type, a list in place of an object and a text that is cut short: for
    // all three the default 7 is returned.
    for (const char* damaged : {R"({"count": "many"})", "[1]", R"({"count": 3)"}) {
        std::ofstream(_app.settings().data / "native.json") << damaged;
        EXPECT_EQ(standin::Remembered("count", 7), 7) << damaged;
    }
    std::ofstream(_app.settings().data / "native.json") << "{";
    Start();
    // TimeUntilReady gives -1 after ten seconds, so this asks for ready at all, not for quick.
    EXPECT_GE(TimeUntilReady(*_groups), 0);
}

TEST_F(ServicesTest, OnlyThePlayerCanReadWhatNamesThem) {
    Start();
    // Makes sure that native.json has been written before its rights are read.
    standin::Remember("count", 1);
    for (const char* file : {"native.json", "native.jsonl"}) {
        const auto rights = std::filesystem::status(_app.settings().data / file).permissions();
        // 0600 lets the owner read and write, and gives the group and others nothing.
        EXPECT_EQ(rights, std::filesystem::perms(0600)) << file;
    }
}

struct Offer {
    int price = 0;
    std::string name;
    // Lets the configuration fill an Offer from an object by field name; the price arrives as the
    // text "3" and becomes 3.
    REFLECT(Offer, (), price, name)
};

TEST_F(ServicesTest, ConfigurationValuesAreReadAsTheirReadersWantThem) {
    int updates = 0;
    _config->ConfigUpdated().subscribe([&] { ++updates; });
    WriteDeviceFile(
        "remote_config.jsonc",
        R"({"text":"five","digit":"5","flag":1,"offer":{"price":"3","name":"x"},"none":null,"real":5.0,"yes":true})");
    Start();
    _app.stepFor(0.5f);
    EXPECT_EQ(updates, 1);
    // Values are converted to the type of the default: "5" becomes 5, 1 becomes true or "1", 5.0
    // becomes 5 and true becomes 1.
    EXPECT_EQ(_config->GetConfigValue("digit", 0), 5);
    EXPECT_EQ(_config->GetConfigValue("flag", false), true);
    EXPECT_EQ(_config->GetConfigValue("flag", ""), "1");
    EXPECT_EQ(_config->GetConfigValue("offer", Offer()).price, 3);
    EXPECT_EQ(_config->GetConfigValue("real", 0), 5);
    EXPECT_EQ(_config->GetConfigValue("yes", 0), 1);
    EXPECT_EQ(_config->GetConfigValue("none", 4), 4);
    // Names are compared with their case, so "Digit" is missing although "digit" exists.
    EXPECT_EQ(_config->GetConfigValue("Digit", 4), 4);
    // A null or a missing key gives the default quietly. A value that can't be converted, like
    // "five" as a number, also gives the default but is reported under its key.
    EXPECT_TRUE(Journal::Events("game_handled_exception").empty());
    EXPECT_EQ(_config->GetConfigValue("text", 4), 4);
    EXPECT_EQ(Journal::Events("game_handled_exception").at(0).at("object").asString(), "text");

    // The file changes while the program runs and is noticed without a restart. The new
    // configuration replaces the old one instead of being merged into it, so "text" is gone.
    WriteDeviceFile("remote_config.jsonc", R"({"digit":6})");
    _app.stepFor(1.5f);
    EXPECT_EQ(updates, 2);
    EXPECT_EQ(_config->GetConfigValue("digit", 0), 6);
    EXPECT_EQ(_config->GetConfigValue("text", "gone"), "gone");

    // Each of the three leaves the configuration empty and adds one report. With the one for
    // "text" that makes four.
    for (const char* nonsense : {R"({"config":""})", R"({"config":"[1]"})", "no JSON"})
        standin::SendMessage("VConfigReceived", nonsense);
    _app.step();
    EXPECT_EQ(_config->GetConfigValue("digit", 0), 0);
    EXPECT_EQ(_config->GetParamDictionaryJson(), "");
    EXPECT_EQ(Journal::Events("game_handled_exception").size(), 4u);
}

// The enum's own name is the name of the test, and its enumerators are the groups.
enum class t1 { a, b };
ENUM_NAMES(t1, a, b)

TEST_F(ServicesTest, GroupsAreMergedAndOnlyChangesAreTold) {
    std::vector<std::string> heard;
    _groups->GroupUpdated().subscribe(
        [&](const std::string& test, const std::string& group) { heard.push_back(test + "=" + group); });
    _groups->ActualGroupsUpdated().subscribe(
        [&](const std::vector<std::string>& groups) { heard.push_back(fmt::format("{}", fmt::join(groups, ","))); });
    WriteDeviceFile("ab_groups.jsonc", R"({"t1":"a","t2":""})");
    Start();
    EXPECT_THROW(_groups->GetGroup("t1"), NimboInitializationException);
    _app.stepFor(0.5f);
    // Says the same as the file, with null counting as the empty group, so nothing is told.
    standin::SendMessage("VABTestUpdated", R"({"t1":"a","t2":null})");
    standin::SendMessage("VABTestUpdated", R"({"t1":"b","t3":"c"})");
    standin::SendMessage("VABTestUpdated", "no JSON");
    _app.step();
    // Each change is told by itself, then the list of groups once per update. The empty group of
    // t2 is left out of that list, so the second reads "b,c".
    EXPECT_EQ(heard, (std::vector<std::string>{"t1=a", "t2=", "a", "t1=b", "t3=c", "b,c"}));
    // The second message doesn't mention t2, which stays known, so three remain.
    EXPECT_EQ(_groups->TestsAndGroups().size(), 3u);
    EXPECT_EQ(_groups->INimboAbController::GetGroup<t1>(), t1::b);
}

TEST_F(ServicesTest, TheControllerTellsOfTheApplicationsLifeAndItsSessions) {
    std::vector<std::string> heard;
    _controller->ConsentShown().subscribe([&] { heard.emplace_back("shown"); });
    _controller->ConsentAccepted().subscribe(
        [&](bool accepted) { heard.emplace_back(accepted ? "accepted" : "refused"); });
    _controller->AppStateChanged().subscribe([&](NimboAppState state) { heard.emplace_back(engine::enumName(state)); });
    _controller->SessionStateChanged().subscribe(
        [&](NimboSessionState state) { heard.emplace_back(engine::enumName(state)); });
    // Takes what was heard and empties the list, so each check covers just the time since the one
    // before.
    const auto expect = [&](std::vector<std::string> expected) { EXPECT_EQ(std::exchange(heard, {}), expected); };
    Start();
    expect({"shown"});
    _app.stepFor(0.1f);
    expect({"accepted", "foreground", "started"});
    EXPECT_EQ(_controller->SessionNumber(), 1);

    _app.setPaused(true);
    // Five seconds away is short enough for the session to go on: "merged" is heard on return.
    // Forty seconds below end it, and the session number becomes 2.
    _app.stepFor(5);
    expect({"background", "may_stop"});
    _app.setPaused(false);
    _app.stepFor(0.1f);
    expect({"foreground", "merged"});
    _app.setPaused(true);
    _app.stepFor(40);
    _app.setPaused(false);
    _app.stepFor(0.1f);
    expect({"background", "may_stop", "stopped", "foreground", "started"});
    EXPECT_EQ(_controller->SessionNumber(), 2);
    // The state is spelled with a capital here, and nothing may be told.
    standin::SendMessage("VLApplicationStateChanged", R"({"state":"Background"})");
    _app.step();
    expect({});
}

TEST_F(ServicesTest, TheFirstStartWaitsForThePlayersAnswer) {
    // With "ask" the dialog stays open until a button is pressed, so five seconds of waiting
    // change nothing.
    WriteDeviceFile("facts.jsonc", R"({"consent":"ask"})");
    std::vector<bool> answers;
    _controller->ConsentAccepted().subscribe([&](bool accepted) { answers.push_back(accepted); });
    Start();
    _app.stepFor(5);
    EXPECT_FALSE(_controller->IsInitialized());
    Tap("Refuse");
    _app.step();
    // A refusal is an answer too: the controller becomes ready, just without consent.
    EXPECT_TRUE(_controller->IsInitialized());
    EXPECT_FALSE(_controller->IsConsentAccepted());
    _controller->ShowPrivacyRights();
    _app.step();
    Tap("Change my answer");
    _app.step();
    Tap("Accept");
    _app.step();
    EXPECT_EQ(answers, (std::vector<bool>{false, true}));
}

TEST_F(ServicesTest, ARatingDialogEndsClosed) {
    const auto utils = std::make_shared<NimboUtils>();
    std::vector<std::string> heard;
    utils->RateDialogStateChanged().subscribe(
        [&](RateDialogState state) { heard.emplace_back(engine::enumName(state)); });
    // Bound before Start, so that it is initialised together with the other services.
    _context.Bind(utils);
    Start();
    // The delay is in milliseconds: nothing is heard after 1.4 seconds, and the dialog is up by
    // 1.6.
    EXPECT_TRUE(utils->ShowRateDialog(1500));
    _app.stepFor(1.4f);
    EXPECT_TRUE(heard.empty());
    _app.stepFor(0.2f);
    Tap("Not now");
    _app.step();
    // Closing follows the player's answer as a state of its own, so a listener can wait for
    // "closed" whatever the answer was.
    EXPECT_EQ(heard, (std::vector<std::string>{"shown", "canceled", "closed"}));
}

TEST_F(ServicesTest, TheDeviceTellsWhatItsFilesSay) {
    WriteDeviceFile("facts.jsonc", R"({"dark_mode":true,"deeplink":"game://daily","launch_parameters":{"from":"icon"},
                                       "languages":["zh_CN_Hans","en_US"],"region":"US_CA"})");
    EXPECT_TRUE(NimboStaticUtils::IsDarkMode());
    EXPECT_FALSE(NimboStaticUtils::IsDebugBuild());
    EXPECT_FLOAT_EQ(NimboStaticUtils::GetDeviceScale(), 2.625f);
    EXPECT_EQ(NimboStaticUtils::GetLaunchParametersDictionary().at("from").asString(), "icon");
    EXPECT_EQ(NimboStaticUtils::GetDeeplink(), "game://daily");
    // The file still names the link, but once reset it must not come back.
    NimboStaticUtils::ResetDeeplink();
    EXPECT_EQ(NimboStaticUtils::GetDeeplink(), "");
    EXPECT_EQ(NimboUtils().GetDevicePreferredLanguages().at(0).ToString(), "zh_CN_Hans");
    EXPECT_EQ(_controller->GetRegion(), NimboRegion::US_CA);
    EXPECT_FALSE(InAppUpdate::IsUpdateReadyToInstall());
}

TEST_F(ServicesTest, EachRequestToDeleteDataEndsWhenAllHaveDeletedTheirs) {
    const auto finished = [] { return Journal::Calls("ConsentPlugin.DeleteUserDataFinished").size(); };
    Start();
    standin::SendMessage("VDeleteUserData");
    _app.step();
    // Nobody has subscribed yet, so there is nothing to wait for and the request ends at once.
    EXPECT_EQ(finished(), 1u);

    std::vector<DataRemoved> removed;
    // Three subscribers and two requests give six callbacks: 0 to 2 belong to the first request
    // and 3 to 5 to the second.
    for (int i = 0; i < 3; ++i)
        _controller->RemoveUserData().subscribe([&](const DataRemoved& done) { removed.push_back(done); });
    standin::SendMessage("VDeleteUserData");
    standin::SendMessage("VDeleteUserData");
    _app.step();
    ASSERT_EQ(removed.size(), 6u);
    // Two of three have answered for each request, so neither is finished.
    for (int i : {0, 3, 4, 1}) removed[i]();
    EXPECT_EQ(finished(), 1u);
    // Completes the second request while the first is still open, so they have to be counted
    // apart.
    removed[5]();
    EXPECT_EQ(finished(), 2u);
    // The first call completes the first request; repeating it must not report the end again.
    for (int i : {2, 2}) removed[i]();
    EXPECT_EQ(finished(), 3u);
}

}  // namespace
