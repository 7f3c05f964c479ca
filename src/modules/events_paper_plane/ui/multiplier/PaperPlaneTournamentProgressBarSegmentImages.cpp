/*
 * Puts the event's sprites into a segment's images. Both methods hand a table of image and sprite
 * pairs to Show, which skips the images that the template doesn't have.
 */
#include "modules/events_paper_plane/ui/multiplier/PaperPlaneTournamentProgressBarSegmentImages.h"

namespace quillora::paper_plane {

using Images = PaperPlaneTournamentProgressBarSegmentImages;

namespace {

using Pairs = std::initializer_list<std::pair<const engine::Ref<engine::Image>&, const engine::Ref<engine::Sprite>&>>;

// The pairs hold references to the component's and the settings' fields, so the table is good only
// during the call. Only the image is checked; an empty sprite reference is passed on as it is.
void Show(Pairs pictures) {
    for (const auto& [image, sprite] : pictures)
        if (image) image->setSprite(sprite);
}

}  // namespace

void Images::ApplyExact(const PaperPlaneTournamentProgressBarSetting& look) const {
    Show({{_emptyBg, look.EmptyBg},
          {_emptyBorderThin, look.EmptyBorderThin},
          {_emptyShadow, look.EmptyShadow},
          {_greenBg, look.GreenBg},
          {_greenBorderBold, look.GreenBorderBold},
          {_greenBorderThin, look.GreenBorderThin},
          {_goldOuterShadow, look.GoldOuterShadow},
          {_goldBg, look.GoldBg},
          {_goldInnerShadow, look.GoldInnerShadow},
          {_goldBorderThin, look.GoldBorderThin},
          {_goldBgSmall, look.GoldBgSmall},
          {_goldBgSmallInnerShadow, look.GoldBgSmallInnerShadow},
          {_goldBgSmallBorderThin, look.GoldBgSmallBorderThin},
          {_goldGlowMask, look.GoldGlowMask}});
}

// These three come from the common settings, so they don't vary with the look passed to
// ApplyExact.
void Images::ApplyCommon(const PaperPlaneTournamentProgressBarSettingCommon& common) const {
    Show({{_glow, common.Glow}, {_cross, common.Cross}, {_crossShadow, common.CrossShadow}});
}

}  // namespace quillora::paper_plane
