#pragma once

#include <functional>
#include <map>

#include "screens/board/layout/LayoutRect.h"
#include "screens/session/tutorial/BlackoutMaterialWrapper.h"

namespace quillora::session {

/// A hole in the darkness, as a place of the game screen's layout.
struct TutorialShapeSetup {
    board::LayoutRect Rect;
    float CornerRadius = 0, Smoothness = 1;
    session::ShapeType ShapeType = session::ShapeType::Rect;
};

/// Darkens the screen except for what the player is to look at.
class TutorialBlackoutController : public engine::Component {
public:
    static constexpr float BlackoutAppearTime = 0.4f, BlackoutDisappearTime = 0.3f;

    void Init(engine::Ref<engine::RectTransform> safeArea) { _safeAreaRectTransform = std::move(safeArea); }
    void ShowBlackout() { _materialWrapper->Show(BlackoutAppearTime); }
    void HideBlackout() { _materialWrapper->Hide(BlackoutDisappearTime); }

    /// Says where the hole is now.
    using Shape = std::function<TutorialShapeSetup()>;

    /// Its index; -1 when there is no room for it.
    int AddShape(Shape shape) {
        const int index = _materialWrapper->AddShape(InPixels(shape()));
        if (index >= 0) _shapes[index] = std::move(shape);
        return index;
    }
    void RemoveShape(int index) {
        _shapes.erase(index);
        _materialWrapper->RemoveShape(index);
    }
    /// The screen has been laid out anew.
    void UpdateShapes() {
        for (const auto& [index, shape] : _shapes) _materialWrapper->MoveShape(index, InPixels(shape()));
    }

private:
    ShapeInfo InPixels(const TutorialShapeSetup& setup) const {
        const board::LayoutRect pixels = board::LocalToScreenRect(*_safeAreaRectTransform, setup.Rect);
        return {pixels.Center(), pixels.Size(), setup.CornerRadius, setup.Smoothness, setup.ShapeType};
    }

    engine::Ref<BlackoutMaterialWrapper> _materialWrapper;
    engine::Ref<engine::RectTransform> _safeAreaRectTransform;
    std::map<int, Shape> _shapes;

    REFLECT(TutorialBlackoutController, (engine::Component), _materialWrapper, _safeAreaRectTransform)
};

}  // namespace quillora::session
