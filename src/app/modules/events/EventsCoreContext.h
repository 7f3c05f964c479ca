/*
 * Declares the module that creates the event types from its configured factories and hands the
 * finished events to the game.
 */
#pragma once

#include "app/modules/ModuleContext.h"
#include "app/modules/events/EventTypeFactory.h"
#include "modules/events_core/settings/EventCoreSettings.h"

namespace quillora::app {

class EventsCoreWrapper;

/// Builds the live events with their types, and joins them to the game.
class EventsCoreContext : public ModuleContext {
public:
    EventsCoreContext();

protected:
    void OnContainerInitialize() override;

private:
    events::EventsControllerInitializationManagers CreateManagers() const;
    void Join(const std::shared_ptr<EventsCoreWrapper>& wrapper);

    // This field and the next two are listed in REFLECT and not assigned by the class's own code;
    // they are its configuration.
    engine::Ref<events::EventCoreSettingsScriptable> _eventCoreSettings;
    // Their order is the order in which the types are created and registered.
    std::vector<engine::Ref<EventTypeFactory>> _eventTypes;
    std::vector<std::uint32_t> _disabledNewEventsSubs;

    REFLECT(EventsCoreContext, (ModuleContext), _eventCoreSettings, _eventTypes, _disabledNewEventsSubs)
};

}  // namespace quillora::app
