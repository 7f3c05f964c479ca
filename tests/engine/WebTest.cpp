/*
 * Tests web requests against a small HTTP server on this machine. The network runs in real time,
 * but timeouts go by the application's clock, which moves only as far as the tests step it. So a
 * test waits for an answer with frames of no length, and lets half a minute of silence pass in an
 * instant with longer ones. The path of a request chooses how the server answers: properly, with
 * an error, cut off or not at all.
 */
#include "engine/platform/Web.h"

#include <gtest/gtest.h>
#include <zlib.h>

#include <mutex>

#include "engine/app/Application.h"
#include "engine/platform/Files.h"
#include "engine/platform/Ping.h"
#include "services/HttpServer.h"

namespace {

using namespace engine;
using services::HttpAnswer, services::HttpRequest, services::HttpServer;

struct WebTest : testing::Test {
    /// Frames without length, so that the application's clock stands still while the real network works, however busy
    /// the machine is.
    void stepUntil(const std::function<bool()>& condition) {
        // Sleeps a millisecond per frame, so the network gets at least 30 real seconds before the
        // test fails.
        for (int i = 0; i < 30000 && !condition(); ++i) {
            application.step(0);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        ASSERT_TRUE(condition());
    }
    void stepUntilDone(const WebRequest& request) {
        stepUntil([&] { return request.isDone(); });
    }

    Application application;
    // The latest request the server got. Its threads write it under the lock; a test reads it once
    // its request is done.
    HttpRequest heard;
    std::mutex hearing;  // the server has a thread for each connection
    // Declared last and therefore destroyed first, while heard and hearing, which its threads use,
    // still exist.
    HttpServer server{[this](const HttpRequest& request) -> HttpAnswer {
        {
            const std::lock_guard lock(hearing);
            heard = request;
        }
        // X-Old belongs to the redirect alone and must not turn up among the headers of the final
        // answer.
        if (request.path == "/moved") return {302, "not here", {{"Location", "/text"}, {"X-Old", "1"}}};
        if (request.path == "/missing") return {404, "no such thing"};
        if (request.path == "/cut") return {200, "only this and no more", {}, HttpAnswer::Ending::CutOff};
        // A redirect that doesn't say where to, so there is nothing to follow.
        if (request.path == "/nowhere") return {302, "moved"};
        if (request.path == "/same") return {304};
        // Sends the body back marked as gzip, so a test decides itself which packed bytes arrive.
        if (request.path == "/packed") return {200, request.body, {{"Content-Encoding", "gzip"}}};
        // One byte more than 64 MiB.
        if (request.path == "/endless") return {200, std::string((64u << 20) + 1, ' ')};
        if (request.path == "/silent") return {200, "", {}, HttpAnswer::Ending::Silent};
        if (request.path == "/stalled") return {200, "only this", {}, HttpAnswer::Ending::Stalled};
        // The same header twice in different spelling, to be joined to "a,a" under one name.
        return {200, "hello", {{"X-Tag", "a"}, {"x-tag", "a"}}};
    }};
};

TEST_F(WebTest, SendsWhatItWasGivenAndHandsBackTheAnswer) {
    WebRequest request("POST", server.url("/text"));
    request.setHeader("connection", "keep-alive");
    request.setHeader("user-agent", "id/1.0");
    // Refused are a space in the name, a line break in the value, which would smuggle in a second
    // header, the length, and an empty name.
    for (const auto& [name, value] :
         {std::pair("bad name", "1"), {"X-Split", "a\r\nb: c"}, {"Content-Length", "9"}, {"", "1"}})
        EXPECT_THROW(request.setHeader(name, value), std::invalid_argument) << name;
    // The zero in the middle shows that the body is sent by its length and not as a text that ends
    // there.
    request.setBody({std::byte('a'), std::byte(0), std::byte('b')});
    request.setDownloadHandler(std::make_shared<DownloadBuffer>());
    request.send();
    // Sending only starts the request; the answer comes with later frames.
    EXPECT_FALSE(request.isDone());
    stepUntilDone(request);

    EXPECT_EQ(request.result(), WebResult::Success);
    EXPECT_EQ(request.responseCode(), 200);
    EXPECT_EQ(request.downloadHandler()->text(), "hello");
    EXPECT_EQ(request.responseHeaders().at("X-TAG"), "a,a");
    EXPECT_EQ(request.downloadProgress(), 1);
    EXPECT_EQ(heard.method + " " + heard.target, "POST /text");
    EXPECT_EQ(heard.body, std::string("a\0b", 3));
    EXPECT_EQ(heard.header("Connection"), "keep-alive");
    EXPECT_EQ(heard.header("User-Agent"), "id/1.0");
}

TEST_F(WebTest, EveryWayToFailHasItsKind) {
    // A request and what must come of it. An empty error means that its wording isn't checked, not
    // that there is none.
    struct Case {
        std::string method, url;
        WebResult result;
        long code;
        std::string body, error;
    };
    // A code of 0 means that no answer came at all. The cut answer keeps its 200 and the ten
    // characters that arrived, but still counts as a failed connection. 304 is a success without
    // content.
    const Case cases[] = {
        {"GET", server.url("/moved"), WebResult::Success, 200, "hello", ""},
        {"HEAD", server.url("/text"), WebResult::Success, 200, "", ""},
        {"DELETE", server.url("/missing"), WebResult::ProtocolError, 404, "no such thing", "HTTP/1.1 404 Not Found"},
        {"GET", server.url("/nowhere"), WebResult::ProtocolError, 302, "moved", ""},
        {"GET", server.url("/same"), WebResult::Success, 304, "", ""},
        {"GET", server.url("/cut"), WebResult::ConnectionError, 200, "only this ", ""},
        {"GET", "http://127.0.0.1:1/", WebResult::ConnectionError, 0, "", ""},
        {"GET", "file:///etc/hostname", WebResult::ConnectionError, 0, "", ""},
        {"GET", "nonsense", WebResult::ConnectionError, 0, "", ""},
    };
    for (const Case& expected : cases) {
        SCOPED_TRACE(expected.method + " " + expected.url);
        WebRequest request(expected.method, expected.url);
        request.setDownloadHandler(std::make_shared<DownloadBuffer>());
        request.send();
        stepUntilDone(request);
        EXPECT_EQ(enumName(request.result()), enumName(expected.result)) << request.error();
        EXPECT_EQ(request.responseCode(), expected.code);
        EXPECT_EQ(request.downloadHandler()->text(), expected.body);
        // There is an error text exactly when the request failed.
        EXPECT_EQ(request.error().empty(), expected.result == WebResult::Success);
        EXPECT_TRUE(expected.error.empty() || request.error() == expected.error) << request.error();
        EXPECT_FALSE(request.responseHeaders().contains("X-Old"));
    }
}

TEST_F(WebTest, APackedAnswerArrivesWholeOrFails) {
    // The length has to be given, because the bytes contain zeros.
    const std::string ab("\x1f\x8b\x08\0\0\0\0\0\0\3\x4b\x4c\2\0\x6d\x48\x83\x9e\2\0\0\0", 22);
    std::string wrongSum = ab;
    // A gzip file ends with four bytes of checksum and four of length. Of 22 bytes the checksum
    // takes 14 to 17, so this spoils it and leaves the packed data intact.
    wrongSum[15] ^= 1;
    const std::string blanks(2u << 20, ' ');
    std::string thousandfold(4096, 0);
    // compress() reads the room from size and puts the length it used there.
    uLongf size = thousandfold.size();
    // 2 MiB of blanks have to fit into 4096 bytes, which makes the content at least 512 times as
    // large as what is sent. Such an answer is to be refused.
    ASSERT_EQ(compress(reinterpret_cast<Bytef*>(thousandfold.data()), &size,
                       reinterpret_cast<const Bytef*>(blanks.data()), blanks.size()),
              Z_OK);
    thousandfold.resize(size);
    // Two packed pieces in a row are valid and give both contents. The 18 bytes lack the final
    // length, and "rest" is no further piece.
    const std::pair<std::string, std::string> cases[] = {{ab, "ab"},
                                                         {ab + ab, "abab"},
                                                         {ab.substr(0, 18), "failed"},
                                                         {thousandfold, "failed"},
                                                         {wrongSum, "failed"},
                                                         {ab + "rest", "failed"},
                                                         {"ab", "failed"}};
    for (const auto& [packed, content] : cases) {
        WebRequest request("POST", server.url("/packed"));
        const auto bytes = std::as_bytes(std::span(packed));
        request.setBody({bytes.begin(), bytes.end()});
        request.setDownloadHandler(std::make_shared<DownloadBuffer>());
        request.send();
        stepUntilDone(request);
        EXPECT_EQ(request.result() == WebResult::DataProcessingError ? "failed" : request.downloadHandler()->text(),
                  content);
    }
}

TEST_F(WebTest, ThisMachineIsReachedWithoutTheProxy) {
    // Nothing is expected to answer at port 1, so the request can succeed only by going around the
    // proxy. The no_proxy variables are removed, as they could be the reason for that.
    setenv("http_proxy", "http://127.0.0.1:1", 1);
    unsetenv("no_proxy");
    unsetenv("NO_PROXY");
    WebRequest request("GET", server.url());
    request.send();
    stepUntilDone(request);
    // Comes before the check, so the variable is gone whatever the result. It belongs to the whole
    // process and would reach later tests.
    unsetenv("http_proxy");
    EXPECT_EQ(request.result(), WebResult::Success) << request.error();
}

TEST_F(WebTest, TimeRunsOutByTheApplicationsClock) {
    WebRequest request("GET", server.url("/silent"));
    request.setTimeout(30);
    request.send();
    // 29.5 of the 30 seconds pass here, the next call goes beyond them. No real time has to pass
    // for that.
    application.stepFor(29.5f, 0.5f);
    EXPECT_FALSE(request.isDone());
    application.stepFor(1);
    EXPECT_EQ(request.result(), WebResult::ConnectionError);
    EXPECT_EQ(request.error(), "Request timeout");
}

TEST_F(WebTest, WithoutATimeoutOnlySilenceEndsARequest) {
    // Neither request gets a timeout. One never hears anything, the other gets a few bytes and
    // then nothing more.
    WebRequest silent("GET", server.url("/silent")), stalled("GET", server.url("/stalled"));
    silent.send();
    application.stepFor(20, 0.5f);
    stalled.send();
    // The clock stands still meanwhile, so the silence of stalled begins at second 20.
    stepUntil([&] { return stalled.downloadedBytes() > 0; });
    application.stepFor(20, 0.5f);
    // At second 40 silent has waited 40 seconds and is over, while stalled has been quiet for 20
    // and goes on. 11 more make 31, which ends it too.
    EXPECT_EQ(silent.error(), "Request timeout");
    EXPECT_FALSE(stalled.isDone());
    application.stepFor(11, 0.5f);
    EXPECT_EQ(stalled.error(), "Request timeout");
}

TEST_F(WebTest, TimeAwayIsNoSilence) {
    WebRequest request("GET", server.url("/silent"));
    request.setTimeout(60);
    request.send();
    application.step();
    application.setPaused(true);
    // Longer than the timeout, but passed in a pause, so it counts neither for the timeout nor as
    // silence.
    application.stepFor(100, 1);
    application.setPaused(false);
    application.stepFor(29, 0.5f);
    EXPECT_FALSE(request.isDone());
    // 29 + 2 = 31 seconds are far from the timeout of 60, so it is the silence that ends the
    // request.
    application.stepFor(2, 0.5f);
    EXPECT_TRUE(request.isDone());
}

TEST_F(WebTest, AnAnswerWithoutAnEndIsGivenUp) {
    WebRequest request("GET", server.url("/endless"));
    request.setDownloadHandler(std::make_shared<DownloadBuffer>());
    request.send();
    stepUntilDone(request);
    EXPECT_EQ(request.result(), WebResult::DataProcessingError);
}

TEST_F(WebTest, DownloadsToOneFileDontDisturbEachOther) {
    const auto path = application.persistentFolder() / "package";
    std::vector<std::unique_ptr<WebRequest>> requests;
    for (int i = 0; i < 7; ++i) {
        // The fourth download breaks off and must not harm the other six.
        requests.push_back(std::make_unique<WebRequest>("GET", server.url(i == 3 ? "/cut" : "/text")));
        requests.back()->setDownloadHandler(std::make_shared<DownloadFile>(path));
        requests.back()->send();
    }
    for (const auto& request : requests) stepUntilDone(*request);
    EXPECT_EQ(std::ranges::count(requests, WebResult::Success, &WebRequest::result), 6);
    // Lets go of the requests and their handlers before the folder is looked at.
    requests.clear();
    EXPECT_EQ(readFile(path)->size(), 5u);
    // One entry is left: no download leaves anything of its own beside the finished file.
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(path.parent_path()), {}), 1);
}

TEST_F(WebTest, AFileIsThereOnlyWhenItIsWhole) {
    const auto path = application.persistentFolder() / "package";
    const auto download = [&](const std::string& url, const std::filesystem::path& to) {
        auto request = std::make_unique<WebRequest>("GET", server.url(url));
        request->setDownloadHandler(std::make_shared<DownloadFile>(to));
        request->send();
        stepUntilDone(*request);
        return request->result();
    };
    EXPECT_EQ(download("/cut", path), WebResult::ConnectionError);
    EXPECT_FALSE(std::filesystem::exists(path));
    EXPECT_EQ(download("/text", path), WebResult::Success);
    EXPECT_EQ(readFile(path)->size(), 5u);
    // The folder is made on the way.
    EXPECT_EQ(download("/text", application.persistentFolder() / "new folder" / "package"), WebResult::Success);
    // The path leads through an ordinary file, so nothing can be stored there. That counts as a
    // failure of processing, not of the connection.
    EXPECT_EQ(download("/text", path / "below a file"), WebResult::DataProcessingError);
    // From here on the file holds "hello", and no download that fails or brings no new content may
    // touch it, not even the 304, which counts as a success.
    EXPECT_EQ(download("/cut", path), WebResult::ConnectionError);
    for (const char* noContent : {"/missing", "/nowhere", "/same"}) download(noContent, path);
    EXPECT_EQ(readFile(path).value().size(), 5u);
    EXPECT_EQ(readFile(path)->front(), std::byte('h'));

    auto handler = std::make_shared<DownloadBuffer>();
    WebRequest disposed("GET", server.url());
    disposed.setDownloadHandler(handler);
    disposed.send();
    // Disposed while the request is under way. The request still comes to its end, but the handler
    // refuses to be asked.
    handler->dispose();
    stepUntilDone(disposed);
    EXPECT_THROW(handler->isDone(), std::logic_error);
}

TEST_F(WebTest, RequestsMayOutliveTheApplicationAndEndEarly) {
    // Destroyed at the end of this line, right after it was sent.
    std::make_unique<WebRequest>("GET", server.url("/silent"))->send();
    // Static, so that it is destroyed only at the end of the program, long after the fixture's
    // application and server.
    static std::unique_ptr<WebRequest> late;
    late = std::make_unique<WebRequest>("GET", server.url("/silent"));
    late->send();
    application.step();
    EXPECT_FALSE(late->isDone());
}

TEST_F(WebTest, PingTellsWhetherAnAddressAnswers) {
    Ping near("127.0.0.1"), nonsense("no address"), unreachable("255.255.255.255");
    // Only near needs time for an answer. The other two must be done by then, with -1 for no
    // answer.
    stepUntil([&] { return near.isDone(); });
    EXPECT_GE(near.time(), 0);
    EXPECT_TRUE(nonsense.isDone());
    EXPECT_EQ(nonsense.time(), -1);
    EXPECT_TRUE(unreachable.isDone());
    EXPECT_EQ(unreachable.time(), -1);
    // Only numeric addresses count, of either kind; a host name has to be looked up first.
    EXPECT_TRUE(isAddress("127.0.0.1") && isAddress("::1") && !isAddress("localhost"));
    EXPECT_NE(addressesOf("localhost"), std::vector<std::string>());
    // A failed lookup gives an empty list instead of an exception.
    EXPECT_EQ(addressesOf("no host"), std::vector<std::string>());
}

}  // namespace
