#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/motion/Routine.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"
#include "screens/board/pools/ObjectPool.h"
#include "ui/kit/layout/UISorting.h"

namespace quillora::board {

/// One letter of the opponent's move, as it is written, and the cell that it flies into.
struct OpponentMoveAnimationData {
    engine::Ref<engine::RectTransform> Target;
    std::string Letter;

    friend bool operator==(const OpponentMoveAnimationData&, const OpponentMoveAnimationData&) = default;
};

/// A tile of the opponent. It rests unseen in the middle of its parent, and flies from there.
class OpponentLetterView : public engine::Component {
public:
    /// Ends when it has landed.
    engine::Routine PlayMove(engine::Ref<engine::RectTransform> moveTarget, std::string letterText);
    engine::Routine PlayHide();
    /// Back to its rest, at once.
    void Clear();

protected:
    void onCreated() override { Clear(); }

private:
    engine::Ref<kit::UISortingComponent> _sortingComponent;
    engine::Ref<engine::CanvasGroup> _canvasGroup;
    engine::Ref<engine::Label> _letterText;

    engine::Ref<engine::RectTransform> _cell;  // that it lies on
    engine::Animation _animation{this};

    REFLECT(OpponentLetterView, (engine::Component), _sortingComponent, _canvasGroup, _letterText)
};

class OpponentLettersPool : public ObjectPool<OpponentLetterView> {
    REFLECT(OpponentLettersPool, (engine::Component), _template, _initialSize, _prefilledObjects,
            _isObjectActivationDisabled)
};

/// The opponent's side of the table, from which the letters come.
class OpponentView : public engine::Component {
public:
    /// The letters fly one after another, rest a moment, and fade together. `onHideStart` fills the cells below them.
    engine::Routine ProcessMoveCoroutine(std::vector<OpponentMoveAnimationData> moves,
                                         std::function<void()> onHideStart = {});
    static engine::Routine StartMoveWithDelay(float delay, engine::Ref<OpponentLetterView> view,
                                              OpponentMoveAnimationData moveAnimation);

private:
    engine::Ref<engine::RectTransform> _lettersContainer;
    engine::Ref<OpponentLettersPool> _opponentLettersPool;

    REFLECT(OpponentView, (engine::Component), _lettersContainer, _opponentLettersPool)
};

}  // namespace quillora::board
