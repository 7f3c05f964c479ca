#pragma once

#include "modules/events_core/config/MasterConfig.h"
#include "modules/events_core/types/Providers.h"
#include "platform/app/INimboAppController.h"

namespace quillora::events {

class SubControllerAwards;
class SubControllerClient;
class SubControllerLocalization;
class SubControllerPackages;
class SubControllerRewards;
class SubControllerStartConditions;
class SubControllerThemes;
class SubControllerUi;

/// The framework's services, which outlive every event type.
struct EventInitializationData {
    SubControllerPackages* Packages = nullptr;
    SubControllerUi* Ui = nullptr;
    SubControllerLocalization* Localization = nullptr;
    SubControllerThemes* Themes = nullptr;
    SubControllerStartConditions* StartConditions = nullptr;
    SubControllerAwards* Awards = nullptr;
    SubControllerRewards* Rewards = nullptr;
    SubControllerClient* Client = nullptr;
    bool IsSupportAvatars = false;
};

/// What a type that starts wants done with the master configuration of the last run.
enum class CachedConfig { Keep, Clear };

/// One kind of live event, as the framework sees it. Derive from `EventTypeControllerBase`.
class IEventTypeController {
public:
    virtual ~IEventTypeController() = default;

    virtual std::string EventTypeName() const = 0;
    virtual std::uint32_t EventTypeId() const = 0;
    virtual std::string Version() const = 0;
    /// Fixed once it is initialised. A disabled type gets the sessions, and nothing else.
    virtual bool IsEnabled() const = 0;

    virtual IEventTypeProviderBanner& ProviderBanner() = 0;
    virtual IEventTypeProviderUi& ProviderUi() = 0;
    virtual IEventTypeProviderLevels& ProviderLevels() = 0;
    virtual IEventTypeProviderEventsStates& ProviderEventsStates() = 0;
    /// One of the interfaces of "Features.h"; none when the type doesn't offer it.
    template <class T>
    T* GetFeature() const {
        return static_cast<T*>(FindFeature(typeid(T)));
    }

    /// Once.
    virtual CachedConfig Initialize(const EventInitializationData& initializationData) = 0;
    /// Its events in the current master configuration, each with its `Meta`; there may be none.
    virtual void SetEvents(const std::vector<MasterConfigEvent>& events) = 0;
    /// The ids of the events of which it keeps data on the device.
    virtual std::vector<std::uint32_t> GetCachedEvents() = 0;
    /// On the main thread.
    virtual void OnSessionStateChanged(platform::NimboSessionState) {}

protected:
    virtual void* FindFeature(std::type_index) const { return nullptr; }
};

}  // namespace quillora::events
