/*
 * Dresses a medal's crown with its picture and the coloured number of the place, or hides it.
 */
#include "modules/awards/ui/cells/EventCellCrownView.h"

namespace quillora::awards {

namespace {
constexpr auto DefaultNumberStyle = localization::ProjectFontStyle::FootnoteMedium;
constexpr auto BigNumberStyle = localization::ProjectFontStyle::Caption2Bold;
// Place 99 still takes the default style, 100 the other one.
constexpr std::uint32_t FirstBigNumber = 100;
}  // namespace

void EventCellCrownView::SetCrown(const CrownSettings* crownSettings, std::uint32_t place) {
    SetActive(crownSettings != nullptr);
    // The settings are read during the call and the pointer is not kept, so the caller may pass a
    // local.
    if (!crownSettings) return;
    _fontUpdater->Start();
    _fontUpdater->SetProjectFontStyle(place < FirstBigNumber ? DefaultNumberStyle : BigNumberStyle);
    _crownImage->setSprite(crownSettings->CrownSprite);
    _textRank->setText(std::to_string(place));
    _textRank->setColor(crownSettings->RankColor);
}

}  // namespace quillora::awards
