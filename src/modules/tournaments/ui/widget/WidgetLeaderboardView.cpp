/*
 * Shows the leaderboard around the player and holds back a change of place until TryPlayAnimation.
 * Both the start and the end of the climb are announced through OnAnimatingStateChanged.
 */
#include "modules/tournaments/ui/widget/WidgetLeaderboardView.h"

namespace quillora::tournaments {

void WidgetLeaderboardView::ShowLeaderboard(TournamentEvent& tournament, int index, bool isAnimated) {
    const auto& ranks = tournament.Data().Progress().SeenPlayerRanks;
    const int seen = index < static_cast<int>(ranks.size()) ? ranks[index] : -1, rank = tournament.GetPlayerRank(index);
    // Seen 11 and now 7 waits for the climb; an unseen board (-1) or an equal place shows the
    // current rank directly.
    _isPending = isAnimated && seen >= 0 && seen != rank;
    TakeLeaderboard(tournament, index);
    List().Show({.Count = static_cast<int>(Leaderboard().Data.size()),
                 .Player = rank,
                 .Seen = _isPending ? std::optional(seen) : std::nullopt});
    List().ShowPlayer();
    // A pending climb isn't marked as visited yet.
    if (!_isPending) tournament.OnLeaderboardVisited(index);
}

void WidgetLeaderboardView::onRectChanged() {
    if (HasLeaderboard() && !IsAnimating()) List().ShowPlayer();  // the widget makes room for it only now
}

void WidgetLeaderboardView::TryPlayAnimation() {
    // Clears the flag while testing it, so a second call does nothing.
    if (!std::exchange(_isPending, false)) return;
    OnAnimatingStateChanged.raise(true);
    List().PlayPassing([this] { OnAnimatingStateChanged.raise(false); });
}

void WidgetLeaderboardView::Stop() {
    _isPending = false;
    if (!HasLeaderboard()) return;
    // Read before FinishChange, which ends the movement that the listeners must hear about.
    const bool wasAnimating = IsAnimating();
    List().FinishChange();
    if (wasAnimating) OnAnimatingStateChanged.raise(false);
}

}  // namespace quillora::tournaments
