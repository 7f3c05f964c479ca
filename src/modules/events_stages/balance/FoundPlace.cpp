/*
 * Turns a saved place into an index that exists in the given list, by lookup and then clamping.
 */
#include "modules/events_stages/balance/FoundPlace.h"

namespace quillora::stages {

FoundPlace FindPlace(const LevelPosition& saved, const std::vector<std::string>& levelIds) {
    int index = saved.CurrentLevelIndex;
    if (index < 0 && !saved.CurrentLevelId.empty()) {
        const auto found = std::ranges::find(levelIds, saved.CurrentLevelId);
        if (found != levelIds.end()) index = static_cast<int>(found - levelIds.begin());
    }
    const int last = static_cast<int>(levelIds.size()) - 1;
    // With three levels, a saved 5 gives 2 and WasPastEnd; an id that isn't found leaves the index
    // negative, which gives 0.
    const int nearest = std::clamp(index, 0, last);
    return {.Index = nearest, .IsSameLevel = levelIds[nearest] == saved.CurrentLevelId, .WasPastEnd = index > last};
}

}  // namespace quillora::stages
