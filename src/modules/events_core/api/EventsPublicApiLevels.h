#pragma once

#include "modules/events_core/GameContracts.h"
#include "modules/events_core/SubControllerEventsProcessor.h"
#include "modules/events_core/types/Features.h"

namespace quillora::events {

/// Where the game reports the levels that it plays. A level of an event's own goes on reporting to its type while that
/// is hidden.
class EventsPublicApiLevels : public engine::Tracked {
public:
    using DataBySubs = std::map<std::uint32_t, std::any>;

    explicit EventsPublicApiLevels(SubControllerEventsProcessor& types) : _types(types) {}
    /// From now on the types' requests for a level go to the game.
    void Initialize(IEventsAdapterLevels& adapterLevels);

    // Every level, of whatever mode.
    void AnyLevelStarted(const AnyLevel& level) const;
    void AnyLevelCompleted(const AnyLevel& level, const DataBySubs& additionalSubsData) const;
    void AnyLevelLose(const AnyLevel& level, const DataBySubs& additionalSubsData) const;

    // A level of an event's own.
    void EventLevelStarted(const EventPlayRequest& request) const;
    void EventLevelCompleted(const EventPlayRequest& request, std::uint32_t timeSec, const Boosters& boosters,
                             const std::any& additionalSubData = {}) const;
    void EventLevelLose(const EventPlayRequest& request, std::uint32_t timeSec, const Boosters& boosters = {},
                        const std::any& additionalSubData = {}) const;
    void EventsLevelProgressChanged(const EventPlayRequest& request, float progress) const;
    void ClearEventsLevelsProgress(std::uint32_t eventType, bool onlyLevelsInProgress) const;

    // Empty when there is no such file.
    Bytes GetBytesFromLevelPack(std::uint32_t eventType, std::uint32_t eventId, std::uint32_t fileHash) const;
    Bytes GetBytesFromLevelPack(std::uint32_t eventType, std::uint32_t eventId, std::string_view fileName) const;
    Bytes GetBytesFromLevelPack(const EventPlayRequest& request, const auto& file) const {
        return GetBytesFromLevelPack(request.EventType, request.EventId, file);
    }
    std::string GetStringFromLevelPack(const auto&... file) const {
        const Bytes bytes = GetBytesFromLevelPack(file...);
        return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
    }

private:
    using Result = void (IEventTypeFeatureAnyLevels::*)(const AnyLevel&, const std::any&);

    void AnyLevelEnded(Result result, const AnyLevel& level, const DataBySubs& additionalSubsData) const;
    IEventTypeProviderLevels* LevelsOf(std::uint32_t eventType) const;

    SubControllerEventsProcessor& _types;
};

}  // namespace quillora::events
