#pragma once

#include "engine/motion/Motion.h"
#include "engine/ui/Canvas.h"
#include "localization/components/LocalizedTmpTextField.h"
#include "screens/board/BoardDependencies.h"
#include "screens/session/turns/OpponentAvatarBubbleView.h"

namespace quillora::session {

/// One face of the submit button, with a look for when it can be pressed and one for when it can't.
class ButtonState : public engine::Component {
public:
    void SetInteractable(bool interactable);
    /// Whether it is the face that the button shows.
    void SetActive(bool isActive);

protected:
    virtual void UpdateData(bool isActive) {}

private:
    void UpdateStateAnimated();

    engine::Ref<engine::CanvasGroup> _activeCanvasGroup, _inactiveCanvasGroup;
    engine::Animation _fade{this};
    bool _interactable = false, _isActive = false;

    REFLECT(ButtonState, (engine::Component), _activeCanvasGroup, _inactiveCanvasGroup)
};

/// A move is on its way to the server.
class WaitForRequestButtonState : public ButtonState {
protected:
    void UpdateData(bool isActive) override;

private:
    engine::Ref<engine::RectTransform> _rotationIndicator;
    engine::Animation _rotation{this};

    REFLECT(WaitForRequestButtonState, (ButtonState), _rotationIndicator)
};

/// A friend is to move.
class WaitForOpponentButtonState : public ButtonState {
public:
    void Initialize(board::BoardDependencies& dependencies);

protected:
    void UpdateData(bool isActive) override;

private:
    engine::Ref<OpponentAvatarBubbleView> _thinkingBubbleView;
    engine::Ref<localization::LocalizedTmpTextField> _inactiveText, _activeText;
    std::string _defaultLocalizationKey, _noTilesLocalizationKey;
    engine::Ref<game::GameInstance> _game;  // none unless it is one with a friend

    REFLECT(WaitForOpponentButtonState, (ButtonState), _thinkingBubbleView, _inactiveText, _activeText,
            _defaultLocalizationKey, _noTilesLocalizationKey)
};

}  // namespace quillora::session
