#include "screens/session/swaps/SwapPopupLetterButton.h"

#include "engine/motion/Tween.h"
#include "ui/kit/DesignConstants.h"

namespace quillora::session {

namespace {

using kit::DesignConstants::CreateCurve;

constexpr float ToggleDistance = 15;  // screen pixels
constexpr float MoveDuration = 0.2f, HalfChangeDuration = 0.6f, GoneAlpha = 0.5f;
constexpr engine::Ease MoveCurve = CreateCurve(0.42f, 0, 0.58f, 1), ShrinkCurve = CreateCurve(0.36f, 0, 0.66f, -0.9f),
                       GrowCurve = CreateCurve(0.34f, 1.8f, 0.64f, 1);

}  // namespace

void SwapPopupLetterButton::onCreated() {
    _interactableLocker.OnLock.subscribe(this, [this] { _button->setInteractable(false); });
    _interactableLocker.OnUnlock.subscribe(this, [this] { _button->setInteractable(true); });
    _button->onClick.subscribe(this, [this] {
        if (!_isDragCompleted) Toggle();
    });
}

void SwapPopupLetterButton::onDrag(const engine::PointerEvent& event) {
    const float upwards = event.position.y - event.pressPosition.y;
    if (_isDragCompleted || !_button->isInteractable() || (_isSelected ? -upwards : upwards) <= ToggleDistance) return;
    _isDragCompleted = true;
    Toggle();
}

void SwapPopupLetterButton::Toggle() {
    SetSelected(!_isSelected);
    OnStateChanged.raise(_index, _isSelected);
}

void SwapPopupLetterButton::SetSelected(bool isSelected) {
    _isSelected = isSelected;
    _move.play(engine::move(this, isSelected ? _slot->anchoredPosition() : _defaultPosition)
                   .over(MoveDuration)
                   .ease(MoveCurve));
}

void SwapPopupLetterButton::SetText(const std::string& text) {
    if (!std::exchange(_isSelected, false)) return _text->setText(text);
    _changing = _interactableLocker.Hold();
    _letterChange.play(engine::sequence()
                           .append(fade(_canvasGroup, GoneAlpha).over(HalfChangeDuration).ease(ShrinkCurve))
                           .join(scale(_scaleRectTransform, 0.f).over(HalfChangeDuration).ease(ShrinkCurve))
                           .call([this, text] {
                               _text->setText(text);
                               rect().setAnchoredPosition(_defaultPosition);
                           })
                           .append(fade(_canvasGroup, 1).over(HalfChangeDuration).ease(GrowCurve))
                           .join(scale(_scaleRectTransform, 1.f).over(HalfChangeDuration).ease(GrowCurve))
                           .call([this] { _changing.end(); }));
}

void SwapPopupLetterButton::SetInteractable(bool interactable) {
    _deaf = interactable ? engine::AtEnd() : _interactableLocker.Hold();
}

void SwapPopupLetterButton::Reset() {
    if (_isSelected) SetSelected(false);
    _interactableLocker.Clear();
}

}  // namespace quillora::session
