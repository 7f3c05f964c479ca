/*
 * Holds the choices of order and row format, a colour and the section titles for lists of levels.
 */
#pragma once

#include <map>
#include <string_view>

#include "engine/base/Math.h"
#include "game_data/catalogs/ContentType.h"

namespace quillora::game {

// For tools that list the levels of the catalogs.

using kelda::vexa::ContentType;

enum class CatalogSortingType {
    SortByPositionInSequence,
    SortByNameAscending,
    SortByNameDescending,
    SortByDateAscending,
    SortByDateDescending
};

/// What a level's row shows.
enum class LevelInfoFormat { ShowCompletionCount, ShowVersionDate, ShowVersionTimestamp };

struct QdmConstants {
    static constexpr engine::Color GrayColor{0.5f, 0.5f, 0.5f, 0.5f};
    // Being const, the map has no `operator[]`: use `find` or `at`, and expect no entry for a type
    // that isn't listed. Iteration follows the order of the `ContentType` values.
    static inline const std::map<ContentType, std::string_view> ContentTypeNames{
        {ContentType::Main, "Main Content"},
        {ContentType::DailyChallenges, "Daily Challenges"},
        {ContentType::Multiplayer, "Multiplayer"},
        {ContentType::EventsCore, "Events"}};
};

}  // namespace quillora::game
