#pragma once

#include "modules/tournaments/event/TournamentEvent.h"
#include "ui/framework/popups/SlidedPopUp.h"

namespace quillora::tournaments {

/// The popups that the module shows by itself.
enum class PopUpType { CalibrationPassed, EventEnded, NoEvent, NoInternet, LeaderboardUpdateFail, SmthWrong };
ENUM_NAMES(PopUpType, CalibrationPassed, EventEnded, NoEvent, NoInternet, LeaderboardUpdateFail, SmthWrong)

/// What the module's screens and its popups with one button are opened with.
struct TournamentUISettings {
    engine::Ref<TournamentEvent> Tournament;
    std::string Placement;     ///< the id of the screen from which they are opened
    bool SendRequest = false;  ///< the screen asks the service for fresh data
    std::function<void()> OnClose;
    bool OverrideSorting = false;
    int SortingOrder = 0;
};

/// The same for the tutorial.
struct TournamentWithStepsSettings : ui::PagesSettings {
    engine::Ref<TournamentEvent> Tournament;
    std::string Placement;
    bool OverrideSorting = false;
    int SortingOrder = 0;
};

}  // namespace quillora::tournaments
