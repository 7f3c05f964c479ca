#pragma once

#include "engine/base/Subscriptions.h"
#include "engine/motion/Routine.h"
#include "screens/session/swaps/CounterOrAdBadge.h"
#include "shell/locks/Locker.h"
#include "ui/kit/buttons/StyledAnimatedButton.h"

namespace quillora::session {

class GameInstanceDependencies;

/// The hint button. A hint lights up every free cell that wants a letter of the hand, until the move is made or the
/// hand swapped. It costs one of the player's hints, or an advertisement when none is left.
class HintsBehaviour : public engine::Component {
public:
    /// In seconds; the counter fades for so long before it shows what is left.
    static constexpr float ActivationAnimationDuration = 0.3f;

    void Initialize(GameInstanceDependencies& dependencies);
    /// Only in between does the button answer and do the lit cells follow the tiles.
    void Subscribe();
    void Unsubscribe() { _subscriptions.end(); }

    void SetButtonsActive(bool value);
    /// Ends the hint.
    void ResetHints();

private:
    void OnHintButtonClick();
    void SpendHint();
    engine::Routine EarnHint();
    void ApplyHint();
    void UpdateHighlight();
    void UpdateCounter();
    void UpdateVisual();

    engine::Ref<kit::StyledAnimatedButton> _hintButton;
    engine::Ref<engine::CanvasGroup> _hintButtonActiveVisual, _hintButtonInactiveVisual;
    engine::Ref<engine::CanvasGroup> _buttonStroke;  // while a hint is shown
    engine::Ref<CounterOrAdBadge> _badge;
    engine::Ref<engine::CanvasGroup> _hintsCounterTextCanvasGroup, _hintsAdTextCanvasGroup, _counterBack;

    engine::Ref<GameInstanceDependencies> _dependencies;
    shell::Locker _counterTextChangeLocker{"_counterTextChangeLocker"};
    engine::Subscriptions _subscriptions;
    engine::AtEnd _counterHold;
    engine::Animation _updateVisual{this}, _counterFade{this};
    engine::RoutineHandle _hintCoroutine;

    REFLECT(HintsBehaviour, (engine::Component), _hintButton, _hintButtonActiveVisual, _hintButtonInactiveVisual,
            _buttonStroke, _badge, _hintsCounterTextCanvasGroup, _hintsAdTextCanvasGroup, _counterBack)
};

}  // namespace quillora::session
