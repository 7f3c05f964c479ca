/*
 * Runs the fetching, checking, storing and replacing of event packages against local services that
 * can be told to spoil their answers. The fixture registers a probe event and starts it on the
 * service before the game runs, so faults meant for the first download have to be set before
 * startEvent. Later sessions tell the game of newer versions, and restarts with the services down
 * show what the device itself has kept in packages-save and packages-update. The choice between
 * versions and the comparison of packages are tested by direct calls, and the schedule of the live
 * events without the game.
 */
#include <fstream>

#include "app/events/ProbeEvents.h"
#include "app/modules/events/EventsCoreWrapper.h"
#include "engine/app/Application.h"
#include "engine/platform/Files.h"
#include "engine/sound/AudioClip.h"
#include "game_data/levels/VexaLevelsDataLoader.h"
#include "modules/events_core/packages/BalanceVariantsUtils.h"
#include "modules/events_core/packages/PackagesUtils.h"
#include "player/GamePlayer.h"
#include "services/Bodies.h"
#include "services/LocalServices.h"

namespace fs = std::filesystem;
using namespace quillora;
using namespace quillora::events;
using enum EventPackageType;
using services::EventPackage;
using services::Fault;

namespace {

class PackagesTest : public GameTest {
protected:
    PackagesTest() {
        // `saved` is static and outlives a test, so it is emptied before the game of this one
        // starts.
        probe::Type::saved.clear();
        setFact("session_seconds", 1);
        // The list of event types is replaced by one entry, and the next line writes the asset
        // which that entry names.
        setInAsset("events/context.json", "eventTypes", engine::Value::array({"events/probe"}));
        std::ofstream(dataFolder().parent_path() / "assets/events/probe.json") << R"({ "type": "ProbeFactory" })";
        setServices(Services::Up);
        liveOps().suspendSchedule();
        id = liveOps().start("probe", date(), 7);
    }

    services::LiveOps& liveOps() { return services().liveOps(); }
    // Looked up anew with each call, which spares the tests from keeping a reference over a
    // restart. `at` throws while the event is missing, so startEvent has to come first.
    probe::Event& event() const { return *probe::Type::instance->events.at(id); }
    SubControllerPackages& packages() const { return probe::Type::instance->packages(); }
    MasterConfigEventPackage current(EventPackageType type) const {
        return event().GetPackageFileController(type)->MainPackage();
    }

    void startEvent() {
        start();
        waitUntil("the event", [&] { return probe::Type::instance && probe::Type::instance->events.contains(id); });
        settle();
    }
    void restartEvent() { quit(), startEvent(); }
    /// Leaves the second edition waiting for the next start; answers it.
    MasterConfigEventPackage fetchNewerResources() {
        liveOps().update(id, EventPackage::Resources, "probe_renewed");
        nextSession();
        // The update is listed even when its download has failed; `at` throws if none is listed at
        // all.
        return probe::Type::saved[id].Update.at(0);
    }

    /// The hosts that were asked for such a package, in their order.
    std::string hostsAskedFor(const std::string& package) {
        std::string hosts;
        // Five characters are the host's part of a path: /cdn1/events/1/probe/banner gives /cdn1,
        // and a second try at the other host makes it /cdn1/cdn2.
        for (const auto& request : services().requestsTo(package)) hosts += request.path.substr(0, 5);
        return hosts;
    }
    /// One parameter of each analytics event of that name that is about a package.
    static std::vector<std::string> reports(const char* name, const char* parameter) {
        std::vector<std::string> values;
        for (const engine::Value& report : Journal::Events(name))
            if (report.find("object") && report.at("object").asString().starts_with("package"))
                values.push_back(report.at(parameter).asString());
        return values;
    }
    static fs::path folder(const char* name) { return PathFilesUtils::Downloadable().Directory() / name; }
    // A default iterator marks the end for std::distance. The folder has to exist, since
    // directory_iterator throws without it.
    static int filesIn(const char* name) { return std::distance(fs::directory_iterator(folder(name)), {}); }

    std::uint32_t id = 0;
    const std::shared_ptr<AnalyticsEventMeta> meta = std::make_shared<AnalyticsEventMeta>("", 1, "probe", "1");
};

using Texts = std::vector<std::string>;

TEST_F(PackagesTest, AnEventsFolderArrivesAsItsAssetsAndThenComesFromTheCache) {
    startEvent();
    ASSERT_TRUE(event().IsAllValid());
    EXPECT_EQ(Journal::Events("lo_package_download_success").size(), 4u);

    quit();
    setServices(Services::Down);
    startEvent();
    ASSERT_TRUE(event().IsAllValid());

    const auto view = event().asset<engine::Image>(Banner, "view");
    const auto texts = event().texts();
    // `view` and `texts` are held over the clean-up, so what they lead to has to survive it.
    engine::app().assets().freeUnused();
    wait(0.1f);
    EXPECT_EQ(view.instantiate().sprite()->size(), (engine::Vec2{8, 6}));
    EXPECT_EQ(texts->FilesList.at(2).CreateData()->LocalizationDictionary.at("probe_title"), "Salut\u00a0!");
    EXPECT_TRUE(event().asset<engine::AudioClip>(Resources, "tick"));
    EXPECT_FALSE(event().asset<engine::Label>(Banner, "view"));
    // Both start as the opposite of what is expected, so a call that leaves the dictionary alone
    // fails. A missing name is marked false and doesn't make the call itself fail.
    Dictionary<std::string, bool> names{{"tick", false}, {"tock", true}};
    EXPECT_TRUE(packages().TryCheckBundleResourcesExists(2, id, id, names) && names["tick"] && !names["tock"]);

    const auto variantOf = [&, levels = current(Levels)](std::uint32_t index) {
        // 99 is no expected answer, so an index that leaves `variant` untouched shows. Index 7
        // isn't in the table and gives variant 0 with the error text behind it.
        std::uint32_t variant = 99;
        std::string error;
        BalanceVariantsUtils::TrySelectBalanceVariant(packages(), &levels, index, variant, error);
        return std::to_string(variant) + error;
    };
    EXPECT_EQ((Texts{variantOf(0), variantOf(2), variantOf(7)}), (Texts{"0", "5", "0variant not found in table"}));
    EXPECT_EQ(packages().GetQlrResourceString(4, id, "missing"), "");
    EXPECT_EQ(reports("game_handled_exception", "reason"), Texts{});
}

TEST_F(PackagesTest, ABadFileIsFetchedFromTheNextHostAndAtLastInTheNextSession) {
    services().spoil("/cdn1/events/1/probe/banner", Fault::WrongChecksum);
    // The first fault names a host and hits /cdn1 alone; this one matches both, and its two empty
    // answers use up the hosts for this session.
    services().spoil("probe/resources", Fault::Empty, 2);
    startEvent();
    EXPECT_EQ(hostsAskedFor("probe/banner"), "/cdn1/cdn2");
    EXPECT_TRUE(event().GetPackageValidator(Banner)->IsPackageValid());
    EXPECT_TRUE(event().IsAllDownloadRequestFinished() && !event().IsAllDownloaded());
    // One bad banner and two bad resources make three.
    EXPECT_EQ(reports("lo_download_error", "reason"), Texts(3, "Bad File"));
    EXPECT_EQ(filesIn("packages-update"), 0);

    nextSession();
    EXPECT_EQ(hostsAskedFor("probe/resources"), "/cdn1/cdn2/cdn1");
    // The error flag keeps the first session's failure even though everything is valid by now.
    EXPECT_TRUE(event().IsAllValid() && event().DownloadHasOtherError());
}

TEST_F(PackagesTest, AKillLeavesNothingOfADownload) {
    services().spoil("probe/resources", Fault::Stall, 1);
    start();
    // The folder is tested first because filesIn throws when it is missing.
    waitUntil("half a package", [&] { return fs::exists(folder("packages-update")) && filesIn("packages-update"); });
    kill();
    startEvent();
    EXPECT_TRUE(event().IsAllValid());
    EXPECT_EQ(filesIn("packages-update"), 0);
}

TEST_F(PackagesTest, NothingIsAskedForWithoutSpaceOrHosts) {
    setFact("free_disk_bytes", 10);
    // The 404 is served once, so in the session after it the lack of space alone has to hold the
    // downloads back.
    services().spoil("/liveops/api/v2/coord", Fault::Status, 1, 404);
    startEvent();
    nextSession();
    EXPECT_TRUE(event().DownloadHasSpaceError());
    EXPECT_EQ(hostsAskedFor("probe/"), "");

    setFact("free_disk_bytes", 10'000'000);
    nextSession();
    EXPECT_TRUE(event().IsAllValid());
}

TEST_F(PackagesTest, CallersShareADownloadAndAnAbortSilencesTheRest) {
    startEvent();
    const auto banner = current(Banner);
    packages().RemovePackage(&banner);
    services().spoil("probe/banner", Fault::Status, 2, 404);
    std::string heard;
    packages().RequestDownloadPackage(&banner, {meta, [&](auto reason) { heard += engine::enumName(reason); }});
    // The callers are answered in the order they asked: the first hears its Error, the second
    // aborts, and the third then stays silent.
    packages().RequestDownloadPackage(&banner, {meta, [&](auto) { packages().AbortDownloadPackage(&banner); }});
    packages().RequestDownloadPackage(&banner, {meta, [&](auto) { heard += " after the abort"; }});
    settle();
    nextSession();
    EXPECT_EQ(heard, "Error");
    // The first /cdn1 is from startEvent. Three callers add one request to each host, not three,
    // and after the abort the next session adds none.
    EXPECT_EQ(hostsAskedFor("probe/banner"), "/cdn1/cdn1/cdn2");
}

TEST_F(PackagesTest, EachBrokenPackageIsReportedOnceAndFetchedAgainWhenMended) {
    const auto all = {EventPackage::Banner, EventPackage::Resources, EventPackage::Localization, EventPackage::Levels};
    for (const EventPackage package : all) liveOps().breakPackage(id, package);
    startEvent();
    Texts objects = reports("game_handled_exception", "object");
    std::ranges::sort(objects);
    EXPECT_EQ(objects, (Texts{"package_1_1_1", "package_1_2_1", "package_1_3_1", "package_4_1"}));
    EXPECT_EQ(filesIn("packages-save"), 0);

    for (const EventPackage package : all) liveOps().mend(id, package);
    // Mending changes the service alone; the game has to be told to ask again.
    // ValidatorsHaveInvalid stays true afterwards, as it remembers the first failure.
    event().RestartDownload();
    settle();
    EXPECT_TRUE(event().IsAllValid() && event().ValidatorsHaveInvalid());
}

TEST_F(PackagesTest, ANewerPackageIsTakenUpAfterTheRestart) {
    startEvent();
    const auto newer = fetchNewerResources();
    EXPECT_EQ(event().edition(), "first");

    quit();
    setServices(Services::Down);
    startEvent();
    EXPECT_EQ(event().edition(), "second");
    EXPECT_TRUE(event().IsAllValid() && current(Resources) == newer);
    EXPECT_EQ(filesIn("packages-update"), 0);
}

TEST_F(PackagesTest, AnUpdateThatCantBeMovedStaysListedAndIsRegisteredOnceItIs) {
    startEvent();
    const auto older = current(Resources), newer = fetchNewerResources();
    const fs::path inUse = PackagesUtils::GetPackagePathSaveFull(PackagesUtils::MetaOf(older));
    fs::remove(inUse);
    EXPECT_FALSE(packages().IsPackageDownloaded(&older, false));  // and the registry knows no version any more
    // A folder with something in it now stands where the file belongs, so the update can't be
    // moved there at the next start.
    fs::create_directories(inUse / "in the way");
    quit();
    setServices(Services::Down);
    startEvent();
    EXPECT_TRUE(packages().IsPackageUpdateDownloaded(&newer) && !packages().IsPackageDownloaded(&newer, true));

    fs::remove_all(inUse);
    restartEvent();
    EXPECT_TRUE(event().IsAllValid());
    EXPECT_EQ(event().edition(), "second");
}

TEST_F(PackagesTest, RemovingAnOldVersionLeavesTheNewOnesFile) {
    // Both hosts fail, so the update is listed without its file until the test asks for it
    // directly below.
    services().spoil("probe_renewed", Fault::Status, 2, 404);
    startEvent();
    const auto newer = fetchNewerResources();
    packages().AbortDownloadPackage(&newer);
    packages().RequestDownloadPackage(&newer, {meta});
    settle();

    quit();
    // A file that was taken away by mistake couldn't be fetched again with the services down, so
    // IsAllValid below would show it.
    setServices(Services::Down);
    startEvent();  // which removes the old version
    EXPECT_EQ(event().edition(), "second");
    EXPECT_TRUE(event().IsAllValid());
}

TEST_F(PackagesTest, AnEventThatIsDroppedComesBackWithItsFilesAndTakesThemAllWhenItEnds) {
    startEvent();
    liveOps().drop(id);
    nextSession();
    EXPECT_TRUE(probe::Type::instance->events.empty());
    liveOps().bringBack(id);
    fetchNewerResources();
    EXPECT_TRUE(event().IsAllValid());
    EXPECT_EQ(hostsAskedFor("probe/banner"), "/cdn1");

    // fetchNewerResources has left an update waiting, so removing has to clear that one as well as
    // the version in use.
    for (const auto type : {Banner, Resources, Localization, Levels})
        event().GetPackageFileController(type)->RemovePackage();
    EXPECT_EQ(filesIn("packages-save") + filesIn("packages-update"), 0);
}

TEST_F(PackagesTest, AnUpdateThatIsTheVersionInUseNeverTakesItsFileAway) {
    startEvent();
    auto moved = current(Resources);
    moved.Url = "elsewhere";
    // Same version, other address: the update and the package in use share one file. Withdrawing
    // the update with the empty list must leave that file alone.
    event().SetNewUpdates({&moved, 1});
    event().SetNewUpdates({});
    EXPECT_EQ(event().edition(), "first");
}

TEST_F(PackagesTest, AnEventKeepsTheVersionItHasUntilTheNewOneIsThere) {
    startEvent();
    const auto here = current(Banner);
    // 'h' is on the device and 'd' a damaged record of it, 'n' and 'm' are other versions, and 'o' is another package.
    std::map<char, MasterConfigEventPackage> known{{'h', here}, {'d', here}, {'n', here}, {'m', here}, {'o', here}};
    // So n is newer than h and m older, while d differs from h by its checksum alone.
    ++known['d'].Crc, ++known['n'].UpdatedAtUnix, --known['m'].UpdatedAtUnix, ++known['o'].PackageId;
    const auto list = [&](char name) {
        return name == '-' ? std::vector<MasterConfigEventPackage>() : std::vector{known[name]};
    };
    const auto names = [&](const auto& packages) {
        std::string text;
        for (const auto& package : packages)
            for (const auto& [name, other] : known) text.append(package == other, name);
        return text.empty() ? "-" : text;
    };
    // Current, update and configured one; then current, update and the removed ones.
    for (const std::string row :
         {"-nh h--", "hnh h-n", "non n-o", "nhn hn-", "nmn n--", "h-n hn-", "hnn hn-", "hmn hnm", "d-h h--", "hdh h--",
          "mhn hnm", "mhh h-m", "m-n n-m", "h-o o-h", "hno o-nh"}) {
        // `mhn hnm` reads: m in use, h waiting, n configured. As h is on the device it takes over,
        // n becomes the update and m is removed. With `hnh h-n` the configured version is already
        // in use, so the waiting n goes.
        const auto chosen = CommonEventPackagesInitialSelector::SelectPackages(list(row[0]), list(row[1]), list(row[2]),
                                                                               packages(), {}, false);
        EXPECT_EQ(row.substr(0, 4) + names(chosen.Current) + names(chosen.Update) + names(chosen.ToRemove), row);
    }
    // The same three versions as in the row `mhn`, now with Banner named in the call: m stays in
    // use and h doesn't take over.
    const auto ignored =
        CommonEventPackagesInitialSelector::SelectPackages(list('m'), list('h'), list('n'), packages(), {Banner});
    EXPECT_EQ(names(ignored.Current) + names(ignored.Update), "m-");
    EXPECT_FALSE(packages().IsPackageDownloaded(&here, false));
}

TEST_F(PackagesTest, PackagesAreComparedOnlyWhenAllowedAndEachIsValid) {
    struct Comparison : ICommonEventCrossValidator {
        bool IsValidated() const override { return runs > 0; }
        bool IsValid() const override { return false; }
        void Validate() override { ++runs, Fail.raise(); }
        void ResetInvalidState() override {}
        int runs = 0;
    };
    startEvent();
    const auto good = std::make_shared<probe::Validator>(), bad = std::make_shared<probe::Validator>();
    good->canRead = [] { return true; };
    bad->canRead = [] { return false; };
    const auto ofGood = std::make_shared<Comparison>(), ofBoth = std::make_shared<Comparison>();
    CommonEventPackagesController controller;
    // ofBoth needs Levels too, whose validator can't read, so it has to stay at 0 runs while
    // ofGood gets 1.
    controller.Initialize(packages(), meta, probe::Type::saved[id].Current, {}, {{Banner, good}, {Levels, bad}},
                          {{ofGood, {Banner}}, {ofBoth, {Banner, Levels}}});
    controller.StartDownload();
    // The files are on the device since startEvent, so no wait is needed; being downloaded doesn't
    // make them valid until AllowValidations.
    EXPECT_TRUE(controller.IsAllDownloaded() && !good->isValid);
    controller.AllowValidations();
    EXPECT_EQ((std::pair{ofGood->runs, ofBoth->runs}), (std::pair{1, 0}));
    EXPECT_TRUE(controller.CrossValidatorsHaveInvalid());
}

TEST_F(PackagesTest, TheHostsHaveTheLevelsThatAnEventNames) {
    startInMenu();
    settle();
    std::set<std::uint32_t> cached;
    service<kelda::vexa::VexaLevelsDataLoader>().OnLevelCached = [&](const auto& level, auto result) {
        if (result == decltype(result)::Cached) cached.insert(level.LevelId);
    };
    service<app::EventsCoreWrapper>().ContentProvider().UpdateEventCatalog({900, id}, true);
    waitUntil("the levels", [&] { return cached.size() == 3; });
    EXPECT_EQ(cached, (std::set<std::uint32_t>{210001, 210002, 210003}));
    // Ends the game while `cached` still exists, as the hook above refers to it.
    quit();
}

TEST(LiveOps, EveryDayHasAnEventAndOneThatIsOverStaysForThoseWhoKeepIt) {
    services::LocalServices services({});
    const auto idsOn = [&](core::DateTime day, const std::string& kept = "") {
        services.clock().set(day);
        const auto answer = services.liveOps().answerMasterConfig({.headers = {{"X-Nimbo-Cached", kept}}});
        const auto config = services::recordOf<MasterConfig>({.body = answer.body});
        std::vector<std::uint32_t> ids;
        for (const MasterConfigEvent& event : config.Content)
            if (event.Meta->EventType == 107) ids.push_back(event.Meta->EventId);
        return ids;
    };
    using Ids = std::vector<std::uint32_t>;
    EXPECT_EQ(idsOn({2026, 3, 4}), Ids{107056});
    EXPECT_EQ(idsOn({2026, 3, 15}), (Ids{107056, 107057}));
    EXPECT_EQ(idsOn({2026, 3, 17}), (Ids{107056, 107057})) << "for who comes back";
    EXPECT_EQ(idsOn({2026, 3, 18}), Ids{107057});
    // The header lists the ids a player keeps: 107056 is over on the 18th but comes back for
    // whoever names it, and the 7 adds nothing.
    EXPECT_EQ(idsOn({2026, 3, 18}, "7,107056"), (Ids{107056, 107057}));
    services.clock().set({2041, 7, 30});
    EXPECT_NO_THROW(services.liveOps().runningId("owl_post"));
}

}  // namespace
