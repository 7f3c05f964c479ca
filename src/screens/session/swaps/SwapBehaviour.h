#pragma once

#include "engine/base/Subscriptions.h"
#include "engine/motion/Routine.h"
#include "screens/board/styles/StyledSettings.h"
#include "screens/session/swaps/CounterOrAdBadge.h"
#include "screens/session/swaps/SwapPopupView.h"
#include "ui/kit/LazyInstance.h"
#include "ui/kit/buttons/StyledAnimatedButton.h"

namespace quillora::session {

/// The swap button, its popup, and the exchange of the letters that were chosen there.
class SwapBehaviour : public engine::Component {
public:
    void Initialize(GameInstanceDependencies& dependencies);
    /// The window has got the input, or lost it.
    void Subscribe();
    void Unsubscribe() { _click.end(); }
    void SetButtonsActive(bool value);

    /// From its opening until it begins to hide.
    bool IsSwapPopupShown() const { return static_cast<bool>(_whilePopupShown); }
    /// Unless a swap is under way, or the popup itself.
    void TryHidePopup();
    /// None until it is first opened.
    const engine::Ref<SwapPopupView>& SwapPopup() const { return _swapPopup.Instance(); }

private:
    void OnSwapButtonClick();
    engine::Routine EarnSwap();
    void UpdateButtonActivity();

    void ShowPopup();
    void SetUpPopup(SwapPopupView& popup);
    void HidePopup();

    engine::Routine ProcessSwap(std::vector<int> indexes, bool isPass);
    engine::Routine Swap(std::vector<int> indexes, bool isPass);
    engine::Routine Pay(bool isPass, bool* isPaid);
    engine::Routine ConfirmWithServer(bool* isConfirmed);
    void CountSwap(std::u16string_view lettersGone, bool isPass);
    engine::Routine ShowSwap(std::vector<int> indexes);

    bool AreSwapsCounted() const;
    game::Observed<int>& SwapsLeft() const;
    std::vector<std::string> HandLetters() const;

    engine::Ref<kit::StyledAnimatedButton> _swapButton;
    engine::Ref<engine::CanvasGroup> _buttonActiveVisual, _buttonInactiveVisual;
    engine::Ref<CounterOrAdBadge> _badge;  // may be missing
    engine::Ref<engine::Object> _popupContainer;
    board::StyledSerializableData<engine::LazyRef<engine::Template>> _swapPopupPrefab;

    engine::Ref<GameInstanceDependencies> _dependencies;
    kit::LazyInstance<SwapPopupView> _swapPopup;
    engine::Subscriptions _click;
    engine::Animation _fade{this};
    bool _isActive = false;
    engine::AtEnd _whilePopupShown;

    REFLECT(SwapBehaviour, (engine::Component), _swapButton, _buttonActiveVisual, _buttonInactiveVisual, _badge,
            _popupContainer, _swapPopupPrefab)
};

}  // namespace quillora::session
