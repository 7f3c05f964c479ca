#pragma once

#include "engine/motion/Motion.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"
#include "screens/board/layout/LayoutRect.h"

namespace quillora::session {

enum class TutorialTooltipType {
    HintButton,
    HintMove,
    GameplayStep1,
    GameplayStep2,
    GameplayStep3,
    GameplayStep4,
    GameplayStep5
};
ENUM_NAMES(TutorialTooltipType, HintButton, HintMove, GameplayStep1, GameplayStep2, GameplayStep3, GameplayStep4,
           GameplayStep5)

/// What the tooltip says, and how it stands, for one purpose.
struct TutorialTooltipState {
    TutorialTooltipType Type{};
    std::string Text;  ///< a key
    float Width = 0;
    engine::Vec2 Offset;
    float BubbleShift = 0, ArrowShift = 0, ArrowShiftTablet = 0;
    float MinCanvasMargin = 8;

    REFLECT(TutorialTooltipState, (), Type, Text, Width, Offset, BubbleShift, ArrowShift, ArrowShiftTablet,
            MinCanvasMargin)
};

/// A speech bubble that points at a place of the layout and never leaves its parent.
class TutorialTooltip : public engine::Component {
public:
    /// Says where the place is now.
    using Place = std::function<board::LayoutRect()>;

    /// Without a text it says that of the type.
    void Show(Place target, TutorialTooltipType type, const std::string& text = {});
    void Hide();
    /// The screen has been laid out anew.
    void UpdateLayout() {
        if (const auto show = _showAgain) show();
    }

    /// The bubble with its arrow.
    engine::RectTransform& ContentRectTransform() const { return *_contentRectTransform; }
    /// Only lays it out.
    void Set(TutorialTooltipType type, const std::string& text = {});
    TutorialTooltipState* TryGetState(TutorialTooltipType type);
    /// For authors: the present layout becomes that of the type.
    void Save(TutorialTooltipType type);

private:
    void KeepBubbleInside(float margin);
    void RiseAndFade(float alpha);

    engine::Ref<engine::CanvasGroup> _canvasGroup;
    engine::Ref<engine::Label> _label;
    engine::Ref<engine::RectTransform> _contentRectTransform, _bubbleRectTransform, _arrowRectTransform;
    std::vector<TutorialTooltipState> _states;
    float _tabletScale = 1;            ///< there the board is larger
    std::function<void()> _showAgain;  // none while it is hidden
    engine::Animation _motion{this};

    REFLECT(TutorialTooltip, (engine::Component), _canvasGroup, _label, _contentRectTransform, _bubbleRectTransform,
            _arrowRectTransform, _states, _tabletScale)
};

}  // namespace quillora::session
