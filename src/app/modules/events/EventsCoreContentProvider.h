#pragma once

#include "app/modules/events/EventsGameServices.h"
#include "engine/base/Event.h"
#include "game/model/EventKey.h"
#include "game_data/catalogs/CatalogRecords.h"

namespace kelda::vexa {
class VexaLevelsDataLoader;
}

namespace quillora::events {
class SubControllerPublicApi;
}

namespace quillora::app {

/// The levels of the running events in the player's language. Their catalogs come out of the events' packages; their
/// files are downloaded ahead, and deleted with the event's saved games when it ends or is gone for good.
class EventsCoreContentProvider : public engine::Tracked {
public:
    using Catalog = kelda::vexa::VexaRegularCatalogServerData;
    using VexaLevel = kelda::vexa::VexaLevel;
    using EventKey = game::EventKey;

    EventsCoreContentProvider(EventsGameServices services, engine::Ref<kelda::vexa::VexaLevelsDataLoader> levelsLoader)
        : _services(std::move(services)), _levelsLoader(std::move(levelsLoader)) {}
    void Initialize(events::SubControllerPublicApi& api);

    /// Reads those that it doesn't have yet.
    void UpdateCatalogs(bool forceClear);
    /// One that can't be read leaves the old one.
    void UpdateEventCatalog(EventKey event, bool forceUpdate);
    void LoadLevelsInExistingCatalogs() const;
    /// The player begins one of its levels: should the event vanish, that game stays until the event's time is over.
    void KeepUntilFinish(EventKey event) const;

    const std::map<EventKey, Catalog>& Catalogs() const { return _catalogs; }
    std::optional<VexaLevel> TryGetLevelByIndex(EventKey event, std::size_t levelIndex) const;
    std::optional<std::size_t> TryGetLevelIndex(EventKey event, std::uint32_t levelId) const;
    /// None unless the event has it in this version.
    const Catalog* FindLevelCatalog(EventKey event, const VexaLevel& level) const;

    engine::Event<> OnCatalogsUpdated;

private:
    std::optional<Catalog> TryLoadCatalog(EventKey event) const;
    void DropEvent(EventKey event);
    /// Not every event type tells when it gives up an event.
    void DropForgottenEvents();

    const EventsGameServices _services;
    const engine::Ref<kelda::vexa::VexaLevelsDataLoader> _levelsLoader;
    events::SubControllerPublicApi* _api = nullptr;
    std::map<EventKey, Catalog> _catalogs;
};

}  // namespace quillora::app
