#pragma once

#include "core/di/ProjectContext.h"
#include "engine/base/Subscriptions.h"
#include "engine/motion/Routine.h"
#include "screens/menus/MenuModules.h"
#include "screens/session/game_end/IWinScreenPopups.h"

namespace quillora::app {

/// Decides which module's popup gets the screen, on the main menu and after a game. It waits for no module: one takes
/// part from the moment it is bound.
class PopupSequenceController : public engine::Tracked,
                                public menus::IMainScreenPopups,
                                public session::IWinScreenPopups {
public:
    PopupSequenceController();
    ~PopupSequenceController() override { _wait.stop(); }

    /// One at a time: the events' before the tournaments', and an event's invitation once all that has ended is told.
    bool ProcessMainScreenPopups(std::function<void()> onPopupClosed) override;
    bool ProcessWinScreenRewardedPopup(bool isWin, std::function<void()> onFinallyDone) override;
    /// Only a tournament in which the player has won something.
    bool ProcessWinScreenPopups() override;
    engine::Event<>& OnPopupRequested() override { return _onPopupRequested; }

private:
    void ListenToModules();
    static bool AwaitsResult();
    /// The services still tell how it ended. An invitation waits for them, but not for long.
    bool IsResultDue();
    engine::Routine WaitForResult();

    engine::Event<> _onPopupRequested;
    engine::Subscriptions _requests;
    engine::RoutineHandle _wait;
    bool _isPatient = false;

    REFLECT(PopupSequenceController, (engine::Tracked, menus::IMainScreenPopups, session::IWinScreenPopups))
};

class PopupSequenceContext : public core::ScriptableContext {
    void InitContainer() override;

    REFLECT(PopupSequenceContext, (core::ScriptableContext))
};

}  // namespace quillora::app
