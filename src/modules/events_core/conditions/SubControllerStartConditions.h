#pragma once

#include "modules/events_core/conditions/EventStartConditions.h"

namespace quillora::events {

/// Makes the conditions that an event's configuration names.
class SubControllerStartConditions {
public:
    using Parameters = Dictionary<std::uint32_t, std::uint32_t>;

    void Initialize(engine::Ref<platform::INimboAppController> appController, IEventsAdapterTutorial& adapterTutorial,
                    IEventsAdapterLevels& adapterLevels);
    struct Result {
        StartConditionList Conditions;  ///< in the order of the input
        Parameters Unknown;             ///< the kinds that this version doesn't know
    };
    Result GetConditions(const Parameters& input) const;
    /// The same, and each knows its event.
    Result GetConditions(const Parameters& input, std::uint32_t eventType, std::uint32_t eventId) const;

private:
    std::shared_ptr<EventStartConditionBase> Create(EventConditionType type, std::uint32_t parameter) const;

    engine::Ref<platform::INimboAppController> _appController;
    IEventsAdapterTutorial* _adapterTutorial = nullptr;
    IEventsAdapterLevels* _adapterLevels = nullptr;
};

}  // namespace quillora::events
