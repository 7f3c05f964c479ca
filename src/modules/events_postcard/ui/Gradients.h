/*
 * Recolours a two-colour gradient; ManualUpdate comes last, once both colours are in place.
 */
#pragma once

#include "ui/widgets/gradients/UIGradient.h"

namespace quillora::postcard {

inline void Paint(widgets::UIGradient& gradient, engine::Color top, engine::Color bottom) {
    gradient.m_color1 = top;
    gradient.m_color2 = bottom;
    gradient.ManualUpdate();
}

}  // namespace quillora::postcard
