/*
 * Declares the view that owns everything gathered for one game. `Init` has to come first, as it
 * creates the dependencies; `Subscribe` then connects the buttons, and the view's destruction
 * disposes of the dependencies.
 */
#pragma once

#include "engine/base/Subscriptions.h"
#include "screens/board/styles/GameWindowStyleController.h"
#include "screens/session/GameInstanceDependencies.h"
#include "ui/framework/windows/AbstractWindowView.h"

namespace quillora::board {
class TileHighlightController;
}
namespace quillora::kit {
class ZendeskBadgeComponent;
}

namespace quillora::session {

/// The top of the game window's template. It gathers the window's parts for one game and starts that.
class GameWindowView : public ui::AbstractWindowView {
public:
    using AbstractWindowView::Init;
    using AbstractWindowView::Subscribe;

    void Init(std::shared_ptr<game::GameInstance> instance, GameInstanceCallbacks callbacks);
    // The subscriptions take over both callbacks, so whatever these capture has to last until
    // `OnUnsubscribe`.
    void Subscribe(std::function<void()> onBack, std::function<void()> onSettings);

    /// From `Init` on.
    GameInstanceDependencies& Dependencies() const { return *_dependencies; }
    bool IsToastActive() const;

protected:
    void OnUnsubscribe() override;
    void ShowLogic(std::function<void()> onComplete) override;
    void HideLogic(std::function<void()> onComplete) override;
    void onDestroyed() override;

private:
    // Throws `std::logic_error` when the window lacks one of the parts.
    void SetupDependencies(std::shared_ptr<game::GameInstance> instance, GameInstanceCallbacks callbacks);

    engine::Ref<board::GameWindowStyleController> _styleController;
    // Owned here; the game's components are given references to it.
    std::unique_ptr<GameInstanceDependencies> _dependencies;
    engine::Subscriptions _buttons;

    REFLECT(GameWindowView, (ui::AbstractWindowView), _styleController)
};

}  // namespace quillora::session
