#pragma once

#include <map>

#include "game_data/catalogs/CatalogRecords.h"
#include "game_data/profile/UserProfileManager.h"
#include "modules/daily_challenge/DailyChallengeController.h"

namespace quillora::app {

/// "en_us" for "en-US".
std::string ToCatalogLocale(std::string locale);

/// Which level is played on which day. A month's package holds a catalog for each locale, with day 1 first.
class DailyChallengeContentProvider : public engine::Tracked {
public:
    using Catalog = kelda::vexa::VexaRegularCatalogServerData;
    using VexaLevel = kelda::vexa::VexaLevel;

    /// Until then it knows no level.
    void OnDailyChallengeInitialized(daily::DailyChallengeController& controller);
    /// Reads them all anew, and has their levels downloaded.
    void UpdateCatalogs();

    /// From the package as it is now.
    std::optional<VexaLevel> GetLevel(core::DateTime date) const;
    // The first among the catalogs, or none.
    std::optional<core::DateTime> GetLevelDate(std::uint32_t levelId) const;
    const Catalog* FindLevelCatalog(const VexaLevel& level) const;

    /// In the player's locale, by the first days of their months.
    const std::map<core::DateTime, Catalog>& Catalogs() const { return _catalogs; }
    engine::Event<> OnCatalogsUpdated;

private:
    std::optional<Catalog> GetCatalog(core::DateTime date) const;

    engine::Ref<daily::DailyChallengeController> _dailyChallengeController;
    engine::Ref<game::UserProfileManager> _userProfileManager;
    std::map<core::DateTime, Catalog> _catalogs;
};

}  // namespace quillora::app
