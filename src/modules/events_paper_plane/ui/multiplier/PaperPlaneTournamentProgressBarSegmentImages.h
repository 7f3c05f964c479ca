/*
 * Holds the images of one segment and takes their sprites in two calls, one for the segment's own
 * look and one for what the looks have in common.
 */
#pragma once

#include "engine/draw/Image.h"
#include "modules/events_paper_plane/ui/Looks.h"

namespace quillora::paper_plane {

/// Where a segment's template shows the event's pictures. Each may be none.
class PaperPlaneTournamentProgressBarSegmentImages : public engine::Component {
public:
    // Const because it changes the images referred to, not the references.
    void ApplyExact(const PaperPlaneTournamentProgressBarSetting& look) const;
    void ApplyCommon(const PaperPlaneTournamentProgressBarSettingCommon& common) const;

private:
    using Picture = engine::Ref<engine::Image>;

    Picture _emptyBg, _emptyBorderThin, _emptyShadow;
    Picture _greenBg, _greenBorderBold, _greenBorderThin;
    Picture _goldOuterShadow, _goldBg, _goldInnerShadow, _goldBorderThin, _goldBgSmall, _goldBgSmallInnerShadow,
        _goldBgSmallBorderThin, _goldGlowMask;
    Picture _glow, _cross, _crossShadow;

    // A new picture needs a field, an entry here, and a pair in ApplyExact or ApplyCommon; without
    // the pair it keeps the template's sprite.
    REFLECT(PaperPlaneTournamentProgressBarSegmentImages, (engine::Component), _emptyBg, _emptyBorderThin, _emptyShadow,
            _greenBg, _greenBorderBold, _greenBorderThin, _goldOuterShadow, _goldBg, _goldInnerShadow, _goldBorderThin,
            _goldBgSmall, _goldBgSmallInnerShadow, _goldBgSmallBorderThin, _goldGlowMask, _glow, _cross, _crossShadow)
};

}  // namespace quillora::paper_plane
