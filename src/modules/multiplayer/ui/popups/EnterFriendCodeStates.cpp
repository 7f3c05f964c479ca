#include "modules/multiplayer/ui/popups/EnterFriendCodeStates.h"

namespace quillora::multiplayer {

using engine::fade;
using engine::scale;
using States = EnterFriendCodeStates;

void States::StopAnimation() {
    _animation.stop();
    _isWaitingBegun = _isErrorDue = false;
}

void States::SetLettersScale(float size) const {
    for (const auto& letter : _codeLetterViews) letter->rect().setScale(size);
}

engine::Sequence States::ScaleLetters(float size, float duration) const {
    auto all = engine::sequence();
    for (const auto& letter : _codeLetterViews) all.join(scale(letter, size).over(duration));
    return all;
}

void States::SetDefaultState() {
    StopAnimation();
    for (const auto& part : {_keyboard, _letters, _startButton, _startLabel, _defaultTitle, _errorTitle, _errorButton,
                             _errorLabel, _errorDescription})
        part->setAlpha(1);
    for (const auto& part : {_keyboard, _startButton}) part->setInteractable(true);
    for (const auto& part : {_loader, _errorTitle, _errorDescription, _errorButton}) part->object().setActive(false);
    _defaultTitle->object().setActive(true);
    _deleteButton->setActive(false);
    SetLettersScale(1);
}

void States::SetWaitingState() {
    StopAnimation();
    _keyboard->setInteractable(false);
    _startButton->setInteractable(false);
    _loader->object().setActive(true);
    _loader->setAlpha(0);
    _loader->rect().setScale(0);
    _isWaitingBegun = true;
    auto all = engine::sequence();
    all.join(fade(_keyboard, _keyboardWaitingAlpha).over(_fadeDuration))
        .join(fade(_startButton, _buttonWaitingAlpha).over(_fadeDuration))
        .join(fade(_startLabel, 0).over(_fadeDuration))
        .join(fade(_loader, 1).after(_delay).over(_loaderDuration))
        .join(scale(_loader, 1.f).after(_delay).over(_loaderDuration));
    _animation.play(std::move(all).onCompleted([this] {
        _isWaitingBegun = false;
        if (std::exchange(_isErrorDue, false)) PlayErrorState();
    }));
}

void States::SetErrorState() {
    if (_isWaitingBegun)
        _isErrorDue = true;
    else
        PlayErrorState();
}

void States::PlayErrorState() {
    _inactiveStartButton->setActive(false);
    _startButton->object().setActive(false);
    for (const auto& part : {_errorButton, _errorTitle, _errorDescription}) part->object().setActive(true);
    _errorButton->setInteractable(false);
    _errorButton->setAlpha(_buttonWaitingAlpha);
    for (const auto& part : {_errorLabel, _errorTitle, _errorDescription}) part->setAlpha(0);
    _errorDescription->rect().setScale(_smallScale);
    auto all = engine::sequence();
    all.join(fade(_letters, 0).over(_lettersDuration))
        .join(ScaleLetters(_smallScale, _lettersDuration))
        .join(fade(_loader, 0).over(_loaderDuration))
        .join(scale(_loader, 0.f).over(_loaderDuration))
        .join(fade(_defaultTitle, 0).over(_fadeDuration))
        .join(fade(_errorTitle, 1).after(_delay).over(_fadeDuration))
        .join(fade(_errorDescription, 1).after(_delay).over(_lettersDuration))
        .join(scale(_errorDescription, 1.f).after(_delay).over(_lettersDuration))
        .join(fade(_errorButton, 1).over(_fadeDuration))
        .join(fade(_errorLabel, 1).over(_fadeDuration));
    _animation.play(std::move(all).onCompleted([this] { _errorButton->setInteractable(true); }));
}

void States::ReturnToDefaultStateAfterError() {
    StopAnimation();
    _deleteButton->setActive(false);
    engine::CanvasGroup* inactiveStartButton = _inactiveStartButton->get<engine::CanvasGroup>();
    inactiveStartButton->setAlpha(0);
    _startButton->setInteractable(false);
    _errorButton->setInteractable(false);
    auto all = engine::sequence();
    all.join(fade(_errorDescription, 0).over(_fadeDuration))
        .join(scale(_errorDescription, _smallScale).over(_fadeDuration))
        .join(fade(_errorTitle, 0).over(_fadeDuration))
        .join(fade(_defaultTitle, 1).after(_delay).over(_fadeDuration))
        .join(fade(_errorButton, 0).over(_fadeDuration))
        .join(fade(inactiveStartButton, 1).after(_fadeDuration).over(_fadeDuration))
        .join(fade(_startLabel, 1).after(_delay).over(_fadeDuration))
        .join(fade(_keyboard, 1).over(_lettersDuration))
        .join(fade(_letters, 1).after(_delay).over(_lettersDuration))
        .join(engine::sequence().append(ScaleLetters(1, _lettersDuration)).after(_delay));
    _animation.play(std::move(all).onCompleted([this] { SetDefaultState(); }));
}

}  // namespace quillora::multiplayer
