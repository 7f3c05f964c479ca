#include "ui/framework/layout/TabletZoom.h"

#include "core/screen/ScreenUtils.h"
#include "engine/object/RectTransform.h"

namespace quillora::ui {

void TabletZoom::onCreated() {
    if (!core::ScreenUtils::IsTablet()) return;
    const engine::Vec3 own = rect().scale();
    rect().setScale({own.x * _zoom, own.y * _zoom, own.z});
}

}  // namespace quillora::ui
