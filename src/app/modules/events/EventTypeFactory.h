#pragma once

#include "engine/assets/Asset.h"
#include "modules/events_core/types/IEventTypeController.h"
#include "ui/widgets/WidgetSelectionHelper.h"

namespace quillora::events {
struct EventsControllerInitializationManagers;
}

namespace quillora::storage {
class LocalStorage;
}

namespace quillora::app {

/// Brings one event type into the game. Those that "assets/events/context.json" lists are there, in that order; any
/// other is simply absent.
class EventTypeFactory : public engine::Settings {
public:
    /// `game` has all but the event types.
    virtual std::shared_ptr<events::IEventTypeController> Create(
        const events::EventsControllerInitializationManagers& game, storage::LocalStorage& localStorage) const = 0;

    /// After which games its widgets are shown.
    std::vector<widgets::NimboWidgetSetup> WidgetSetup;

    REFLECT(EventTypeFactory, (engine::Settings), WidgetSetup)
};

}  // namespace quillora::app
