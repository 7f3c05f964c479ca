#pragma once

#include "engine/object/RectTransform.h"
#include "engine/text/Label.h"

namespace quillora::localization {

/// For languages from right to left a whole window is turned round, see TransformArabicFixer. What must stay legible in
/// it is turned round once more, in its place: this remembers how it stood at first.
class Mirroring {
public:
    Mirroring() = default;
    /// The label is optional.
    Mirroring(engine::RectTransform& rect, const engine::Ref<engine::Label>& label);

    /// Turns it round in its place, or back to how it stood. `inversePosition` moves it to the other side too, for what
    /// stands in no such window.
    void Apply(bool isMirrored, bool inversePosition) const;
    /// About its pivot: that is not its place unless the pivot is in the middle.
    void ApplyAboutPivot(bool isMirrored) const;

private:
    engine::Ref<engine::RectTransform> _rect;
    engine::Ref<engine::Label> _label;
    engine::Vec3 _scale;
    engine::Vec2 _pivot, _anchoredPosition;
    engine::Label::Alignment _alignment;
};

}  // namespace quillora::localization
