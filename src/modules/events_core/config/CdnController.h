#pragma once

#include "engine/base/Event.h"

namespace quillora::events {

class SubControllerNetwork;
struct RequestResult;

/// Asks for the hosts of the packages until it has a good list, which then lasts for the run.
class CdnController : public engine::Tracked {
public:
    explicit CdnController(SubControllerNetwork& network) : _network(network) {}

    /// Does nothing while it has the list or waits for it.
    void RequestCdn();
    void OnSessionChanged() { RequestCdn(); }
    /// Somebody waits for the list.
    void ForceRunLastAttempt();

    bool IsCdnAwaited() const { return _isRequested && !_isReceived; }
    bool IsCdnCorrect() const { return !_api.empty(); }
    /// Empty until there is a good list.
    const std::vector<std::string>& GetApi() const { return _api; }

    engine::Event<> CdnReceived, CdnFailed;

private:
    void OnCdnReceived(const RequestResult& result);

    SubControllerNetwork& _network;
    std::vector<std::string> _api;
    std::uint64_t _requestId = 0;
    bool _isRequested = false, _isReceived = false;
};

}  // namespace quillora::events
