#include "engine/ui/Layout.h"

#include "engine/base/Log.h"
#include "engine/object/Object.h"
#include "engine/object/RectTransform.h"

namespace engine {

void Layout::noteResized(RectTransform& rect) {
    rect._waitsForLayout = true;
    _resized.emplace_back(&rect);
}

void Layout::run() {
    for (std::size_t i = 0; i < _resized.size(); ++i) {
        const Ref<RectTransform> rect = _resized[i];
        if (!rect) continue;
        rect->_waitsForLayout = false;
        if (rect->_reportedSize == rect->size()) continue;
        rect->_reportedSize = rect->size();
        rect->object().reportResized();
    }
    _resized.clear();
}

void Layout::rebuildNow(Object&) {}
void Layout::markForRebuild(Object&) {}

}  // namespace engine
