/*
 * Builds the catalog of cups and medals, and translates legacy award ids into numeric ones. For
 * the catalog a CatalogWriter collects entries from three sources in turn: cups by month, event
 * medals by kind and tournament medals by number, each with the checksums of its two pictures.
 * Event medal ids follow from rows, rounds and turns, so kindOf and eventMedalId must keep to the
 * same layout. A missing picture throws, and then there is no catalog at all.
 */
#include <fmt/format.h>

#include <map>
#include <set>

#include "core/extensions/Dates.h"
#include "modules/awards/Constants.h"
#include "modules/awards/backend/ServiceRecords.h"
#include "services/AwardIds.h"
#include "services/Bodies.h"
#include "services/awards/Awards.h"
#include "services/liveops/LiveOps.h"
#include "services/tournaments/Tournaments.h"
#include "storage/files/CrcCalculator.h"

namespace services {

using namespace quillora::awards;
using quillora::core::DateTime, quillora::core::TimeSpan;
using quillora::tournaments::TournamentsHelper::Medals;

namespace {

constexpr char PicturesFolder[] = "award_pictures/";
constexpr int FirstYear = 2020, MostYears = 100;

struct EventMedal {
    const char *picture, *english, *french, *german;

    // Only the start counts, so "fr-CA" gets French. Everything else, an empty language included,
    // gets English.
    const char* title(std::string_view language) const {
        return language.starts_with("fr") ? french : language.starts_with("de") ? german : english;
    }
};
/// Those of a row take the ids of that row in turn. So a new kind goes to the end, and nobody's medal turns into
/// another.
constexpr EventMedal EventMedalKinds[] = {
    {"quill", "Golden Quill", "Plume d’or", "Goldene Feder"},
    {"compass", "Pathfinder", "Éclaireur", "Wegweiser"},
    {"lantern", "Lantern Night", "Nuit des lanternes", "Laternenfest"},
    {"balloon", "High Flyer", "De haut vol", "Höhenflug"},
    {"lighthouse", "Guiding Light", "Gardien du phare", "Leuchtfeuer"},
    {"postcard", "Greetings", "Bons baisers", "Reisegruß"},

    {"treehouse", "Housewarming", "Crémaillère", "Einweihung"},
    {"gold_plane", "Ace Pilot", "As du ciel", "Fliegerass"},
    {"silver_plane", "Tailwind", "Vent arrière", "Rückenwind"},
    {"bronze_plane", "Smooth Landing", "Bel atterrissage", "Sanfte Landung"},
    {"moon", "Moon Keeper", "Gardien de la lune", "Mondwächter"},
};
// Rounds up: 11 kinds give (11 + 5) / 6 = 2 rows, the second with one place free.
constexpr int KindsInRow = 6, KindRows = (std::size(EventMedalKinds) + KindsInRow - 1) / KindsInRow;
// Each row takes a block of EventMedals ids. The blocks must end before the tournament medals
// begin, or two awards would share an id.
static_assert(eventMedalId(KindRows * EventMedals) <= tournamentMedalId(0, TrophyType::None),
              "another row of kinds needs other ids");

/// None for an id that no kind has.
const EventMedal* kindOf(std::uint32_t eventMedal) {
    const std::size_t place = eventMedal % IdsOfTurn - eventMedalId(0);
    // Place EventMedals + 4 is 1 * 6 + 4 = 10, the moon, while EventMedals + 5 gives 11, which is
    // past the last kind. Within a row the six kinds repeat.
    const std::size_t kind = place / EventMedals * KindsInRow + place % EventMedals % KindsInRow;
    return kind < std::size(EventMedalKinds) ? &EventMedalKinds[kind] : nullptr;
}

class CatalogWriter {
public:
    explicit CatalogWriter(const Content& content) : _content(content) {}

    // Use the reference before the next add, which may move the entries.
    AwardsCatalogAwardMetaModel& add(std::uint32_t id, AwardBackendType type, const std::string& pictures) {
        catalog.Content.push_back({pictures, checksums(pictures), 1, {.AwardId = id}});
        catalog.Content.back().Meta.Type = engine::enumName(type);
        return catalog.Content.back().Meta;
    }

    AwardsCatalogResponseModel catalog;

private:
    const std::vector<std::uint32_t>& checksums(const std::string& pictures) {
        // Many awards share a picture, such as the cups of every March, so its files are read once
        // for each writer. References into the map stay valid as it grows.
        auto& known = _checksums[pictures];
        if (!known.empty()) return known;
        for (const char* kind : {"/thumbnail", "/full_screen"}) {
            const std::string name = PicturesFolder + pictures + kind;
            const auto file = _content.read(name);
            if (!file) throw std::runtime_error("There is no picture " + name);
            known.push_back(quillora::data_management::CrcCalculator::GetCrc(std::as_bytes(std::span(*file))));
        }
        return known;
    }

    const Content& _content;
    std::map<std::string, std::vector<std::uint32_t>> _checksums;
};

void addCups(CatalogWriter& writer, int thisYear) {
    // Bounds the years whatever the clock says: in 2027 they start at 2020, in 2010 at 2009 and in
    // 2130 at 2030.
    const int firstYear = std::clamp(FirstYear, thisYear - MostYears, thisYear - 1);
    for (int year = firstYear; year <= thisYear + 1; ++year)
        for (int month = 1; month <= 12; ++month)
            writer.add(cupAwardId(year, month), AwardBackendType::dc, fmt::format("cups/{:02}", month)).UiParams = {
                {Constants::DcMonth, std::to_string(month)}, {Constants::DcYear, std::to_string(year)}};
}

/// All of the first turn, which players have had for long, and those of the scheduled events.
void addEventMedals(CatalogWriter& writer, const Content& content, std::string_view language, std::uint32_t until) {
    // A set, since a scheduled event may bring a medal of the first turn, which must not be listed
    // twice.
    std::set<std::uint32_t> ids;
    for (int event = 0; event < KindRows * EventMedals; ++event) ids.insert(eventMedalId(event));
    for (const EventRun& run : scheduledRuns(content, until))
        for (const std::uint32_t id : medalsOf(content, run)) ids.insert(id);
    for (const std::uint32_t id : ids)
        if (const EventMedal* kind = kindOf(id))
            writer.add(id, AwardBackendType::liveops, fmt::format("medals/{}", kind->picture)).Localization["title"] =
                kind->title(language);
}

void addMedalsOf(int tournament, CatalogWriter& writer) {
    for (const LeaderboardType board : {LeaderboardType::total_score, LeaderboardType::max_score})
        for (const TrophyType medal : Medals()) {
            auto& meta = writer.add(tournamentMedalId(tournament, medal, board), AwardBackendType::tournaments,
                                    fmt::format("medals/{}", quillora::tournaments::TournamentsHelper::NameOf(medal)));
            // The id without a trophy ties together the medals of one tournament and board.
            meta.SetId = tournamentMedalId(tournament, TrophyType::None, board);
            // Negated, so a medal with a greater number weighs less.
            meta.Weight = static_cast<std::int16_t>(-static_cast<int>(medal));
        }
}

/// Those of the first turn, and of each week since they have ids of their own.
void addTournamentMedals(CatalogWriter& writer, int thisYear) {
    constexpr int FirstYearOfWeeks = 2026;
    // The tournament at the first moment of a year, from the seconds since 1970. The clamp keeps
    // the year within what DateTime can hold and the seconds above zero.
    const auto firstOf = [](int year) {
        const auto ticks = DateTime(std::clamp(year, 1971, 9999), 1, 1).Ticks() - DateTime::UnixEpochTicks;
        return Tournaments::numberAt(ticks / TimeSpan::TicksPerSecond);
    };
    for (int tournament = 0; tournament < TournamentsOfTurn; ++tournament) addMedalsOf(tournament, writer);
    const int firstYear = std::clamp(FirstYearOfWeeks, thisYear - MostYears, thisYear - 1);
    // In 2030 this runs from the number at the start of 2026 to the one at the start of 2032, both
    // included.
    for (int week = firstOf(firstYear); week <= firstOf(thisYear + 2); ++week) addMedalsOf(week, writer);
}

/// 0 for an unknown one.
std::uint32_t idOfLegacy(const std::string& id) {
    // "0324" becomes "032024", which is March 2024. "1324" names no month and goes on to the other
    // forms.
    const std::string withCentury = id.size() == 4 ? std::string(id).insert(2, "20") : "";
    if (const auto month = quillora::core::DateTime::ParseExact(withCentury, "MMyyyy"))
        return cupAwardId(month->Year(), month->Month());
    // Whole texts are compared, so "event_07" isn't taken for "event_7".
    for (int event = 0; event < EventMedals; ++event)
        if (id == fmt::format("event_{}", event)) return eventMedalId(event);
    for (int tournament = 0; tournament < TournamentsOfTurn; ++tournament)
        for (const TrophyType medal : Medals())
            if (id == fmt::format("tournament_{}_{}", tournament, static_cast<int>(medal)))
                return tournamentMedalId(tournament, medal);
    return 0;
}

}  // namespace

std::uint32_t eventMedalId(std::string_view picture, int round) {
    const auto kind = std::ranges::find(EventMedalKinds, picture, &EventMedal::picture);
    if (kind == std::end(EventMedalKinds)) throw std::invalid_argument(fmt::format("There is no medal {}", picture));
    const int index = static_cast<int>(kind - EventMedalKinds);
    constexpr int RoundsOfTurn = EventMedals / KindsInRow;
    // The moon has index 10, so in round 0 it gets place EventMedals + 4. Each further round of a
    // turn moves six places on within the row, and after RoundsOfTurn rounds the places start
    // again with ids that are IdsOfTurn higher.
    return round / RoundsOfTurn * IdsOfTurn +
           eventMedalId(index / KindsInRow * EventMedals + round % RoundsOfTurn * KindsInRow + index % KindsInRow);
}

HttpAnswer answerAwardsCatalog(const Content& content, const HttpRequest& request, const Hosts& hosts,
                               quillora::core::DateTime now) {
    // The result goes unused, but a request that can't be read throws here.
    recordOf<AwardsCatalogRequestModel>(request);  // all test groups get the same
    CatalogWriter writer(content);
    for (const std::string& host : hosts) writer.catalog.Cdn.push_back(host + "/" + PicturesFolder);
    addCups(writer, now.Year());
    const auto end = DateTime(std::min(now.Year() + 2, 9999), 1, 1);
    addEventMedals(writer, content, request.header(Constants::LanguageHeader),
                   quillora::extensions::ToUnixTimestamp(end));
    addTournamentMedals(writer, now.Year());
    return answerUnlessKnown(request, writer.catalog);
}

HttpAnswer answerAwardsMigration(const HttpRequest& request) {
    AwardsMigrationResponseModel answer;
    const auto asked = recordOf<AwardsMigrationRequestModel>(request);
    // An id of 0 drops an unknown award; the others keep the order of the request.
    for (const std::string& legacyId : asked.LegacyAwardIds)
        if (const std::uint32_t id = idOfLegacy(legacyId)) answer.Awards.push_back({id, legacyId});
    return answerWith(answer);
}

}  // namespace services
