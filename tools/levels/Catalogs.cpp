#include "Catalogs.h"

#include <algorithm>
#include <array>
#include <future>

#include "Tutorial.h"

namespace quillora::tools {
namespace {

/// Levels are found by id and version alone, and every language has its tutorial under id 1: so each has a version of
/// its own for all its levels.
constexpr std::uint32_t englishVersion = 1720445001, frenchVersion = 1720445002, germanVersion = 1720445003;

/// The first levels in English. The program knows them by id, and both catalogs share all but one of them.
constexpr std::size_t notShared = 3;
constexpr std::array<std::uint32_t, 23> firstEnglishIds = {1,     13276, 13277, 0,     48523, 48525, 48526, 48534,
                                                           48527, 48528, 48530, 48531, 48532, 48533, 48535, 48536,
                                                           48537, 48538, 48539, 48540, 48541, 48542, 48524};

/// Small and easy at first; from the 30th level on as hard as it gets, with larger and smaller grids in between.
Aim AimOf(std::size_t place) {
    constexpr std::size_t easing = 30;
    const double hardness = std::min(1., static_cast<double>(place) / (easing - 1));
    if (place < 5) return {7, 7, hardness};
    if (place < 15) return {7, 9, hardness};
    switch (place % 10) {
        case 2:
        case 6:
        case 9:
            return {8, 10, hardness};
        case 4:
            return {7, 7, hardness};
        default:
            return {7, 9, hardness};
    }
}

using Sequence = std::vector<std::optional<Level>>;

void Complete(Sequence& sequence, const Words& words, std::uint64_t seed) {
    LevelMaker maker(words, seed);
    for (std::size_t place = 0; place < sequence.size(); ++place)
        if (!sequence[place]) sequence[place] = maker.make(AimOf(place), sequence, place);
}

Sequence MakeSharedEnglish(const std::filesystem::path& list, std::uint64_t seed) {
    const Words words(list, "");
    LevelMaker maker(words, seed);
    Sequence sequence(firstEnglishIds.size());
    for (std::size_t place = 0; place < sequence.size(); ++place)
        if (place != notShared) sequence[place] = maker.make(AimOf(place), sequence, place);
    return sequence;
}

Catalog MakeEnglish(const std::filesystem::path& list, const char* locale, const char* region, const Sequence& shared,
                    std::uint32_t ownId, std::uint64_t seed) {
    Sequence sequence = shared;
    sequence.resize(200);
    Complete(sequence, Words(list, region), seed);
    Catalog catalog{locale};
    for (std::size_t place = 0; place < sequence.size(); ++place) {
        const bool isShared = place < firstEnglishIds.size() && place != notShared;
        catalog.levels.push_back(
            {isShared ? firstEnglishIds[place] : ownId++, englishVersion, std::move(*sequence[place])});
    }
    catalog.tutorial = MakeTutorial(catalog.levels.front().level);
    return catalog;
}

}  // namespace

Catalog MakeCatalog(const std::filesystem::path& wordList, const char* locale, const Numbers& numbers,
                    std::uint64_t seed) {
    Sequence sequence(numbers.count);
    Complete(sequence, Words(wordList, ""), seed);
    Catalog catalog{locale};
    std::uint32_t id = numbers.firstId;
    for (auto& level : sequence)
        catalog.levels.push_back({catalog.levels.empty() ? 1 : id++, numbers.version, std::move(*level)});
    catalog.tutorial = MakeTutorial(catalog.levels.front().level);
    return catalog;
}

std::vector<Catalog> MakeCatalogs(const std::filesystem::path& wordLists, std::uint64_t seed) {
    const auto english = wordLists / "en.tsv";
    const auto start = [](auto make) { return std::async(std::launch::async, make); };

    auto fr = start([&] { return MakeCatalog(wordLists / "fr.tsv", "fr-FR", {100, 70001, frenchVersion}, seed + 3); });
    auto de = start([&] { return MakeCatalog(wordLists / "de.tsv", "de-DE", {100, 71001, germanVersion}, seed + 4); });
    const auto shared = MakeSharedEnglish(english, seed);
    auto us = start([&] { return MakeEnglish(english, "en-US", "us", shared, 67134, seed + 1); });
    auto gb = start([&] { return MakeEnglish(english, "en-GB", "gb", shared, 68362, seed + 2); });

    std::vector<Catalog> catalogs;
    for (auto* catalog : {&us, &gb, &fr, &de}) catalogs.push_back(catalog->get());
    return catalogs;
}

}  // namespace quillora::tools
