#pragma once

#include "net/queue/VNetworkRequest.h"
#include "platform/app/INimboAppController.h"

namespace quillora::net {

/// Runs single attempts: sends them, watches them once a frame and tells how they ended.
class VNetworkExecute {
public:
    VNetworkExecute(engine::Ref<platform::INimboAppController> appController, VNetworkConfigSettings settings,
                    VNetworkRequestList& requestsInProcess, VNetworkRequestFailCallback requestFail,
                    VNetworkRequestSuccessCallback requestDone);

    VNetworkConfigSettings Settings() const { return _settings; }
    void SetSettings(VNetworkConfigSettings settings) { _settings = settings; }
    void ExecuteRequest(const VNetworkRequestPtr& request);
    void Update();
    /// False when the request isn't running. It ends without a word.
    bool TryAbortRequest(std::uint64_t requestId);

private:
    void Check(const VNetworkRequestPtr& request);
    void Succeed(const VNetworkRequestPtr& request);
    void Fail(const VNetworkRequestPtr& request, VNetworkRequestFailedReason reason, bool canTryRetry,
              bool shouldSaveHandler = false);
    void DisposeRequest(const VNetworkRequestPtr& request, bool isNeedDisposeDownloadHandler);
    bool Has(VNetworkConfigSettings flag) const;

    engine::Ref<platform::INimboAppController> _appController;
    VNetworkConfigSettings _settings;
    VNetworkRequestList& _requestsInProcess;
    VNetworkRequestFailCallback _requestFail;
    VNetworkRequestSuccessCallback _requestDone;
};

}  // namespace quillora::net
