#pragma once

#include <optional>

#include "engine/text/Label.h"
#include "modules/awards/ui/scroller/AScrollerRowItem.h"

namespace quillora::awards {

/// Base of the rows that stand alone in a tab and say why it has no awards: a picture, a title and a description.
class MessageRowView : public AScrollerRowItem {
protected:
    explicit MessageRowView(float spaceBeforeText) : _spaceBeforeText(spaceBeforeText) {}

    // The three steps of laying it out. Without a height the row is as high as its block needs.
    void FitBlockWidth(std::optional<float> height);
    /// Answers the depth in the block at which the description ends.
    float StackTexts();
    void PlaceBlock(float blockHeight, std::optional<float> height);

    engine::Ref<engine::Label> _title, _description;

private:
    engine::Ref<engine::RectTransform> _centralBlock;
    float _spaceBeforeText, _spaceBetweenTexts = 8;
    float _autoSizeYOffset = 72;       ///< above and below the block, in a row without a height
    float _manualSizePercent = 0.42f;  ///< the share of the spare height that lies above the block
    float _xOffset = 16, _manualSizeXPreferred = 295;

    REFLECT(MessageRowView, (AScrollerRowItem), _title, _description, _centralBlock, _spaceBeforeText,
            _spaceBetweenTexts, _autoSizeYOffset, _manualSizePercent, _xOffset, _manualSizeXPreferred)
};

}  // namespace quillora::awards
