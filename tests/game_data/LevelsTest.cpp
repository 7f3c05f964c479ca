/*
 * Runs the game against a local server and checks how catalogs and levels travel from the shipped
 * assets or the network to a playable LevelConfig. The fixture writes assets, then Start builds
 * the program, the network and the context in that order; calling it again acts as a restart on
 * the same device folder. A fetched catalog waits until UpdateLocalCatalogs applies it, and levels
 * are then downloaded one file each. Later tests spoil answers or files and check that the old
 * state survives, or that a waiting player is told of the failure.
 */
#include "../../tools/archive/Archive.h"
#include "Program.h"
#include "engine/platform/Device.h"
#include "engine/platform/Files.h"
#include "game/model/TestGame.h"
#include "game_data/VexaContext.h"
#include "game_data/levels/LevelConfigProvider.h"
#include "game_data/levels/OnPlayRequestLevelLoader.h"
#include "game_data/levels/VexaLevelsSequenceHelper.h"
#include "platform/config/NimboConfig.h"
#include "services/LocalServices.h"
#include "storage/files/CrcCalculator.h"

using namespace quillora;
using namespace quillora::game;
using namespace quillora::game::test;
using namespace kelda::vexa;
using services::Fault;

namespace {

using Catalog = VexaRegularCatalogServerData;

template <class T>
Bytes BytesOf(const T& record) {
    // Catalogs, level data and bundle records all pass through here, so the tests write them with
    // the same container code that belongs to the record type.
    return storage::GeneratedContainer<T>::SerializeContainer(record);
}
void PutFile(const fs::path& path, std::span<const std::byte> bytes) {
    fs::create_directories(path.parent_path());
    engine::replaceFile(path, bytes);
}
void PutFile(const fs::path& path, std::string_view text) {
    // A string literal arrives as a view without its closing zero, so the bytes on disk are the
    // ones a checksum of the text covers.
    PutFile(path, std::as_bytes(std::span(text)));
}

struct Groups : platform::NimboAbController {
    // The order counts: "b" comes first and decides which shipped catalog is used, and the request
    // header lists both as "b,a".
    std::vector<std::string> ActualGroups() const override { return {"b", "a"}; }

protected:
    void OnInitialize() override { SetInitialized(); }
};

/// The game on a device, its own levels, and the server with others.
class LevelsTest : public testing::Test {
protected:
    LevelsTest() {
        PutFile(Assets() / "test/network.json", R"({"type": "VexaNetworkConfig", "prodUrl": ")" + Url() + "\"}");
        PutFile(Assets() / "test/levels.json", R"({"type": "BuiltInLevelsConfig", "folder": "shipped"})");
        PutFile(Assets() / "test/levels_provider.json",
                R"({"type": "BuiltInLevelsConfigProvider", "assetAndroid": "test/levels"})");
        PutFile(Assets() / "test/catalogs_provider.json",
                R"({"type": "BuiltInCatalogsProvider", "assetAndroid": "test/catalogs"})");
        // Locales and groups differ in case from what the game asks for, "EN-us" and "B" against
        // "en-US" and "b", and still have to match.
        PutFile(Assets() / "test/catalogs.json",
                R"({"type": "DefaultCatalogsCollection", "catalogsProd": [
                    {"Locale": "en-US", "Catalog": "shipped/everyone.bytes"},
                    {"Locale": "en-US", "Catalog": "shipped/a.bytes", "AbGroups": ["A"]},
                    {"Locale": "EN-us", "Catalog": "shipped/b.bytes", "AbGroups": ["B"]}],
                  "catalogsProdDefault": [{"Locale": "de-DE", "Catalog": "shipped/everyone.bytes"}]})");
        PutFile(Assets() / "test/context.json",
                R"({"type": "VexaContext", "networkConfig": "test/network",
                    "builtInLevelsConfigProvider": "test/levels_provider",
                    "defaultCatalogsProvider": "test/catalogs_provider"})");
        PutFile(Assets() / "shipped/everyone.bytes", BytesOf(CatalogOf({PutLevel(Assets() / "shipped", 9)})));
        // Level 8 has no file. Only a player whose first group is "a" would be given this catalog.
        PutFile(Assets() / "shipped/a.bytes", BytesOf(CatalogOf({{8, 1, 0}})));
        PutFile(Assets() / "shipped/b.bytes", BytesOf(CatalogOf({PutLevel(Assets() / "shipped", 1)})));
        // Comes last, because the context reads the files written above while it starts.
        Start();
    }

    fs::path Assets() const { return _folder.path / "assets"; }
    std::string Url() const {
        auto url = _server.url();
        // Drops the closing slash, as the paths added later begin with one.
        url.pop_back();
        return url;
    }
    static Catalog CatalogOf(std::vector<VexaLevel> levels) {
        Catalog catalog;
        catalog.Meta.Quality = 1;
        catalog.VexaContentLevels.Sequence = std::move(levels);
        return catalog;
    }
    // The size is written into the bundle apart from the cells, so a caller can make a level whose
    // size contradicts its 5 by 4 drawing.
    static VexaLevel PutLevel(const fs::path& folder, std::uint32_t id, engine::Vec2i size = {5, 4}) {
        const auto data = LevelData({u"#####", u"#CAtS", u"#AREA", u"#TEAM"});
        const auto file = tools::Pack(
            {{levelBundleName, BytesOf(LevelBundleRecord{size.x, size.y, "data"})}, {"data", BytesOf(data)}});
        // The checksum covers the packed file and is part of the level that the path is made from,
        // so the file must be packed before it can be named.
        const VexaLevel level{id, 3, data_management::CrcCalculator::GetCrc(file)};
        PutFile(folder / VexaPathHelper::GetLevelPath(level, 1), file);
        return level;
    }
    void PutOnline(const std::vector<VexaLevel>& levels) {
        PutFile(_folder.path / "online/catalogs/catalog_prod_en_us.bytes", BytesOf(CatalogOf(levels)));
    }
    VexaLevel PutLevelOnline(std::uint32_t id, engine::Vec2i size = {5, 4}) {
        return PutLevel(_folder.path / "online/levels", id, size);
    }

    // Ends the running program, if there is one, and starts another on the same device folder, so
    // saves and downloads remain. References taken from Get before a call are no longer valid
    // after it.
    void Start() {
        // The context belongs to the program's assets and the network holds a pointer to its
        // controller, so both go before the program.
        _context = nullptr;
        _network.reset();
        _program.reset();
        _program = std::make_unique<Program>(_folder.path / "device", Assets());
        _program->App().device().setReachability(engine::Reachability::LocalNetwork);
        const auto config = std::make_shared<platform::NimboConfig>();
        _program->Context().BindWithImplementation<platform::IConfigController>(config);
        _program->Context().BindWithImplementation<platform::INimboAbController>(std::make_shared<Groups>());
        _program->StartSaves();
        // Allows up to 100 steps of 0.1, ten seconds of the program's own time, for the
        // configuration to become ready.
        for (int i = 0; i < 100 && !config->IsInitialized(); ++i) _program->App().stepFor(0.1f);
        _network = std::make_shared<net::VNetwork>(_program->appController.get(), config.get());
        _program->Context().Bind(_network);
        _context = engine::Ref(&_program->App().assets().get<VexaContext>("test/context"));
        _context->Initialize();
        _levelConfigs = std::make_shared<LevelConfigProvider>();
        _program->Context().Bind(_levelConfigs);
        ASSERT_TRUE(_levelConfigs->IsInitialized());
    }
    template <class T>
    static T& Get() {
        // The type has to be bound already, so this works only after Start.
        return *core::ProjectContext::GetInstance<T>();
    }
    static VexaCatalogDataProvider& Catalogs() { return Get<VexaCatalogDataProvider>(); }
    // Gives an empty list both for a catalog without levels and for a locale without a catalog.
    static std::vector<std::uint32_t> Levels(const std::string& locale = "en-US") {
        std::vector<std::uint32_t> ids;
        if (const auto* catalog = Catalogs().GetCatalog(CatalogType::General, locale))
            for (const auto& level : catalog->VexaContentLevels.Sequence) ids.push_back(level.LevelId);
        return ids;
    }
    template <class Condition>
    void WaitUntil(Condition condition) {
        for (int i = 0; i < 10000 && !condition(); ++i) {
            // A step of 0 handles finished work without moving the program's clock, so its own
            // time limits don't run out while the test waits in real time, at least ten seconds
            // before it gives up.
            _program->App().step(0);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        ASSERT_TRUE(condition());
    }
    CatalogFetchResult Fetch() {
        std::optional<CatalogFetchResult> result;
        Catalogs().FetchRemoteCatalog(CatalogType::General, "en-US", [&](const auto& r) { result = r; });
        WaitUntil([&] { return result.has_value(); });
        // A failed ASSERT only leaves WaitUntil, so this line is reached without a result too. The
        // default value lets the test report a failure instead of throwing.
        return result.value_or(CatalogFetchResult{});
    }
    // No config means that the file is missing or can't be used; the two look alike here.
    bool IsPlayable(const VexaLevel& level) { return _levelConfigs->GetLevelConfig(level, 1, "") != nullptr; }

    // Declared first so that it is destroyed last, after the server that reads from it and the
    // program that writes to it.
    TemporaryFolder _folder;
    services::LocalServices _server{{_folder.path / "online"}};
    std::unique_ptr<Program> _program;
    std::shared_ptr<net::VNetwork> _network;
    engine::Ref<VexaContext> _context;
    std::shared_ptr<LevelConfigProvider> _levelConfigs;
};

TEST_F(LevelsTest, AFirstStartFindsTheLevelsThatShip) {
    EXPECT_EQ(Levels(), std::vector<std::uint32_t>{1}) << "for the player's first group";
    EXPECT_EQ(Levels("de-DE"), std::vector<std::uint32_t>{9});
    // There is no falling back from one English to another: a locale without its own catalog has
    // no levels.
    EXPECT_EQ(Levels("en-GB"), std::vector<std::uint32_t>());
    const auto& level = Catalogs().GetCatalog(CatalogType::General, "en-US")->VexaContentLevels.Sequence[0];
    // The shipped file has version 3, which also serves a request for version 0 but not one for
    // version 4.
    EXPECT_TRUE(Get<VexaLevelsDataProvider>().IsBuiltInLevel({1, 0, 0}));
    EXPECT_FALSE(Get<VexaLevelsDataProvider>().IsBuiltInLevel({1, 4, 0}));
    const auto config = _levelConfigs->GetLevelConfig(level, 1, "x");
    ASSERT_TRUE(config);
    EXPECT_EQ(config->Size, engine::Vec2i(5, 4));
    // Twelve letters less the given t.
    EXPECT_EQ(config->OpenCellsCount(), 11);
}

TEST_F(LevelsTest, NewCatalogsWaitUntilTheyAreApplied) {
    PutOnline({{5, 1, 0}, {6, 1, 0}});
    EXPECT_TRUE(Fetch().IsNewCatalogDownloaded);
    EXPECT_EQ(Levels(), std::vector<std::uint32_t>{1});
    // A catalog counts as known from its download on, even while it is still waiting to be
    // applied.
    EXPECT_FALSE(Fetch().IsNewCatalogDownloaded) << "the server knows that the device has it";
    Catalogs().UpdateLocalCatalogs(CatalogType::General);
    EXPECT_EQ(Levels(), (std::vector<std::uint32_t>{5, 6}));
    EXPECT_FALSE(Catalogs().HasPendingCatalogs());

    Start();
    // The applied catalog was kept on the device and still goes before the shipped one after a
    // restart.
    EXPECT_EQ(Levels(), (std::vector<std::uint32_t>{5, 6}));
    EXPECT_FALSE(Fetch().IsNewCatalogDownloaded);
    EXPECT_EQ(_server.requests().back().header("Accept-Language"), "en-US");
    EXPECT_EQ(_server.requests().back().header("x-nimbo-ab"), "b,a");

    PutOnline({});
    EXPECT_TRUE(Fetch().IsNewCatalogDownloaded);
    Catalogs().UpdateLocalCatalogs(CatalogType::General);
    // The empty catalog is downloaded like the others but refused when applied, so the player
    // keeps the old levels.
    EXPECT_EQ(Levels(), (std::vector<std::uint32_t>{5, 6})) << "nothing to play is nothing new";
}

TEST_F(LevelsTest, BadAnswersChangeNothing) {
    PutOnline({{5, 1, 0}});
    _server.spoil("/api/v1/content", Fault::Empty);
    EXPECT_FALSE(Fetch().ErrorMessage.empty());
    EXPECT_FALSE(Catalogs().HasPendingCatalogs());
    _server.heal();
    _server.spoil("/api/v1/content", Fault::WrongChecksum);
    // A wrong checksum passes the download and shows only when the catalog is applied. The waiting
    // catalog is then dropped and level 1 stays.
    EXPECT_TRUE(Fetch().IsNewCatalogDownloaded);
    Catalogs().UpdateLocalCatalogs(CatalogType::General);
    EXPECT_EQ(Levels(), std::vector<std::uint32_t>{1});
    EXPECT_FALSE(Catalogs().HasPendingCatalogs());
    const auto reports = _program->Reports();
    // Each fault is reported once and in its own place: the empty answer by the download, the bad
    // content by the catalog provider.
    EXPECT_EQ(std::ranges::count(reports, Url() + "/api/v1/content/general download_error"), 1);
    EXPECT_EQ(std::ranges::count(reports, "VexaCatalogDataProvider parse_error"), 1);
}

TEST_F(LevelsTest, TheLastOfTwoDownloadsCounts) {
    PutOnline({{5, 1, 0}});
    int first = 0, second = 0;
    Catalogs().FetchRemoteCatalog(CatalogType::General, "en-US", [&](const auto&) { ++first; });
    Catalogs().FetchRemoteCatalog(CatalogType::General, "en-US", [&](const auto&) { ++second; });
    WaitUntil([&] { return second > 0; });
    // The second request takes the place of the first, whose callback isn't called. Code that
    // waits for the first one must not count on an answer.
    EXPECT_EQ(first, 0);
}

TEST_F(LevelsTest, LevelsAreDownloadedBeforeTheyArePlayed) {
    // Level 8 claims 50 by 40, which is 2000 cells, while its data holds the 19 of a 5 by 4
    // drawing.
    const std::vector levels{PutLevelOnline(5), PutLevelOnline(6), PutLevelOnline(7), PutLevelOnline(8, {50, 40})};
    PutOnline(levels);
    Fetch();
    Catalogs().UpdateLocalCatalogs(CatalogType::General);
    auto& progress = _program->saves->ContentProgress;
    progress.IncrementLevelPlayCount(5, GameMode::Default);
    const auto sequence =
        VexaLevelsSequenceHelper::GetSequenceBasedOnProgress(Catalogs().GetCatalog(CatalogType::General, "en-US"));
    // Level 5 has been played once and moves behind those not yet played: 6, 7, 8, 5.
    EXPECT_EQ(sequence, (std::vector{levels[1], levels[2], levels[3], levels[0]}));

    auto& cached = Get<CachedLevelsMetaDataManager>();
    EXPECT_FALSE(IsPlayable(levels[1]));
    // Three levels ahead in that sequence are 6, 7 and 8, so level 5 isn't downloaded and can't be
    // played below.
    Get<VexaLevelsDataProvider>().UpdateLevelsForDefaultGameMode(3);
    WaitUntil([&] {
        return std::ranges::all_of(levels, [&](auto& l) { return l.LevelId == 5 || cached.IsLevelCached(l); });
    });
    EXPECT_TRUE(IsPlayable(levels[1]));
    EXPECT_FALSE(IsPlayable(levels[0]));
    EXPECT_FALSE(IsPlayable(levels[3])) << "its size doesn't fit its cells";
    // Only the level with the wrong size is reported. Asking for one that hasn't been downloaded
    // is an ordinary case and adds nothing.
    EXPECT_EQ(std::ranges::count(_program->Reports(), "LevelConfigProvider invalid_value"), 1);

    Start();
    // Asked for again, since the manager held in "cached" went with the old program.
    EXPECT_TRUE(Get<CachedLevelsMetaDataManager>().IsLevelCached(levels[2]));
    EXPECT_TRUE(IsPlayable(levels[2]));
    std::string path;
    auto& files = Get<VexaLevelsDataLoader>().ContentProvider();
    ASSERT_TRUE(files.TryGetFullPath(VexaPathHelper::GetLevelPath(levels[2], 1), path));
    // The list of downloads still names the level, so the damage is noticed only when the file is
    // read. File and entry then go together; an entry left behind would claim a level that is no
    // longer there.
    PutFile(path, "noise");
    EXPECT_FALSE(IsPlayable(levels[2]));
    EXPECT_FALSE(fs::exists(path)) << "so that it can be downloaded again";
    EXPECT_FALSE(Get<CachedLevelsMetaDataManager>().IsLevelCached(levels[2]));
}

TEST_F(LevelsTest, TheListOfDownloadsIsWrittenWhenTheSessionEnds) {
    const VexaLevel level{5, 1, 0};
    Get<CachedLevelsMetaDataManager>().AddCachedLevel(level);
    // The session event is raised on another thread, as a plug-in may do. The join makes sure it
    // has been raised before the files are counted.
    std::thread([&] {
        _program->appController->SessionStateChanged().raise(platform::NimboSessionState::may_stop);
    }).join();
    EXPECT_EQ(CountFiles("CachedLevelsMeta"), 0u) << "not on the plug-in's thread";
    // The write happens here, on the program's own thread, and the restart below finds its result.
    _program->App().step();
    Start();
    EXPECT_TRUE(Get<CachedLevelsMetaDataManager>().IsLevelCached(level));
}

// Writes down the calls in order and keeps the callback for leaving, so that a test can leave in
// the player's place.
struct Screen : engine::Tracked, ILevelLoadingScreen {
    void Open(std::function<void()> left) override { onLeft = std::move(left), seen += "open "; }
    void Close() override { seen += "close "; }
    void OpenNoInternetPopup() override { seen += "offline "; }
    void OpenSomethingWrongPopup() override { seen += "wrong "; }
    std::function<void()> onLeft;
    std::string seen;
    REFLECT(Screen, (engine::Tracked, ILevelLoadingScreen))
};

TEST_F(LevelsTest, APlayerWaitsForAMissingLevelUnlessItTakesTooLong) {
    const auto screen = std::make_shared<Screen>();
    _program->Context().BindWithImplementation<ILevelLoadingScreen>(screen);
    OnPlayRequestLevelLoader loader;
    auto catalog = CatalogOf({});
    // The loader takes the server's address from the catalog. The level asked for doesn't have to
    // be in its sequence, which is empty here.
    catalog.CdnData.CdnCollection = {_server.url("/cdn1/levels/")};
    const auto play = [&](const VexaLevel& level) {
        loader.LoadLevel(level, catalog, [&] { screen->seen += "play"; }, [&] { screen->seen += "failed"; });
    };
    const auto expect = [&](const std::string& seen) {
        // Waits for enough text and then compares all of it, so a call too many fails as well. The
        // text is emptied for the next case.
        WaitUntil([&] { return screen->seen.size() >= seen.size(); });
        EXPECT_EQ(std::exchange(screen->seen, ""), seen);
    };
    const auto level = PutLevelOnline(5), left = PutLevelOnline(6);
    play(level);
    expect("open close play");
    EXPECT_TRUE(IsPlayable(level));
    play(left);
    // The player leaves while the download runs. It still finishes and the level becomes playable,
    // but the game must not start by itself: neither "close" nor "play" may follow.
    screen->onLeft();
    WaitUntil([&] { return IsPlayable(left); });
    expect("open ");
    // The level is already on the device by now. The game asks for a level only when it can't play
    // it, so a request after a finished download ends in failure and not in another round.
    play(left);
    expect("open close wrong failed");

    const auto silent = PutLevelOnline(7);
    _server.spoil("/cdn1/levels", Fault::Silence);
    const auto ahead = CatalogOf({silent});
    // Asks for the same level ahead of time, so the player's request must also run out when the
    // level has already been requested in the background.
    Get<VexaLevelsDataLoader>().LoadLevelsFromCatalog(&ahead, 1);
    play(silent);
    // Moves the program's clock past the limit in steps of 0.1, so the test doesn't have to wait
    // that long in real time.
    _program->App().stepFor(OnPlayRequestLevelLoader::Patience + 0.1f, 0.1f);
    expect("open close wrong failed");

    _program->App().device().setReachability(engine::Reachability::None);
    play(left);
    // Without a connection the waiting screen isn't opened at all.
    expect("offline failed");
}

TEST_F(LevelsTest, ADownloadThatGivesNoLevelEndsInAFailure) {
    const auto screen = std::make_shared<Screen>();
    _program->Context().BindWithImplementation<ILevelLoadingScreen>(screen);
    auto loader = std::make_unique<OnPlayRequestLevelLoader>();
    auto catalog = CatalogOf({});
    catalog.CdnData.CdnCollection = {_server.url("/cdn1/levels/")};
    int starts = 0;
    // As the game does: it starts the level again when the download has come.
    std::function<void(VexaLevel)> start = [&](VexaLevel level) {
        // Stops an endless round of downloading and starting. The count runs on through the whole
        // test: two starts for each of the three bad levels and one for the last make 7.
        ASSERT_LT(++starts, 10);
        if (IsPlayable(level)) return;
        // The level is captured by value because the callback runs after this call has returned.
        loader->LoadLevel(level, catalog, [&, level] { start(level); }, [&] { screen->seen += "failed"; });
    };

    VexaLevel withoutChecksum = PutLevelOnline(5);
    withoutChecksum.Crc = 0;
    const std::string noise = "no archive";
    // The checksum is right for these bytes, so the file passes that check and fails only when it
    // is opened as an archive.
    const VexaLevel noArchive{6, 1, data_management::CrcCalculator::GetCrc(std::as_bytes(std::span(noise)))};
    PutFile(_folder.path / "online/levels" / VexaPathHelper::GetLevelPath(noArchive, 1), noise);
    for (const VexaLevel& level : {withoutChecksum, noArchive, PutLevelOnline(7, {50, 40})}) {
        SCOPED_TRACE(ToString(level));
        screen->seen.clear();
        start(level);
        // Looks only at the end of the text, since the screen may have opened and closed for an
        // earlier round.
        WaitUntil([&] { return screen->seen.ends_with("close wrong failed"); });
    }

    screen->seen.clear();
    start(PutLevelOnline(8));
    // Destroying the loader in the middle of a download closes the screen at once and calls
    // neither callback.
    loader.reset();
    EXPECT_EQ(screen->seen, "open close ");
}

TEST(CatalogNamesTest, TellTheirTargetAndLocale) {
    const auto name = VexaPathHelper::GetCatalogFileName(VexaTarget::Prod, "fr-CA");
    EXPECT_EQ(name, "catalog_prod_fr_ca.bytes");
    // The locale comes back as it is written in the file name, in small letters with an
    // underscore, and not as "fr-CA".
    EXPECT_EQ(CatalogFilesHelper::ExtractTarget(name) + " " + CatalogFilesHelper::ExtractLocale(name), "prod fr_ca");
    // A locale needs a language and a region, so a single word in its place isn't taken for a
    // catalog.
    EXPECT_FALSE(CatalogFilesHelper::IsCatalogFileName("catalog_prod_french.bytes"));
}

}  // namespace
