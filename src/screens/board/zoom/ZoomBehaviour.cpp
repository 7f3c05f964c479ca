/*
 * Builds the zoom's parts, connects them and decides whether they are active for this game. Pinch
 * steps go through HandleZoomInput to the content's scale, and AfterZoomApplied then lets
 * listeners such as GridDragLimiter correct the position. The shared lock and the game's state
 * decide in IsEnabled whether input counts.
 */
#include "screens/board/zoom/ZoomBehaviour.h"

#include "game_data/saves/SaveDataManager.h"
#include "screens/board/BoardDependencies.h"
#include "screens/board/zoom/ZoomFeature.h"

namespace quillora::board {

void ZoomBehaviour::Initialize(BoardDependencies& dependencies) {
    _dependencies = &dependencies;
    // These four are made even when the feature is off, because their accessors throw on an empty
    // optional. The wrapper comes first: the analytics keep a reference to it.
    _contentWrapper.emplace(*_content, _zoomLimit);
    _analytics.emplace(dependencies, *_contentWrapper);
    _draggerOnLetterMove.emplace(_mask->rect(), *_gridDragger);
    _moveOnLetterPlaced.emplace(_mask->rect(), *_animations);

    _isFeatureEnabled = ZoomFeature(*dependencies.NimboConfig).IsEnabled() &&
                        dependencies.GameInstance->Setup.Style == game::GameWindowStyle::Default;
    _mask->setEnabled(_isFeatureEnabled);
    _gestureDetector->setEnabled(_isFeatureEnabled);
    _gridDragger->setEnabled(_isFeatureEnabled);
    // The dragger stays without its zoom here, so its CanBeDragged answers false.
    if (!_isFeatureEnabled) return;

    _gestureDetector->Initialize(dependencies);
    _gridDragger->Initialize(*this);
    _animations->Initialize(_blocker, *_contentWrapper);
    _blocker.Initialize(*dependencies.SaveDataManager);
}

void ZoomBehaviour::UpdateLayout() {
    if (_isFeatureEnabled) _gestureDetector->UpdateGridBorderScreenRect();
}

bool ZoomBehaviour::IsEnabled() const {
    return _dependencies && !_blocker.IsLocked() && _dependencies->GameStateMonitor.IsStable();
}

float ZoomBehaviour::ResetZoom(bool animated) {
    // With the feature off this answers 0 and raises no event. Otherwise the event comes when the
    // animation completes, not if another cuts it short.
    return _isFeatureEnabled ? _animations->ZoomOut(animated, [this] { AfterZoomApplied.raise(); }) : 0;
}

void ZoomBehaviour::HandleZoomInput(engine::Vec2 screenPosition, float factor) {
    ZoomInputHandler(ContentWrapper()).HandleZoomInput(screenPosition, factor);
    // Raised after the scale has changed, since listeners measure the content as it then lies.
    AfterZoomApplied.raise();
}

}  // namespace quillora::board
