#pragma once

#include "engine/base/Event.h"
#include "modules/events_paper_plane/data/PaperPlaneTournamentDataProvider.h"
#include "modules/events_paper_plane/progress/Leaderboard.h"

namespace quillora::paper_plane {

/// What the player's levels earn in one event. Won levels wait here until the service has counted them.
class PaperPlaneTournamentEventProgressProvider : public engine::Tracked {
public:
    /// What happened in a level, for analytics.
    struct Earned {
        int GameMode = 0;
        std::uint32_t OldMultiplier = 0, NewMultiplier = 0;
        std::uint32_t Planes = 0;
        bool IsWin = false;
    };

    PaperPlaneTournamentEventProgressProvider(std::shared_ptr<PaperPlaneTournamentEventDataProvider> file,
                                              std::shared_ptr<const PaperPlaneTournamentEventMetaData> metaData,
                                              std::function<void(const Earned&)> report)
        : _file(std::move(file)), _metaData(std::move(metaData)), _report(std::move(report)) {}

    // Scoring.
    /// Modes and difficulties are the game's numbers. Without a balance nothing is earned.
    void FinishLevel(int mode, int difficulty, bool isWin);
    std::uint32_t GetBaseAmount(int mode, int difficulty) const;
    /// Gives back what the last loss has cost, if that was in this run.
    void RestoreLastMultiplier();
    int GetLastMultiplierIndexBeforeLose() const { return _lastMultiplierIndexBeforeLose; }
    /// A level was won.
    engine::Event<> LevelComplete;

    // The multiplier. An index is one into `GetMultipliers`.
    const std::vector<std::uint32_t>& GetMultipliers() const { return Data().GameplayData.Multipliers; }
    int GetCurrentMultiplierIndex() const;
    std::uint32_t GetCurrentMultiplier() const;
    int GetLastSeenMultiplierIndex() const;
    bool NeedWidgetAnimation() const { return GetLastSeenMultiplierIndex() != GetCurrentMultiplierIndex(); }
    void ApplySeenMultiplier();

    // Planes.
    int GetLastEarnedAmount() const { return Progress().LastEarnedAmount; }
    /// Not yet counted by the service.
    int GetPendingScore() const;
    const Dictionary<std::uint32_t, std::uint32_t>& GetLevelsByMultipliers() const {
        return Progress().LevelsByMultipliers;
    }

    // The service's last answer.
    const PaperPlaneTournamentResponseDataModel& LastResponse() const { return Data().LastResponse; }
    bool HasResponse() const { return LastResponse().EventId != 0; }
    /// Empty before the first answer with players.
    std::vector<LeaderboardUserData> GetUserDataList() const;
    bool HasUsers() const {
        return HasResponse() && LastResponse().Leaderboard && !LastResponse().Leaderboard->Users.empty();
    }
    /// None before that.
    std::optional<LeaderboardUserData> GetPlayerData() const;
    std::vector<PaperPlaneTournamentResponseResultAwardDataModel> GetAchievedAwards() const;
    /// The player looks at the present place.
    void ApplySeenScoreAndPlace();

    // For the event.
    PaperPlaneTournamentEventData& Data() { return _file->Data(); }
    const PaperPlaneTournamentEventData& Data() const { return _file->Data(); }
    const PaperPlaneTournamentEventProgressData& Progress() const { return Data().Progress; }
    void Save() { _file->WriteAsync(); }
    /// Before this returns.
    void Write() { _file->Write(); }
    /// The first balance stays.
    void ApplyBalance(const PaperPlaneTournamentEventBalance& balance);
    /// For good: nothing is written any more.
    void RemoveEventData();

private:
    int LastMultiplierIndex() const;
    void Win(Earned& earned, int difficulty);

    const std::shared_ptr<PaperPlaneTournamentEventDataProvider> _file;
    const std::shared_ptr<const PaperPlaneTournamentEventMetaData> _metaData;
    const std::function<void(const Earned&)> _report;
    int _lastMultiplierIndexBeforeLose = 0;

    REFLECT(PaperPlaneTournamentEventProgressProvider, (engine::Tracked))
};

}  // namespace quillora::paper_plane
