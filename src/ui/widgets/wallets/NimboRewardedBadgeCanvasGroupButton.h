#pragma once

#include "engine/motion/Motion.h"
#include "engine/ui/Canvas.h"
#include "ui/framework/layout/EmptyGraphic.h"

namespace quillora::widgets {

/// As the target graphic of a button, it gives canvas groups the alpha of the button's tints.
class NimboRewardedBadgeCanvasGroupButton : public ui::EmptyGraphic {
public:
    void fadeTint(engine::Color to, float seconds) override;

private:
    std::vector<engine::Ref<engine::CanvasGroup>> _groups;
    engine::Animation _fade{this};

    REFLECT(NimboRewardedBadgeCanvasGroupButton, (ui::EmptyGraphic), _groups)
};

}  // namespace quillora::widgets
