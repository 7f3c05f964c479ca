#pragma once

#include "engine/motion/Motion.h"
#include "ui/framework/lists/VirtualList.h"

namespace quillora::modules {

/// Base of a leaderboard's rows. It shows a competitor of its owner's, which knows them by their final place.
class LeaderboardRow : public ui::VirtualListCell {
public:
    /// What a row shows. Places count from 0.
    struct Entry {
        int Competitor = 0;  ///< by final place
        int Place = 0;       ///< the one to show, which during a change may still be the old one
        bool IsPlayer = false;
        bool HasDivider = true;  ///< none beside the player's highlight
    };
    virtual void Show(const Entry& entry) = 0;

    /// The badge takes another place: it fades from the one to the other, or appears after the old one is gone.
    virtual engine::Motion ChangePlace(int place, bool fromNothing) = 0;

private:
    REFLECT(LeaderboardRow, (ui::VirtualListCell))
};

}  // namespace quillora::modules
