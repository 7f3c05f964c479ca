#pragma once

#include "core/json/Json.h"
#include "engine/motion/Routine.h"
#include "net/resources/CacheController.h"
#include "net/resources/QGASServerLink.h"
#include "net/resources/RequestsHeadersProvider.h"
#include "net/web/IWebRequestProvider.h"

namespace quillora::qgas {

struct CoordContentResponseModel {
    std::vector<std::string> cdn;  ///< base addresses, the first to try first
    REFLECT(CoordContentResponseModel, (), cdn)
};
struct CoordResponseModel {
    std::vector<std::string> errors;
    bool success = false;
    std::optional<CoordContentResponseModel> content;
    REFLECT(CoordResponseModel, (), errors, success, content)
};

/// Knows the hosts from which resources are downloaded: at first those of the last run, then those that the service
/// names. It asks until it has an answer.
class CoordController : public engine::Tracked {
public:
    CoordController(engine::Ref<engine::Component> requestHelper, net::IWebRequestProvider& webRequestProvider,
                    engine::Ref<QGASServerLink> serverLink, CacheController& cacheController,
                    engine::Ref<json::IJsonProvider> jsonProvider,
                    engine::Ref<IRequestsHeadersProvider> requestsHeadersProvider);

    const std::vector<std::string>& CDNs() const { return _cdns; }
    bool HasCDNs() const { return !_cdns.empty(); }
    engine::Event<> OnCDNsUpdated;

    /// Asks now, if it waits to ask again, and begins with the shortest delay.
    void ResetRequestCoordCooldown();
    /// Forgets the hosts and asks for new ones.
    void RefreshCDNs();

private:
    void ReadCachedCdns();
    void RequestCoordUntilGot();
    void OnResponse(const net::WebRequestResponse& response);
    bool TryReadCdns(const std::string& json);
    void RequestLater();

    engine::Ref<engine::Component> _requestHelper;
    net::IWebRequestProvider& _webRequestProvider;
    engine::Ref<QGASServerLink> _serverLink;
    CacheController& _cacheController;
    engine::Ref<json::IJsonProvider> _jsonProvider;
    engine::Ref<IRequestsHeadersProvider> _requestsHeadersProvider;

    std::vector<std::string> _cdns;
    std::size_t _requestCoordCooldownIndex = 0;
    bool _isRequesting = false;
    engine::RoutineHandle _cooldown;
};

}  // namespace quillora::qgas
