/*
 * Gathers the parts that one game works with and ties them to the window's life. `Init` finds the
 * parts among the window's children, sets them up and starts the game. `Subscribe` and
 * `OnUnsubscribe` connect and release the buttons and the game's behaviour, and `onDestroyed`
 * disposes of the whole set. `_dependencies` is null until `Init`, so the methods that may run
 * earlier check it.
 */
#include "screens/session/GameWindowView.h"

#include "screens/board/grid/GridView.h"
#include "screens/board/input/GameWindowButtonsContainer.h"
#include "screens/board/moves/GameInstanceAnimations.h"
#include "screens/board/moves/OpponentView.h"
#include "screens/board/pools/GameViewPools.h"
#include "screens/board/score/ScoreboardView.h"
#include "screens/board/styles/GameWindowStyleController.h"
#include "screens/board/tiles/DynamicOffsetController.h"
#include "screens/board/tiles/TileHighlightController.h"
#include "screens/board/tiles/UserLetterHandBehaviour.h"
#include "screens/board/zoom/ZoomBehaviour.h"
#include "screens/session/GameInstanceBehaviour.h"
#include "screens/session/GameInstanceViewComponents.h"
#include "screens/session/ads/GsInterBehaviour.h"
#include "screens/session/hints/HintsBehaviour.h"
#include "screens/session/swaps/SwapBehaviour.h"
#include "screens/session/toasts/GameWindowToastController.h"
#include "ui/framework/layout/SafeAreaContent.h"
#include "ui/kit/ZendeskBadgeComponent.h"

namespace quillora::session {

namespace {

/// The window has one of each.
template <class... Parts>
void FindIn(const engine::Object& window, engine::Ref<Parts>&... parts) {
    // The type of each field picks the component to look for, so a caller only lists the fields to
    // fill. A missing part throws here, under its type's name, rather than failing later at its
    // first use.
    const auto find = [&]<class Part>(engine::Ref<Part>& part) {
        part = window.getInChildren<Part>();
        if (!part) throw std::logic_error("The game window has no " + engine::typeOf<Part>().shortName());
    };
    (find(parts), ...);
}

}  // namespace

void GameWindowView::Init(std::shared_ptr<game::GameInstance> instance, GameInstanceCallbacks callbacks) {
    SetupDependencies(std::move(instance), std::move(callbacks));
    // If the setup answers false, the steps below are skipped and the game isn't started.
    if (!_dependencies->GameInstanceBehaviour->Setup(*_dependencies)) return;
    _dependencies->DynamicOffsetController->Setup(*_dependencies);
    getInChildren<kit::ZendeskBadgeComponent>()->Init();
    getInChildren<board::TileHighlightController>()->Initialize(*_dependencies);
    _dependencies->GameInstanceBehaviour->StartGame();
}

void GameWindowView::SetupDependencies(std::shared_ptr<game::GameInstance> instance, GameInstanceCallbacks callbacks) {
    _dependencies = std::make_unique<GameInstanceDependencies>(std::move(instance), std::move(callbacks));
    GameInstanceDependencies& all = *_dependencies;
    // The view has its own reference to this one; the parts below are searched for.
    all.StyleController = _styleController;
    FindIn(object(), all.SafeArea, all.PoolsContainer, all.GridView, all.ScoreboardView, all.OpponentView,
           all.UserLetterHandBehaviour, all.ZoomBehaviour, all.DynamicOffsetController, all.Animations,
           all.ButtonsContainer);
    FindIn(object(), all.ViewComponents, all.GameInstanceBehaviour, all.GsInterBehaviour, all.ToastController);
    FindIn(object(), all.HintsBehaviour, all.SwapBehaviour);
    // Comes after the searches, so that the parts are already in place.
    all.Initialize();
}

// Needs `Init` to have run, since the buttons are reached through the dependencies.
void GameWindowView::Subscribe(std::function<void()> onBack, std::function<void()> onSettings) {
    const GameInstanceViewComponents& views = *_dependencies->ViewComponents;
    _buttons = {views.BackButton->onClick.subscribe(this, std::move(onBack)),
                views.SettingsButton->onClick.subscribe(this, std::move(onSettings))};
    _dependencies->GameInstanceBehaviour->Subscribe();
}

bool GameWindowView::IsToastActive() const {
    return _dependencies && _dependencies->ToastController->IsToastActive();
}

void GameWindowView::OnUnsubscribe() {
    _buttons.end();
    // There is nothing to release before `Init`, or once the behaviour is gone.
    if (_dependencies && _dependencies->GameInstanceBehaviour) _dependencies->GameInstanceBehaviour->Unsubscribe();
}

void GameWindowView::ShowLogic(std::function<void()> onComplete) {
    AbstractWindowView::ShowLogic(std::move(onComplete));
    // The completion went to the base class, so the style controller is told without this method
    // waiting for it.
    _styleController->OnGameWindowShow();
}

void GameWindowView::HideLogic(std::function<void()> onComplete) {
    AbstractWindowView::HideLogic(std::move(onComplete));
    if (_styleController) _styleController->OnGameWindowHide();
}

void GameWindowView::onDestroyed() {
    AbstractWindowView::onDestroyed();
    if (_dependencies) _dependencies->Dispose();
}

}  // namespace quillora::session
