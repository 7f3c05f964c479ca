/*
 * Turns what an IRequestsHeadersProvider tells of the device into request headers. Common builds
 * the base set; Content starts from it and appends the device's values, leaving out the empty
 * ones.
 */
#include "net/resources/RequestsHeadersProvider.h"

#include "engine/app/Application.h"
#include "engine/platform/Device.h"

namespace quillora::qgas {

int DefaultRequestsHeadersProvider::RAM() const {
    return engine::app().device().memoryMegabytes();
}
std::string DefaultRequestsHeadersProvider::AppVersion() const {
    return engine::app().settings().version;
}
std::string DefaultRequestsHeadersProvider::ScreenResolution() const {
    const engine::Vec2i size = engine::app().device().screenSize();
    return fmt::format("{}x{}", size.x, size.y);
}

// The user agent is written even where a part is empty: no QAID and version 1.2 give "/1.2".
net::Headers RequestHeaders::Common(const IRequestsHeadersProvider& device) {
    return {{"keep-alive", "timeout=600, max=1000"},
            {"connection", "keep-alive"},
            {"user-agent", device.QAID() + "/" + device.AppVersion()}};
}

net::Headers RequestHeaders::Content(const IRequestsHeadersProvider& device) {
    net::Headers headers = Common(device);
    const auto add = [&](const char* key, const std::string& value) {
        if (!value.empty()) headers.emplace_back(key, value);
    };
    // RAM is a number, so 0 or less becomes an empty text, which add leaves out; 4096 goes out as
    // "4096".
    add("x-nimbo-ram", device.RAM() > 0 ? std::to_string(device.RAM()) : "");
    add("x-nimbo-qaid", device.QAID());
    add("x-nimbo-quid", device.QUID());
    add("x-nimbo-platform", device.Platform());
    add("x-nimbo-app-version", device.AppVersion());
    add("x-nimbo-screen-resolution", device.ScreenResolution());
    add("x-nimbo-locale", device.Locale());
    add("x-nimbo-status", device.Status());
    add("Content-Type", "application/json");
    return headers;
}

}  // namespace quillora::qgas
