/*
 * Connects components to one event: it hands the event's type and id to a whole object tree, and
 * gives access to that event's themes and texts.
 */
#include "modules/events_core/ui/components/EventBinding.h"

#include "modules/events_core/EventsController.h"

namespace quillora::events {

CommonEventFastThemesAccessRoot EventBound::Themes() const {
    const auto events = EventsController::Instance();
    // Without a controller the access root is still built, with null for its themes.
    return {events ? &events->Themes() : nullptr, _eventType, _eventId,
            ThemeLookup{.UseGlobalFallback = true, .UseLocalFallback = true}};
}

void BindToEvent(engine::Object& object, std::uint32_t eventType, std::uint32_t eventId) {
    for (EventBound* component : object.allInChildren<EventBound>()) component->Initialize(eventType, eventId);
}

SubControllerLocalization EventTexts() {
    SubControllerLocalization texts;
    texts.Initialize();
    return texts;
}

}  // namespace quillora::events
