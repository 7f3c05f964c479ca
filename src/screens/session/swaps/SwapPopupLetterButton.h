#pragma once

#include "engine/motion/Motion.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "shell/locks/Locker.h"

namespace quillora::session {

/// One letter of the hand in the swap popup. A tap or a push lifts it into its slot, or lets it down again.
class SwapPopupLetterButton : public engine::Component, public engine::DragHandler {
public:
    /// Where it is now is where it rests.
    void RecordDefaultPosition() { _defaultPosition = rect().anchoredPosition(); }
    /// Its place in the hand.
    int Index() const { return _index; }

    const std::string& Text() const { return _text->text(); }
    /// A chosen one shrinks away in its slot, and grows back below with the new letter.
    void SetText(const std::string& text);

    bool IsSelected() const { return _isSelected; }
    /// Moves it, and tells nobody.
    void SetSelected(bool isSelected);
    void SetInteractable(bool interactable);
    /// Down, and free of all locks.
    void Reset();

    engine::Event<int, bool> OnStateChanged;  ///< its index, and whether the player has chosen it now

    void onPotentialDrag(const engine::PointerEvent&) override { _isDragCompleted = false; }
    void onBeginDrag(const engine::PointerEvent&) override {}
    void onDrag(const engine::PointerEvent& event) override;
    void onEndDrag(const engine::PointerEvent&) override {}

protected:
    void onCreated() override;

private:
    void Toggle();

    engine::Ref<engine::RectTransform> _scaleRectTransform;
    engine::Ref<engine::RectTransform> _slot;  // with the same parent and anchors
    engine::Ref<engine::CanvasGroup> _canvasGroup;
    engine::Ref<engine::Label> _text;
    engine::Ref<engine::Button> _button;
    int _index = 0;

    engine::Vec2 _defaultPosition;
    bool _isSelected = false;
    bool _isDragCompleted = false;  // this press has toggled it already
    shell::Locker _interactableLocker{"SwapPopupLetterButtonInteractability"};
    engine::AtEnd _changing, _deaf;
    engine::Animation _move{this}, _letterChange{this};

    REFLECT(SwapPopupLetterButton, (engine::Component), _scaleRectTransform, _slot, _canvasGroup, _text, _button,
            _index)
};

}  // namespace quillora::session
