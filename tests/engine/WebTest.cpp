#include "engine/platform/Web.h"

#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/platform/Files.h"
#include "engine/platform/Ping.h"
#include "services/HttpServer.h"

namespace {

using namespace engine;
using services::HttpAnswer, services::HttpRequest, services::HttpServer;

struct WebTest : testing::Test {
    /// Frames without length, so that the application's clock stands still while the real network works.
    void stepUntilDone(const WebRequest& request) {
        for (int i = 0; i < 5000 && !request.isDone(); ++i) {
            application.step(0);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        ASSERT_TRUE(request.isDone());
    }

    Application application;
    std::string heard;
    HttpServer server{[this](const HttpRequest& request) -> HttpAnswer {
        heard = request.text;
        if (request.path == "/moved") return {"302 Found", "not here", {{"Location", "/text"}, {"X-Old", "1"}}};
        if (request.path == "/missing") return {"404 Not Found", "no such thing"};
        if (request.path == "/cut") return {"200 OK", "only this and no more", {}, HttpAnswer::Ending::CutOff};
        if (request.path == "/silent") return {"200 OK", "", {}, HttpAnswer::Ending::Silent};
        return {"200 OK", "hello", {{"X-Tag", "a"}, {"x-tag", "b"}}};
    }};
};

TEST_F(WebTest, SendsWhatItWasGivenAndHandsBackTheAnswer) {
    WebRequest request("POST", server.url("/text"));
    request.setHeader("X-Empty", "");
    request.setHeader("connection", "keep-alive");
    request.setHeader("user-agent", "id/1.0");
    for (const auto& [name, value] :
         {std::pair("bad name", "1"), {"X-Split", "a\r\nb: c"}, {"Content-Length", "9"}, {"", "1"}})
        EXPECT_THROW(request.setHeader(name, value), std::invalid_argument) << name;
    request.setBody({std::byte('a'), std::byte(0), std::byte('b')});
    request.setDownloadHandler(std::make_shared<DownloadBuffer>());
    request.send();
    EXPECT_FALSE(request.isDone());
    stepUntilDone(request);

    EXPECT_EQ(request.result(), WebResult::Success);
    EXPECT_EQ(request.responseCode(), 200);
    EXPECT_EQ(request.downloadHandler()->text(), "hello");
    EXPECT_EQ(request.responseHeaders().at("X-TAG"), "a,b");
    EXPECT_EQ(request.downloadProgress(), 1);
    EXPECT_TRUE(heard.starts_with("POST /text HTTP/1.1\r\n")) << heard;
    EXPECT_TRUE(heard.ends_with(std::string("\r\n\r\na\0b", 7)));
    for (const char* line :
         {"X-Empty:\r\n", "connection: keep-alive\r\n", "user-agent: id/1.0\r\n", "Content-Length: 3\r\n"})
        EXPECT_NE(heard.find(line), std::string::npos) << line << heard;
}

TEST_F(WebTest, EveryWayToFailHasItsKind) {
    struct Case {
        std::string method, url;
        WebResult result;
        long code;
        std::string body, error;
    };
    const Case cases[] = {
        {"GET", server.url("/moved"), WebResult::Success, 200, "hello", ""},
        {"HEAD", server.url("/text"), WebResult::Success, 200, "", ""},
        {"DELETE", server.url("/missing"), WebResult::ProtocolError, 404, "no such thing", "HTTP/1.1 404 Not Found"},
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
        EXPECT_EQ(request.error().empty(), expected.result == WebResult::Success);
        EXPECT_TRUE(expected.error.empty() || request.error() == expected.error) << request.error();
        EXPECT_FALSE(request.responseHeaders().contains("X-Old"));
    }
}

TEST_F(WebTest, TimeRunsOutByTheApplicationsClock) {
    WebRequest request("GET", server.url("/silent"));
    request.setTimeout(30);
    request.send();
    application.stepFor(29.5f, 0.5f);
    EXPECT_FALSE(request.isDone());
    application.stepFor(1);
    EXPECT_EQ(request.result(), WebResult::ConnectionError);
    EXPECT_EQ(request.error(), "Request timeout");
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
    EXPECT_EQ(download("/text", application.persistentFolder() / "new folder" / "package"), WebResult::Success);
    EXPECT_EQ(download("/text", path / "below a file"), WebResult::DataProcessingError);
    EXPECT_EQ(download("/cut", path), WebResult::ConnectionError);
    EXPECT_EQ(readFile(path)->size(), 5u);

    auto handler = std::make_shared<DownloadBuffer>();
    WebRequest disposed("GET", server.url());
    disposed.setDownloadHandler(handler);
    disposed.send();
    handler->dispose();
    stepUntilDone(disposed);
    EXPECT_THROW(handler->isDone(), std::logic_error);
}

TEST_F(WebTest, RequestsMayOutliveTheApplicationAndEndEarly) {
    std::make_unique<WebRequest>("GET", server.url("/silent"))->send();
    static std::unique_ptr<WebRequest> late;
    late = std::make_unique<WebRequest>("GET", server.url("/silent"));
    late->send();
    application.step();
    EXPECT_FALSE(late->isDone());
}

TEST_F(WebTest, PingTellsWhetherAnAddressAnswers) {
    Ping near("127.0.0.1"), nonsense("no address"), unreachable("255.255.255.255");
    for (int i = 0; i < 1000 && !near.isDone(); ++i) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    EXPECT_TRUE(near.isDone());
    EXPECT_GE(near.time(), 0);
    EXPECT_TRUE(nonsense.isDone());
    EXPECT_EQ(nonsense.time(), -1);
    EXPECT_TRUE(unreachable.isDone());
    EXPECT_EQ(unreachable.time(), -1);
    EXPECT_TRUE(isAddress("127.0.0.1") && isAddress("::1") && !isAddress("localhost"));
    EXPECT_NE(addressesOf("localhost"), std::vector<std::string>());
    EXPECT_EQ(addressesOf("no host"), std::vector<std::string>());
}

}  // namespace
