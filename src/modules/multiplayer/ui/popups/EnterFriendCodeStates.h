#pragma once

#include "engine/draw/Image.h"
#include "engine/motion/Tween.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"

namespace quillora::multiplayer {

/// One place of the code.
class CodeLetterView : public engine::Component {
public:
    void Init() {
        SetText("");
        SetSelected(false);
    }
    void SetText(std::string text) { _letterLabel->setText(std::move(text)); }
    /// The next key goes here.
    void SetSelected(bool selected) { _borderImage->setColor(selected ? _selectedBorderColor : _defaultBorderColor); }

private:
    engine::Ref<engine::Label> _letterLabel;
    engine::Ref<engine::Image> _borderImage;
    engine::Color _defaultBorderColor, _selectedBorderColor;

    REFLECT(CodeLetterView, (engine::Component), _letterLabel, _borderImage, _defaultBorderColor, _selectedBorderColor)
};

/// How the friend-code popup looks while the code is typed, while the server is asked, and when it has refused; and the
/// ways in between.
class EnterFriendCodeStates : public engine::Component {
public:
    void SetDefaultState();
    void SetWaitingState();
    /// After the way into the waiting state, when that still plays.
    void SetErrorState();
    void ReturnToDefaultStateAfterError();
    /// Where it is.
    void StopAnimation();

private:
    void PlayErrorState();
    void SetLettersScale(float scale) const;
    /// All letters at once.
    engine::Sequence ScaleLetters(float scale, float duration) const;

    engine::Ref<engine::CanvasGroup> _keyboard, _letters, _startButton, _errorButton;
    engine::Ref<engine::CanvasGroup> _startLabel, _errorLabel, _loader;
    engine::Ref<engine::CanvasGroup> _defaultTitle, _errorTitle, _errorDescription;
    engine::Ref<engine::Object> _inactiveStartButton, _deleteButton;
    std::vector<engine::Ref<CodeLetterView>> _codeLetterViews;

    float _fadeDuration = 0.2f, _lettersDuration = 0.3f, _loaderDuration = 0.25f, _delay = 0.15f;  ///< seconds
    float _keyboardWaitingAlpha = 0.4f, _buttonWaitingAlpha = 0.5f, _smallScale = 0.7f;

    engine::Animation _animation{this};
    bool _isWaitingBegun = false;  ///< the way into the waiting state plays
    bool _isErrorDue = false;      ///< when it is over

    REFLECT(EnterFriendCodeStates, (engine::Component), _keyboard, _letters, _startButton, _errorButton, _startLabel,
            _errorLabel, _loader, _defaultTitle, _errorTitle, _errorDescription, _inactiveStartButton, _deleteButton,
            _codeLetterViews, _fadeDuration, _lettersDuration, _loaderDuration, _delay, _keyboardWaitingAlpha,
            _buttonWaitingAlpha, _smallScale)
};

}  // namespace quillora::multiplayer
