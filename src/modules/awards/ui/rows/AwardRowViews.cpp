/*
 * Fills rows of cups and rows of medals through the same `Fill`, each naming its own type of cell;
 * a row of cups also colours the gradient behind it.
 */
#include "modules/awards/ui/rows/AwardRowViews.h"

#include "modules/awards/ui/Palette.h"
#include "modules/awards/ui/cells/ChallengeCellView.h"
#include "modules/awards/ui/cells/EventCellView.h"

namespace quillora::awards {

void ChallengeRowView::SetData(const ChallengeRowData& rowData, float maxWidth, engine::Insets paddings, float space) {
    // The colours are read at each filling, so a row picks up a changed theme when it is next
    // filled.
    _gradient->m_color1 = Palette::awards_dc_background_row_top;
    _gradient->m_color2 = Palette::awards_dc_background_row_down;
    _gradient->ManualUpdate();
    Fill<ChallengeCellView>(rowData, maxWidth, paddings, space);
}

void EventRowView::SetData(const EventRowData& rowData, float maxWidth, engine::Insets paddings, float space) {
    Fill<EventCellView>(rowData, maxWidth, paddings, space);
}

}  // namespace quillora::awards
