#include "Catalogs.h"

#include <algorithm>
#include <array>
#include <deque>
#include <future>
#include <ranges>

#include "LevelMaker.h"

namespace quillora::tools {
namespace {

using enum Catalog::Kind;

/// The first levels in English, which the program knows by id. They have only words that both regions use, so that an
/// id means one level. Where there is a 0, each catalog has an id of its own.
constexpr std::array<std::uint32_t, 23> firstEnglishIds = {1,     13276, 13277, 0,     48523, 48525, 48526, 48534,
                                                           48527, 48528, 48530, 48531, 48532, 48533, 48535, 48536,
                                                           48537, 48538, 48539, 48540, 48541, 48542, 48524};

/// What a list has held so far.
std::span<const CatalogLevel> FormerLevels(std::span<const Catalog> former, const Edition& edition,
                                           Catalog::Kind kind) {
    for (const auto& catalog : former)
        if (catalog.kind == kind && catalog.locale == edition.locale) return catalog.levels;
    return {};
}

/// A list while it is made: first the levels that it has to begin with, then the former ones.
class ListInWork {
public:
    ListInWork(LevelMaker& maker, const Edition& edition, Catalog::Kind kind, std::vector<CatalogLevel> opening,
               std::span<const Catalog> former)
        : _maker(maker), _version(edition.version), _kind(kind), _fixed(opening.size()), _levels(std::move(opening)) {
        for (const auto& each : FormerLevels(former, edition, kind) | std::views::drop(_fixed))
            _levels.push_back({0, _version, each.level});
        for (std::size_t index = 0; index < _levels.size(); ++index) _maker.add(placeOf(index), _levels[index].level);
    }

    std::vector<CatalogLevel> finish(std::size_t count) {
        for (std::size_t index = _fixed; index < count; ++index) {
            const Aim aim = _kind == Main ? AimOf(index) : AimInPool(index);
            if (index < _levels.size())
                _levels[index].level = _maker.mend(placeOf(index), aim, _levels[index].level);
            else
                _levels.push_back({0, _version, _maker.make(placeOf(index), aim)});
        }
        _levels.resize(count);
        return std::move(_levels);
    }

private:
    LevelMaker::Place placeOf(std::size_t index) const { return {static_cast<int>(_kind), static_cast<int>(index)}; }

    LevelMaker& _maker;
    std::uint32_t _version;
    Catalog::Kind _kind;
    std::size_t _fixed;
    std::vector<CatalogLevel> _levels;
};

/// The levels that the main catalogs of a language begin with; the id is 0 where the catalog is to give one.
std::vector<CatalogLevel> Opening(const Edition& edition, const Sources& sources) {
    std::vector<CatalogLevel> levels{
        {1, edition.version, ReadLevel(sources.words / "tutorials" / (edition.language + ".txt"))}};
    if (edition.language != "en") return levels;
    const Words words(sources.words, edition.language, "", sources.measure);
    LevelMaker maker(words, sources.seed);
    levels = ListInWork(maker, edition, Main, levels, sources.former).finish(firstEnglishIds.size());
    for (std::size_t index = 0; index < levels.size(); ++index) levels[index].id = firstEnglishIds[index];
    return levels;
}

std::vector<Catalog> MakeLists(const Edition& edition, const Words& words, const std::vector<CatalogLevel>& opening,
                               std::span<const Catalog> former, std::uint64_t seed) {
    LevelMaker maker(words, seed);
    std::deque<ListInWork> inWork;
    for (const auto& list : edition.lists)
        inWork.emplace_back(maker, edition, list.kind, list.kind == Main ? opening : std::vector<CatalogLevel>{},
                            former);
    std::vector<Catalog> catalogs;
    for (const auto& [kind, count, firstId] : edition.lists) {
        catalogs.push_back({kind, edition.locale, inWork[catalogs.size()].finish(count)});
        std::uint32_t nextId = firstId;
        for (auto& level : catalogs.back().levels)
            if (!level.id) level.id = nextId++;
    }
    return catalogs;
}

}  // namespace

std::vector<Edition> ShippedEditions() {
    // Levels are found by id and version alone, and every language has its tutorial under id 1: so each has versions of
    // its own, see `nextVersion`.
    constexpr std::uint32_t english = 1720445001, french = 1720445002, german = 1720445003;
    return {
        {"en-US", "en", "us", english, {{Main, 500, 67134}, {Daily, 366, 110001}, {Events, 240, 210001}}},
        {"en-GB", "en", "gb", english, {{Main, 500, 68362}, {Daily, 366, 120001}, {Events, 240, 220001}}},
        {"fr-FR", "fr", "", french, {{Main, 300, 70001}, {Daily, 366, 130001}, {Events, 240, 230001}}},
        {"de-DE", "de", "", german, {{Main, 300, 71001}, {Daily, 366, 140001}, {Events, 240, 240001}}},
    };
}

std::vector<Catalog> MakeCatalogs(const std::vector<Edition>& editions, const Sources& sources) {
    std::map<std::string, std::vector<CatalogLevel>> openings;  // by language
    std::vector<std::future<std::vector<Catalog>>> running;
    for (const auto& edition : editions) {
        if (!openings.contains(edition.language)) openings[edition.language] = Opening(edition, sources);
        running.push_back(std::async(std::launch::async, MakeLists, edition,
                                     Words(sources.words, edition.language, edition.region, sources.measure),
                                     openings[edition.language], std::span(sources.former),
                                     sources.seed + running.size() + 1));
    }
    std::vector<Catalog> catalogs;
    for (auto& lists : running) std::ranges::move(lists.get(), std::back_inserter(catalogs));
    return catalogs;
}

}  // namespace quillora::tools
