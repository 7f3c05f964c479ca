#pragma once

#include "modules/events_stages/SavedStages.h"

namespace quillora::stages {

/// Where a player goes on in a list of levels, which may be another one than before.
struct FoundPlace {
    int Index = 0;
    bool IsSameLevel = false;  ///< and so its progress still counts
    bool WasPastEnd = false;   ///< the list has become shorter
};

/// The saved index holds, or while that isn't known, the level's id. `levelIds` has at least one.
FoundPlace FindPlace(const LevelPosition& saved, const std::vector<std::string>& levelIds);

}  // namespace quillora::stages
