/*
 * Connects the buttons to the given actions and sets the canvas order before the window is shown.
 */
#include "modules/tournaments/ui/calibration/TournamentsCalibrationScreenView.h"

#include "modules/tournaments/backend/AppInfoProvider.h"
#include "modules/tournaments/ui/Tournaments.h"

namespace quillora::tournaments {

void TournamentsCalibrationScreenView::SubscribeButtons(const Actions& actions) {
    _buttons = {_backBtn->onClick.subscribe(this, actions.Back), _helpBtn->onClick.subscribe(this, actions.Info)};
    // play is a copy, because the click comes after the call that lent actions has ended.
    if (_actionBtn)
        _buttons.add(_actionBtn->onClick.subscribe(this, [this, play = actions.Play] { play(_actionBtn->rect()); }));
}

void TournamentsCalibrationScreenView::ShowLogic(std::function<void()> onComplete) {
    const auto& app = Tournaments().AppInfoProvider();
    const int order = app.Settings().ScreenSortingOrder;
    // A negative order leaves the canvas without sorting of its own; 0 already overrides.
    _windowCanvas->setOverrideSorting(order >= 0);
    if (order >= 0) _windowCanvas->setSortingOrder(order);
    AbstractWindowView::ShowLogic(std::move(onComplete));
}

}  // namespace quillora::tournaments
