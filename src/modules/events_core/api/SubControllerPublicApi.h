#pragma once

#include "modules/events_core/EventsController.h"
#include "modules/events_core/api/EventsPublicApiEvents.h"
#include "modules/events_core/api/EventsPublicApiLevels.h"
#include "modules/events_core/api/EventsPublicApiUi.h"

namespace quillora::events {

/// The game's one door to the live events. Nothing here throws for a framework, a type or a feature that is missing or
/// disabled: the answer is then empty. Types are asked in the game's order, and the hidden ones show nothing.
class SubControllerPublicApi {
public:
    explicit SubControllerPublicApi(EventsController& controller)
        : Levels(controller.EventsProcessor()),
          Ui(controller.EventsProcessor()),
          Events(controller.EventsProcessor()) {}

    void Initialize(IEventsAdapterLevels& adapterLevels) {
        Levels.Initialize(adapterLevels);
        Events.Initialize();
    }

    EventsPublicApiLevels Levels;
    EventsPublicApiUi Ui;
    EventsPublicApiEvents Events;
};

}  // namespace quillora::events
