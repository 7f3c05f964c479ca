#include <fmt/format.h>

#include <map>

#include "modules/awards/Constants.h"
#include "modules/awards/backend/ServiceRecords.h"
#include "services/AwardIds.h"
#include "services/Bodies.h"
#include "services/awards/Awards.h"
#include "storage/files/CrcCalculator.h"

namespace services {

using namespace quillora::awards;

namespace {

constexpr char PicturesFolder[] = "award_pictures/";
constexpr int FirstYear = 2020, MostYears = 100;

struct EventMedal {
    const char *picture, *english, *french, *german;

    const char* title(std::string_view language) const {
        return language.starts_with("fr") ? french : language.starts_with("de") ? german : english;
    }
};
/// Those of a row take the ids of that row in turn. So a new kind goes to the end, and nobody's medal turns into another.
constexpr EventMedal EventMedalKinds[] = {
    {"quill", "Golden Quill", "Plume d’or", "Goldene Feder"},
    {"compass", "Pathfinder", "Éclaireur", "Wegweiser"},
    {"lantern", "Lantern Night", "Nuit des lanternes", "Laternenfest"},
    {"balloon", "High Flyer", "Haut vol", "Höhenflug"},
    {"lighthouse", "Guiding Light", "Gardien du phare", "Leuchtfeuer"},
    {"postcard", "Greetings", "Bons baisers", "Reisegruß"},

    {"treehouse", "Housewarming", "Crémaillère", "Richtfest"},
    {"gold_plane", "Ace Pilot", "As du ciel", "Fliegerass"},
    {"silver_plane", "Tailwind", "Vent arrière", "Rückenwind"},
    {"bronze_plane", "Smooth Landing", "Bel atterrissage", "Sanfte Landung"},
    {"moon", "Moon Keeper", "Gardien de la lune", "Mondwächter"},
};
constexpr int KindsInRow = 6, KindRows = (std::size(EventMedalKinds) + KindsInRow - 1) / KindsInRow;
constexpr const char* TournamentPictures[TournamentMedals] = {"gold", "silver", "bronze", "copper"};

class CatalogWriter {
public:
    explicit CatalogWriter(const Content& content) : _content(content) {}

    AwardsCatalogAwardMetaModel& add(std::uint32_t id, AwardBackendType type, const std::string& pictures) {
        catalog.Content.push_back({pictures, checksums(pictures), 1, {.AwardId = id}});
        catalog.Content.back().Meta.Type = engine::enumName(type);
        return catalog.Content.back().Meta;
    }

    AwardsCatalogResponseModel catalog;

private:
    const std::vector<std::uint32_t>& checksums(const std::string& pictures) {
        auto& known = _checksums[pictures];
        if (!known.empty()) return known;
        for (const char* kind : {"/thumbnail", "/full_screen"}) {
            const std::string file = _content.read(PicturesFolder + pictures + kind).value_or("");
            known.push_back(quillora::data_management::CrcCalculator::GetCrc(std::as_bytes(std::span(file))));
        }
        return known;
    }

    const Content& _content;
    std::map<std::string, std::vector<std::uint32_t>> _checksums;
};

void addCups(CatalogWriter& writer, int thisYear) {
    const int firstYear = std::clamp(FirstYear, thisYear - MostYears, thisYear - 1);
    for (int year = firstYear; year <= thisYear + 1; ++year)
        for (int month = 1; month <= 12; ++month)
            writer.add(cupAwardId(year, month), AwardBackendType::dc, fmt::format("cups/{:02}", month)).UiParams = {
                {Constants::DcMonth, std::to_string(month)}, {Constants::DcYear, std::to_string(year)}};
}

void addEventMedals(CatalogWriter& writer, std::string_view language) {
    for (int event = 0; event < KindRows * EventMedals; ++event) {
        const std::size_t index = event / EventMedals * KindsInRow + event % EventMedals % KindsInRow;
        if (index >= std::size(EventMedalKinds)) continue;
        const EventMedal& kind = EventMedalKinds[index];
        auto& meta = writer.add(eventMedalId(event), AwardBackendType::liveops, fmt::format("medals/{}", kind.picture));
        meta.Localization["title"] = kind.title(language);
    }
}

void addTournamentMedals(CatalogWriter& writer) {
    using enum TournamentBoard;
    for (int set = 0; set < TournamentSets; ++set)
        for (const TournamentBoard board : {Total, Best})
            for (int medal = 1; medal <= TournamentMedals; ++medal) {
                auto& meta = writer.add(tournamentMedalId(set, medal, board), AwardBackendType::tournaments,
                                        fmt::format("medals/{}", TournamentPictures[medal - 1]));
                meta.SetId = tournamentMedalId(set, 0, board);
                meta.Weight = static_cast<std::int16_t>(TournamentMedals + 1 - medal);
            }
}

/// 0 for an unknown one.
std::uint32_t idOfLegacy(const std::string& id) {
    const std::string withCentury = id.size() == 4 ? std::string(id).insert(2, "20") : "";
    if (const auto month = quillora::core::DateTime::ParseExact(withCentury, "MMyyyy"))
        return cupAwardId(month->Year(), month->Month());
    for (int event = 0; event < EventMedals; ++event)
        if (id == fmt::format("event_{}", event)) return eventMedalId(event);
    for (int set = 0; set < TournamentSets; ++set)
        for (int medal = 1; medal <= TournamentMedals; ++medal)
            if (id == fmt::format("tournament_{}_{}", set, medal)) return tournamentMedalId(set, medal);
    return 0;
}

}  // namespace

std::uint32_t eventMedalId(std::string_view picture, int round) {
    const auto kind = std::ranges::find(EventMedalKinds, picture, &EventMedal::picture);
    if (kind == std::end(EventMedalKinds)) throw std::invalid_argument(fmt::format("There is no medal {}", picture));
    const int index = static_cast<int>(kind - EventMedalKinds);
    return eventMedalId(index / KindsInRow * EventMedals + round % (EventMedals / KindsInRow) * KindsInRow +
                        index % KindsInRow);
}

HttpAnswer answerAwardsCatalog(const Content& content, const HttpRequest& request, const Hosts& hosts,
                               quillora::core::DateTime now) {
    recordOf<AwardsCatalogRequestModel>(request);  // all test groups get the same
    CatalogWriter writer(content);
    for (const std::string& host : hosts) writer.catalog.Cdn.push_back(host + "/" + PicturesFolder);
    addCups(writer, now.Year());
    addEventMedals(writer, request.header(Constants::LanguageHeader));
    addTournamentMedals(writer);
    return answerUnlessKnown(request, writer.catalog);
}

HttpAnswer answerAwardsMigration(const HttpRequest& request) {
    AwardsMigrationResponseModel answer;
    const auto asked = recordOf<AwardsMigrationRequestModel>(request);
    for (const std::string& legacyId : asked.LegacyAwardIds)
        if (const std::uint32_t id = idOfLegacy(legacyId)) answer.Awards.push_back({id, legacyId});
    return answerWith(answer);
}

}  // namespace services
