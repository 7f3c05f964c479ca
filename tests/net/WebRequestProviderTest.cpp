/*
 * Sends real requests from the web request provider to a local server and checks the responses
 * that come back. A table of cases runs good answers, server faults and bad headers through the
 * same steps, and further tests cover aborting, compression and the header rules. Timeouts count
 * in the program's time, which a test moves on with pass, while the traffic itself is awaited with
 * WAIT_UNTIL. One test turns to the local server itself, since the others rely on how it reads
 * addresses and orders.
 */
#include "net/Program.h"
#include "net/web/GameboxWebRequestProvider.h"
#include "net/web/HeaderValidator.h"

namespace {

using namespace quillora::net;

class WebRequestProviderTest : public testing::Test {
protected:
    // An empty component, there because the provider has to be given one as its host.
    struct Host : engine::Component {};

    TemporaryFolder folder;
    services::LocalServices server{{folder.path}};
    // Declared before the provider, so the host object is created while the program exists, and
    // the provider is destroyed first.
    Program program{folder.path};
    GameboxWebRequestProvider provider{&engine::Object::create("Host").add<Host>()};
};

TEST_F(WebRequestProviderTest, EveryRequestEndsWithOneResponse) {
    using services::Fault;
    writeFile(folder.path / "text", "hello hello hello");
    struct Case {
        const char* name;
        std::optional<Fault> fault;
        Headers headers;
        float seconds;  // of the program's time until the end
        bool success;
        int code;
        std::string text, error;
    };
    // Code -1 stands for requests that ended without an HTTP answer: the timeouts and the headers
    // refused before sending. A zipped answer must look the same as a plain one.
    const Case cases[] = {
        {"text", {}, {{"X-Own", "1"}}, 0, true, 200, "hello hello hello", ""},
        {"text", Fault::GZip, {}, 0, true, 200, "hello hello hello", ""},
        {"none", {}, {}, 0, false, 404, "There is no none", "HTTP/1.1 404 Not Found"},
        {"text", Fault::Silence, {}, 5, false, -1, "", "Server connection timeout"},
        {"text", Fault::Stall, {}, 10, false, -1, "", "Client connection timeout"},
        {"text", {}, {{"X-Own", "\""}}, 0, false, -1, "", "Incorrect Headers"},
        {"text", {}, {{"no name", "1"}}, 0, false, -1, "", "Incorrect Headers"},
    };
    for (const Case& expected : cases) {
        SCOPED_TRACE(std::string(expected.name) + " " + expected.error);
        // The count of 1 confines the fault to this case, so the next one meets a healthy server.
        if (expected.fault) server.spoil("/cdn1", *expected.fault, 1);
        const std::size_t before = server.requests().size();
        std::vector<WebRequestResponse> responses;
        const auto handle = provider.Get({.Url = server.url("/cdn1/") + expected.name,
                                          .Headers = expected.headers,
                                          .FirstByteDownloadedTimeOutSeconds = 5,
                                          .DownloadedBytesChangedTimeoutSeconds = 10},
                                         [&](const auto& response) { responses.push_back(response); });
        // Refused headers give no handle, yet the callback is still called with the error.
        EXPECT_EQ(!handle, expected.error == "Incorrect Headers");
        if (expected.seconds > 0) {
            // The time may run only once the request has reached the server. A stalled answer must
            // also have brought its first bytes, or the 5 second limit for the first byte would
            // apply instead of the 10 seconds between bytes.
            WAIT_UNTIL(server.requests().size() > before &&
                       (handle->DownloadProgress() > 0 || expected.fault == Fault::Silence));
            // A quarter of a second short of the limit nothing may have ended: 4.75 of 5 seconds,
            // or 9.75 of 10. One second more crosses it.
            pass(expected.seconds - 0.25f);
            EXPECT_TRUE(responses.empty());
            pass(1);
        }
        WAIT_UNTIL(!responses.empty());
        ASSERT_EQ(responses.size(), 1u);
        EXPECT_EQ(responses[0].Success, expected.success);
        EXPECT_EQ(responses[0].Code, expected.code);
        EXPECT_EQ(responses[0].GetText(), expected.text);
        EXPECT_EQ(responses[0].Error, expected.error);
        EXPECT_EQ(responses[0].ServerTimedOut, expected.fault == Fault::Silence);
        EXPECT_EQ(responses[0].ClientTimedOut, expected.fault == Fault::Stall);
        EXPECT_EQ(responses[0].GetHeader("responseCode"), expected.code == 404 ? "404" : "");
    }
}

TEST_F(WebRequestProviderTest, AnAbortedRequestCallsNobodyAndABadHeaderCanBeLeftOut) {
    // Any call fails the test. One request is aborted by its id and the other by AbortAll, and
    // settling gives a stray response the time to show up.
    const auto never = [](const auto&) { FAIL(); };
    const auto handle = provider.Get({.Url = server.url()}, never);
    provider.Get({.Url = server.url()}, never);
    provider.Abort(handle->Id());
    // The handle can still be asked after its request was aborted.
    EXPECT_EQ(handle->DownloadProgress(), 0);
    provider.AbortAll();
    settle();

    bool isDone = false;
    const std::string text(1000, 'x');
    const auto bytes = std::as_bytes(std::span(text));
    provider.Put({.Url = server.url("/put"),
                  .Headers = {{"no name", "1"}, {"X-Own", "2"}},
                  .Data = {bytes.begin(), bytes.end()},
                  .UseGzipCompression = true,
                  .AbortOnIncorrectHeader = false},
                 [&](const auto&) { isDone = true; });
    WAIT_UNTIL(isDone);
    const auto sent = server.requests().back();
    EXPECT_EQ(sent.method, "PUT");
    EXPECT_EQ(sent.header("X-Own"), "2");
    EXPECT_EQ(sent.header("Content-Encoding"), "gzip");
    // The length is that of the packed body: 1000 equal letters shrink to less than 100 bytes. The
    // body compared below is already unpacked by the server.
    EXPECT_LT(std::stoi(std::string(sent.header("Content-Length"))), 100);
    EXPECT_EQ(sent.body, text);
}

TEST_F(WebRequestProviderTest, TheLocalServicesUnderstandAddressesAndOrders) {
    // Returns the status code of one request. It waits for the response before returning, because
    // the callback writes into a local variable.
    const auto ask = [&](const std::string& path, std::string_view body = {}) {
        std::int64_t code = 0;
        const auto bytes = std::as_bytes(std::span(body));
        provider.Post({.Url = server.url(path), .Data = {bytes.begin(), bytes.end()}},
                      [&](const auto& response) { code = response.Code; });
        WAIT_UNTIL(code != 0);
        return code;
    };
    writeFile(folder.path / "two words", "x");
    server.renewCatalogs();
    EXPECT_EQ(ask("/cdn1/two%20words?version=2"), 200);
    // A number of thirty nines fits no 64-bit integer, and the server must answer it like any
    // other unknown address.
    EXPECT_EQ(ask("/cdn1/levels/1/1/" + std::string(30, '9') + "/level.bundle"), 404);
    EXPECT_EQ(ask("/cdn1/" + std::string(8000, 'x')), 404);
    // Decoded, this climbs out of the served folder and back into it, to a file that exists. The
    // 404 therefore comes from refusing the climb.
    EXPECT_EQ(ask("/cdn1/%2e%2e/" + folder.path.filename().string() + "/two%20words"), 404);
    // The order names only a part of an address, and "words" is enough to match the request below.
    EXPECT_EQ(ask("/control/spoil", R"({"path": "words", "fault": "Status", "status": 429})"), 200);
    EXPECT_EQ(ask("/cdn1/two%20words"), 429);
}

TEST(HeaderValidatorTest, KnowsWhatMayStandInAHeader) {
    using enum HeaderErrorType;
    EXPECT_EQ(HeaderValidator::ValidateHeaderKeyValue("x-Key_1~", "a value; 1=2, {3}"), None);
    EXPECT_EQ(HeaderValidator::ValidateHeaderKeyValue(std::nullopt, "1"), NullKey);
    // A key of blanks counts as empty, which is told apart from a missing one. For values the line
    // is drawn elsewhere: an empty one is allowed, a missing one isn't.
    EXPECT_EQ(HeaderValidator::ValidateHeaderKeyValue(" ", "1"), EmptyKey);
    EXPECT_EQ(HeaderValidator::ValidateHeaderKeyValue("a:", "1"), IncorrectSymbolsKey);
    EXPECT_EQ(HeaderValidator::ValidateHeaderKeyValue("a", std::nullopt), NullValue);
    EXPECT_EQ(HeaderValidator::ValidateHeaderKeyValue("a", "é"), IncorrectSymbolsValue);
    EXPECT_EQ(HeaderValidator::ValidateHeaderKeyValue("a", ""), None);
}

}  // namespace
