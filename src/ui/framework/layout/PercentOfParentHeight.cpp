#include "ui/framework/layout/PercentOfParentHeight.h"

#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::ui {

void PercentOfParentHeight::onStarted() {
    _windowsManager = getInParents<IWindowsManager>();
    if (_windowsManager)
        _windowsManager->OrientationChanged().subscribe(this, [this](NimboScreenOrientation) { Place(); });
    if (_safeArea) _safeArea->Applied.subscribe(this, [this] { Place(); });
    Place();
}

void PercentOfParentHeight::Place() {
    const engine::RectTransform* parent = rect().parent();
    if (!parent) return;
    const bool isLandscape =
        _changeOnLandscape && _windowsManager && _windowsManager->Orientation() == NimboScreenOrientation::Landscape;
    float y = (isLandscape ? _percentOnLandscape : percent) * parent->height() / 100;
    if (_safeArea && _safeArea->IsApplied() && _safeArea->Bottom()) y += _safeArea->Bottom()->height();
    rect().setAnchoredPosition({rect().anchoredPosition().x, y - parent->height() * rect().anchorMin().y});
}

}  // namespace quillora::ui
