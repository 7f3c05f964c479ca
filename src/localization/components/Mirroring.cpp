/*
 * The constructor records how the rect and its label stand, and both methods work from that
 * record, not from the present state, so applying the same state twice changes nothing more.
 */
#include "localization/components/Mirroring.h"

#include "localization/arabic/TMProTextExt.h"

namespace quillora::localization {

Mirroring::Mirroring(engine::RectTransform& rect, const engine::Ref<engine::Label>& label)
    : _rect(&rect),
      _label(label),
      _scale(rect.scale()),
      _pivot(rect.pivot()),
      _anchoredPosition(rect.anchoredPosition()),
      _alignment(label ? label->alignment() : engine::Label::Alignment()) {}

void Mirroring::Apply(bool isMirrored, bool inversePosition) const {
    if (!_rect) return;
    ApplyAboutPivot(isMirrored);
    // A negative scale flips about the pivot, so the pivot moves too: with width 100 and pivot 0.2
    // the span -20..80 would become -80..20, and pivot 0.8 brings it back to -20..80.
    _rect->setPivot({isMirrored ? 1 - _pivot.x : _pivot.x, _pivot.y});
    _rect->setAnchoredPosition(
        {isMirrored && inversePosition ? -_anchoredPosition.x : _anchoredPosition.x, _anchoredPosition.y});
}

void Mirroring::ApplyAboutPivot(bool isMirrored) const {
    if (!_rect) return;
    _rect->setScale({isMirrored ? -_scale.x : _scale.x, _scale.y, _scale.z});
    if (_label)
        _label->setAlignment(isMirrored ? ArabicTmpTextHelper::InvertHorizontalTextAlignment(_alignment) : _alignment);
}

}  // namespace quillora::localization
