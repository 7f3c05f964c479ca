#pragma once

#include "game/model/EventKey.h"
#include "game_data/catalogs/CatalogRecords.h"

namespace quillora::app {

/// Which levels each event has brought onto the device, in whatever language or version. It is kept in files, as an
/// event may end at a start at which its package is never opened.
struct EventLevelsRegister {
    using EventKey = game::EventKey;
    using VexaLevel = kelda::vexa::VexaLevel;

    /// What is noted of one event. Its first fields are a catalog's, which is how earlier versions noted them.
    struct Entry {
        kelda::vexa::VexaCatalogMeta Meta;
        kelda::vexa::VexaContentLevels Levels;
        std::uint32_t FinishDate = 0;  ///< Unix seconds; 0 until the player has begun a level

        static constexpr auto record = storage::describe(
            storage::ContainerId{1}, storage::ClassId{1}, "EventLevels", storage::field<1>(&Entry::Meta),
            storage::field<3>(&Entry::Levels), storage::field<4>(&Entry::FinishDate));
    };

    static std::vector<EventKey> Events();
    static Entry Find(EventKey event);
    static void Add(EventKey event, const kelda::vexa::VexaRegularCatalogServerData& catalog);
    static void SetFinishDate(EventKey event, std::uint32_t finishDate);
    static void Remove(EventKey event);
    /// Of an event's levels the ones that no other has.
    static std::vector<VexaLevel> WithoutOthers(EventKey event, std::vector<VexaLevel> levels);
};

}  // namespace quillora::app
