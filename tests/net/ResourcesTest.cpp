/*
 * Runs the resource provider against a local server and checks what callers hear, what lies in the
 * cache on disk and which requests went out. The fixture publishes files, starts a program on the
 * same temporary folder and collects the answers as short texts in one list. A test asks, moves
 * the program's time on with pass, and compares that list, which is emptied by the comparison. A
 * restart keeps the folder, so the cache outlives the program. The last test stands apart and
 * looks up server settings by module name.
 */
#include "FullDisk.h"
#include "engine/assets/Assets.h"
#include "engine/platform/Files.h"
#include "net/Program.h"
#include "net/resources/ResourcesProvider.h"

namespace {

using namespace quillora::qgas;
using services::Fault;

std::string textOf(const Bytes& bytes) {
    return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

/// One run of the program with its client.
struct ResourcesProgram : Program {
    ResourcesProgram(const std::filesystem::path& folder, const services::LocalServices& server) : Program(folder) {
        link.SetLink(server.url("/api/v2/"));
        link.SetTimeout(30);
        provider = std::make_unique<ResourcesProvider>(config.get(), &link, &json, &headers);
    }

    // These three are declared before the provider, which is given pointers to them, so that it is
    // destroyed first.
    QGASServerLink link;
    json::CorvaneJsonProvider json;
    DefaultRequestsHeadersProvider headers{controller.get(), [] { return "engb"; }};
    std::unique_ptr<ResourcesProvider> provider;
};

// The order of the members matters: the server serves a folder inside the temporary one, and the
// program comes last so that it is gone before the list and the callbacks that write into it. Each
// test begins with "font" published as "first" and a program running.
class ResourcesTest : public testing::Test {
protected:
    using Texts = std::vector<std::string>;

    ResourcesTest() {
        publish("font", "first");
        start();
    }
    void publish(const std::string& id, const std::string& text) {
        writeFile(folder.path / "online/resources" / id, text);
    }
    void start() {
        // The old program must end before the new one is built on the same folder. Assigning alone
        // would build the new one while the old one still lived.
        program.reset();
        program = std::make_unique<ResourcesProgram>(folder.path, server);
    }
    // An answer starts with "got", one that comes only after a failure was reported starts with
    // "later".
    void ask(Texts ids) {
        program->provider->GetResourcesAsBytesArrays(std::move(ids), note("got"), failed, note("later"));
    }
    void askPaths(Texts ids) {
        const auto note = [this](const auto& paths) {
            std::string all = "paths";
            // Checks at the moment of the call that the file behind the path exists. If it
            // doesn't, " missing" joins the text and the comparison fails.
            for (const auto& [id, path] : paths) all += " " + id + (std::filesystem::exists(path) ? "" : " missing");
            heard.push_back(all);
        };
        program->provider->GetResourcesPathsAsync(std::move(ids), note, failed, note);
    }
    // Waits for as many texts as are expected, then settles so that a surplus one is noticed too.
    // With an empty list there is nothing to wait for, so a test of silence must let the time pass
    // first. The list is left empty for the next comparison.
    void expectHeard(const Texts& expected) {
        WAIT_UNTIL(heard.size() >= expected.size());
        settle();
        EXPECT_EQ(std::exchange(heard, {}), expected);
    }
    /// The ids of each exchange with the service, with the tags that were sent.
    Texts exchanges() {
        Texts bodies;
        for (const auto& request : server.requests())
            if (request.path == "/api/v2/content") bodies.push_back(request.body);
        return bodies;
    }
    std::function<void(const ResourceTable&)> note(std::string how) {
        // The word is captured by value because the callback outlives this call.
        return [this, how](const ResourceTable& resources) {
            std::string all = how;
            for (const auto& [id, bytes] : resources) all += " " + id + "=" + textOf(bytes);
            heard.push_back(all);
        };
    }

    TemporaryFolder folder;
    services::LocalServices server{{folder.path / "online"}};
    Texts heard;
    RequestResourceModel::Failed failed = [this](const Texts& ids) {
        heard.push_back("failed " + fmt::format("{}", fmt::join(ids, ",")));
    };
    std::unique_ptr<ResourcesProgram> program;
};

TEST_F(ResourcesTest, WhatWasFetchedOnceIsThereWithoutAServerAndIsBroughtUpToDate) {
    ask({"font"});
    expectHeard({"got font=first"});
    // From here on a correct answer can come only from the disk.
    server.spoil("/", Fault::Status);
    start();
    ask({"font"});
    expectHeard({"got font=first"});

    server.heal();
    publish("font", "second");
    start();
    ask({"font"});
    // The cached version is handed out at once, and the newer one is fetched behind it for the
    // next caller.
    expectHeard({"got font=first"});
    pass(0.5f);
    const auto file = program->app.persistentFolder() / "qgas_cache/font";
    // "second" has 6 bytes and "first" has 5, so the size tells when the new version has replaced
    // the old one.
    WAIT_UNTIL(std::filesystem::file_size(file) == 6);
    settle();
    ask({"font"});
    expectHeard({"got font=second"});
    EXPECT_EQ(exchanges().front(), R"({"font":""})");
    // The first fetch, sent with an empty tag, and the update after the restart. Answers from the
    // cache while the server was spoiled added no exchange.
    EXPECT_EQ(exchanges().size(), 2u);
}

TEST_F(ResourcesTest, AnAnswerWithoutTheFileReplacesNothingAndIsNoProgress) {
    ask({"font"});
    expectHeard({"got font=first"});
    publish("font", "second");
    publish("pack", "content");
    for (const int status : {302, 304, 404}) {
        SCOPED_TRACE(status);
        // Two spoiled answers are enough for one round: one for "font" and one for "pack".
        // "nowhere" isn't published and fails without using one up.
        server.spoil("/cdn", Fault::Status, 2, status);
        const auto request =
            program->provider->GetResourcesAsBytesArrays({"font", "pack", "nowhere"}, note("got"), failed);
        expectHeard({"got font=first", "failed nowhere", "failed pack"});
        EXPECT_LT(request->Progress(), 100);
    }
    ask({"font", "pack"});
    // The cached part comes first, then the whole set. "font" is still "first" in the second
    // answer although its update is under way, and the next request gets "second".
    expectHeard({"got font=first", "got font=first pack=content"});
    ask({"font"});
    expectHeard({"got font=second"});
}

TEST_F(ResourcesTest, WhatIsRejectedOnArrivalIsNotKept) {
    // Large enough that the write is still going on when the callback rejects the resource.
    publish("font", std::string(3'000'000, 'x'));
    bool isWriteOver = false;
    const auto reject = [&](const Bytes&) { program->provider->InvalidateResource("font"); };
    program->provider->GetResourceAsBytesArray("font", reject, {})->CachedStateChanged.subscribe([&](bool) {
        isWriteOver = true;
    });
    // Looking earlier would prove nothing, because the write could still bring the file back after
    // the check.
    WAIT_UNTIL(isWriteOver);
    EXPECT_FALSE(program->provider->IsResourceCached("font"));
}

TEST_F(ResourcesTest, AFullDiskKeepsTheOlderVersion) {
    ask({"font"});
    expectHeard({"got font=first"});
    const auto file = program->app.persistentFolder() / "qgas_cache/font";
    WAIT_UNTIL(program->provider->IsResourceCached("font"));
    publish("font", std::string(3000, 'x'));
    {
        // With room for 1000 bytes the new version of 3000 can't be stored. The limit ends with
        // this block, and the same request then succeeds.
        const FullDisk full(1000);
        const auto before = server.requests().size();
        program->provider->RequestResource("font", 0);
        // Two requests: the exchange of tags and the download itself.
        WAIT_UNTIL(server.requests().size() == before + 2);
        settle();
        // Still the 5 bytes of "first": a failed write must not damage the version that is already
        // there.
        EXPECT_EQ(std::filesystem::file_size(file), 5u);
    }
    program->provider->RequestResource("font", 0);
    WAIT_UNTIL(std::filesystem::file_size(file) == 3000);
}

TEST_F(ResourcesTest, AFileThatDoesntFitIsAFailureAlsoWhenItComesLate) {
    publish("font", std::string(3000, 'x'));
    // Spoils one download, so the first attempt fails at the server and the repeated one fails at
    // the disk.
    server.spoil("resources/font", Fault::Status, 1);
    const auto arrived = [this](const std::string&) { heard.push_back("path"); };
    program->provider->GetResourcePathAsync("font", arrived, [this] { heard.push_back("failed"); }, arrived);
    expectHeard({"failed"});
    {
        const FullDisk full(1000);
        const auto before = server.requests().size();
        // Just past the 30 seconds after which a failed request is repeated.
        pass(30.5f);
        WAIT_UNTIL(server.requests().size() == before + 2);
        settle();
    }
    pass(5.5f);
    // The late failure is reported to the same caller again, because a download without a stored
    // file has no path to give.
    expectHeard({"failed"});
    const auto events = Journal::Events("game_handled_exception");
    ASSERT_FALSE(events.empty());
    EXPECT_EQ(events.back().at("message").asString(), "Not path for resource");
}

TEST_F(ResourcesTest, ASilentHostIsPassedOverAfterItsTime) {
    server.spoil("/cdn1", Fault::Silence);
    ask({"font"});
    // The request for the hosts, the exchange, and the download from the first host, which gets no
    // answer.
    WAIT_UNTIL(server.requests().size() == 3);
    settle();
    // After 4.5 seconds the silent host is still waited for. At 5.25 its time is over and the
    // second host is asked.
    pass(4.5f);
    EXPECT_EQ(server.requests().size(), 3u);
    pass(0.75f);
    expectHeard({"got font=first"});
    EXPECT_EQ(server.requests().back().path, "/cdn2/resources/font");
}

TEST_F(ResourcesTest, NamesThatLeadOutOfTheCacheWriteNothing) {
    const auto files = [&] {
        Texts all;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(program->app.settings().data))
            if (entry.is_regular_file()) all.push_back(entry.path());
        // The order of a directory walk isn't specified, so the lists are sorted to be comparable.
        std::sort(all.begin(), all.end());
        return all;
    };
    // These files do exist on the server at the places the names lead to. "../x" seen from
    // online/resources is online/x, so a failure can't be put down to a missing file.
    writeFile(folder.path / "online/x", "outside");
    writeFile(folder.path / "online/coord", "outside");
    // The program writes the list of hosts by itself after the start. It must be finished before
    // the files are listed, or it would look like a change made by the names below.
    WAIT_UNTIL(std::filesystem::exists(program->app.persistentFolder() / "qgas_cache/coord"));
    settle();
    const Texts before = files();
    const auto hosts = engine::readFile(program->app.persistentFolder() / "qgas_cache/coord");
    for (const std::string id : {"../x", "a/../../x", "a/../../coord"}) {
        ask({id});
        expectHeard({"failed " + id});
    }
    // The names are refused before a request is made.
    EXPECT_EQ(exchanges(), Texts());
    EXPECT_EQ(files(), before);
    EXPECT_EQ(engine::readFile(program->app.persistentFolder() / "qgas_cache/coord"), hosts);
    // Besides empty, absolute and climbing names, those are refused that would collide with the
    // cache's own files: "coord" holds the hosts, and ".qlm" marks the record kept beside a
    // resource.
    for (const char* id : {"", "coord", "font.qlm", "/tmp/x", "./coord", "..", "a/"})
        EXPECT_FALSE(ResourceFiles::FaultOf(id).empty()) << id;
    EXPECT_EQ(ResourceFiles::FaultOf("events/summer.1"), "");
}

TEST_F(ResourcesTest, EveryIdEndsInSuccessOrFailure) {
    publish("pack", "content");
    ask({"font"});
    expectHeard({"got font=first"});
    WAIT_UNTIL(program->provider->IsResourceCached("font"));
    ask({"font", "pack", "nowhere"});
    // What is cached comes at once, what can't be had is reported as failed, and the last answer
    // holds everything that was found.
    expectHeard({"got font=first", "failed nowhere", "got font=first pack=content"});
    askPaths({"font", "nowhere"});
    expectHeard({"paths font", "failed nowhere"});
    publish("late", "x");
    askPaths({"font", "late"});
    expectHeard({"paths font", "paths font late"});
    ask({});
    // An empty request still gets its answer, with nothing in it.
    expectHeard({"got"});

    // Two who ask at the same time for what isn't there yet.
    publish("shared", "1");
    ask({"shared"});
    ask({"shared"});
    expectHeard({"got shared=1", "got shared=1"});
}

TEST_F(ResourcesTest, FailuresAreRepeatedSilentlyWhereThatMayHelp) {
    program->app.device().setReachability(engine::Reachability::None);
    ask({"font"});
    expectHeard({"failed font"});
    pass(30.5f);
    program->app.device().setReachability(engine::Reachability::LocalNetwork);
    pass(59);
    // The first repetition, after 30 seconds, still found no network. The next is due 60 seconds
    // later, at about 90, and by now 89.5 have passed.
    expectHeard({});
    pass(1);
    expectHeard({"later font=first"});

    publish("pack", "content");
    publish("gone", "x");
    server.spoil("resources/pack", Fault::Status, 1);
    // One 404 is final, although a second attempt would find the file. Of the two failures only
    // "pack" is repeated.
    server.spoil("resources/gone", Fault::Status, 1, 404);
    ask({"pack", "gone"});
    expectHeard({"failed pack,gone"});
    pass(30.5f);
    expectHeard({"later pack=content"});
    const auto count = exchanges().size();
    pass(1000);
    EXPECT_EQ(exchanges().size(), count);
}

TEST_F(ResourcesTest, FourRequestsRunAndTheOthersWaitByPriority) {
    ask({"font"});
    expectHeard({"got font=first"});
    // The first four exchanges from here get no answer and hold their places until the 30 second
    // timeout of the link.
    server.spoil("content", Fault::Silence, 4);
    program->provider->RequestResource("a", 0);
    pass(10);
    for (const char* id : {"b", "c", "d", "e"}) program->provider->RequestResource(id, 0);
    for (const char* id : {"f", "g"}) program->provider->RequestResource(id, 5);
    // One exchange for "font" and those of "a" to "d". The other three wait because four are
    // running.
    WAIT_UNTIL(exchanges().size() == 5);
    pass(19.5f);
    settle();
    EXPECT_EQ(program->provider->RequestsInProcess(), 4);
    EXPECT_EQ(exchanges().size(), 5u);
    // "a" started 10 seconds before the others, so at 30.5 seconds it alone times out. Its single
    // free place then serves the waiting ones in turn: "f" and "g" with priority 5, then "e" with
    // 0.
    pass(1);
    WAIT_UNTIL(exchanges().size() == 8);
    const Texts all = exchanges();
    EXPECT_EQ(Texts(all.begin() + 5, all.end()), (Texts{R"({"f":""})", R"({"g":""})", R"({"e":""})"}));
}

TEST_F(ResourcesTest, WhatIsNotUsedForItsTimeIsDeleted) {
    ask({"font"});
    expectHeard({"got font=first"});
    const auto cache = program->app.persistentFolder() / "qgas_cache";
    // Plants a resource with its record, last used in 2003. A lifetime of 10 seconds has long run
    // out, while 0 means that it never does.
    const auto keep = [&](const std::string& id, int seconds) {
        writeFile(cache / id, "x");
        writeFile(cache / (id + ".qlm"),
                  fmt::format(R"({{"ETag":null,"ExpirationSeconds":{},"LastAccessTimeUtc":"01/02/2003 04:05:06"}})",
                              seconds));
    };
    keep("old", 10);
    keep("eternal", 0);
    writeFile(cache / "broken.qlm", "no JSON");
    writeFile(cache / "broken", "x");
    start();
    const auto isThere = [&](const char* file) { return std::filesystem::exists(cache / file); };
    // The cleaning runs after the start. An unreadable record is deleted, but the file beside it
    // stays.
    WAIT_UNTIL(!isThere("old.qlm") && !isThere("old") && !isThere("broken.qlm"));
    for (const char* kept : {"font", "font.qlm", "eternal", "eternal.qlm", "broken", "coord"})
        EXPECT_TRUE(isThere(kept)) << kept;
    program->provider->InvalidateResource("font");
    EXPECT_FALSE(program->provider->IsResourceCached("font"));
}

TEST_F(ResourcesTest, TheHostsAreAskedForUntilTheyAreKnown) {
    const auto count = [&] {
        const auto requests = server.requests();
        return std::count_if(requests.begin(), requests.end(),
                             [](const auto& request) { return request.path == "/api/v2/coord"; });
    };
    WAIT_UNTIL(count() == 1);
    // The program must be gone before its stored hosts are overwritten, or it could write them
    // again.
    program.reset();
    writeFile(folder.path / "data/files/qgas_cache/coord", "no JSON");
    server.spoil("coord", Fault::WrongChecksum);
    start();
    int expected = 2;
    for (const int delay : {30, 60, 120}) {
        WAIT_UNTIL(count() == expected);
        settle();
        pass(static_cast<float>(delay) - 0.5f);
        // Half a second before the delay is over there is no new request, half a second after it
        // there is. The delay grows from 30 to 60 to 120 seconds with each failure.
        EXPECT_EQ(count(), expected++);
        pass(1);
    }
    WAIT_UNTIL(count() == expected);
    settle();
    server.heal();
    ask({"font"});
    expectHeard({"got font=first"});
    pass(500);
    // Once the server is healed, one more request succeeds and ends the series, even over a time
    // longer than the next delay.
    EXPECT_EQ(count(), expected + 1);
}

TEST(ServerSettingsTest, EachModuleFindsItsServerByName) {
    using quillora::net::ServerSettings, quillora::net::ServerSettingsScrObj;
    const TemporaryFolder folder;
    std::ofstream(folder.path / "servers.json")
        << R"({ "type": "ServerSettingsScrObj", "links": ["network/remote_resources"] })";
    engine::ApplicationSettings program;
    // Put in front of the other asset folders, so that this folder is searched as well.
    program.assets.insert(program.assets.begin(), folder.path);
    engine::Application app(program);
    ServerSettings::Init(app.assets().get<ServerSettingsScrObj>("servers"));
    EXPECT_TRUE(ServerSettings::GetLink("QGAS").ends_with("/api/v2/"));
    EXPECT_EQ(ServerSettings::GetLinkObject<QGASServerLink>("QGAS")->GetRequestDelays(),
              (std::vector{30, 60, 120, 240, 300}));
    // Names are compared with regard to case, and an unknown one gives a null link or a timeout of
    // -1.
    EXPECT_FALSE(ServerSettings::GetLinkObject<QGASServerLink>("qgas"));
    EXPECT_EQ(ServerSettings::GetTimeout("nobody"), -1);
}

}  // namespace
