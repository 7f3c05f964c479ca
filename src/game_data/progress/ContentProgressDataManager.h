#pragma once

#include "game/model/bots/BotDifficulty.h"
#include "game_data/ILocaleProvider.h"
#include "game_data/profile/UserProfileManager.h"
#include "game_data/progress/ContentProgress.h"
#include "game_data/saves/LocalDataManagerBase.h"

namespace quillora::game {

/// The levels and matches that the player has played, for each language on its own. Where no locale is named, that of
/// the user's profile counts.
class ContentProgressDataManager : public LocalDataManagerBase<ContentProgressData>, public IOpponentProgress {
public:
    static constexpr std::uint32_t TutorialLevelId = 1;

    void Initialize(const storage::LocalStorage& storage, const std::string& fileName,
                    engine::Ref<UserProfileManager> userProfile, engine::Ref<ILocaleProvider> localeProvider);

    /// In which there is progress.
    std::vector<std::string> Locales() const;
    /// A new one when there is none yet.
    LocaleContentProgressData& GetUserProgressData(const std::string& locale) const;
    LocaleContentProgressData& LevelsProgressData() const { return GetUserProgressData(_userProfile->Locale()); }

    game::BotType CurrentBotType() const override { return LevelsProgressData().CurrentBotType; }
    void SetCurrentBotType(game::BotType type) override;

    std::vector<MatchResult> MatchResults() const override { return GetMatchResults(_userProfile->Locale()); }
    std::vector<MatchResult> GetMatchResults(const std::string& locale) const;
    void SetMatchResults(std::span<const MatchResult> results, const std::string& locale);
    void AddMatchResult(MatchResult result);
    game::MatchesResultInfo MatchesResultInfo() const { return GetMatchesResultInfo(MatchResults()); }
    game::MatchesResultInfo GetMatchesResultInfoForAllLocales() const;
    engine::Event<> OnMatchesResultsUpdated;

    void IncrementLevelPlayCount(std::uint32_t levelId, GameMode gameMode);
    std::uint16_t GetLevelRating(std::uint32_t levelId) const { return LevelsProgressData().GetLevelRating(levelId); }
    std::uint16_t GetLevelPlayCount(const std::string& locale, std::uint32_t levelId) const {
        return GetUserProgressData(locale).GetLevelPlayCount(levelId);
    }
    /// How many games were finished, in all languages.
    int GetCompletedLevelsCount() const;

    /// In any locale of the same language.
    bool IsTutorialLevelCompletedForLocale() const;
    bool IsTutorialCompletedForLocales(const std::vector<std::string>& locales) const;

    void Save(bool force) override { LocalDataManagerBase::Save(force); }

private:
    engine::Ref<UserProfileManager> _userProfile;
    engine::Ref<ILocaleProvider> _localeProvider;
};

}  // namespace quillora::game
