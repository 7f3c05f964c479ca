/*
 * Turns a finished zoom into an analytics event and a count in the saver's data. For a pinch,
 * ZoomStarted must come first, since the direction is judged against the scale it stores; other
 * zooms can call SendZoomEvent with a type of their own.
 */
#include "screens/board/zoom/ZoomAnalytics.h"

#include "game/analytics/DudurazarAnalytics.h"
#include "game_data/games/GameInstanceSavers.h"
#include "screens/board/BoardDependencies.h"

namespace quillora::board {

ZoomAnalytics::ZoomAnalytics(BoardDependencies& dependencies, const ContentWrapper& contentWrapper)
    : _dependencies(&dependencies), _contentWrapper(contentWrapper) {}

std::string ZoomAnalytics::GetZoomType(float scale) const {
    // A pinch that ends about where it began counts as "in", even if rounding left it slightly
    // smaller.
    return scale > _zoomStartSize || engine::nearlyEqual(scale, _zoomStartSize) ? "in" : "out";
}

void ZoomAnalytics::SendZoomEvent(const std::string& type) {
    _dependencies->DudurazarAnalytics->SendGameZoom(_dependencies->GameInstance.get(), type, _contentWrapper.Scale());
    game::BaseGameInstanceSaver& saver = *_dependencies->GameInstanceSaver;
    // Counted before the save below, so that the save can include it. Without analytics data
    // nothing is counted.
    if (auto* counters = saver.AnalyticsData()) ++counters->ZoomCount;
    // After the end it would write the game's hints over those that its end has earned.
    if (!_dependencies->GameInstance->IsGameCompleted()) saver.Save();
}

}  // namespace quillora::board
