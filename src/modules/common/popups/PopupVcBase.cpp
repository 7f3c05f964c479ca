/*
 * Marks a hide that went through HideLogic, so that AfterHide calls AfterRealHide for that kind
 * alone.
 */
#include "modules/common/popups/PopupVcBase.h"

namespace quillora::modules {

void PopupVcBase::HideLogic(std::function<void()> onComplete) {
    _isRealHide = true;
    AbstractWindowViewController::HideLogic(std::move(onComplete));
}

void PopupVcBase::AfterHide() {
    if (std::exchange(_isRealHide, false)) AfterRealHide();
}

}  // namespace quillora::modules
