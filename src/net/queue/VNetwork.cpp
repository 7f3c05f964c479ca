#include "net/queue/VNetwork.h"

#include "core/app/ApplicationUtils.h"
#include "engine/object/Object.h"
#include "net/Call.h"

namespace quillora::net {

namespace {

VNetworkRequestHelper& MakeHelper() {
    engine::Object& object = engine::Object::create(VNetworkRequestHelper::Name);
    object.keepAcrossScenes();
    return object.add<VNetworkRequestHelper>();
}

VNetworkConfigSettings ReadSettings(const platform::IConfigController& config, VNetworkConfigSettings otherwise) {
    return config.GetConfigValue("vnetwork_settings", otherwise);
}

}  // namespace

VNetwork::VNetwork(engine::Ref<platform::INimboAppController> appController,
                   engine::Ref<platform::IConfigController> configController, std::uint8_t concurrentRequestsLimit,
                   std::optional<VNetworkPingSettings> pingSettings, bool usePingForRequests)
    : _concurrentRequestsLimit(concurrentRequestsLimit),
      _usePingForRequests(usePingForRequests),
      _configController(std::move(configController)),
      _helper(&MakeHelper()),
      _ping(_helper),
      _pending(
          _ping, [this](const auto& request) { OnPendingFail(request); },
          [this](const auto& request) { _execute.ExecuteRequest(request); }),
      _delayWait([this](const auto& request) { TryExecuteRequest(request); }),
      _execute(
          std::move(appController), ReadSettings(*_configController, VNetworkConfigSettings::DefaultValue),
          _requestsInProcess,
          [this](const auto& request, const auto& result, bool canUseRetry) {
              OnRequestFail(request, result, canUseRetry);
          },
          [this](const auto& request, const auto& result) { OnRequestDone(request, result); }) {
    _ping.Initialize(pingSettings ? std::move(*pingSettings) : VNetworkPingSettings::GetDefaultSettings());
    _helper->OnUpdate.subscribe(this, &VNetwork::OnUpdate);
    _configController->ConfigUpdated().subscribe(this, &VNetwork::OnConfigUpdated);
}

VNetwork::~VNetwork() {
    if (_helper) _helper->object().destroy();
}

bool VNetwork::HasInternet() {
    return utils::ApplicationUtils::IsInternetConnection();
}

std::uint64_t VNetwork::Request(VNetworkRequestModel model, VNetworkRequestType type) {
    const std::uint64_t id = ++_requestsCreated;
    TryExecuteRequest(std::make_shared<VNetworkRequest>(id, type, std::move(model)));
    return id;
}

void VNetwork::TryExecuteRequest(const VNetworkRequestPtr& request) {
    if (!IsCanAddNewRequest()) return AddRequestToWaitingList(request);
    if (!request->Model.InternetCheck) return _execute.ExecuteRequest(request);
    if (!HasInternet()) {
        ++request->AttemptNumber;
        return RetryOrFail(request, request->Failure(VNetworkRequestFailedReason::NoInternet),
                           request->HasTries() && !request->IsForceLastAttempt);
    }
    if (_usePingForRequests) return _pending.ProcessRequest(request);
    _execute.ExecuteRequest(request);
}

void VNetwork::AddRequestToWaitingList(const VNetworkRequestPtr& request) {
    _waitList.AddBefore(request, [&](const auto& other) { return other->Model.Priority <= request->Model.Priority; });
}

void VNetwork::OnRequestsSlotsChanged() {
    // A request may end without having taken its slot, as when there is no network.
    while (IsCanAddNewRequest() && !_waitList.IsEmpty()) TryExecuteRequest(_waitList.TakeFirst());
}

void VNetwork::OnRequestFail(const VNetworkRequestPtr& request, const VNetworkRequestFailedResult& result,
                             bool canUseRetry) {
    RetryOrFail(request, result,
                canUseRetry && request->Model.InternetCheck && request->HasTries() && !request->IsForceLastAttempt);
    OnRequestsSlotsChanged();
}

void VNetwork::OnRequestDone(const VNetworkRequestPtr& request, const VNetworkRequestSucceedResult& result) {
    Call(request->Model.OnSuccess, result);
    OnRequestsSlotsChanged();
}

void VNetwork::OnPendingFail(const VNetworkRequestPtr& request) {
    ++request->AttemptNumber;
    RetryOrFail(request, request->Failure(VNetworkRequestFailedReason::NoInternet), request->HasTries());
    OnRequestsSlotsChanged();
}

void VNetwork::RetryOrFail(const VNetworkRequestPtr& request, const VNetworkRequestFailedResult& result,
                           bool isRepeated) {
    if (isRepeated) _delayWait.ProcessRequest(request);
    Call(request->Model.OnFailedAttempt, result);
    if (!isRepeated) Call(request->Model.OnFailed, result);
}

void VNetwork::Abort(std::uint64_t requestId) {
    if (_execute.TryAbortRequest(requestId) || _pending.TryAbortRequest(requestId)) return OnRequestsSlotsChanged();
    if (!_delayWait.TryAbortRequest(requestId)) _waitList.Take(requestId);
}

void VNetwork::ForceRunLastAttempt(std::uint64_t requestId) {
    for (const VNetworkRequestPtr& request :
         {_requestsInProcess.Find(requestId), _pending.Find(requestId), _waitList.Find(requestId)})
        if (request) request->IsForceLastAttempt = true;
    _delayWait.TryForceRunLastAttempt(requestId);
}

void VNetwork::OnConfigUpdated() {
    _execute.SetSettings(ReadSettings(*_configController, Settings()));
}

void VNetwork::OnUpdate() {
    _delayWait.Update();
    _execute.Update();
}

}  // namespace quillora::net
