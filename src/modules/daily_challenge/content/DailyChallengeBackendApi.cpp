/*
 * Builds the requests for the list of months and for packages, and turns the network's answers
 * into calls of the caller's functions. RequestContent sends the headers from GetContentHeaders; a
 * success goes to OnContentAnswer, which tells an unchanged list from a new one and has
 * TryParseContent check the new one. RequestResource hands the bytes on without looking into them.
 * The handlers hold `self` and test it first, so an answer that comes after the object's end is
 * dropped.
 */
#include "modules/daily_challenge/content/DailyChallengeBackendApi.h"

#include <charconv>

#include "engine/app/Application.h"
#include "engine/platform/Device.h"
#include "modules/daily_challenge/DailyChallengeAnalytics.h"
#include "modules/daily_challenge/DailyChallengeTimeManager.h"
#include "modules/daily_challenge/content/Validator.h"
#include "modules/daily_challenge/records/DailyChallengeSerializer.h"

namespace quillora::daily {

using Events = DailyChallengeAnalytics;
using Failed = net::VNetworkRequestFailedResult;
using Succeeded = net::VNetworkRequestSucceedResult;

namespace {

// Takes at most one slash from each side, so "host/" and "/list" give "host/list".
std::string JoinAddress(std::string_view base, std::string_view path) {
    if (base.ends_with('/')) base.remove_suffix(1);
    if (path.starts_with('/')) path.remove_prefix(1);
    return fmt::format("{}/{}", base, path);
}

// The month comes first: month 3 of 2031 gives 3_2031.
std::string MonthText(std::uint32_t seconds) {
    const core::DateTime date = FromUnixTimestamp(seconds);
    return fmt::format("{}_{}", date.Month(), date.Year());
}

std::string HeaderOf(const Succeeded& result, std::string_view name) {
    const auto found = result.ResponseHeaders.find(name);
    return found == result.ResponseHeaders.end() ? "" : found->second;
}

// Gives 0 when there is no usable time. Text after the digits, as in "12s", leaves the pointer
// short of the end. A number beyond 32 bits, such as 5000000000, does reach the end, but
// from_chars then leaves `seconds` at 0, as it does for an empty text.
std::uint32_t ServerTimeOf(const Succeeded& result) {
    const std::string text = HeaderOf(result, "X-Nimbo-Time");
    std::uint32_t seconds = 0;
    const char* end = text.data() + text.size();
    return std::from_chars(text.data(), end, seconds).ptr == end ? seconds : 0;
}

// A response code below 0 is reported as 0.
core::ServerFallbackData FailureOf(const std::string& url, const Failed& result) {
    return {url, std::max(static_cast<int>(result.ResponseCode), 0), std::string(engine::enumName(result.Reason))};
}

}  // namespace

DailyChallengeBackendApi::DailyChallengeBackendApi(engine::Ref<DailyChallengeSettings> settings,
                                                   engine::Ref<platform::INimboAppController> appController,
                                                   engine::Ref<platform::INimboAbController> abController,
                                                   engine::Ref<net::VNetwork> network)
    : _settings(std::move(settings)),
      _appController(std::move(appController)),
      _abController(std::move(abController)),
      _network(std::move(network)) {}

void DailyChallengeBackendApi::RequestContent(ContentRequest request) {
    const engine::Ref self(this);
    const std::string url = JoinAddress(request.Url, Constants::Backend::GetContentRequest);
    // Makes the handler for a failed attempt and the one for the final failure. Both take `start`
    // before the request goes out, so the time they report includes earlier attempts. They capture
    // by value because they may run after this method has returned. The caller's functions are
    // called without a test for empty ones, so the request has to bring them all.
    const auto reportTo = [&](OnFailure callback) {
        return [=, start = DailyChallengeTimeManager::Now()](const Failed& result) {
            if (!self) return;
            Events::DailyChallengeDownloadCatalogFinished(request.FromDate, request.ToDate, false,
                                                          engine::enumName(result.Reason));
            callback(std::make_shared<ContentFallbackData>(FailureOf(url, result),
                                                           DailyChallengeTimeManager::GetTime1S(start)));
        };
    };
    auto model = CreateRequest(url, GetContentHeaders(request));
    model.OnFailedAttempt = reportTo(request.OnErrorAttempt);
    model.OnFailed = reportTo(request.OnError);
    model.OnSuccess = [self, request](const Succeeded& result) {
        if (self) self->OnContentAnswer(request, result);
    };
    _network->Get(std::move(model));
}

void DailyChallengeBackendApi::OnContentAnswer(const ContentRequest& request, const Succeeded& result) const {
    // Speaks of the download alone: it is sent before the body is looked at, even if that then
    // can't be parsed.
    Events::DailyChallengeDownloadCatalogFinished(request.FromDate, request.ToDate, true, "");
    // A 304 brings no new list: the caller keeps what it has stored, and gets its own hash back as
    // the one still valid.
    if (result.ResponseCode == static_cast<int>(BackendResponseCode::NotModified))
        return request.OnComplete(std::nullopt, ServerTimeOf(result), request.ConfigHash);

    std::optional<DailyChallengeBackendResponseModel> response;
    // An unusable body goes straight to OnError, without a call of OnErrorAttempt.
    if (const Failure failure = TryParseContent(*result.DownloadHandler, response)) return request.OnError(failure);
    request.OnComplete(std::move(response), ServerTimeOf(result), HeaderOf(result, "x-nimbo-etag"));
}

Failure DailyChallengeBackendApi::TryParseContent(const engine::DownloadHandler& body,
                                                  std::optional<DailyChallengeBackendResponseModel>& content) const
    try {
    // This text is for a body that can be read but that validation refuses; TryDeserialize can put
    // its own reason in its place.
    std::string error = "The answer lists nothing to play";
    // The order matters, as `content` is dereferenced only after it was filled.
    if (DailyChallengeSerializer::TryDeserialize(body.bytes(), content, &error) &&
        Validator::ValidateBackendResponse(*content, _settings->UseCustomQlr()))
        return nullptr;
    return std::make_shared<core::ExceptionFallbackData>(std::runtime_error(error));
} catch (const std::exception& error) {
    // Only an exception sends this event; a body that is merely refused is returned as a failure
    // without it. The text is read only from a handler that isn't disposed.
    Events::DailyChallengeError(Events::ErrorCode::CantParseContent, error, Events::ErrorType::dc_content, "",
                                fmt::format("::{}", body.isDisposed() ? "" : body.text()));
    return std::make_shared<core::ExceptionFallbackData>(error);
}

void DailyChallengeBackendApi::RequestResource(const std::string& host, const std::string& path,
                                               std::function<void(std::span<const std::byte>)> onSuccess,
                                               std::function<void(const core::ServerFallbackData&)> onFailed) {
    const engine::Ref self(this);
    auto model = CreateRequest(JoinAddress(host, path),
                               {{"keep-alive", fmt::format("timeout={}, max=1000", _settings->RequestTimeoutContent())},
                                {"user-agent", UserAgent()}});
    model.OnSuccess = [self, onSuccess](const Succeeded& result) {
        if (self) onSuccess(result.DownloadHandler->bytes());
    };
    // Only the final failure is passed on, not single attempts. The address is copied, because the
    // model is moved away below.
    model.OnFailed = [self, onFailed, url = model.Url](const Failed& result) {
        if (self) onFailed(FailureOf(url, result));
    };
    _network->Get(std::move(model));
}

std::optional<Bytes> DailyChallengeBackendApi::RequestLocalResource(const std::string& path) {
    return engine::app().assets().files().read(path);
}

// One timeout, in seconds, serves the list and the packages alike.
net::VNetworkRequestModel DailyChallengeBackendApi::CreateRequest(std::string url, net::Headers headers) const {
    return {.Url = std::move(url),
            .Headers = std::move(headers),
            .TimeOutSeconds = static_cast<float>(_settings->RequestTimeoutContent()),
            .DisposeDownloadHandlerAfterSuccess = false};
}

net::Headers DailyChallengeBackendApi::GetContentHeaders(const ContentRequest& request) const {
    const engine::Device& device = engine::app().device();
    net::Headers headers{
        {"x-nimbo-from", MonthText(request.FromDate)},
        {"x-nimbo-to", MonthText(request.ToDate)},
        {"x-nimbo-status", std::string(engine::enumName(BackendStatus::published))},
        {"Content-Type", "application/octet-stream"},
        {"x-nimbo-platform", std::string(engine::enumName(DailyChallengeBackendPlatform::android))},
        {"x-nimbo-ram", std::to_string(device.memoryMegabytes())},
        {"x-nimbo-qaid", std::to_string(_settings->AppId())},
        {"x-nimbo-quid", _appController->Quid()},
        {"x-nimbo-app-version", engine::app().settings().version},
        {"x-nimbo-module-version", Constants::PackageVersion},
        {"x-nimbo-screen-resolution", fmt::format("{}x{}", device.screenSize().x, device.screenSize().y)}};
    // With the tag of the stored answer the service can reply 304, which OnContentAnswer takes as
    // unchanged. Without a tag there is nothing to compare, so the header is left out.
    if (!request.ConfigHash.empty()) headers.emplace_back("If-None-Match", request.ConfigHash);
    // Groups 3 and 7 would go out as "3,7".
    headers.emplace_back("x-nimbo-ab", fmt::format("{}", fmt::join(_abController->ActualGroups(), ",")));
    headers.emplace_back("user-agent", UserAgent());
    return headers;
}

std::string DailyChallengeBackendApi::UserAgent() const {
    return _appController->Qaid() + "/" + engine::app().settings().version;
}

}  // namespace quillora::daily
