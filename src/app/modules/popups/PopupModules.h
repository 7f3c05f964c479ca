#pragma once

// What a module binds in the service container to get its turn with popups. Each may be absent.
// Every `TryShow...` answers whether one has opened; only then is its callback called, which may be none.

#include <functional>

#include "engine/base/Event.h"
#include "engine/base/Reflect.h"

namespace quillora::app {

class ILiveEventsPopups {
public:
    virtual ~ILiveEventsPopups() = default;
    virtual bool TryShowMainScreenPopUp(std::function<void()> onPopupClosed) = 0;
    /// To an event that has begun.
    virtual bool TryShowInvitation(std::function<void()> onPopupClosed) = 0;
    /// How an event has ended is about to come from its service, and with it a popup.
    virtual bool AwaitsResult() const = 0;
    /// The second chance after a lost game; see `OfferSecondChance`.
    virtual bool TryShowRewardedPopup(bool isWin, std::function<void()> onFinallyDone) = 0;
    /// There is a new one.
    virtual engine::Event<>& RequestToShowPopup() = 0;

    REFLECT(ILiveEventsPopups, ())
};

class ITournamentsPopups {
public:
    virtual ~ITournamentsPopups() = default;
    /// The player has won a medal in the current tournament.
    virtual bool HasAchievements() const = 0;
    virtual bool TryShowPendingPopUp(std::function<void()> onClosed) = 0;
    /// How the tournament has ended is about to come from its service, and with it a popup.
    virtual bool AwaitsResult() const = 0;
    virtual engine::Event<>& RequestToShowPopup() = 0;

    REFLECT(ITournamentsPopups, ())
};

}  // namespace quillora::app
