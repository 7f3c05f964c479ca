/*
 * Declares the factory that brings the book story event into the game, with its settings filled in
 * through reflection.
 */
#pragma once

#include "app/modules/events/EventTypeFactory.h"
#include "modules/events_book_story/EventsBookStoryController.h"

namespace quillora::app {

class BookStoryFactory : public EventTypeFactory {
public:
    std::shared_ptr<events::IEventTypeController> Create(const events::EventsControllerInitializationManagers& game,
                                                         storage::LocalStorage& localStorage) const override;

private:
    // Create reads it without a check, so the asset has to be assigned.
    engine::Ref<book::EventsBookStorySettings> _settings;

    REFLECT(BookStoryFactory, (EventTypeFactory), _settings)
};

}  // namespace quillora::app
