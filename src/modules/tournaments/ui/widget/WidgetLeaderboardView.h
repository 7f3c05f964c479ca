#pragma once

#include "modules/tournaments/ui/leaderboards/LeaderboardBoard.h"

namespace quillora::tournaments {

/// The part of a leaderboard around the player. It shows the place that was seen last until the host has brought it
/// into view and plays the climb, once.
class WidgetLeaderboardView : public LeaderboardBoard {
public:
    void ShowLeaderboard(TournamentEvent& tournament, int index, bool isAnimated);
    void TryPlayAnimation();
    /// What moves arrives at once.
    void Stop();
    bool IsAnimating() const { return List().IsAnimating(); }
    bool IsWidget() const override { return true; }

    engine::Event<bool> OnAnimatingStateChanged;

protected:
    void onRectChanged() override;

private:
    bool _isPending = false;

    REFLECT(WidgetLeaderboardView, (LeaderboardBoard))
};

}  // namespace quillora::tournaments
