/*
 * Colours the promo popups from the event's theme once they are bound to an event.
 */
#include "modules/events_stages/ui/StagedPopupContents.h"

namespace quillora::stages {

void StagedPromoContent::OnBound() {
    const auto theme = Themes();
    engine::Color top, bottom, frame;
    if (!theme.GetColor(_colorKeyTop, top) || !theme.GetColor(_colorKeyBottom, bottom) ||
        !theme.GetColor(_colorKeyFrame, frame))
        return;
    // Reached only with all three colours at hand, so the template is never half recoloured.
    _frame->setColor(frame);
    _gradient->m_color1 = top;
    _gradient->m_color2 = bottom;
    _gradient->setEnabled(true);
    // Comes last, to apply the colours set above.
    _gradient->ManualUpdate();
}

void StagedPromoWithGradientContent::OnBound() {
    engine::Color color;
    if (Themes().GetColor(_backgroundColorKeyTop, color)) _background->setColor(color);
}

}  // namespace quillora::stages
