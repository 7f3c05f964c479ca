/*
 * Builds the HTTP headers for catalog requests in three layers. The constructor gathers the app
 * and device values once, `GetBaseHeaders` adds the groups and the forced quality as they are at
 * the time of the call, and `GetHeaders` adds what belongs to a single request.
 */
#include "game_data/catalogs/CatalogsHeadersHelper.h"

#include <fmt/ranges.h>
#include <sys/utsname.h>

#include "engine/app/Application.h"
#include "engine/platform/Device.h"

namespace kelda::vexa {

namespace {

constexpr char openGlVersion[] = "3.0";  // that the game draws with, on every device

std::string ProcessorType() {
    // Zeroed first, so that the name is empty if `uname` fails.
    utsname system{};
    uname(&system);
    return system.machine;
}

}  // namespace

CatalogsHeadersHelper::CatalogsHeadersHelper(const quillora::platform::INimboAppInfo& app,
                                             engine::Ref<quillora::platform::INimboAbController> abController)
    : _abController(std::move(abController)) {
    const auto& device = engine::app().device();
    const auto& version = engine::app().settings().version;
    const auto screen = device.screenSize();
    _persistentHeaders = {{"User-Agent", app.Qaid() + "/" + version},
                          {"x-nimbo-qaid", app.Qaid()},
                          {"x-nimbo-app-version", version},
                          {"x-nimbo-device-model", device.model()},
                          {"x-nimbo-screen-resolution", fmt::format("{}x{}", screen.x, screen.y)},
                          {"x-nimbo-ram", std::to_string(device.memoryMegabytes())},
                          {"x-nimbo-android-abi", ProcessorType()},
                          {"x-nimbo-opengl-version", openGlVersion}};
}

quillora::net::Headers CatalogsHeadersHelper::GetBaseHeaders() const {
    // A copy, so that additions don't pile up from call to call.
    auto headers = _persistentHeaders;
    // Groups a and b are sent as "a,b"; without groups the header is sent with an empty value.
    headers.emplace_back("x-nimbo-ab", fmt::format("{}", fmt::join(_abController->ActualGroups(), ",")));
    if (ForcedQuality) headers.emplace_back("x-nimbo-force-quality", std::to_string(*ForcedQuality));
    return headers;
}

quillora::net::Headers CatalogsHeadersHelper::GetHeaders(const std::string& locale, const std::string& etag) const {
    auto headers = GetBaseHeaders();
    headers.emplace_back("Accept-Language", locale);
    // Lets the server answer 304 without a body when the catalog is still the one with this ETag.
    // Without an ETag there is nothing to compare.
    if (!etag.empty()) headers.emplace_back("If-None-Match", etag);
    return headers;
}

}  // namespace kelda::vexa
