#pragma once

#include "engine/object/Object.h"
#include "modules/events_core/services/SubControllerLocalization.h"
#include "modules/events_core/themes/SubControllerThemes.h"

namespace quillora::events {

/// A component that takes its texts or looks from one event. It shows its template's until it is told which, and stays
/// with the first that it is told.
class EventBound {
public:
    virtual ~EventBound() = default;

    void Initialize(std::uint32_t eventType, std::uint32_t eventId) {
        if (std::exchange(_isBound, true)) return;
        _eventType = eventType;
        _eventId = eventId;
        OnBound();
    }
    bool IsInitialized() const { return _isBound; }
    std::uint32_t EventType() const { return _eventType; }
    std::uint32_t EventId() const { return _eventId; }

protected:
    virtual void OnBound() = 0;
    /// The event's own, those of its parts, and then the game's.
    CommonEventFastThemesAccessRoot Themes() const;

private:
    std::uint32_t _eventType = 0, _eventId = 0;
    bool _isBound = false;
};

/// Initialises all such components on the object and below it, also those that are switched off.
void BindToEvent(engine::Object& object, std::uint32_t eventType, std::uint32_t eventId);

/// The texts for views, which a gallery shows without the framework too.
SubControllerLocalization EventTexts();
/// Shaped; the game's own when the event has none.
inline std::string EventText(std::string_view key, std::uint32_t eventType, std::uint32_t eventId) {
    return EventTexts().GetTranslation(key, eventType, eventId, {.UseGeneralAsFallback = true});
}

}  // namespace quillora::events
