#include "engine/ui/Canvas.h"

#include "engine/app/Application.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Texture.h"
#include "engine/object/ObjectLife.h"
#include "engine/platform/Device.h"
#include "engine/ui/Control.h"

namespace engine {

namespace {

std::vector<Canvas*>& all() {
    static std::vector<Canvas*> canvases;
    return canvases;
}

Vec2 toVec2(Vec2i size) {
    return {static_cast<float>(size.x), static_cast<float>(size.y)};
}

int depth(const Object* object) {
    int above = 0;
    while ((object = object->parent())) ++above;
    return above;
}

/// Of an object without a parent, among all of them.
std::size_t place(const Object* top) {
    std::size_t before = 0;
    for (const Scene* scene : {&app().scenes().current(), &app().scenes().persistent()})
        for (const auto& root : scene->roots()) {
            if (root.get() == top) return before;
            ++before;
        }
    return before;
}

bool isHiddenFromAbove(const Canvas& canvas) {
    for (const Object* above = canvas.object().parent(); above; above = above->parent())
        if (const auto* outer = above->get<Canvas>(); outer && !outer->enabled()) return true;
    return false;
}

bool isDrawnBefore(const Object* a, const Object* b) {
    const int depthA = depth(a), depthB = depth(b);
    for (int i = depthB; i < depthA; ++i) a = a->parent();
    for (int i = depthA; i < depthB; ++i) b = b->parent();
    if (a == b) return depthA < depthB;
    while (a->parent() != b->parent()) {
        a = a->parent();
        b = b->parent();
    }
    return a->parent() ? a->siblingIndex() < b->siblingIndex() : place(a) < place(b);
}

}  // namespace

void Canvas::onCreated() {
    all().push_back(this);
    fitToScreen();
}
void Canvas::onDestroyed() {
    std::erase(all(), this);
}

void Canvas::setScaleFactor(float factor) {
    _scaleFactor = factor;
    fitToScreen();
}
void Canvas::setCamera(Ref<Camera> camera) {
    _camera = std::move(camera);
    fitToScreen();
}

Canvas& Canvas::rootCanvas() const {
    auto* root = const_cast<Canvas*>(this);
    for (const Object* object = this->object().parent(); object; object = object->parent())
        if (auto* canvas = object->get<Canvas>()) root = canvas;
    return *root;
}

bool Canvas::isOnScreen() const {
    const Canvas& root = rootCanvas();
    return !root._camera || !root._camera->target();
}

void Canvas::fitToScreen() {
    if (!isRoot()) return rect().leaveScreen();
    rect().coverScreen(isOnScreen() ? toVec2(app().device().screenSize()) : toVec2(_camera->target()->size()),
                       _scaleFactor);
}

void Canvas::fitAllToScreen() {
    for (std::size_t i = 0; i < all().size(); ++i) {
        if (auto* scaler = all()[i]->get<CanvasScaler>()) scaler->apply();
        all()[i]->fitToScreen();
    }
}

const std::vector<Canvas*>& Canvas::inDrawingOrder() {
    static std::vector<Canvas*> ordered;
    ordered.clear();
    for (Canvas* canvas : all())
        if (canvas->isActiveAndEnabled() && !isHiddenFromAbove(*canvas)) ordered.push_back(canvas);
    std::sort(ordered.begin(), ordered.end(), [](const Canvas* a, const Canvas* b) {
        return a->_sortingOrder != b->_sortingOrder ? a->_sortingOrder < b->_sortingOrder
                                                    : isDrawnBefore(&a->object(), &b->object());
    });
    return ordered;
}

void CanvasScaler::setReferenceResolution(Vec2 resolution) {
    _referenceResolution = resolution;
    apply();
}

void CanvasScaler::apply() {
    Canvas* canvas = get<Canvas>();
    const Vec2 screen = toVec2(app().device().screenSize());
    if (canvas) canvas->setScaleFactor(std::min(screen.x / _referenceResolution.x, screen.y / _referenceResolution.y));
}

void CanvasGroup::setInteractable(bool interactable) {
    if (std::exchange(_interactable, interactable) != interactable) tellControls();
}
void CanvasGroup::setIgnoreParentGroups(bool ignore) {
    if (std::exchange(_ignoreParentGroups, ignore) == ignore) return;
    app().objectLife().noteStructure();
    tellControls();
}
void CanvasGroup::tellControls() {
    std::vector<Ref<Control>> controls;
    for (Control* control : object().allInChildren<Control>()) controls.emplace_back(control);
    for (const auto& control : controls)
        if (control) control->updateState();
}

}  // namespace engine
