/*
 * Runs a content provider against a local server that hands out one tiny bundle under two host
 * prefixes, and checks what is downloaded, what stays on the device and who is told. The fixture
 * can start the program again on the same data. Callbacks made by `request()` write into `heard`,
 * which `expectHeard()` compares and empties, while `takePaths()` tells which paths the server was
 * asked for since its last call. A fault set with `spoil()` lasts until it is used up or healed,
 * so the tests depend on that order.
 */
#include "game_data/catalogs/CatalogRecords.h"
#include "net/Program.h"
#include "net/content/QLCSContentProvider.h"
#include "storage/files/CrcCalculator.h"
#include "storage/record/GeneratedContainer.h"

namespace {

using namespace quillora::qlcs;
using data_management::CrcCalculator, data_management::FileDataType;
using services::Fault;

// Four signature bytes and 18 zeros: the 22-byte end record that alone makes a ZIP archive without
// entries.
const std::string emptyBundle = std::string("PK\5\6", 4) + std::string(18, '\0');

struct ContentProgram : Program {
    using Program::Program;
    net::VNetwork network{controller.get(), config.get()};
    QLCSCachedContentProvider provider{&network, FileDataType::GameContent, "levels"};
};

class ContentTest : public testing::Test {
protected:
    using Texts = std::vector<std::string>;

    ContentTest() {
        writeFile(folder.path / "online/1/57/3/level.bundle", emptyBundle);
        start();
    }
    void start() {
        // The old program must end before the next one begins. Assigning alone would build the new
        // one first, and two would run at once on the same folder.
        program.reset();
        program = std::make_unique<ContentProgram>(folder.path);
    }
    /// Notes who was called.
    QLCSContentRequest request(const std::string& who, const std::string& path = "1/57/3/level.bundle") {
        const auto note = [this, who](const char* what) { return [=, this] { heard.push_back(who + what); }; };
        // Both hosts are one server and differ in their prefix alone. Without retry delays a host
        // that fails isn't asked again, so no test has to let time pass.
        return {.ContentRelativePath = path,
                .CdnCollection = {server.url("/cdn1/"), server.url("/cdn2/")},
                .Crc = CrcCalculator::GetCrc(std::as_bytes(std::span(emptyBundle))),
                .OnCached = note(" cached"),
                .OnSuccess =
                    [this, who](const auto& bundle) { heard.push_back(who + (bundle ? " loaded" : " got nothing")); },
                .OnFailed = note(" failed"),
                .RetryDelays = {}};
    }
    void expectHeard(const Texts& expected) {
        WAIT_UNTIL(heard.size() >= expected.size());
        // Gives surplus calls time to arrive, so that they fail the comparison too. With nothing
        // expected, this is the whole wait.
        settle();
        EXPECT_EQ(std::exchange(heard, {}), expected);
    }
    Texts takePaths() {
        Texts paths;
        for (const auto& sent : server.requests()) paths.push_back(sent.path);
        // The server's list goes on growing, so the paths already taken are cut off: after one
        // taken path, a list of one gives nothing.
        paths.erase(paths.begin(), paths.begin() + static_cast<std::ptrdiff_t>(_taken));
        _taken += paths.size();
        return paths;
    }

    TemporaryFolder folder;
    services::LocalServices server{{folder.path / "online"}};
    std::unique_ptr<ContentProgram> program;
    Texts heard;

private:
    std::size_t _taken = 0;
};

TEST_F(ContentTest, AFileIsDownloadedOnceForAllAndKept) {
    auto other = request("B");
    // Neither the wrong checksum nor the lack of hosts matters, for B joins A's running download
    // instead of starting its own.
    other.Crc = 1;
    other.CdnCollection.clear();
    program->provider.RequestContent(request("A"));
    program->provider.RequestContent(other);
    expectHeard({"A cached", "B cached", "A loaded", "B loaded"});
    EXPECT_EQ(takePaths(), Texts{"/cdn1/1/57/3/level.bundle"});

    start();
    std::string path;
    EXPECT_TRUE(program->provider.TryGetFullPath("1/57/3/level.bundle", path));
    EXPECT_EQ(std::filesystem::file_size(path), emptyBundle.size());
    program->provider.RequestContent(request("A"));
    expectHeard({"A loaded"});
    program->provider.CacheContent(request("A"));
    expectHeard({});
    EXPECT_EQ(takePaths(), Texts());

    // Whoever doesn't want the device's copy gets a new one, which is kept if somebody joins who does.
    auto fresh = request("C");
    fresh.CacheAvailable = false;
    program->provider.InvalidateContent("1/57/3/level.bundle");
    // The emptied folders go with the file, up to the third above it; the fourth stays.
    EXPECT_FALSE(std::filesystem::exists(std::filesystem::path(path).parent_path().parent_path().parent_path()));
    EXPECT_TRUE(
        std::filesystem::exists(std::filesystem::path(path).parent_path().parent_path().parent_path().parent_path()));
    program->provider.RequestContent(fresh);
    expectHeard({"C loaded"});
    EXPECT_FALSE(program->provider.IsCached("1/57/3/level.bundle"));
    program->provider.RequestContent(fresh);
    // Joins while C's download runs. That turns it into one that is kept, which C hears as well,
    // but A asked for no content and gets no "loaded".
    program->provider.CacheContent(request("A"));
    expectHeard({"C cached", "A cached", "C loaded"});
    EXPECT_TRUE(program->provider.IsCached("1/57/3/level.bundle"));
}

TEST_F(ContentTest, TheNextHostIsAskedWhenOneHasNoWholeFile) {
    for (const Fault fault : {Fault::Status, Fault::CutOff, Fault::WrongChecksum, Fault::Empty}) {
        SCOPED_TRACE(engine::enumName(fault));
        server.spoil("/cdn1", fault);
        program->provider.RequestContent(request("A"));
        expectHeard({"A cached", "A loaded"});
        EXPECT_EQ(takePaths(), (Texts{"/cdn1/1/57/3/level.bundle", "/cdn2/1/57/3/level.bundle"}));
        // Without this, the second request would be served from the device and meet no host.
        program->provider.InvalidateContent("1/57/3/level.bundle");
        server.spoil("/cdn2", fault);
        program->provider.RequestContent(request("A"));
        expectHeard({"A failed"});
        takePaths();
        EXPECT_FALSE(program->provider.IsCached("1/57/3/level.bundle"));
        server.heal();
    }
    const auto events = Journal::Events("qlcs_crcfail");
    // A round has three spoiled downloads: `/cdn1` in the first request, then both hosts in the
    // second. Six events are two such rounds, so two of the four faults count as checksum
    // failures. Indexes 1 and 2 belong to one request that tried both hosts.
    ASSERT_EQ(events.size(), 6u);
    EXPECT_EQ(events[1].at("cdn").asString(), server.url("/cdn1/"));
    EXPECT_EQ(events[2].at("cdn").asString(), server.url("/cdn2/"));
    const auto left = program->app.settings().data / "QuilloraData/resources/game/com.quillora.qlcs";
    for (const auto& entry : std::filesystem::recursive_directory_iterator(left))
        EXPECT_TRUE(entry.is_directory() || entry.path().filename() == "qlcs_content.data") << entry.path();
}

TEST_F(ContentTest, OnlyTheFileItselfCountsEvenWithoutAChecksum) {
    auto unchecked = request("A");
    unchecked.Crc = 0;
    unchecked.OnSuccess = nullptr;
    for (const int status : {302, 304, 404}) {
        // The prefix covers both hosts and the fault is used up after two requests, one for each,
        // so no healing is needed between the rounds.
        server.spoil("/cdn", Fault::Status, 2, status);
        program->provider.RequestContent(unchecked);
        expectHeard({"A failed"});
    }
    server.spoil("/cdn", Fault::GZip);
    program->provider.RequestContent(request("A"));
    expectHeard({"A cached", "A loaded"});
}

TEST_F(ContentTest, WhatCannotBeAContentFileIsRefused) {
    writeFile(folder.path / "online/x", emptyBundle);
    writeFile(folder.path / "online/qlcs_content.data", emptyBundle);
    writeFile(folder.path / "online/no_bundle", "text");
    for (const char* path : {"../x", "qlcs_content.data", "a/../qlcs_content.data", "no_bundle"}) {
        auto refused = request("A", path);
        refused.Crc = 0;
        refused.OnCached = nullptr;
        program->provider.RequestContent(refused);
        expectHeard({"A failed"});
        EXPECT_FALSE(program->provider.IsCached(path));
    }
    // The first three paths are refused before a request is sent. The last is fetched from both
    // hosts and fails for what it contains.
    EXPECT_EQ(takePaths(), (Texts{"/cdn1/no_bundle", "/cdn2/no_bundle"}));
}

/// The services themselves, as the client of the level catalogs will use them.
TEST_F(ContentTest, CatalogsComeWithATagAndNewerVersionsOnDemand) {
    using Catalog = kelda::vexa::VexaRegularCatalogServerData;
    Catalog shipped;
    shipped.Meta.Quality = 1;
    shipped.VexaContentLevels.Sequence = {{57, 3, 7}};
    const auto bytes = storage::GeneratedContainer<Catalog>::SerializeContainer(shipped);
    writeFile(folder.path / "online/catalogs/catalog_prod_en_us.bytes",
              {reinterpret_cast<const char*>(bytes.data()), bytes.size()});
    std::filesystem::rename(folder.path / "online/1", folder.path / "1");
    std::filesystem::create_directories(folder.path / "online/levels");
    std::filesystem::rename(folder.path / "1", folder.path / "online/levels/1");

    std::string tag;
    std::optional<Catalog> catalog;
    const auto fetch = [&] {
        std::int64_t code = 0;
        program->network.Get({.Url = server.url("/api/v1/content/general"),
                              .Headers = {{"Accept-Language", "en-US"}, {"If-None-Match", tag}},
                              .OnSuccess =
                                  [&](const auto& result) {
                                      // A 304 comes here too and not as a failure. It brings a tag
                                      // but leaves the catalog as it was.
                                      code = result.ResponseCode;
                                      tag = result.ResponseHeaders.at("X-Nimbo-ETag");
                                      if (code == 200)
                                          catalog = storage::GeneratedContainer<Catalog>::DeserializeContainer(
                                              result.DownloadHandler->bytes());
                                  },
                              .DisposeDownloadHandlerAfterSuccess = false});
        WAIT_UNTIL(code != 0);
        return code;
    };
    EXPECT_EQ(fetch(), 200);
    EXPECT_EQ(fetch(), 304);
    server.renewCatalogs();
    EXPECT_EQ(fetch(), 200);
    ASSERT_EQ(catalog->VexaContentLevels.Sequence.size(), 1u);
    EXPECT_EQ(catalog->VexaContentLevels.Sequence[0].Version, 4u);
    // The test wrote the bundle for version 3 alone, yet version 4 must arrive with the same
    // checksum, from the hosts that the catalog names.
    auto level = request("A", "1/57/4/level.bundle");
    level.CdnCollection = catalog->CdnData.CdnCollection;
    program->provider.RequestContent(level);
    expectHeard({"A cached", "A loaded"});
}

}  // namespace
