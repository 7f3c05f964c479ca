/*
 * Drives the request queue against local servers and checks in which order requests start, when
 * they are tried again and what the caller hears. Requests made by `model()` note their fate in
 * `heard`: "attempt n" for a failed try, and at the end "success n" with the retries done or
 * "failed" with the reason. Waiting for the network happens in frames without length, so delays
 * and timeouts run just when a test calls `pass()`. `Gate` holds requests on the server's side to
 * keep the queue full, and `spoil()` makes the server fail.
 */
#include <condition_variable>

#include "net/Program.h"

namespace {

using namespace quillora::net;
using services::HttpAnswer, services::HttpRequest, services::HttpServer;

/// Keeps every request until it is let go.
class Gate {
public:
    HttpAnswer pass(const HttpRequest& request) {
        std::unique_lock lock(_mutex);
        _arrived.push_back(request.path);
        // `_open` counts permits, and a request uses up one. The condition also covers permits
        // given before anybody waited, and sends back to sleep those woken in vain: of seven
        // waiting, `open(1)` lets one go.
        _changed.wait(lock, [&] { return _open > 0; });
        --_open;
        return {.body = "done"};
    }
    void open(int count) {
        std::lock_guard lock(_mutex);
        _open += count;
        _changed.notify_all();
    }
    std::vector<std::string> arrived() {
        std::lock_guard lock(_mutex);
        return _arrived;
    }

private:
    std::mutex _mutex;
    std::condition_variable _changed;
    std::vector<std::string> _arrived;
    int _open = 0;
};

class QueueTest : public testing::Test {
protected:
    /// Notes what becomes of the request.
    VNetworkRequestModel model(const std::string& url, std::vector<int> delays = VNetworkRequestModel::DefaultDelays) {
        return {.Url = url,
                .OnSuccess =
                    [this](const auto& result) { heard.push_back("success " + std::to_string(result.RetriesDone)); },
                .OnFailed = [this](const auto& result) { heard.push_back("failed " + result.Message); },
                .RetryDelays = std::move(delays),
                .OnFailedAttempt =
                    [this](const auto& result) { heard.push_back("attempt " + std::to_string(result.Attempt)); }};
    }
    using Texts = std::vector<std::string>;
    void expectHeard(const Texts& expected) {
        WAIT_UNTIL(heard.size() >= expected.size());
        // Doesn't wait for surplus calls; one that comes late turns up in the next comparison.
        EXPECT_EQ(std::exchange(heard, {}), expected);
    }
    std::size_t requests() { return server.requests().size(); }

    TemporaryFolder folder;
    services::LocalServices server{{folder.path / "online"}};
    Program program{folder.path};
    // Declared after the program, whose controller and configuration it points to, so that it is
    // destroyed first.
    VNetwork network{program.controller.get(), program.config.get()};
    Texts heard;
};

TEST_F(QueueTest, SevenRequestsRunAndTheOthersFollowByPriority) {
    Gate gate;
    HttpServer slow([&](const HttpRequest& request) { return gate.pass(request); });
    for (int i = 0; i < 10; ++i) {
        auto request = model(slow.url("/" + std::to_string(i)));
        request.Priority = i == 8 ? 5 : 0;
        EXPECT_EQ(network.Get(request), i + 1u);
    }
    WAIT_UNTIL(gate.arrived().size() == 7);
    for (std::size_t arrived = 8; arrived <= 10; ++arrived) {
        settle();
        // One more would have arrived by now if the limit of seven didn't hold. Letting requests
        // go one at a time also makes the order of the following ones certain.
        EXPECT_EQ(gate.arrived().size(), arrived - 1);
        EXPECT_EQ(network.RequestsInProcessNow(), 7u);
        gate.open(1);
        WAIT_UNTIL(gate.arrived().size() == arrived);
    }
    const Texts all = gate.arrived();
    // The first seven arrive in no fixed order and are left out. Of the rest, `/8` has the highest
    // priority, and among equals the newer `/9` goes before `/7`.
    EXPECT_EQ(Texts(all.begin() + 7, all.end()), (Texts{"/8", "/9", "/7"}));
    gate.open(7);
    WAIT_UNTIL(heard == Texts(10, "success 0"));
}

TEST_F(QueueTest, APassingFailureIsTriedAgainAfterEachDelay) {
    server.spoil("/cdn1", services::Fault::Status);
    network.Get(model(server.url("/cdn1/any")));
    for (int attempt = 1; attempt <= 5; ++attempt) {
        WAIT_UNTIL(!heard.empty());
        const auto last = std::exchange(heard, {});
        EXPECT_EQ(last.front(), "attempt " + std::to_string(attempt));
        EXPECT_EQ(last.size(), attempt < 5 ? 1u : 2u);
        const int delays[] = {60, 120, 240, 300, 1000};
        // Half a second before the delay ends nothing new may have been sent, and half a second
        // after it the next try must be: 59.5 and 60.5 seconds for the first. The last number,
        // 1000, is no delay of the queue but shows that no sixth try follows.
        pass(static_cast<float>(delays[attempt - 1]) - 0.5f);
        EXPECT_EQ(requests(), static_cast<std::size_t>(attempt));
        pass(1);
    }
    EXPECT_EQ(requests(), 5u);

    writeFile(folder.path / "online/any", "here");
    server.heal();
    server.spoil("/cdn1", services::Fault::Status, 1);
    const auto id = network.Get(model(server.url("/cdn1/any")));
    expectHeard(Texts{"attempt 1"});
    // The delay is still running and the clock stands, so nothing but this call can bring the
    // second try.
    network.ForceRunLastAttempt(id);
    expectHeard(Texts{"success 1"});
}

TEST_F(QueueTest, AnAbortedDownloadLeavesNoFileAndCallsNobody) {
    const auto file = folder.path / "data/new/file";
    writeFile(folder.path / "online/large", std::string(1'000'000, 'x'));
    auto request = model(server.url("/cdn1/large"));
    request.DownloadHandlerProvider = VNetworkDownloadHandlerProviders::FileHandlerProvider(file);
    server.spoil("/cdn1", services::Fault::Stall, 1);
    const auto id = network.Get(request);
    // Waits until part of the download is on the disk. `is_empty` throws for a missing folder,
    // hence the check before it.
    WAIT_UNTIL(std::filesystem::exists(file.parent_path()) && !std::filesystem::is_empty(file.parent_path()));
    network.Abort(id);
    settle();
    EXPECT_TRUE(std::filesystem::is_empty(file.parent_path()));

    // While it waits for its next attempt, too.
    server.spoil("/cdn1", services::Fault::CutOff, 1);
    const auto second = network.Get(request);
    expectHeard(Texts{"attempt 1"});
    network.Abort(second);
    // Longer than the first delay of 60 seconds, after which another try would have been sent.
    pass(100);
    EXPECT_EQ(requests(), 2u);
    EXPECT_EQ(heard, Texts());
    EXPECT_TRUE(std::filesystem::is_empty(file.parent_path()));

    network.Get(request);
    expectHeard(Texts{"success 0"});
    EXPECT_EQ(std::filesystem::file_size(file), 1'000'000u);
}

TEST_F(QueueTest, EachKindOfFailureIsToldAndRepeatedAsItDeserves) {
    using enum VNetworkRequestFailedReason;
    // `arrange` changes a plain GET of a missing path so that it fails in the wanted way, and
    // `isRepeated` says whether another try follows.
    struct Case {
        VNetworkRequestFailedReason reason;
        int code;
        bool isRepeated;
        std::function<void(VNetworkRequestModel&)> arrange;
    };
    // The two connection errors differ in `InternetCheck` alone, and switching it off makes the
    // failure final. With an unusable file the code stays 404, but the reason decides, and the
    // request is repeated.
    const Case cases[] = {
        {ResponseCode, 404, false, [](auto&) {}},
        {ResponseCode, 408, true, [&](auto&) { server.spoil("/", services::Fault::Status, 1, 408); }},
        {ConnectionError, 0, true, [](auto& model) { model.Url = "http://127.0.0.1:1/"; }},
        {ConnectionError, 0, false,
         [](auto& model) { model = {.Url = "http://127.0.0.1:1/", .InternetCheck = false}; }},
        {TimeOut, -1, true,
         [&](auto& model) {
             model.TimeOutSeconds = 2.5f;
             server.spoil("/", services::Fault::Silence, 1);
         }},
        {InvalidHeaders, -1, false, [](auto& model) { model.Headers = {{"", "x"}, {"x-any", std::nullopt}}; }},
        {DataProcessingError, 404, true,
         [&](auto& model) {
             model.DownloadHandlerProvider = VNetworkDownloadHandlerProviders::FileHandlerProvider("/dev/null/file");
         }},
        {DownloadHandlerDisposed, -1, false,
         [](auto& model) { model.DownloadHandlerProvider = [] { return nullptr; }; }},
    };
    for (const Case& expected : cases) {
        SCOPED_TRACE(engine::enumName(expected.reason));
        VNetworkRequestModel request{.Url = server.url("/nothing")};
        expected.arrange(request);
        std::optional<VNetworkRequestFailedResult> attempt, failure;
        // Set after `arrange`, which may replace the whole request and would drop the callbacks.
        request.OnFailedAttempt = [&](const auto& result) { attempt = result; };
        request.OnFailed = [&](const auto& result) { failure = result; };
        const auto id = network.Get(request);
        // 11 × 0.25 = 2.75 seconds, just past the timeout of 2.5. `WAIT_UNTIL` alone would never
        // get there.
        for (int i = 0; i < 11 && expected.reason == TimeOut; ++i) pass(0.25f);
        WAIT_UNTIL(attempt);
        EXPECT_EQ(engine::enumName(attempt->Reason), engine::enumName(expected.reason));
        EXPECT_EQ(attempt->ResponseCode, expected.code);
        EXPECT_EQ(!failure, expected.isRepeated);
        // Ends a request that still waits for its next try; its callbacks refer to variables of
        // this round.
        network.Abort(id);
        server.heal();
    }
    EXPECT_EQ(Journal::Events("vnetwork_request_error").size(), 1u);
    const auto refused = Journal::Events("game_handled_exception");
    ASSERT_EQ(refused.size(), 2u);
    EXPECT_EQ(refused[1].at("object").asString(), "'x-any':''");
    EXPECT_EQ(refused[1].at("message").asString(), "invalid header (client)");
}

TEST_F(QueueTest, RequestsCarryTheCallersHeadersBodyAndTheCommonOnes) {
    std::string body;
    auto request = model(server.url("/nothing"));
    // The caller's user agent loses against the common one, while his `Connection` wins and takes
    // the common `keep-alive` header away with it.
    request.Headers = {{"user-agent", "mine"}, {"X-Own", "1"}, {"Connection", "close"}, {"If-None-Match", "\x01"}};
    request.Data = {std::byte('a'), std::byte('b')};
    request.DisposeDownloadHandlerAfterFailByProtocol = false;
    request.OnFailed = [&](const auto& result) { body = result.DownloadHandler->text(); };
    network.Post(request);
    network.Delete(model(server.url("/nothing")));
    WAIT_UNTIL(requests() == 2 && !body.empty());
    EXPECT_EQ(body, "There is no service at /nothing");
    for (const HttpRequest& sent : server.requests()) {
        const bool isPost = sent.method == "POST";
        EXPECT_EQ(sent.body, isPost ? "ab" : "");
        EXPECT_EQ(sent.header("X-Own"), isPost ? "1" : "");
        EXPECT_EQ(sent.header("connection"), isPost ? "close" : "keep-alive");
        EXPECT_EQ(sent.header("keep-alive"), isPost ? "" : "timeout=600, max=1000");
        EXPECT_EQ(sent.header("user-agent"), program.controller->Qaid() + "/" + program.app.settings().version);
        EXPECT_EQ(sent.header("x-nimbo-quid"), program.controller->Quid());
    }
}

TEST_F(QueueTest, WithoutANetworkARequestFailsAtOnceOrWaits) {
    program.app.device().setReachability(engine::Reachability::None);
    network.Get(model(server.url(), {}));
    expectHeard(Texts{"attempt 1", "failed no internet"});
    // The try made offline counts, so the one after 5 seconds succeeds with one retry done.
    network.Get(model(server.url("/api/v2/coord"), {5}));
    expectHeard(Texts{"attempt 1"});
    program.app.device().setReachability(engine::Reachability::LocalNetwork);
    pass(5.5f);
    expectHeard(Texts{"success 1"});
}

TEST_F(QueueTest, NoWaitingRequestIsForgottenWhenTheNetworkGoes) {
    // No frame passes before the network goes, so seven requests are already on their way and
    // still succeed, and the 53 waiting ones must all be told: 60 together.
    for (int i = 0; i < 60; ++i) network.Get(model(server.url("/api/v2/coord"), {}));
    program.app.device().setReachability(engine::Reachability::None);
    WAIT_UNTIL(network.RequestsInProcessNow() == 0);
    EXPECT_EQ(std::ranges::count(heard, "success 0"), 7);
    EXPECT_EQ(std::ranges::count(heard, "failed no internet"), 53);
}

TEST_F(QueueTest, RequestsThatFailAtOnceLetTheNextOnesStart) {
    Gate gate;
    HttpServer slow([&](const HttpRequest& request) { return gate.pass(request); });
    VNetwork narrow(program.controller.get(), program.config.get(), 1);
    narrow.Get(model(slow.url()));
    for (int i = 0; i < 3; ++i) {
        auto refused = model(slow.url());
        refused.Headers = {{"no name", "x"}};
        narrow.Get(refused);
    }
    // One permit is enough, since the refused requests never reach the server. They give two texts
    // each, 1 + 3 × 2 = 7. If a refusal didn't free the single place, the rest would go on
    // waiting.
    gate.open(1);
    WAIT_UNTIL(heard.size() == 7);
    EXPECT_EQ(heard.back(), "failed Invalid headers");
}

TEST_F(QueueTest, APingDecidesForAllThatWaitForIt) {
    const auto networkWith = [&](const std::string& ip) {
        return std::make_unique<VNetwork>(program.controller.get(), program.config.get(), 7,
                                          VNetworkPingSettings{.Ips = {ip}, .ResponseWaitLimit = 1000}, true);
    };
    const auto near = networkWith("127.0.0.1"), nowhere = networkWith("255.255.255.255");
    for (int i = 0; i < 2; ++i) near->Get(model(server.url("/api/v2/coord")));
    for (int i = 0; i < 100 && near->RequestsInPendingNow() > 0; ++i) pass(0.01f);
    expectHeard(Texts{"success 0", "success 0"});

    for (int i = 0; i < 2; ++i) nowhere->Get(model(server.url("/api/v2/coord"), {}));
    // A ping that nobody answers is given up after 1000 milliseconds: at 0.75 seconds both
    // requests still wait, at 1.5 both have failed.
    pass(0.75f);
    EXPECT_EQ(heard, Texts());
    pass(0.75f);
    EXPECT_EQ(heard, (Texts{"attempt 1", "failed no internet", "attempt 1", "failed no internet"}));

    heard.clear();
    near->Ping().Initialize({.Ips = {"255.255.255.255"}, .ResponseWaitLimit = 1000});
    near->Get(model(server.url("/api/v2/coord"), {}));
    pass(0.5f);
    // Starting the ping anew restarts its limit and keeps the waiting request. At 1.25 seconds
    // since the request only 0.75 have counted, so it is told within the next half second.
    near->Ping().Initialize({.Ips = {"255.255.255.255"}, .ResponseWaitLimit = 1000});
    pass(0.75f);
    EXPECT_EQ(heard, Texts());
    pass(0.5f);
    EXPECT_EQ(heard, (Texts{"attempt 1", "failed no internet"}));

    EXPECT_FALSE(near->Ping().IsPingLogicSkipped());
    EXPECT_TRUE(networkWith("no address")->Ping().IsPingLogicSkipped());
    EXPECT_TRUE(VNetworkPingSettings::GetDefaultSettings().IsValid());
    EXPECT_TRUE(VNetworkPingSettings{.HostOrUrl = "host"}.IsValid());
    // One bad address spoils the settings, even though the host alone would do.
    EXPECT_FALSE((VNetworkPingSettings{.Ips = {"name"}, .HostOrUrl = "host"}).IsValid());
}

}  // namespace
