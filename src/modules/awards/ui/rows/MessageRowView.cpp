/*
 * Lays out a message block in three steps: its width, then its texts from the top down, then its
 * place in the row. The width comes first because the texts are measured by their preferred
 * height.
 */
#include "modules/awards/ui/rows/MessageRowView.h"

#include "localization/components/LocalizedTmpComponent.h"
#include "ui/widgets/common/Pill.h"

namespace quillora::awards {

namespace {

/// Answers where it ends.
float Hang(engine::Label& label, float depth) {
    label.get<localization::LocalizedTmpComponent>()->Start();
    const float height = label.preferredSize().y;
    widgets::PlaceFromTop(label.rect(), depth, height);
    return depth + height;
}

}  // namespace

void MessageRowView::FitBlockWidth(std::optional<float> height) {
    // In a parent 400 wide, 105 is taken off; in one 320 wide the spare 25 is too little, so 2 *
    // 16 = 32 is.
    const float spare = height ? rect().parent()->width() - _manualSizeXPreferred : 0;
    _centralBlock->setSizeDelta({-std::max(spare, 2 * _xOffset), 0});
}

float MessageRowView::StackTexts() {
    return Hang(*_description, Hang(*_title, _spaceBeforeText) + _spaceBetweenTexts);
}

void MessageRowView::PlaceBlock(float blockHeight, std::optional<float> height) {
    SetHeight(height.value_or(blockHeight + 2 * _autoSizeYOffset));
    // A row of 500 with a block of 300 leaves 200 spare, so the block begins at 0.42 * 200 = 84.
    const float depth = height ? _manualSizePercent * (*height - blockHeight) : _autoSizeYOffset;
    widgets::PlaceFromTop(*_centralBlock, depth, blockHeight);
}

}  // namespace quillora::awards
