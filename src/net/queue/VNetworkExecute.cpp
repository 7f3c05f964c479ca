#include "net/queue/VNetworkExecute.h"

#include "core/extensions/Enums.h"
#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "net/queue/VNetworkAnalytics.h"
#include "net/queue/VNetworkHeaders.h"

namespace quillora::net {

namespace {

constexpr long RequestTimeoutCode = 408;

bool CanBeRepeated(long responseCode) {
    return responseCode == 0 || responseCode == RequestTimeoutCode || (responseCode >= 500 && responseCode <= 599);
}

std::string MethodOf(VNetworkRequestType type) {
    switch (type) {
        case VNetworkRequestType::Get:
            return "GET";
        case VNetworkRequestType::Post:
            return "POST";
        case VNetworkRequestType::Delete:
            return "DELETE";
    }
    throw std::out_of_range("type");
}

std::shared_ptr<engine::DownloadHandler> MakeDownloadHandler(const VNetworkRequest& request) {
    std::shared_ptr<engine::DownloadHandler> handler;
    if (request.Model.DownloadHandlerProvider)
        engine::guarded([&] { handler = request.Model.DownloadHandlerProvider(); });
    else if (request.Type != VNetworkRequestType::Delete)
        handler = std::make_shared<engine::DownloadBuffer>();
    return handler;
}

}  // namespace

VNetworkExecute::VNetworkExecute(engine::Ref<platform::INimboAppController> appController,
                                 VNetworkConfigSettings settings, VNetworkRequestList& requestsInProcess,
                                 VNetworkRequestFailCallback requestFail, VNetworkRequestSuccessCallback requestDone)
    : _appController(std::move(appController)),
      _settings(settings),
      _requestsInProcess(requestsInProcess),
      _requestFail(std::move(requestFail)),
      _requestDone(std::move(requestDone)) {}

void VNetworkExecute::ExecuteRequest(const VNetworkRequestPtr& request) {
    const VNetworkRequestModel& model = request->Model;
    request->LastAttemptSeconds = 0;
    ++request->AttemptNumber;
    auto& web = request->GameboxWebRequest;
    web = std::make_unique<engine::WebRequest>(MethodOf(request->Type), model.Url);
    web->setBody(model.Data);
    if (!VNetworkHeaders::AssignHeaders(*web, model.Headers, *_appController, *model.HeaderStrategy)) {
        web.reset();
        return _requestFail(request, request->Failure(VNetworkRequestFailedReason::InvalidHeaders), false);
    }
    web->setTimeout(static_cast<int>(std::ceil(model.TimeOutSeconds)));
    web->setDownloadHandler(MakeDownloadHandler(*request));
    request->TimeOutSecondsLast = model.TimeOutSeconds > 0 ? std::optional(model.TimeOutSeconds) : std::nullopt;
    _requestsInProcess.Add(request);
    web->send();
}

void VNetworkExecute::Update() {
    for (const auto& request : _requestsInProcess.Snapshot())
        if (_requestsInProcess.Find(request->Id)) Check(request);
}

void VNetworkExecute::Check(const VNetworkRequestPtr& request) {
    using enum VNetworkRequestFailedReason;
    const float delta = engine::app().clock().deltaTime();
    if (request->TimeOutSecondsLast) *request->TimeOutSecondsLast -= delta;
    request->LastAttemptSeconds += delta;

    const engine::WebRequest& web = *request->GameboxWebRequest;
    if (!web.isDone()) {
        if (request->TimedOut()) Fail(request, TimeOut, true);
        return;
    }
    const auto& handler = web.downloadHandler();
    if (request->Model.DownloadHandlerProvider && (!handler || handler->isDisposed()))
        return Fail(request, DownloadHandlerDisposed, false);

    switch (web.result()) {
        case engine::WebResult::Success:
            return Succeed(request);
        case engine::WebResult::ConnectionError:
            return Fail(request, ConnectionError, true);
        case engine::WebResult::DataProcessingError:
            if (Has(VNetworkConfigSettings::UseAnalyticsOnDataProcessingError))
                VNetworkAnalytics::RequestError(*request);
            return Fail(request, DataProcessingError, Has(VNetworkConfigSettings::UseRetryOnDataProcessingError));
        default:
            const bool canTryRetry = CanBeRepeated(web.responseCode());
            const bool isLast = !canTryRetry || request->IsForceLastAttempt || !request->HasTries();
            Fail(request, ResponseCode, canTryRetry,
                 isLast && !request->Model.DisposeDownloadHandlerAfterFailByProtocol);
    }
}

void VNetworkExecute::Succeed(const VNetworkRequestPtr& request) {
    const engine::WebRequest& web = *request->GameboxWebRequest;
    const VNetworkRequestSucceedResult result{request->Model.Url,          web.responseHeaders(),
                                              web.responseCode(),          static_cast<int>(request->AttemptNumber) - 1,
                                              request->LastAttemptSeconds, web.downloadHandler()};
    DisposeRequest(request, request->Model.DisposeDownloadHandlerAfterSuccess);
    _requestDone(request, result);
}

void VNetworkExecute::Fail(const VNetworkRequestPtr& request, VNetworkRequestFailedReason reason, bool canTryRetry,
                           bool shouldSaveHandler) {
    const VNetworkRequestFailedResult result = request->Failure(reason, shouldSaveHandler);
    DisposeRequest(request, !shouldSaveHandler);
    _requestFail(request, result, canTryRetry);
}

bool VNetworkExecute::TryAbortRequest(std::uint64_t requestId) {
    const VNetworkRequestPtr request = _requestsInProcess.Find(requestId);
    if (request) DisposeRequest(request, true);
    return request != nullptr;
}

void VNetworkExecute::DisposeRequest(const VNetworkRequestPtr& request, bool isNeedDisposeDownloadHandler) {
    _requestsInProcess.Take(request->Id);
    const auto web = std::move(request->GameboxWebRequest);
    web->abort();
    if (isNeedDisposeDownloadHandler && web->downloadHandler()) web->downloadHandler()->dispose();
}

bool VNetworkExecute::Has(VNetworkConfigSettings flag) const {
    return extensions::HasFlag(_settings, flag);
}

}  // namespace quillora::net
