/*
 * Turns the pairs of kind and parameter from an event's configuration into condition objects,
 * which are not started yet. `Initialize` has to come first, as several kinds take a reference to
 * the app controller or to an adapter. What cannot be made is handed back to the caller and not
 * dropped.
 */
#include "modules/events_core/conditions/SubControllerStartConditions.h"

namespace quillora::events {

void SubControllerStartConditions::Initialize(engine::Ref<platform::INimboAppController> appController,
                                              IEventsAdapterTutorial& adapterTutorial,
                                              IEventsAdapterLevels& adapterLevels) {
    _appController = std::move(appController);
    // Only the addresses are kept, so both adapters must outlive this object and the conditions
    // made with them.
    _adapterTutorial = &adapterTutorial;
    _adapterLevels = &adapterLevels;
}

SubControllerStartConditions::Result SubControllerStartConditions::GetConditions(const Parameters& input) const {
    Result result;
    // For the input {3: 20, 42: 1} the result has one condition, for 20 completed levels, and
    // `Unknown` holds 42 with its 1.
    for (const auto& [type, parameter] : input)
        if (auto condition = Create(EventConditionType(type), parameter))
            result.Conditions.push_back(std::move(condition));
        else
            result.Unknown[type] = parameter;
    return result;
}

SubControllerStartConditions::Result SubControllerStartConditions::GetConditions(const Parameters& input,
                                                                                 std::uint32_t eventType,
                                                                                 std::uint32_t eventId) const {
    Result result = GetConditions(input);
    // Done before anybody can start them, so a condition knows its event from its first step.
    for (const auto& condition : result.Conditions) condition->SetEvent(eventType, eventId);
    return result;
}

std::shared_ptr<EventStartConditionBase> SubControllerStartConditions::Create(EventConditionType type,
                                                                              std::uint32_t parameter) const {
    using enum EventConditionType;
    // The type comes from a plain number and may match none of the names; it then falls through to
    // the null at the end.
    switch (type) {
        case DateLocal:
            return std::make_shared<EventStartConditionDateLocal>(parameter);
        case DateUtc:
            return std::make_shared<EventStartConditionDateUtc>(parameter);
        case Levels:
            return std::make_shared<EventStartConditionLevels>(parameter, *_adapterLevels);
        case Sessions:
            return std::make_shared<EventStartConditionSessions>(parameter, *_appController);
        case Tutorial:
            // The parameter has no meaning for this kind and is ignored.
            return std::make_shared<EventStartConditionTutorial>(*_adapterTutorial);
        case Days:
            return std::make_shared<EventStartConditionDays>(parameter, *_appController);
        case ImpossibleToLaunch:
            // A known kind, so it isn't listed as unknown, but it is never reached and so holds
            // back its whole group.
            return std::make_shared<EventStartConditionImpossibleToLaunch>();
    }
    return nullptr;
}

}  // namespace quillora::events
