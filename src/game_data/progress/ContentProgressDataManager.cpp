/*
 * Keeps levels, match results and the chosen bot in one entry per locale of a single record.
 * Methods without a locale take it from the user profile at each call, so they follow a change of
 * profile locale at once. Match results lie packed as bytes in the entry and are decoded for each
 * read and encoded for each write. Changes stay in memory and set the dirty flag until `Save` is
 * called.
 */
#include "game_data/progress/ContentProgressDataManager.h"

#include "game_data/saves/Converters.h"

namespace quillora::game {

void ContentProgressDataManager::Initialize(const storage::LocalStorage& storage, const std::string& fileName,
                                            engine::Ref<UserProfileManager> userProfile,
                                            engine::Ref<ILocaleProvider> localeProvider) {
    // Only opens the wrapper. The profile and locale provider must be set as well before a method
    // that names no locale is called, since those dereference them.
    LocalDataManagerBase::Initialize(storage, fileName);
    _userProfile = std::move(userProfile);
    _localeProvider = std::move(localeProvider);
}

std::vector<std::string> ContentProgressDataManager::Locales() const {
    std::vector<std::string> locales;
    for (const auto& [locale, progress] : Data().ContentProgress) locales.push_back(locale);
    return locales;
}

// Works in a const method because `Data()` hands out a mutable reference. Looking up a missing
// locale adds its entry to the record in memory, without setting the dirty flag.
LocaleContentProgressData& ContentProgressDataManager::GetUserProgressData(const std::string& locale) const {
    return Data().ContentProgress[locale];
}

// The value lies inside a locale's entry, where `Change` can't reach because it takes a member of
// the whole record. So the flag is set by hand, even for an equal value.
void ContentProgressDataManager::SetCurrentBotType(game::BotType type) {
    LevelsProgressData().CurrentBotType = type;
    SetDirty();
}

std::vector<MatchResult> ContentProgressDataManager::GetMatchResults(const std::string& locale) const {
    return MatchResultsConverter::DecodeMatchResults(GetUserProgressData(locale).EncodedMatchResults);
}

// Replaces the locale's whole list. The event comes last so that subscribers read the new results;
// it doesn't tell which locale changed.
void ContentProgressDataManager::SetMatchResults(std::span<const MatchResult> results, const std::string& locale) {
    GetUserProgressData(locale).EncodedMatchResults = MatchResultsConverter::EncodeMatchResults(results);
    SetDirty();
    OnMatchesResultsUpdated.raise();
}

void ContentProgressDataManager::AddMatchResult(MatchResult result) {
    auto results = MatchResults();
    results.push_back(result);
    SetMatchResults(results, _userProfile->Locale());
}

// Joins the lists of all locales into one before evaluating it, so results keep their order within
// a locale and the locales follow one another.
MatchesResultInfo ContentProgressDataManager::GetMatchesResultInfoForAllLocales() const {
    std::vector<MatchResult> all;
    for (const auto& locale : Locales()) {
        const auto results = GetMatchResults(locale);
        all.insert(all.end(), results.begin(), results.end());
    }
    return GetMatchesResultInfo(all);
}

void ContentProgressDataManager::IncrementLevelPlayCount(std::uint32_t levelId, GameMode gameMode) {
    LevelsProgressData().IncrementLevelPlayCount(levelId, gameMode);
    SetDirty();
}

// Sums over locales: totals of 3 and 2 give 5.
int ContentProgressDataManager::GetCompletedLevelsCount() const {
    int count = 0;
    for (const auto& [locale, progress] : Data().ContentProgress) count += progress.GetTotalPlaysCount();
    return count;
}

bool ContentProgressDataManager::IsTutorialLevelCompletedForLocale() const {
    return IsTutorialCompletedForLocales(_localeProvider->GetLocalesInLanguageGroup(_userProfile->Locale()));
}

// One play in one of the locales is enough, and an empty list gives false.
bool ContentProgressDataManager::IsTutorialCompletedForLocales(const std::vector<std::string>& locales) const {
    return std::ranges::any_of(locales,
                               [&](const auto& locale) { return GetLevelPlayCount(locale, TutorialLevelId) > 0; });
}

}  // namespace quillora::game
