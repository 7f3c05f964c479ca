/*
 * Runs the awards module inside the app against local services, and checks that awards outlive
 * kills, damaged files, a full disk and failing services, and that catalog, pictures and counts
 * stay right. Tests typically start the app, claim through the manager, let the work settle, and
 * compare the data in memory, the module's files and the service's own store. Files and services
 * carry over from one run to the next, so a restart shows what was really kept. Faults are planted
 * in the services or, between runs, in the files.
 */
#include <fstream>

#include "FullDisk.h"
#include "app/MenuPlayer.h"
#include "app/modules/awards/AwardsWrapper.h"
#include "core/data/DataProvider.h"
#include "engine/platform/Files.h"
#include "game_data/profile/UserProfileManager.h"
#include "localization/LocalizationController.h"
#include "modules/awards/AwardPictures.h"
#include "modules/awards/backend/AwardsDataManager.h"
#include "modules/awards/backend/AwardsMetaManager.h"
#include "modules/awards/backend/AwardsSerializer.h"
#include "platform/app/INimboAppController.h"
#include "player/Failures.h"
#include "services/AwardIds.h"
#include "services/LocalServices.h"

namespace fs = std::filesystem;
using namespace quillora;
using namespace quillora::awards;
using enum AwardResourceType;
using modules::PictureLease;
using services::eventMedalId;
using services::Fault;
using services::tournamentMedalId;
using services::TrophyType;

namespace {

// Of months before the daily challenge's first, which claims the later ones itself.
constexpr std::uint32_t March = services::cupAwardId(2021, 3), April = services::cupAwardId(2021, 4);
constexpr std::uint32_t Quill = eventMedalId(0), Compass = eventMedalId(1);
// Parts of request paths, by which the tests count requests and choose which answers to spoil.
constexpr char Catalog[] = "/api/v1/awards", Exchange[] = "/api/v2/awards", Pictures[] = "/award_pictures/";

class AwardsTest : public MenuTest {
protected:
    AwardsTest() { setServices(Services::Up); }

    AwardsManager& awards() const { return service<app::AwardsWrapper>().AwardsManager(); }
    AwardsDataModel& data() const { return awards().DataManager().Data; }
    fs::path file(const char* name) const {
        return dataFolder() / "QuilloraData/resources/ops/com.quillora.awards" / name;
    }

    void startAwards() {
        start();
        // The wrapper may appear only some time after start, and awards() depends on it, so tests
        // must not touch the manager earlier.
        waitUntil("the awards", [] { return bool(core::ProjectContext::GetInstance<app::AwardsWrapper>()); });
        settle();
    }
    /// As the daily challenge reports a month.
    void report(std::uint32_t cup, int days) {
        // The claim leaves the cup open, and the values then set its progress out of a fixed 30
        // days: 29 keeps it open, 30 completes it.
        awards().ClaimAward({cup, AwardType::Challenge, false});
        awards().SetChallengeAwardValues({cup, days, 30});
    }
    // Two reports are needed because a cup counts as unwatched only if it was seen in progress
    // before it was completed.
    void earnCup(std::uint32_t cup) { report(cup, 29), report(cup, 30); }
    void claimMedal(std::uint32_t medal, AwardParams params = {}) {
        awards().ClaimAward({medal, AwardType::Event, true, std::move(params)});
    }

    bool has(std::uint32_t id) const {
        const auto local = awards().DataManager().GetLocalAwardsAsDictionary();
        return local.contains(id) && (*local.find(id))->IsAccepted();
    }
    // Reads the service's store directly, so it proves what arrived there and not what the game
    // believes it has sent.
    bool serviceHas(std::uint32_t id) {
        const auto player = services().store().read("awards/" + service<platform::INimboAppController>().Quid());
        return player.find("awards") && player.at("awards").find(std::to_string(id));
    }
    static Texts failures() { return failuresOf("awards", "source", "reason"); }
    static std::string lastFailure() { return failures().empty() ? "" : failures().back(); }
    /// Empty when it fails.
    PictureLease picture(std::uint32_t id, AwardResourceType kind = Thumbnail) {
        std::optional<PictureLease> answer;
        // Both callbacks fill the answer, the failing one with an empty lease, so the wait ends
        // either way. They refer to locals, so this function must not return before one of them
        // has run.
        awards().ProvideSprite(
            id, kind, [&](PictureLease lease) { answer = std::move(lease); }, [&] { answer.emplace(); });
        waitUntil("the picture", [&] { return answer.has_value(); });
        return std::move(*answer);
    }
};

TEST_F(AwardsTest, ACupOutlivesAKillAndReachesTheServiceLater) {
    startAwards();
    setOnline(false);
    earnCup(March);
    report(April, 12);
    kill();
    startAwards();
    EXPECT_TRUE(has(March));
    EXPECT_EQ(data().FindCup(April)->CurrentValue, 12);
    // March went from 29 to 30 and is the one piece of news. April at 12 of 30 does not count.
    EXPECT_EQ(awards().GetTotalUnwatched(), 1);
    EXPECT_FALSE(serviceHas(March));

    kill();
    setOnline(true);
    startAwards();
    EXPECT_TRUE(serviceHas(March));
    // A cup still in progress stays on the device, even when the service can be reached.
    EXPECT_FALSE(serviceHas(April));
    EXPECT_FALSE(data().FindCup(March)->IsSyncRequired);
}

TEST_F(AwardsTest, WhatADamagedFileHeldComesBackFromTheService) {
    startAwards();
    earnCup(March);
    claimMedal(Quill, {{1, 100}, {2, 3}});
    settle();
    // Kept for comparison: a medal that comes back must bear the time it was first received, not
    // the time of its return.
    const auto received = data().FindMedal(Quill)->ReceivedTimestamp;
    quit();
    startAwards();  // from now on it asks only for what is newer

    // Cut to 90 bytes the file can be read but not parsed, and cut to 0 the read itself fails.
    // Either way it is put aside at its size, with a reason of its own.
    for (const auto& [size, reason] : {std::pair(90, "parse_error"), std::pair(0, "read_exception")}) {
        quit();
        fs::resize_file(file("ModuleData"), size);
        setServices(Services::Down);
        startAwards();
        EXPECT_EQ(lastFailure(), std::string("ModuleData/") + reason);
        EXPECT_EQ(fs::file_size(file("ModuleData.damaged")), size);
        kill();

        setServices(Services::Up);  // other ones, with the same folder
        // Asking only for newer awards would now leave March and Quill missing, so the loss of the
        // file must lead to a full request.
        startAwards();
        ASSERT_TRUE(has(March) && has(Quill));
        EXPECT_EQ(data().FindMedal(Quill)->ReceivedTimestamp, received);
        EXPECT_EQ(data().FindMedal(Quill)->AdditionalParams[2], 3u);
        // Awards that come back from the service are not presented as news again.
        EXPECT_EQ(awards().GetTotalUnwatched(), 0);
    }
}

TEST_F(AwardsTest, AFullDiskLosesNoAward) {
    setServices(Services::Down);
    startAwards();
    earnCup(March);
    const auto before = engine::loadFile(file("ModuleData"));
    {
        // The disk is full for the length of this block. A failed save must leave the old file
        // byte for byte, not a shortened one.
        const FullDisk full;
        earnCup(April);
    }
    EXPECT_EQ(engine::loadFile(file("ModuleData")), before);
    leave();  // to make room
    kill();
    setServices(Services::Up);
    startAwards();
    EXPECT_TRUE(has(March) && has(April));

    // Now it stays full, but only for the game: the service gives the medal back, in every run until it is saved.
    const auto blocked = [&] { return file("ModuleData").string() + engine::NewFile::Suffix; };
    // A directory now takes the name under which a new ModuleData is first written, so this one
    // file can no longer be saved.
    fs::create_directory(blocked());
    claimMedal(Quill);
    settle();
    EXPECT_EQ(lastFailure(), "ModuleData/write_exception");
    // Two runs are needed: the first receives the medal but cannot save it, so the second must ask
    // for it again and not take it as already fetched.
    for (int run = 0; run < 2; ++run) {
        quit();
        startAwards();
        EXPECT_TRUE(has(March) && has(April) && has(Quill));
    }
}

TEST_F(AwardsTest, ALaterStartIsToldNotModifiedAndDownloadsNothing) {
    for (int run = 0; run < 2; ++run) {  // the second gets the pictures that were wanted before the catalog was there
        startInMenu();
        settle();
        ASSERT_TRUE(picture(April));
        settle();
        quit();
    }
    const auto written = fs::last_write_time(file("Catalog"));
    // The request log carries on across restarts, so the third run is judged by whether this count
    // grows.
    const auto downloads = services().requestsTo(Pictures).size();

    startInMenu();
    EXPECT_TRUE(picture(April));
    settle();
    EXPECT_EQ(services().requestsTo(Pictures).size(), downloads);
    EXPECT_EQ(fs::last_write_time(file("Catalog")), written);
    EXPECT_FALSE(awards().AwardsMetaManager().OnUpdated.hasHandlers()) << "as after every 304";
    EXPECT_EQ(services().requestsTo(Exchange).back().header("x-nimbo-from"), "1");

    quit();
    fs::resize_file(file("Catalog"), 100);
    startAwards();
    // A shortened catalog must not be asked for with its old tag: the service could answer that
    // nothing has changed, and the game would be left without a catalog.
    EXPECT_EQ(services().requestsTo(Catalog).back().header("If-None-Match"), "");
    EXPECT_TRUE(awards().IsCatalogDownloaded());
}

TEST_F(AwardsTest, TheSplashWaitsForNoService) {
    std::vector<double> seconds;
    for (const Services state : {Services::Up, Services::Down, Services::Silent}) {
        setServices(state);
        startInMenu();
        seconds.push_back(engine::app().clock().time());
        claimMedal(eventMedalId(static_cast<int>(state)));
        // Every round adds a medal of its own, and it must be in the data at once, whether or not
        // a service answers.
        EXPECT_EQ(data().EventModels.size(), seconds.size());
        quit();
    }
    // The first start had working services. The slowest of the three may take at most a second
    // longer, so none of them can have waited for an answer.
    EXPECT_LT(std::ranges::max(seconds), seconds.front() + 1);
}

TEST_F(AwardsTest, TheCatalogFollowsTheClockAndTheLanguage) {
    setDate({2041, 12, 31});
    startAwards();
    constexpr auto NextMonth = services::cupAwardId(2042, 1);
    // On the last day of 2041 the catalog must already hold the next month's cup, which falls in
    // another year.
    EXPECT_EQ(std::pair(awards().GetYearParam(NextMonth), awards().GetMonthParam(NextMonth)), std::pair(2042, 1));

    claimMedal(Quill);
    awards().Localization().SetLanguage("fr");
    awards().Localization().SetLanguage("de");  // while the French one is on its way
    settle();
    EXPECT_EQ(awards().GetAwardLocalized(*data().FindMedal(Quill)), "Goldene Feder");
    // One request at the start and one for each language. The late French answer must not replace
    // the German names.
    EXPECT_EQ(services().requestsTo(Catalog).size(), 3u);
}

TEST_F(AwardsTest, AskingForAnUnknownAwardUpdatesTheCatalogAndIsAnsweredOnce) {
    startAwards();
    // The date moves on after the catalog was fetched, so the cup of the new month is not in the
    // local copy yet.
    setDate({2030, 1, 1});
    constexpr auto Later = services::cupAwardId(2030, 1);
    std::vector<std::size_t> found;
    const auto count = [&](const auto& entries) { found.push_back(entries.size()); };
    AwardsMetaManager& catalog = awards().AwardsMetaManager();
    wait(0.1f);  // for the services' clock
    // Quill is known, Later becomes known through the update, and 7 stays unknown, so the one
    // answer has two entries. It must wait for the update, which is why nothing has been found
    // right after the call.
    catalog.ProvideMetas({Quill, Later, 7}, count, nullptr);
    EXPECT_TRUE(found.empty());
    settle();
    catalog.UpdateAwardsCatalog();
    settle();
    // Answered at once from the updated catalog, as no settle follows. The update just before must
    // not have answered the first request again, or there would be a third number.
    catalog.ProvideMeta(Later, count, nullptr);
    EXPECT_EQ(found, (std::vector<std::size_t>{2, 1}));
}

TEST_F(AwardsTest, AServerErrorSwitchesTheCatalogOffForTheRun) {
    // Two spoiled answers, enough for the request at the start and the forced last attempt.
    services().spoil(Catalog, Fault::Status, 2);
    startAwards();
    awards().AwardsMetaManager().ForceLastAttemptUpdateAwardsCatalog();
    waitUntil("the last attempt", [&] { return !awards().AwardsMetaManager().IsUpdating(); });

    const auto asked = services().requestsTo(Catalog).size();
    std::vector<bool> results;
    awards().OnCatalogUpdated.subscribe([&](bool success) { results.push_back(success); });
    // With the catalog off this must report failure to its subscribers without sending a request.
    // Claims are not affected and still reach the service.
    awards().UpdateAwardsCatalog();
    claimMedal(Quill);
    settle();
    EXPECT_EQ(results, std::vector{false});
    EXPECT_EQ(services().requestsTo(Catalog).size(), asked);
    EXPECT_TRUE(serviceHas(Quill));
}

TEST_F(AwardsTest, ClaimsAddUpToWhatTheTabsShow) {
    startAwards();
    int badge = 0;
    awards().UnwatchedCountChanged.subscribe([&] { badge = awards().GetTotalUnwatched(); });

    claimMedal(Quill, {{1, 200}});
    claimMedal(Quill, {{1, 100}, {2, 3}});
    claimMedal(Quill, {{1, 300}});
    // Of 200, 100 and 300 the smallest stays, which is neither the first nor the last value
    // claimed.
    EXPECT_EQ(data().FindMedal(Quill)->AdditionalParams[1], 100u);
    setDate({2027, 1, 1});
    // Gold comes in the middle, so neither the first nor the last claim would give the right
    // answer by chance. The year shows only the best of the three, while the count by type still
    // includes them all.
    for (const auto medal : {TrophyType::Bronze, TrophyType::Gold, TrophyType::Silver})
        claimMedal(tournamentMedalId(0, medal));
    claimMedal(7);  // which the catalog doesn't know
    const auto years = awards().GetCollectedEventAwardsByYears();
    ASSERT_EQ(years.size(), 2u);
    EXPECT_EQ(years.begin()->key(), 2027);
    ASSERT_EQ(years.begin()->value.size(), 1u);
    EXPECT_EQ(years.begin()->value[0]->AwardId, tournamentMedalId(0, TrophyType::Gold));
    EXPECT_EQ(awards().GetAwardsCountByType(AwardBackendType::tournaments), 3);
    // Counts what the tab shows: the quill and one entry for the tournament. The unknown medal
    // adds nothing.
    EXPECT_EQ(badge, 2);
    awards().SetTabWatched(AwardsTabType::Events);
    EXPECT_EQ(badge, 0);

    report(April, 30);  // never seen in progress, so it is no news
    earnCup(March);
    report(March, 5);
    // A later report of 5 days must not take back a completed cup.
    EXPECT_EQ(data().FindCup(March)->CurrentValue, 30);
    // The badge is set by hand here, so the 0 below can come only from the notification that
    // SetTabWatched raises.
    EXPECT_EQ(badge = awards().GetTotalUnwatched(), 1);
    awards().SetTabWatched(AwardsTabType::Challenges);
    EXPECT_EQ(badge, 0);
}

TEST_F(AwardsTest, EachRoundOfAnEventBringsMedalsOfItsOwn) {
    startAwards();
    std::size_t won = 0;
    for (const int round : {0, 1, 33, 66})
        for (const char* medal : {"lighthouse", "balloon", "lantern"}) {
            // Ids must differ for each medal and round. If two were the same, the claim would fall
            // on an award already held and the count would stop short of 4 * 3 = 12.
            claimMedal(eventMedalId(medal, round));
            EXPECT_EQ(awards().GetEventsAwards().size(), ++won) << medal << " of round " << round;
        }
}

TEST_F(AwardsTest, WithoutADailyChallengeOnlyAPlayerWithCupsHasTheirTab) {
    const fs::path asset = "locales/fr_fr.json", own = dataFolder().parent_path() / "assets" / asset;
    std::ifstream shipped("assets" / asset);
    auto french = engine::Value::parse(std::string(std::istreambuf_iterator<char>(shipped), {}));
    fs::create_directories(own.parent_path());
    // Writes a copy of the shipped French file with the daily challenge switched off. It has to be
    // in place before the app starts.
    std::ofstream(own) << french.set("DcSettings", engine::Value::object({{"IsEnabled", false}})).text();
    setLanguage("fr");
    startInMenu();
    settle();
    EXPECT_EQ(awards().GetOptions(), ActiveOptions::Events);
    EXPECT_FALSE(awards().AdapterChallenges().OpenCalendar(2026, 2));

    auto& profile = service<game::UserProfileManager>();
    profile.SetLocale("en-US");
    EXPECT_EQ(awards().GetOptions(), ActiveOptions::Both);
    // Earned while the locale has a daily challenge. Back in French the tab stays, because there
    // is now a cup to show in it.
    earnCup(March);
    profile.SetLocale("fr-FR");
    EXPECT_EQ(awards().GetOptions(), ActiveOptions::Both);
}

TEST_F(AwardsTest, APictureIsSharedUntilItsLastLeaseEnds) {
    allowError("a user's own fault");
    startAwards();
    const auto loadedBefore = awards().Pictures().LoadedCount();
    PictureLease first, second;
    awards().CacheSprite(March, Fullscreen);
    // A throwing callback must neither keep the next one from its answer nor hold on to its lease,
    // which the loaded count at the end confirms.
    awards().ProvideSprite(March, Fullscreen, [](PictureLease) { throw std::runtime_error("a user's own fault"); });
    awards().ProvideSprite(March, Fullscreen, [&](PictureLease lease) {
        first = std::move(lease);
        // Asks for the same picture from inside its answer, so requests may be added while answers
        // are being given out.
        awards().ProvideSprite(March, Fullscreen, [&](PictureLease again) { second = std::move(again); });
    });
    settle();
    // The reference does not keep the sprite alive and turns false once it is unloaded, which
    // makes the end of the last lease visible.
    const engine::Ref<engine::Sprite> sprite = first.Picture();
    ASSERT_TRUE(sprite);
    EXPECT_EQ(sprite->name(), "cups/03/full_screen");
    EXPECT_EQ(sprite, second.Picture());
    first.Release();
    // A second release of the same lease must give nothing back, or the picture would vanish while
    // the other lease still needs it.
    first.Release();
    EXPECT_TRUE(sprite);
    second = {};
    EXPECT_FALSE(sprite);
    EXPECT_EQ(awards().Pictures().LoadedCount(), loadedBefore);

    // The first request uses up both spoiled answers and fails. The next one succeeds, so a
    // failure is not remembered.
    services().spoil("medals/quill", Fault::WrongChecksum, 2);  // on both hosts
    EXPECT_FALSE(picture(Quill));
    EXPECT_TRUE(picture(Quill));
    EXPECT_FALSE(picture(7));
}

TEST_F(AwardsTest, APictureThatSomebodyWaitsForPassesThoseThatAreCachedAhead) {
    startAwards();
    const auto before = services().requestsTo(Pictures).size();
    for (std::uint32_t cup = services::cupAwardId(2021, 1); cup <= services::cupAwardId(2021, 12); ++cup)
        awards().CacheSprite(cup, Fullscreen);
    // At most four downloads run at once, so at least eight of the twelve cups are still waiting
    // when the medals are asked for.
    EXPECT_LE(service<net::VNetwork>().RequestsInProcessNow(), 4u);
    for (const std::uint32_t medal : {Quill, Compass}) awards().ProvideSprite(medal, Fullscreen, [](PictureLease) {});
    settle();
    wait(1);
    // Four were on their way, and of the next four any may arrive first.
    const auto asked = services().requestsTo(Pictures);
    std::size_t medals = 0;
    // Looks at the first 8 of 14 requests. Medals that queued behind all twelve cups would come
    // 13th and 14th and be missed.
    for (std::size_t place = before; place < before + 8; ++place)
        medals += asked.at(place).path.find("medals/") != std::string::npos;
    EXPECT_EQ(medals, 2u);
}

TEST_F(AwardsTest, DamagedPicturesLeaveTheQueueToOthersToo) {
    startAwards();
    const auto eachCup = [](auto use) {
        for (int month = 1; month <= 12; ++month) use(services::cupAwardId(2021, month), month);
    };
    eachCup([&](std::uint32_t cup, int) { awards().CacheSprite(cup, Fullscreen); });
    settle();
    auto& files = awards().Pictures().QlcsContentProvider().CacheController;
    eachCup([&](std::uint32_t, int month) {
        // Shortens the stored pictures behind the game's back, so each has to be downloaded again.
        fs::resize_file(files.GetContentAbsolutePath(fmt::format("cups/{:02}/full_screen", month)), 100);
    });
    services().spoil(Pictures, Fault::Silence);
    eachCup([&](std::uint32_t cup, int) { awards().ProvideSprite(cup, Fullscreen, [](PictureLease) {}); });
    // Twelve damaged pictures ask for new downloads together, and these too must keep to the limit
    // of four.
    EXPECT_EQ(service<net::VNetwork>().RequestsInProcessNow(), 4u);
    services().heal();
    EXPECT_TRUE(picture(services::cupAwardId(2021, 1), Fullscreen));
}

TEST_F(AwardsTest, ACatalogCannotLeadAPictureOutOfItsFolder) {
    startAwards();
    // Copied, because the app's own catalog does not outlast quit.
    auto catalog = *awards().AwardsMetaManager().AwardsCatalog();
    quit();
    for (auto& entry : catalog.Content) entry.Res = "../../../../../../files/" + entry.Res;
    engine::replaceFile(file("Catalog"), Serialize(catalog));
    const auto downloads = services().requestsTo("/thumbnail").size();
    startAwards();
    EXPECT_FALSE(picture(Quill));
    // The path must be refused before anything is requested, not only when the picture would be
    // stored.
    EXPECT_EQ(services().requestsTo("/thumbnail").size(), downloads);
}

TEST_F(AwardsTest, AwardsOfTheOlderFormatAreConvertedOnceTheServiceAnswers) {
    startAwards();
    awards().Clear();
    service<data_management::IDataProvider>().SetValue(Constants::DataKey, R"({"VersionStr": "1.5.0",
        "MedalsChallenges": [{"award_type": 1, "state": 4, "Month": 3, "Year": 2021, "RequiredValue": 31,
                              "CurrentValue": 31}],
        "MedalsEvents": [{"id": "event_0", "award_type": 2, "state": 4, "received_timestamp": 20240315103000},
                         {"id": "forgotten", "award_type": 2, "state": 4}]})");
    quit();
    fs::remove(file("ModuleData"));  // if the daily challenge has saved meanwhile
    // The first attempt at conversion gets an empty answer. It must not count as done, so that the
    // next start tries again.
    services().spoil("/migrate", Fault::Empty, 1);
    startAwards();
    EXPECT_FALSE(awards().DataActualized());

    quit();
    startAwards();
    EXPECT_TRUE(awards().DataActualized());
    ASSERT_TRUE(has(March) && has(Quill));
    // The old stamp 20240315103000 is read digit by digit as 10:30:00 UTC on 15 March 2024, here
    // in seconds since 1970.
    EXPECT_EQ(data().FindMedal(Quill)->ReceivedTimestamp, 1710498600u);
    EXPECT_TRUE(serviceHas(March) && serviceHas(Quill));
    EXPECT_EQ(failures(), Texts{"Awards.MigrateTo200/invalid_value"});

    awards().MigrateSyncEventAwardsData({{"event_1", 20250101120000}, {"event_0", 0}});
    settle();
    EXPECT_TRUE(has(Compass));
    // Compass is new, while event_0 is the quill already held and adds nothing, which makes two.
    EXPECT_EQ(data().EventModels.size(), 2u);
}

TEST_F(AwardsTest, ASnapshotBringsTheEarnedAwardsToAnotherDevice) {
    startAwards();
    earnCup(March);
    report(April, 12);
    claimMedal(Quill);
    const Bytes snapshot = awards().GetSyncData().value();
    kill();
    // With the folder goes all that the game had stored, so March can return only through the
    // snapshot.
    fs::remove_all(dataFolder());

    startAwards();
    // The first 30 bytes alone must be refused as a whole, without adding an award.
    EXPECT_FALSE(awards().SetSyncData(std::span(snapshot).first(30)));
    EXPECT_EQ(failures(), Texts{"SetSyncData/parse_error"});
    EXPECT_FALSE(has(March));
    EXPECT_TRUE(awards().SetSyncData(snapshot));
    settle();
    EXPECT_TRUE(has(March) && has(Quill) && serviceHas(March));
    // April stood at 12 of 30, and progress is not part of a snapshot.
    EXPECT_FALSE(data().FindCup(April));
}

}  // namespace
