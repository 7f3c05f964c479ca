#pragma once

#include "core/di/ProjectContext.h"
#include "engine/base/Subscriptions.h"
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

    /// One at a time, and the events' before the tournaments'.
    bool ProcessMainScreenPopups(std::function<void()> onPopupClosed) override;
    bool ProcessWinScreenRewardedPopup(bool isWin, std::function<void()> onFinallyDone) override;
    /// Only a tournament in which the player has won something.
    bool ProcessWinScreenPopups() override;
    engine::Event<>& OnPopupRequested() override { return _onPopupRequested; }

private:
    void ListenToModules();

    engine::Event<> _onPopupRequested;
    engine::Subscriptions _requests;

    REFLECT(PopupSequenceController, (engine::Tracked, menus::IMainScreenPopups, session::IWinScreenPopups))
};

class PopupSequenceContext : public core::ScriptableContext {
    void InitContainer() override;

    REFLECT(PopupSequenceContext, (core::ScriptableContext))
};

}  // namespace quillora::app
