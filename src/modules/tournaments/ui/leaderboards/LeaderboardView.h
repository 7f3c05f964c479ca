#pragma once

#include "engine/base/Subscriptions.h"
#include "engine/ui/Canvas.h"
#include "modules/common/pages/InnerScrollRect.h"
#include "modules/tournaments/ui/gifts/TournamentsFlyGiftAnimation.h"
#include "modules/tournaments/ui/leaderboards/LeaderboardBoard.h"
#include "modules/tournaments/ui/leaderboards/TournamentsLeaderboardsPrizesContainer.h"

namespace quillora::tournaments {

/// One leaderboard of a tournament. Each time it is opened, the player's row travels from the place that was seen last.
class LeaderboardView : public LeaderboardBoard {
public:
    struct Setup {
        engine::Ref<TournamentEvent> Tournament;
        int Index = 0;                 ///< of the leaderboard
        bool IsScoreAnimated = false;  ///< the score counts up before the row sets off
        engine::Ref<TournamentsLeaderboardsPrizesContainer> Prizes = nullptr;
        /// The avatar that this leaderboard offers is still to be told of. Then the board stays at its top until
        /// `PlayFlyGiftAnimation`.
        std::function<bool()> IsPromotionDue = nullptr;
    };
    void ShowLeaderboard(const Setup& setup);
    /// New rows have come while it is open.
    void OnLeaderboardUpdated();
    void HideLeaderboard();
    /// The player comes into the middle.
    void ShowPlayer() { List().ShowPlayer(1); }
    /// The player knows of the avatar: it flies to the places that win it, and then the list goes on.
    void PlayFlyGiftAnimation(TournamentsFlyGiftAnimation& animation, int sortingOrder);

    bool IsAnimating() const { return _flyGift.isActive() || List().IsAnimating(); }
    void Refresh();
    void SetOuterScroll(engine::Ref<engine::Object> outer) { _scroll->SetOuter(std::move(outer)); }

    bool AreGiftsAwaited() const override { return _areGiftsAwaited; }

    engine::Event<> OnAnimatingStateChanged;
    engine::Event<engine::RectTransform&> OnParticles;  ///< at a row that has moved up

protected:
    void onUpdate() override;

private:
    void Show(int seenRank, int seenScore);
    modules::LeaderboardList::Standing Standing(std::optional<int> seenRank) const;
    void ShowChange();
    /// In the order that the list shows, which may still be the one before, or in the present one.
    TournamentsLeaderboardsPrizesContainer::Podium Podium(bool asShown) const;
    modules::LeaderboardList::Company ChangeCompany();
    void OnScrolled();
    void FadeShadow(bool isVisible);

    engine::Ref<modules::InnerScrollRect> _scroll;
    engine::Ref<engine::CanvasGroup> _shadows;  ///< at the list's ends, while the player scrolls

    Setup _setup;
    int _seenRank = -1, _seenScore = -1;
    bool _areGiftsAwaited = false;
    float _shadowTime = 0;
    bool _isShadowVisible = false;
    engine::Animation _shadow{this}, _flyGift{this};
    engine::Subscriptions _whileShown;

    REFLECT(LeaderboardView, (LeaderboardBoard), _scroll, _shadows)
};

}  // namespace quillora::tournaments
