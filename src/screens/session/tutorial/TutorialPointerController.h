#pragma once

#include "engine/motion/Motion.h"
#include "engine/motion/Routine.h"
#include "engine/ui/Canvas.h"
#include "screens/board/layout/LayoutRect.h"

namespace quillora::session {

/// The hand that shows what to do. Each gesture goes on until the next one, or until it is hidden.
class TutorialPointerController : public engine::Component {
public:
    void ShowTap(board::LayoutRect target);
    /// It doesn't begin again as long as `isPaused` says so.
    void ShowDrag(board::LayoutRect from, board::LayoutRect to, std::function<bool()> isPaused);
    void Hide();

private:
    void Appear(board::LayoutRect place);
    engine::Routine RepeatDrag(board::LayoutRect from, board::LayoutRect to, std::function<bool()> isPaused);

    engine::Ref<engine::CanvasGroup> _canvasGroup;
    engine::Ref<engine::RectTransform> _visualRectTransform;
    engine::Animation _motion{this}, _pulse{this};

    REFLECT(TutorialPointerController, (engine::Component), _canvasGroup, _visualRectTransform)
};

}  // namespace quillora::session
