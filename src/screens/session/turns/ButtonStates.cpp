#include "screens/session/turns/ButtonStates.h"

#include "engine/motion/Tween.h"
#include "ui/kit/motion/Faces.h"

namespace quillora::session {

void ButtonState::SetInteractable(bool interactable) {
    _interactable = interactable;
    UpdateStateAnimated();
}

void ButtonState::SetActive(bool isActive) {
    _isActive = isActive;
    UpdateData(isActive);
    UpdateStateAnimated();
}

void ButtonState::UpdateStateAnimated() {
    _fade.play(kit::FadeFaces(
        {{_activeCanvasGroup, _isActive && _interactable}, {_inactiveCanvasGroup, _isActive && !_interactable}}));
}

void WaitForRequestButtonState::UpdateData(bool isActive) {
    if (!isActive) return _rotation.stop();
    _rotation.play(rotate(_rotationIndicator, -360)
                       .relative()
                       .over(1)
                       .ease(engine::linear)
                       .forever(engine::Loop::Further)
                       .whileActive(this));
}

void WaitForOpponentButtonState::Initialize(board::BoardDependencies& dependencies) {
    if (dependencies.GameInstance->Setup.GameMode == game::GameMode::Multiplayer)
        _game = dependencies.GameInstance.get();
}

void WaitForOpponentButtonState::UpdateData(bool isActive) {
    if (!_game) return;
    isActive ? _thinkingBubbleView->StartAnimation() : _thinkingBubbleView->StopAnimation();
    if (!isActive) return;
    const bool hasNoTiles = _game->LetterHands[game::PlayerType::User].IsEmpty() && _game->LetterBank.IsEmpty();
    for (const auto& text : {_inactiveText, _activeText})
        text->SetKeyProperty(hasNoTiles ? _noTilesLocalizationKey : _defaultLocalizationKey);
}

}  // namespace quillora::session
