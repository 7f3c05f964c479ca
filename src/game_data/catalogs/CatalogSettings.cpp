/*
 * Picks a built-in catalog by locale and player groups. `Get` runs `Find` over the main list and
 * turns to the defaults only when that gives nothing. The result points into these lists, so it is
 * valid only while they stay unchanged.
 */
#include "game_data/catalogs/CatalogSettings.h"

#include <algorithm>

#include "engine/platform/Web.h"

namespace kelda::vexa {

namespace {

// Neither sorts before the other, so "en-us" equals "en-US".
bool AreSame(const std::string& a, const std::string& b) {
    constexpr engine::IgnoreCase isLess;
    return !isLess(a, b) && !isLess(b, a);
}

const BuiltInCatalog* Find(const std::vector<BuiltInCatalog>& catalogs, const std::string& locale,
                           std::span<const std::string> abGroups) {
    const auto first = [&](auto&& isMeant) {
        const auto found = std::ranges::find_if(catalogs, [&](const auto& catalog) {
            return AreSame(catalog.Locale, locale) && isMeant(catalog.AbGroups);
        });
        return found == catalogs.end() ? nullptr : &*found;
    };
    // The order of the player's groups decides, not that of the catalogs: for groups b, a the
    // catalog for b wins even if listed last.
    for (const auto& group : abGroups)
        if (const auto* found = first([&](const auto& groups) {
                return std::ranges::any_of(groups, [&](const auto& each) { return AreSame(each, group); });
            }))
            return found;
    return first([](const auto& groups) { return groups.empty(); });
}

}  // namespace

const BuiltInCatalog* DefaultCatalogsCollection::Get(CatalogType type, const std::string& locale,
                                                     std::span<const std::string> abGroups) const {
    if (type != CatalogType::General) return nullptr;
    const auto* found = Find(_catalogsProd, locale, abGroups);
    // Without groups, only default entries meant for everyone can match.
    return found ? found : Find(_catalogsProdDefault, locale, {});
}

}  // namespace kelda::vexa
