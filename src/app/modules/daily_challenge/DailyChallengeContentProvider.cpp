/*
 * Reads each month's level catalog from the module's resources, in the player's locale, and keeps
 * the results by month. OnDailyChallengeInitialized has to come first, as it sets the controller
 * and the profile manager; it loads once and then again whenever packages, content, date or locale
 * change. Each reload rebuilds the whole map before it tells the listeners. GetLevel reads the
 * resource anew, while GetLevelDate and FindLevelCatalog search the map.
 */
#include "app/modules/daily_challenge/DailyChallengeContentProvider.h"

#include "core/di/ProjectContext.h"
#include "game_data/levels/VexaLevelsDataLoader.h"
#include "modules/daily_challenge/content/DailyChallengeResourceManager.h"
#include "modules/daily_challenge/content/DailyChallengeResourcesProvider.h"
#include "storage/record/GeneratedContainer.h"

namespace quillora::app {

using core::DateTime;
using core::ProjectContext;
using Catalog = DailyChallengeContentProvider::Catalog;
using kelda::vexa::VexaLevel;

std::string ToCatalogLocale(std::string locale) {
    // Makes "pt_br" out of "pt-BR". The cast is needed because tolower is undefined for negative
    // values other than EOF.
    for (char& c : locale) c = c == '-' ? '_' : static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
    return locale;
}

void DailyChallengeContentProvider::OnDailyChallengeInitialized(daily::DailyChallengeController& controller) {
    _dailyChallengeController = &controller;
    _userProfileManager = ProjectContext::GetInstance<game::UserProfileManager>();
    UpdateCatalogs();
    controller.ResourceManager().OnQlrDownloaded.subscribe(
        this, [this](const daily::DailyChallengeBackendFileModel&, bool success) {
            if (success) UpdateCatalogs();
        });
    // Another year's package may take the place of a damaged one at once, and of that nobody tells.
    controller.ResourcesProvider().FileInvalidated.subscribe(this, [this] {
        // Posted, so that the reload does not run inside the event; by then this object may be
        // gone, hence the test.
        engine::app().post([self = engine::Ref(this)] {
            if (self) self->UpdateCatalogs();
        });
    });
    // A new month may begin while no service answers.
    for (auto* event : {&controller.OnContentUpdated, &controller.OnDateChanged, &_userProfileManager->OnLocaleChanged})
        event->subscribe(this, &DailyChallengeContentProvider::UpdateCatalogs);
}

void DailyChallengeContentProvider::UpdateCatalogs() {
    if (!_dailyChallengeController) return;
    const auto levels = ProjectContext::GetInstance<kelda::vexa::VexaLevelsDataLoader>();
    // Pointers from FindLevelCatalog lead into this map, so they must not be kept across a reload.
    _catalogs.clear();
    for (const auto& [key, month] : _dailyChallengeController->Data().Months)
        if (auto catalog = GetCatalog(month.Date())) {
            levels->LoadLevelsFromCatalog(&*catalog, catalog->VexaContentLevels.Sequence.size());
            _catalogs[month.Date()] = std::move(*catalog);
        }
    OnCatalogsUpdated.raise();
}

std::optional<Catalog> DailyChallengeContentProvider::GetCatalog(DateTime date) const {
    if (!_dailyChallengeController) return std::nullopt;
    const std::string locale = ToCatalogLocale(_userProfileManager->Locale());
    const auto bytes = _dailyChallengeController->ResourcesProvider().GetResourceBytes(date, "catalogs/" + locale);
    std::optional<Catalog> catalog;
    std::string error;
    // Missing bytes just mean that there is no catalog; only bytes that cannot be parsed are
    // reported.
    if (bytes && !storage::GeneratedContainer<Catalog>::DeserializeContainerSafe(*bytes, catalog, &error))
        platform::QuilloraAnalytics::GameHandledException(
            fmt::format("DC Catalog: {}, {}", date.Format("yyyy-MM"), locale),
            platform::HandledExceptionReason::parse_error, error);
    return catalog;
}

std::optional<VexaLevel> DailyChallengeContentProvider::GetLevel(DateTime date) const {
    const auto catalog = GetCatalog(date);
    // Day 1 is index 0, so day 31 finds nothing in a list of 30.
    if (!catalog || date.Day() > std::ssize(catalog->VexaContentLevels.Sequence)) return std::nullopt;
    return catalog->VexaContentLevels.Sequence[date.Day() - 1];
}

std::optional<DateTime> DailyChallengeContentProvider::GetLevelDate(std::uint32_t levelId) const {
    for (const auto& [month, catalog] : _catalogs) {
        const auto& levels = catalog.VexaContentLevels.Sequence;
        const auto found = std::ranges::find(levels, levelId, &VexaLevel::LevelId);
        // A level's position gives its day: the third lies 2 days after the month's date. The test
        // below drops a level that was not found, and also a 31st level in a month of 30 days,
        // which would land in the next month.
        const DateTime day = month.AddDays(static_cast<double>(found - levels.begin()));
        if (found != levels.end() && daily::IsSameMonth(day, month)) return day;
    }
    return std::nullopt;
}

// Both id and version must match, so another version of the same level yields null.
const Catalog* DailyChallengeContentProvider::FindLevelCatalog(const VexaLevel& level) const {
    for (const auto& [month, catalog] : _catalogs)
        for (const VexaLevel& listed : catalog.VexaContentLevels.Sequence)
            if (listed.LevelId == level.LevelId && listed.Version == level.Version) return &catalog;
    return nullptr;
}

}  // namespace quillora::app
