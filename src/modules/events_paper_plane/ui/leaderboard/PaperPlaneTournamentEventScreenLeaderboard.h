#pragma once

#include "engine/base/Subscriptions.h"
#include "engine/draw/Image.h"
#include "modules/common/leaderboard/LeaderboardList.h"
#include "modules/common/leaderboard/PlaceBadge.h"
#include "modules/events_paper_plane/progress/PaperPlaneTournamentEventProgressProvider.h"
#include "modules/events_paper_plane/ui/Looks.h"
#include "modules/events_paper_plane/ui/PaperPlaneLooks.h"

namespace quillora::paper_plane {

/// All players of an event. Once in a visit, the player's row travels from the place that was seen last.
class PaperPlaneTournamentEventScreenLeaderboard : public engine::Component {
public:
    /// As it is now, but in the order that the player has seen last.
    void Show(const PaperPlaneLooks& looks, const PaperPlaneTournamentEventProgressProvider& progress);
    void PlayAnimation() { _list->PlayChange(); }
    /// In the present order.
    void Hide() { _list->FinishChange(); }

    // For its rows.
    const LeaderboardUserData& UserAt(int competitor) const { return _users.at(competitor); }
    modules::PlaceBadge::Look LookOf(int place) const;
    bool HasMedal(int place) const { return _medals && _medals->TryGetMedalData(place); }
    std::string NameOfPlayer() const;
    /// The language's, or the one that is the same in every language.
    void ApplyFont(engine::Label& label, bool useCustomFont) const;

private:
    engine::Ref<modules::LeaderboardList> _list;

    std::vector<LeaderboardUserData> _users;
    engine::Ref<PaperPlaneTournamentMedalSettings> _medals;
    engine::Ref<const PaperPlaneLooks> _looks;
    engine::Subscriptions _themeChanges;

    REFLECT(PaperPlaneTournamentEventScreenLeaderboard, (engine::Component), _list)
};

/// Place, name and planes.
class PaperPlaneTournamentEventScreenLeaderboardEntry : public modules::LeaderboardRow {
public:
    void Show(const Entry& entry) override;
    engine::Motion ChangePlace(int place, bool fromNothing) override;
    /// While the planes count up to the last one, the name keeps the room that this leaves.
    void SetScore(std::uint32_t current, std::uint32_t max);

protected:
    void onCreated() override { _nameText->setReadsTags(false); }  // other players choose their names themselves

private:
    const PaperPlaneTournamentEventScreenLeaderboard& Board() const;

    engine::Ref<modules::PlaceBadge> _place;
    engine::Ref<engine::Object> _activeBackground, _divider;
    engine::Ref<engine::Label> _nameText, _scoreText;
    engine::Ref<engine::RectTransform> _scoreImageRt;
    float _nameRtAdditionalPaddingRight = 24, _scoreImagePadding = 4;

    REFLECT(PaperPlaneTournamentEventScreenLeaderboardEntry, (modules::LeaderboardRow), _place, _activeBackground,
            _divider, _nameText, _scoreText, _scoreImageRt, _nameRtAdditionalPaddingRight, _scoreImagePadding)
};

}  // namespace quillora::paper_plane
