#pragma once

#include "modules/tournaments/data/Files.h"

namespace quillora::tournaments {

/// What the player has seen and done in the current tournament. It is saved with every change; there is one such file,
/// which a new tournament takes over.
class TournamentEventData {
public:
    TournamentEventData(const storage::LocalStorage& storage, const std::string& uuid,
                        GetEventProgressData legacyProgress);

    /// Who changes it calls `OnProgressChanged`.
    TournamentsEventProgressData& Progress() { return _file->Data(); }
    const TournamentsEventProgressData& Progress() const { return _file->Data(); }
    void OnProgressChanged() { _file->WriteAsync(); }
    void DeleteProgress() { _file->Delete(); }

    bool VisitedTournamentScreen() const { return Progress().VisitedTournamentScreen; }
    void SetVisitedTournamentScreen();
    bool VisitedLeaderboards() const { return Progress().VisitedLeaderboards; }
    void SetVisitedLeaderboards(std::size_t leaderboards);

    /// The popup that tells of the passed calibration is still to come.
    bool NeedShowCalibration() const { return !Value("NeedShowCalibration").empty(); }
    void SetNeedShowCalibration(bool need) { Set("NeedShowCalibration", need ? _uuid : ""); }

    // Once set, these stay.
    bool IsBannerShown() const { return IsSet("BannerShowed"); }
    void SetBannerShown() { Set("BannerShowed"); }
    bool IsParticipant() const { return IsSet("IsParticipant"); }
    void SetParticipant() { Set("IsParticipant"); }
    bool AchievementsApplied() const { return IsSet("RewardsApplied"); }
    void SetAchievementsApplied() { Set("RewardsApplied"); }
    /// Of avatars; other kinds have none.
    bool IsPromotionShown(LeaderboardType type) const;
    void SetPromotionShown(LeaderboardType type);

private:
    std::string Value(const std::string& key) const { return Progress().TryGetCustomValue(key).value_or(""); }
    bool IsSet(const std::string& key) const { return Progress().IsCustomValue(key); }
    void Set(const std::string& key, const std::string& value = "True");

    const std::string _uuid;
    const std::shared_ptr<TournamentsEventProgressDataWrapper> _file;
};

}  // namespace quillora::tournaments
