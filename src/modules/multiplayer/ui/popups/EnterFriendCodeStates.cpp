/*
 * Switches the popup between typing, waiting and error by animating the alpha, scale and activity
 * of its parts. The states run from default to waiting to error and back to default, and one
 * _animation plays the ways in between. An error that arrives while the waiting state is still
 * coming in is put off until that has finished. SetDefaultState sets its values at once, and so
 * also serves as the end of the way back.
 */
#include "modules/multiplayer/ui/popups/EnterFriendCodeStates.h"

namespace quillora::multiplayer {

using engine::fade;
using engine::scale;
using States = EnterFriendCodeStates;

void States::StopAnimation() {
    _animation.stop();
    // Cleared along with the animation, or an error still due from a wait that was cut short could
    // appear after a later one.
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
    // Has to follow StopAnimation, which clears it.
    _isWaitingBegun = true;
    auto all = engine::sequence();
    // The first argument of insert is the start time in seconds. By default the loader comes in
    // from 0.15 to 0.4, so a quick error waits up to 0.4 seconds.
    all.insert(0, fade(_keyboard, _keyboardWaitingAlpha).over(_fadeDuration))
        .insert(0, fade(_startButton, _buttonWaitingAlpha).over(_fadeDuration))
        .insert(0, fade(_startLabel, 0).over(_fadeDuration))
        .insert(_delay, fade(_loader, 1).over(_loaderDuration))
        .insert(_delay, scale(_loader, 1.f).over(_loaderDuration));
    _animation.play(std::move(all).onCompleted([this] {
        _isWaitingBegun = false;
        // The exchange clears the flag as it reads it, so a delayed error is played once.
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
    // Takes no clicks until the whole sequence is over, by default after 0.45 seconds (0.15 of
    // delay and 0.3 for the description), so the way back can't begin halfway in.
    _errorButton->setInteractable(false);
    _errorButton->setAlpha(_buttonWaitingAlpha);
    for (const auto& part : {_errorLabel, _errorTitle, _errorDescription}) part->setAlpha(0);
    _errorDescription->rect().setScale(_smallScale);
    auto all = engine::sequence();
    all.insert(0, fade(_letters, 0).over(_lettersDuration))
        .insert(0, ScaleLetters(_smallScale, _lettersDuration))
        .insert(0, fade(_loader, 0).over(_loaderDuration))
        .insert(0, scale(_loader, 0.f).over(_loaderDuration))
        .insert(0, fade(_defaultTitle, 0).over(_fadeDuration))
        .insert(_delay, fade(_errorTitle, 1).over(_fadeDuration))
        .insert(_delay, fade(_errorDescription, 1).over(_lettersDuration))
        .insert(_delay, scale(_errorDescription, 1.f).over(_lettersDuration))
        .insert(0, fade(_errorButton, 1).over(_fadeDuration))
        .insert(0, fade(_errorLabel, 1).over(_fadeDuration));
    _animation.play(std::move(all).onCompleted([this] { _errorButton->setInteractable(true); }));
}

void States::ReturnToDefaultStateAfterError() {
    StopAnimation();
    _deleteButton->setActive(false);
    engine::CanvasGroup* inactiveStartButton = _inactiveStartButton->get<engine::CanvasGroup>();
    // The error button is gone after _fadeDuration, and this one fades in from then on: by default
    // out from 0 to 0.2 seconds, in from 0.2 to 0.4.
    inactiveStartButton->setAlpha(0);
    _startButton->setInteractable(false);
    _errorButton->setInteractable(false);
    auto all = engine::sequence();
    all.insert(0, fade(_errorDescription, 0).over(_fadeDuration))
        .insert(0, scale(_errorDescription, _smallScale).over(_fadeDuration))
        .insert(0, fade(_errorTitle, 0).over(_fadeDuration))
        .insert(_delay, fade(_defaultTitle, 1).over(_fadeDuration))
        .insert(0, fade(_errorButton, 0).over(_fadeDuration))
        .insert(_fadeDuration, fade(inactiveStartButton, 1).over(_fadeDuration))
        .insert(_delay, fade(_startLabel, 1).over(_fadeDuration))
        .insert(0, fade(_keyboard, 1).over(_lettersDuration))
        .insert(_delay, fade(_letters, 1).over(_lettersDuration))
        .insert(_delay, ScaleLetters(1, _lettersDuration));
    // Sets what the fades leave as it was: the error parts and the loader become inactive, and the
    // keyboard and the start button take input again.
    _animation.play(std::move(all).onCompleted([this] { SetDefaultState(); }));
}

}  // namespace quillora::multiplayer
