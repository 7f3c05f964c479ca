#pragma once

#include "engine/base/Event.h"
#include "engine/draw/Image.h"
#include "engine/motion/Motion.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"
#include "screens/board/styles/StyledSettings.h"

namespace quillora::board {

/// The parts of one side of the scoreboard. Those that are none are skipped.
struct ScoreViewAnimatorData {
    engine::Ref<engine::Object> Owner;
    engine::Ref<engine::CanvasGroup> CanvasGroup;
    engine::Ref<engine::Label> ScoreText, PlayerNameText;
    engine::Ref<engine::Image> HighlightImage, BackgroundImage;
};

/// How a side looks in one style while it is to move, or while it waits.
struct ScoreViewLook {
    engine::Color TextColor, BackColor, PlayerNameColor;
    float Opacity = 1;  ///< of the whole side

    REFLECT(ScoreViewLook, (), TextColor, BackColor, PlayerNameColor, Opacity)
};

struct ScoreViewAnimatorSettings {
    ScoreViewLook Active, Inactive;

    REFLECT(ScoreViewAnimatorSettings, (), Active, Inactive)
};

/// The two looks in every style. The default style fades the waiting side, the others recolour it.
class ScoreViewStyles : public engine::Settings {
public:
    StyledObjectSettings<ScoreViewAnimatorSettings> Styles;

private:
    REFLECT(ScoreViewStyles, (engine::Settings), Styles)
};

/// Blends one side of the scoreboard between the two looks of the window's style.
class ScoreViewAnimator {
public:
    /// The side starts as the waiting one, without its highlight.
    void Initialize(BoardDependencies& dependencies, ScoreViewStyles& styles, ScoreViewAnimatorData setup);

    /// What the score is written in when it doesn't flash.
    engine::Color CurrentScoreTextColor() const { return Look().TextColor; }
    /// Cuts the change before short.
    void AnimateActivityStateChange(bool isActive);

private:
    const ScoreViewLook& Look() const;

    engine::Ref<BoardDependencies> _dependencies;
    engine::Ref<ScoreViewStyles> _styles;
    ScoreViewAnimatorData _setup;
    bool _isActive = false;
    engine::Animation _tweens;
};

}  // namespace quillora::board
