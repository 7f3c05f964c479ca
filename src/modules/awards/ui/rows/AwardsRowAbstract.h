#pragma once

#include "modules/awards/ui/cells/AwardsCellAbstract.h"
#include "modules/awards/ui/rows/RowData.h"
#include "modules/awards/ui/scroller/AScrollerRowItem.h"

namespace quillora::awards {

/// Awards side by side. It keeps its cells from one filling to the next.
class AwardsRowAbstract : public AScrollerRowItem {
public:
    void OnRelease() override;

protected:
    /// Cells are equally wide in every row of a tab, be it full or not.
    template <class TCellType, class TDataType>
    void Fill(const AwardsRowDataAbstract<TDataType>& rowData, float maxWidth, engine::Insets paddings, float space) {
        const float width = GetItemWidth(maxWidth - paddings.left - paddings.right, rowData.CountInRow, space);
        LayOutCells(rowData.Awards.size(), width, paddings.left, space);
        for (std::size_t i = 0; i < rowData.Awards.size(); ++i)
            dynamic_cast<TCellType&>(*_cells[i]).SetData(rowData.Awards[i]);
    }

private:
    static float GetItemWidth(float totalWidth, int countInRow, float space);
    /// Makes the cells that are lacking, and deactivates those beyond `count`.
    void LayOutCells(std::size_t count, float width, float left, float space);

    engine::Vec2 _anchorMin{0, 0}, _anchorMax{0, 1};  ///< of every cell
    engine::TemplateOf<AwardsCellAbstract> _cellTemplate;
    engine::Ref<engine::Object> _contentParent;
    float _height = 0;
    std::vector<engine::Ref<AwardsCellAbstract>> _cells;

    REFLECT(AwardsRowAbstract, (AScrollerRowItem), _anchorMin, _anchorMax, _cellTemplate, _contentParent, _height)
};

}  // namespace quillora::awards
