#pragma once

#include "engine/object/Component.h"
#include "engine/object/RectTransform.h"

namespace engine {

class Camera;

/// The root of what is drawn together. A canvas at the top of a scene covers the screen, or what its camera draws to;
/// one below another is drawn, and hit, at its own place in the order when it overrides it.
class Canvas : public Component {
public:
    /// Screen pixels for one canvas unit.
    float scaleFactor() const { return _scaleFactor; }
    void setScaleFactor(float factor);

    bool overrideSorting() const { return _overrideSorting; }
    int sortingOrder() const { return _sortingOrder; }
    void setOverrideSorting(bool override) { _overrideSorting = override; }
    void setSortingOrder(int order) { _sortingOrder = order; }

    const Ref<Camera>& camera() const { return _camera; }
    void setCamera(Ref<Camera> camera) { _camera = std::move(camera); }

    /// The canvas without another one above it.
    Canvas& rootCanvas();
    /// Every active canvas in drawing order: by sorting order, equal ones in the order of the tree.
    static std::vector<Canvas*> inDrawingOrder();

    /// Takes the screen's size; the application calls it when that changes.
    void fitToScreen();

protected:
    void onCreated() override;
    void onEnabled() override;
    void onDisabled() override;

private:
    float _scaleFactor = 1;
    bool _overrideSorting = false;
    int _sortingOrder = 0;
    Ref<Camera> _camera;

    REFLECT(Canvas, (Component), _overrideSorting, _sortingOrder, _camera)
};

/// Keeps the layout the same on every screen: the canvas gets the reference size, as far as the aspect allows.
class CanvasScaler : public Component {
public:
    /// `Expand` shows at least the reference size, `Shrink` at most; `Match` weighs width (0) against height (1).
    enum class Mode { Expand, Shrink, Match };

    Vec2 referenceResolution() const { return _referenceResolution; }
    void setReferenceResolution(Vec2 resolution);
    Mode mode() const { return _mode; }
    void setMode(Mode mode);
    /// Gives the canvas its scale factor for the present screen.
    void apply();

protected:
    void onCreated() override { apply(); }

private:
    Vec2 _referenceResolution{375, 667};
    Mode _mode = Mode::Expand;
    float _match = 0;

    REFLECT(CanvasScaler, (Component), _referenceResolution, _mode, _match)
};
ENUM_NAMES(CanvasScaler::Mode, Expand, Shrink, Match)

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
    void setIgnoreParentGroups(bool ignore) { _ignoreParentGroups = ignore; }

private:
    float _alpha = 1;
    bool _interactable = true, _blocksRaycasts = true, _ignoreParentGroups = false;

    REFLECT(CanvasGroup, (Component), _alpha, _interactable, _blocksRaycasts, _ignoreParentGroups)
};

}  // namespace engine
