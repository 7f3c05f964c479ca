#pragma once

#include "engine/ui/LayoutGroup.h"

namespace quillora::app {

/// A row in which the gap after a slot is never wider than the slot. So one without a width can be switched on or off
/// and nothing moves.
class BannerRowLayout : public engine::HorizontalLayoutGroup {
public:
    engine::LayoutSize layoutSize(engine::Axis axis) override;
    void layOut(engine::Axis axis) override;

private:
    float WithGap(float slotWidth) const { return slotWidth + std::min(slotWidth, spacing()); }

    REFLECT(BannerRowLayout, (engine::HorizontalLayoutGroup))
};

}  // namespace quillora::app
