/*
 * Checks two guards of the local services: which requests they turn away before noting them, and
 * how a caller can tell their port from that of another HTTP server.
 */
#include "core/extensions/GZip.h"
#include "net/Program.h"

namespace {

TEST(LocalServicesTest, ObeyTheGameButNoWebPageAndNoFlood) {
    const TemporaryFolder folder;
    services::LocalServices server{{}};
    const Program program(folder.path);
    // The 2 MiB of zeros pack into a far smaller body, so the last case shows that the limit
    // counts the unpacked size.
    const std::vector<std::byte> little(5), much(2 << 20), packed = *quillora::utils::GZipUtils::Compress(much);
    struct Case {
        std::string header, value;
        std::vector<std::byte> body;
        long status;
    };
    const Case cases[] = {{"Host", "localhost:8640", little, 404},
                          {"Origin", "http://example.com", little, 403},
                          {"Origin", "null", {}, 403},
                          {"Sec-Fetch-Site", "cross-site", {}, 403},
                          {"Host", "example.com:8640", little, 403},
                          {"Content-Encoding", "identity", much, 413},
                          {"Content-Encoding", "gzip", packed, 413}};
    for (const Case& expected : cases) {
        engine::WebRequest request("POST", server.url("/anything"));
        request.setHeader(expected.header, expected.value);
        request.setBody(expected.body);
        request.send();
        WAIT_UNTIL(request.isDone());
        EXPECT_EQ(request.responseCode(), expected.status) << expected.header << ": " << expected.value;
    }
    // Just the first case got as far as having its path looked up, hence its 404; the refused ones
    // leave no entry.
    EXPECT_EQ(server.requests().size(), 1u);
}

TEST(LocalServicesTest, AreToldFromAnotherProgramOnTheirPort) {
    const services::LocalServices services({});
    const services::HttpServer other([](const auto&) -> services::HttpAnswer { return {}; });
    // Takes the number after the last colon; `stoi` stops at a path behind it.
    const auto portIn = [](const std::string& url) { return std::stoi(url.substr(url.rfind(':') + 1)); };
    EXPECT_TRUE(services::LocalServices::areAt(portIn(services.url())));
    EXPECT_FALSE(services::LocalServices::areAt(portIn(other.url())));
}

}  // namespace
