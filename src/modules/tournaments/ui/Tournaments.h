#pragma once

#include "core/extensions/Delays.h"
#include "core/time/Updaters.h"
#include "engine/ui/Canvas.h"
#include "localization/LocalizationController.h"
#include "modules/tournaments/TournamentsController.h"

namespace quillora::tournaments {

/// The module, for its windows.
inline TournamentsController& Tournaments() {
    return *TournamentsController::Instance();
}

inline void PlayClick() {
    Tournaments().Data().SoundsAdapter->SoundRequested(TournamnetsSoundPlacement::click);
}

/// A score as the language writes it: 1,234.
inline std::string Grouped(int number) {
    return localization::LocalizationControllerBase::Instance()->NumberFormatter().FormatNumber(number, "N0");
}

/// A window's place among the game's canvases, if it was opened with one.
template <class Settings>
void PlaceAmongCanvases(engine::Canvas& canvas, const Settings& settings) {
    canvas.setOverrideSorting(settings.OverrideSorting);
    if (settings.OverrideSorting) canvas.setSortingOrder(settings.SortingOrder);
}

/// For what a window calls once it is gone.
inline void CallInNextFrame(std::function<void()> action) {
    if (action) extensions::DelayFrames(*core::CoroutineManager::Instance(), std::move(action), 1);
}

}  // namespace quillora::tournaments
