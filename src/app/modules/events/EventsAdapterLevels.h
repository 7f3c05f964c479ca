#pragma once

#include "app/modules/events/EventsGameServices.h"
#include "game/model/GameTypes.h"
#include "game/model/level/VexaLevel.h"
#include "modules/events_core/GameContracts.h"

namespace quillora::app {

class EventsCoreContentProvider;

/// The mode in which an event type's own levels are played; none for a type that has no such levels.
std::optional<game::GameMode> GameModeOf(std::uint32_t eventType);

/// Starts the levels that events ask for, and says how far the player is.
class EventsAdapterLevels : public engine::Tracked, public events::IEventsAdapterLevels {
public:
    EventsAdapterLevels(EventsGameServices services, EventsCoreContentProvider& contentProvider);

    std::uint32_t CompletedLevelsCount() const override;
    int GetSegment() const override { return 0; }
    int GetSegmentationParameter(std::uint32_t) const override { return 0; }
    std::uint32_t GetActiveVariant(std::uint32_t eventTypeId) const override;
    /// With a saved game it first asks whether to go on with that.
    void RequestLevelStart(const events::EventPlayRequest& request) override;

    /// The last one for which there was a level.
    const std::optional<events::EventPlayRequest>& CurrentPlayRequest() const { return _currentPlayRequest; }

private:
    struct Game {
        game::GameMode Mode = game::GameMode::Default;
        std::optional<kelda::vexa::VexaLevel> Level;  // none: the next ordinary one
        bool HasSave = false;
    };

    std::optional<Game> FindGame(const events::EventPlayRequest& request) const;
    std::optional<kelda::vexa::VexaLevel> FindLevel(const events::EventPlayRequest& request) const;
    void StartGame(const Game& game, bool isRestart) const;

    const EventsGameServices _services;
    EventsCoreContentProvider& _contentProvider;
    std::optional<events::EventPlayRequest> _currentPlayRequest;
};

}  // namespace quillora::app
