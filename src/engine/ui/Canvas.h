#pragma once

#include "engine/object/Component.h"
#include "engine/object/RectTransform.h"

namespace engine {

class Camera;

/// The root of what is drawn together. A canvas without another above it covers the screen, or what its camera draws
/// to, whatever its rectangle says; its world units are pixels. One below another is a part of that one, until it
/// overrides the sorting: then it is drawn, and hit, at its own place in the order, still within the masks and groups
/// above it. A disabled canvas hides all that is below it.
class Canvas : public Component {
public:
    /// Pixels for one canvas unit.
    float scaleFactor() const { return _scaleFactor; }
    void setScaleFactor(float factor);

    bool overrideSorting() const { return _overrideSorting; }
    int sortingOrder() const { return _sortingOrder; }
    void setOverrideSorting(bool override) { _overrideSorting = override; }
    void setSortingOrder(int order) { _sortingOrder = order; }

    const Ref<Camera>& camera() const { return _camera; }
    void setCamera(Ref<Camera> camera);

    /// The canvas without another one above it.
    Canvas& rootCanvas() const;
    /// Drawn in the tree's order as a part of the canvas above it.
    bool isDrawnWithParent() const { return !_overrideSorting && !isRoot(); }
    /// Fingers reach only these; the others end in a camera's texture.
    bool isOnScreen() const;

    /// Every canvas that shows, the lowest first: by sorting order, equal ones in the order of the tree, those that
    /// outlive scenes on top. The list is good until the next call.
    static const std::vector<Canvas*>& inDrawingOrder();
    /// Fits every canvas to the screen; the application calls it when the screen's size has changed.
    static void fitAllToScreen();

protected:
    void onCreated() override;
    void onDestroyed() override;
    void onParentChanged() override { fitToScreen(); }

private:
    bool isRoot() const { return &rootCanvas() == this; }
    void fitToScreen();

    float _scaleFactor = 1;
    bool _overrideSorting = false;
    int _sortingOrder = 0;
    Ref<Camera> _camera;

    REFLECT(Canvas, (Component), _overrideSorting, _sortingOrder, _camera)
};

/// Keeps the layout the same on every screen: the canvas is scaled so that it shows at least the reference size.
class CanvasScaler : public Component {
public:
    Vec2 referenceResolution() const { return _referenceResolution; }
    void setReferenceResolution(Vec2 resolution);
    /// Gives the canvas its scale factor for the present screen.
    void apply();

protected:
    void onCreated() override { apply(); }

private:
    Vec2 _referenceResolution{375, 667};

    REFLECT(CanvasScaler, (Component), _referenceResolution)
};

/// Fades, deafens or makes transparent to pointers everything below it.
class CanvasGroup : public Component {
public:
    float alpha() const { return _alpha; }
    void setAlpha(float alpha) { _alpha = alpha; }
    /// Off: buttons and other controls below show their disabled state and do not answer.
    bool interactable() const { return _interactable; }
    void setInteractable(bool interactable);
    /// Off: pointers pass through to what lies behind.
    bool blocksRaycasts() const { return _blocksRaycasts; }
    void setBlocksRaycasts(bool blocks) { _blocksRaycasts = blocks; }
    bool ignoreParentGroups() const { return _ignoreParentGroups; }
    void setIgnoreParentGroups(bool ignore);

protected:
    void onEnabled() override { tellControls(); }
    void onDisabled() override { tellControls(); }

private:
    void tellControls();

    float _alpha = 1;
    bool _interactable = true, _blocksRaycasts = true, _ignoreParentGroups = false;

    REFLECT(CanvasGroup, (Component), _alpha, _interactable, _blocksRaycasts, _ignoreParentGroups)
};

/// A window's switch for fingers: while it is disabled, they pass through everything on its object and below it.
class Raycaster : public Component {
private:
    REFLECT(Raycaster, (Component))
};

}  // namespace engine
