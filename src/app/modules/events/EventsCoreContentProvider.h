#pragma once

#include "app/modules/events/EventsGameServices.h"
#include "engine/base/Event.h"
#include "game_data/catalogs/CatalogRecords.h"

namespace kelda::vexa {
class VexaLevelsDataLoader;
}

namespace quillora::events {
class SubControllerPublicApi;
}

namespace quillora::app {

struct EventKey {
    std::uint32_t Type = 0, Id = 0;

    friend auto operator<=>(const EventKey&, const EventKey&) = default;
};

/// The levels of the running events in the player's language. Their catalogs come out of the events' packages; their
/// files are downloaded ahead, and deleted with their saved games when an event ends.
class EventsCoreContentProvider : public engine::Tracked {
public:
    using Catalog = kelda::vexa::VexaRegularCatalogServerData;
    using VexaLevel = kelda::vexa::VexaLevel;

    EventsCoreContentProvider(EventsGameServices services, engine::Ref<kelda::vexa::VexaLevelsDataLoader> levelsLoader)
        : _services(std::move(services)), _levelsLoader(std::move(levelsLoader)) {}
    void Initialize(events::SubControllerPublicApi& api);

    /// Reads those that it doesn't have yet.
    void UpdateCatalogs(bool forceClear);
    /// One that can't be read leaves the old one.
    void UpdateEventCatalog(EventKey event, bool forceUpdate);
    void LoadLevelsInExistingCatalogs() const;

    const std::map<EventKey, Catalog>& Catalogs() const { return _catalogs; }
    std::optional<VexaLevel> TryGetLevelByIndex(EventKey event, std::size_t levelIndex) const;
    /// In the first catalog that has it.
    std::optional<std::size_t> TryGetLevelIndex(std::uint32_t levelId) const;
    /// That has it in this version; none when there is none.
    const Catalog* FindLevelCatalog(const VexaLevel& level) const;

    engine::Event<> OnCatalogsUpdated;

private:
    std::optional<Catalog> TryLoadCatalog(EventKey event) const;
    void DropEvent(EventKey event);

    const EventsGameServices _services;
    const engine::Ref<kelda::vexa::VexaLevelsDataLoader> _levelsLoader;
    events::SubControllerPublicApi* _api = nullptr;
    std::map<EventKey, Catalog> _catalogs;
};

}  // namespace quillora::app
