/*
 * Switches the placeholder shapes of a cell on and off, each adding its own parts to the highlight
 * that the base handles.
 */
#include "modules/awards/ui/cells/AwardSkeletons.h"

#include "engine/object/RectTransform.h"

namespace quillora::awards {

void AwardSkeletonMainIcon::Activate() {
    Background->setSprite(_sprite);
    Background->setType(_placeholderImageType);
    Background->setEnabled(true);
    _mask->setActive(true);
    AwardSkeletonAbstract::Activate();
}

void AwardSkeletonMainIcon::Deactivate(bool fully) {
    AwardSkeletonAbstract::Deactivate(fully);
    _mask->setActive(false);
    // Up to here only the highlight and the mask are gone; the grey shape stays on view until a
    // call with `fully`.
    if (!fully) return;
    Background->setEnabled(false);
    // The sprite can be dropped, since `Activate` sets it again each time.
    Background->setSprite(nullptr);
}

void AwardSkeletonMainIconEvent::Activate() {
    Background->rect().setSize(_size);
    AwardSkeletonMainIcon::Activate();
}

void AwardSkeletonTexts::Activate() {
    AwardSkeletonAbstract::Activate();
    _root->setActive(true);
}

void AwardSkeletonTexts::Deactivate(bool fully) {
    if (fully) _root->setActive(false);
    AwardSkeletonAbstract::Deactivate(fully);
}

}  // namespace quillora::awards
