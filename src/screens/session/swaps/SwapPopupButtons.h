#pragma once

#include "ui/kit/buttons/StyledAnimatedButton.h"

namespace quillora::session {

class GameInstanceDependencies;

/// The buttons that confirm and close the swap popup. Those that confirm answer also when nothing can be swapped.
class SwapPopupButtonsBase : public engine::Component {
public:
    void Initialize(const GameInstanceDependencies& dependencies);
    /// Counted swaps need no advertisement, and know no passing.
    virtual void UpdateButtonsVisibility(bool newSwapModeEnabled) = 0;
    /// Whether a press is shown.
    void UpdateButtonsState(bool canSwap);

    engine::Event<> OnSwapButtonClicked, OnSwapAndPassButtonClicked, OnCloseButtonClicked;

protected:
    using Objects = std::vector<engine::Ref<engine::Object>>;
    using Buttons = std::vector<engine::Ref<kit::StyledAnimatedButton>>;

    virtual Buttons SwapButtons() const = 0;
    static void SetObjectsActive(bool isActive, const Objects& objects);
    void onCreated() override;

    Objects _swapAndPassButtonObjects;

private:
    Buttons ConfirmButtons() const;

    engine::Ref<engine::Button> _backgroundButton, _closeButton;
    engine::Ref<kit::StyledAnimatedButton> _swapAndPassButton;

    REFLECT(SwapPopupButtonsBase, (engine::Component), _backgroundButton, _closeButton, _swapAndPassButton,
            _swapAndPassButtonObjects)
};

/// With a swap button for each way of paying.
class DefaultSwapPopupButtons : public SwapPopupButtonsBase {
public:
    void UpdateButtonsVisibility(bool newSwapModeEnabled) override;

protected:
    Buttons SwapButtons() const override { return {_swapButtonWithAds, _swapButtonWithoutAds}; }

private:
    engine::Ref<kit::StyledAnimatedButton> _swapButtonWithAds, _swapButtonWithoutAds;
    Objects _swapButtonWithAdsObjects, _swapButtonWithoutAdsObjects;

    REFLECT(DefaultSwapPopupButtons, (SwapPopupButtonsBase), _swapButtonWithAds, _swapButtonWithoutAds,
            _swapButtonWithAdsObjects, _swapButtonWithoutAdsObjects)
};

/// With one swap button, and an icon on it when it costs an advertisement.
class GsUi2SwapPopupButtons : public SwapPopupButtonsBase {
public:
    void UpdateButtonsVisibility(bool newSwapModeEnabled) override;

protected:
    Buttons SwapButtons() const override { return {_swapButton}; }

private:
    engine::Ref<kit::StyledAnimatedButton> _swapButton;
    engine::Ref<engine::Object> _swapButtonAdsIcon;

    REFLECT(GsUi2SwapPopupButtons, (SwapPopupButtonsBase), _swapButton, _swapButtonAdsIcon)
};

}  // namespace quillora::session
