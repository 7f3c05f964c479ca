#pragma once

#include "screens/board/BoardDependencies.h"
#include "screens/board/clues/HintEnlargementAnimation.h"

namespace quillora::board {

/// Where the grid can't be zoomed, a press on a clue enlarges it, and the next press anywhere shrinks it again. It
/// starts switched off.
class HintsEnlarger : public engine::Component {
public:
    void Initialize(BoardDependencies& dependencies) { _dependencies = &dependencies; }

    /// Stays off in a game whose grid can be zoomed.
    void Enable();
    void Disable();
    void ScaleDownHint();

protected:
    void onCreated() override { Disable(); }
    void onUpdate() override;

private:
    void OnHintClick(HintEnlargementAnimation* hint);

    engine::Ref<engine::RectTransform> _enlargedHintsParent;
    engine::Ref<BoardDependencies> _dependencies;
    engine::Ref<HintEnlargementAnimation> _enlargedHint;

    REFLECT(HintsEnlarger, (engine::Component), _enlargedHintsParent)
};

}  // namespace quillora::board
