#pragma once

#include "engine/base/Subscriptions.h"
#include "engine/ui/LayoutGroup.h"
#include "screens/session/swaps/SwapButtonsResizer.h"
#include "screens/session/swaps/SwapPopupAnimator.h"
#include "screens/session/swaps/SwapPopupButtons.h"
#include "screens/session/swaps/SwapPopupLayout.h"
#include "screens/session/swaps/SwapPopupLetterButton.h"

namespace quillora::session {

/// The sheet on which the player chooses the letters to swap. It swaps nothing itself: it tells the chosen places of
/// the hand, and is given the new letters.
class SwapPopupView : public engine::Component {
public:
    void Initialize(GameInstanceDependencies& dependencies);

    /// A text for each place of the hand, as it is to be shown.
    void Show(const std::vector<std::string>& letters, bool newSwapModeEnabled);
    void Hide();
    /// It was laid out for the screen as it is now.
    bool FitsScreen() const;
    /// It is coming or going.
    bool IsAnimating() const { return _isAnimating; }

    /// The chosen ones change before the player's eyes.
    void SetLetters(const std::vector<std::string>& letters);
    /// Meanwhile nothing can be chosen or confirmed.
    bool IsSwapInProgress() const { return _isSwapInProgress; }
    void SetSwapInProgress(bool isInProgress);

    std::vector<int> SelectedIndexes() const;
    bool CanSwap() const;

    engine::Event<> OnCloseButtonClicked;
    engine::Event<const std::vector<int>&> OnSwapButtonClicked, OnSwapAndPassButtonClicked;

protected:
    void onDestroyed() override { Unsubscribe(); }

private:
    void Subscribe();
    void Unsubscribe();
    void Confirm(const engine::Event<const std::vector<int>&>& confirmed);
    void OnInternetChanged(bool isOnline);
    void PlayClick() const;
    void UpdateButtons();

    void UpdateLayout(int letterCount, bool newSwapModeEnabled);
    void ComputeLayout(bool newSwapModeEnabled);
    void FitTemplateLayout(int letterCount, bool newSwapModeEnabled);

    std::vector<engine::Ref<SwapPopupLetterButton>> _letterButtons;  // enough for the largest hand
    std::vector<engine::Ref<engine::Object>> _emptyCells;            // what else belongs to each
    engine::Ref<engine::Label> _descriptionText;
    engine::Ref<SwapPopupAnimator> _animator;
    engine::Ref<SwapPopupButtonsBase> _actionButtons;
    engine::Ref<engine::RectTransform> _swapButtonRectTransform;
    float _newModeSwapButtonWidth = 179;
    // A template has these,
    engine::Ref<SwapPopupLayout> _layout;
    engine::Ref<engine::Label> _swapButtonWithAdsText, _swapAndPassButtonText;
    // or these.
    engine::Ref<engine::RectTransform> _card;
    engine::Ref<engine::GridLayoutGroup> _gridLayout;
    engine::Ref<SwapButtonsResizer> _swapButtonsResizer;
    float _defaultHorizontalSpace = 0, _horizontalSpaceFor6Letters = 0;

    engine::Ref<GameInstanceDependencies> _dependencies;
    engine::Subscriptions _subscriptions;
    bool _isAnimating = false, _isSwapInProgress = false;
    std::weak_ptr<const game::GameScreenLayoutData> _screen;  // that it is laid out for
    bool _lacksInternet = false;                              // that a game with a friend needs

    REFLECT(SwapPopupView, (engine::Component), _letterButtons, _emptyCells, _descriptionText, _animator,
            _actionButtons, _swapButtonRectTransform, _newModeSwapButtonWidth, _layout, _swapButtonWithAdsText,
            _swapAndPassButtonText, _card, _gridLayout, _swapButtonsResizer, _defaultHorizontalSpace,
            _horizontalSpaceFor6Letters)
};

}  // namespace quillora::session
