#pragma once

#include "engine/motion/Motion.h"
#include "modules/awards/ui/cells/AwardSkeletons.h"

namespace quillora::awards {

enum class StubCellState { None = -1, Off, Loading, NoWifi };

/// What a cell shows while it has no picture.
class SkeletonsCellController : public engine::Component {
public:
    /// Takes the colours from the palette.
    void Activate();
    void SetState(StubCellState state);

private:
    void StartSweeps();
    void StopSweeps(bool fully);

    engine::Ref<engine::Image> _noWifiIcon;
    std::vector<engine::Ref<AwardSkeletonAbstract>> _skeletons;
    engine::Animation _skeletonSequence{this};
    StubCellState _currentState = StubCellState::None;

    REFLECT(SkeletonsCellController, (engine::Component), _noWifiIcon, _skeletons)
};

}  // namespace quillora::awards
