#pragma once

#include "engine/motion/Motion.h"
#include "engine/motion/Routine.h"
#include "engine/ui/Canvas.h"
#include "screens/board/layout/LayoutRect.h"

namespace quillora::session {

/// The hand that shows what to do. Each gesture goes on until the next one, or until it is hidden.
class TutorialPointerController : public engine::Component {
public:
    /// Says where the place is now.
    using Place = std::function<board::LayoutRect()>;

    void ShowTap(Place target);
    /// It doesn't begin again as long as `isPaused` says so.
    void ShowDrag(Place from, Place to, std::function<bool()> isPaused);
    void Hide();
    /// The screen has been laid out anew.
    void UpdateLayout() {
        if (const auto show = _showAgain) show();
    }

private:
    void Appear(board::LayoutRect place);
    void LeanTo(float side);
    engine::Routine RepeatDrag(board::LayoutRect from, board::LayoutRect to, std::function<bool()> isPaused);

    engine::Ref<engine::CanvasGroup> _canvasGroup;
    engine::Ref<engine::RectTransform> _visualRectTransform;
    std::function<void()> _showAgain;  // none while it is hidden
    engine::Animation _motion{this}, _pulse{this};

    REFLECT(TutorialPointerController, (engine::Component), _canvasGroup, _visualRectTransform)
};

}  // namespace quillora::session
