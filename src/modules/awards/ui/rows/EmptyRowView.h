#pragma once

#include "modules/awards/ui/rows/MessageRowView.h"
#include "modules/awards/ui/rows/RowData.h"

namespace quillora::awards {

/// Says that nothing has been won yet, in its template's words.
class EmptyRowView : public MessageRowView {
public:
    EmptyRowView() : MessageRowView(109) {}

    void SetupView(const EmptyRowData& rowData) {
        FitBlockWidth(rowData.Height);
        PlaceBlock(StackTexts(), rowData.Height);
    }

    REFLECT(EmptyRowView, (MessageRowView))
};

}  // namespace quillora::awards
