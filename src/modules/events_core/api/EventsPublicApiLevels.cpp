/*
 * Carries level reports from the game to the event types, and the types' requests for a level back
 * to the game. Reports on a level of whatever mode go to the open types that have the feature for
 * it. Reports on an event's own level go to the one live type named in the request, through
 * `LevelsOf`, and are silently dropped when there is none. Files of a level pack are read by the
 * same route.
 */
#include "modules/events_core/api/EventsPublicApiLevels.h"

#include "localization/packages/HashValue.h"
#include "modules/events_core/api/FanOut.h"

namespace quillora::events {

// The adapter is captured by reference in the subscriptions, so it must outlive them.
void EventsPublicApiLevels::Initialize(IEventsAdapterLevels& adapterLevels) {
    for (IEventTypeController* sub : _types.Subs())
        sub->ProviderLevels().RequestLevelStart.subscribe(
            this, [&adapterLevels](const EventPlayRequest& request) { adapterLevels.RequestLevelStart(request); });
}

void EventsPublicApiLevels::AnyLevelStarted(const AnyLevel& level) const {
    for (auto* feature : FeaturesOf<IEventTypeFeatureAnyLevels>(_types.OpenSubs())) feature->AnyLevelStarted(level);
}

void EventsPublicApiLevels::AnyLevelCompleted(const AnyLevel& level, const DataBySubs& additionalSubsData) const {
    // Completion and loss differ only in the method called on the feature, so that method is
    // passed as a member pointer and the loop is shared.
    AnyLevelEnded(&IEventTypeFeatureAnyLevels::AnyLevelCompleted, level, additionalSubsData);
}

void EventsPublicApiLevels::AnyLevelLose(const AnyLevel& level, const DataBySubs& additionalSubsData) const {
    AnyLevelEnded(&IEventTypeFeatureAnyLevels::AnyLevelLose, level, additionalSubsData);
}

void EventsPublicApiLevels::AnyLevelEnded(Result result, const AnyLevel& level,
                                          const DataBySubs& additionalSubsData) const {
    // The loop runs over the types and not over `FeaturesOf`, because the type's id is needed to
    // find its data.
    for (const IEventTypeController* sub : _types.OpenSubs()) {
        // With data for type 7 only, type 7 gets a copy of it and type 3 an empty `std::any`. The
        // value lives just for the call, so a type must copy what it wants to keep. Data for a
        // type that is not open, or lacks the feature, goes unused.
        const auto data = additionalSubsData.find(sub->EventTypeId());
        if (auto* feature = sub->GetFeature<IEventTypeFeatureAnyLevels>())
            (feature->*result)(level, data == additionalSubsData.end() ? std::any() : data->second);
    }
}

void EventsPublicApiLevels::EventLevelStarted(const EventPlayRequest& request) const {
    if (auto* levels = LevelsOf(request.EventType)) levels->EventLevelStarted(request);
}

void EventsPublicApiLevels::EventLevelCompleted(const EventPlayRequest& request, std::uint32_t timeSec,
                                                const Boosters& boosters, const std::any& additionalSubData) const {
    if (auto* levels = LevelsOf(request.EventType))
        levels->EventLevelCompleted(request, timeSec, boosters, additionalSubData);
}

void EventsPublicApiLevels::EventLevelLose(const EventPlayRequest& request, std::uint32_t timeSec,
                                           const Boosters& boosters, const std::any& additionalSubData) const {
    if (auto* levels = LevelsOf(request.EventType))
        levels->EventLevelLose(request, timeSec, boosters, additionalSubData);
}

void EventsPublicApiLevels::EventsLevelProgressChanged(const EventPlayRequest& request, float progress) const {
    if (auto* levels = LevelsOf(request.EventType)) levels->EventLevelProgressChanged(request, progress);
}

void EventsPublicApiLevels::ClearEventsLevelsProgress(std::uint32_t eventType, bool onlyLevelsInProgress) const {
    if (auto* levels = LevelsOf(eventType)) levels->ClearEventsLevelsProgress(onlyLevelsInProgress);
}

Bytes EventsPublicApiLevels::GetBytesFromLevelPack(std::uint32_t eventType, std::uint32_t eventId,
                                                   std::uint32_t fileHash) const {
    auto* levels = LevelsOf(eventType);
    // An unknown type and a missing file both come back as empty bytes, so a caller can't tell
    // them apart.
    return levels ? levels->GetBytesFromLevelPack(eventId, fileHash) : Bytes();
}

Bytes EventsPublicApiLevels::GetBytesFromLevelPack(std::uint32_t eventType, std::uint32_t eventId,
                                                   std::string_view fileName) const {
    // The pack is asked by hash alone, so the name must be spelled exactly as it was when the
    // pack's hash was made.
    return GetBytesFromLevelPack(eventType, eventId, packages::HashValue::Hash(fileName));
}

// Looked up again for each call and not stored, so the answer turns null once the type is no
// longer live. The caller doesn't own the pointer.
IEventTypeProviderLevels* EventsPublicApiLevels::LevelsOf(std::uint32_t eventType) const {
    IEventTypeController* sub = _types.GetLiveSub(eventType);
    return sub ? &sub->ProviderLevels() : nullptr;
}

}  // namespace quillora::events
