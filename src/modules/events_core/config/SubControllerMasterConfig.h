#pragma once

#include "engine/base/Event.h"
#include "modules/events_core/config/MasterConfig.h"

namespace quillora::events {

class EventsController;
struct RequestResult;

/// Keeps the master configuration: the last one from the device, then each new one that the service gives.
class SubControllerMasterConfig : public engine::Tracked {
public:
    explicit SubControllerMasterConfig(EventsController& controller) : _controller(controller) {}

    /// From now on the service is asked whenever a session starts.
    void Initialize();
    void ReadCachedMasterConfig();
    /// Only the file.
    void RemoveCachedMasterConfig();
    /// Announces the current one, if there is one, as coming from the cache.
    void RequestCachedMasterConfig();
    void RequestMasterConfig();

    const std::optional<MasterConfig>& CurrentMasterConfig() const { return _masterConfig; }
    engine::Event<const MasterConfig&, bool /*isFromCache*/, bool /*isChanged*/> MasterConfigReceived;

private:
    void OnMasterConfigReceived(const RequestResult& result);

    EventsController& _controller;
    std::optional<MasterConfig> _masterConfig;
};

}  // namespace quillora::events
