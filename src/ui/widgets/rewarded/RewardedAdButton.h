#pragma once

#include "engine/draw/Image.h"
#include "engine/motion/Routine.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "ui/widgets/rewarded/RewardedManager.h"

namespace quillora::widgets {

/// The popup's button that starts the advertisement. An item may bring its own.
class RewardedAdButtonBase : public engine::Component {
public:
    /// `isNoAd`: the popup is open because no advertisement could be shown. `isForceAd`: then it tries by itself.
    virtual void Show(bool isNoAd, bool isForceAd, const widgets::RewardedItem& item,
                      widgets::RewardedManager& manager);
    /// `onClick` when the advertisement can start, `onTryUsed` when it has waited for one in vain.
    virtual void Subscribe(std::function<void()> onClick, std::function<void()> onTryUsed) = 0;
    virtual void Unsubscribe() = 0;
    /// Ends its waiting.
    virtual void Abort() = 0;
    /// As if pressed, but without sound and analytics.
    virtual void AutomaticClick() = 0;
    /// Looks ready and doesn't answer, while the advertisement is on the screen.
    virtual void LockAndSetStub() = 0;
    virtual void Lock() = 0;
    virtual void UnlockAndSetActual() = 0;

protected:
    virtual void ConfigureButton() = 0;

    engine::Ref<widgets::RewardedManager> RewardedManager;
    widgets::RewardedItem RewardedItem;
    bool IsNoAd = false, IsForceAd = false, IsFree = false;

    REFLECT(RewardedAdButtonBase, (engine::Component))
};

enum class RewardedButtonAdState { good, good_stub, no_wifi, loading, loading_no_ad };

/// Without an advertisement it counts down while one may load; without a network it waits until that is back.
class RewardedAdButton : public RewardedAdButtonBase {
public:
    void Subscribe(std::function<void()> onClick, std::function<void()> onTryUsed) override;
    void Unsubscribe() override;
    void Abort() override { _waiting.stop(); }
    void AutomaticClick() override { TryToShow(); }
    void LockAndSetStub() override;
    void Lock() override;
    void UnlockAndSetActual() override;

protected:
    void ConfigureButton() override;
    virtual void ChooseButtonText();
    virtual void UpdateSpinnerText();
    virtual void SetButtonState(RewardedButtonAdState state);

    int Seconds = 0;  ///< that it still waits

private:
    void OnClick();
    void TryToShow();
    void WaitForAd();
    void WaitForNetwork();
    void OnLoadingSecond();
    void OnCheckingSecond();

    engine::Ref<engine::Button> _button;
    engine::Ref<engine::Label> _buttonText, _spinnerTimerText;
    engine::Ref<engine::Image> _buttonBg, _buttonShadow, _wifiIcon, _adsObject, _spinnerImage;
    engine::Ref<engine::Object> _spinnerObject;

    engine::Callback<void()> _onClickCallback, _onTryUsedCallback;
    engine::RoutineHandle _waiting;  ///< for an advertisement or for the network

    REFLECT(RewardedAdButton, (RewardedAdButtonBase), _button, _buttonText, _spinnerTimerText, _buttonBg, _buttonShadow,
            _wifiIcon, _adsObject, _spinnerImage, _spinnerObject)
};

}  // namespace quillora::widgets
