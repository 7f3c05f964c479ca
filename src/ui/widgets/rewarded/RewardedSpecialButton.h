#pragma once

#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "ui/widgets/rewarded/RewardedManager.h"

namespace quillora::widgets {

/// Base of a module's third button, which gives the reward in another way, such as for a price.
class RewardedSpecialButtonBase : public engine::Component {
public:
    virtual void Show(bool isNoAd, const RewardedItem& item, RewardedManager& manager);
    virtual void OnSubscribe() = 0;
    virtual void OnUnsubscribe() = 0;
    virtual void SetLockState(bool isLocked) = 0;
    /// The request has been aborted.
    virtual void Cancel() {}

    /// Whether the advertisement's button and the cancel button are to be locked, as during a purchase.
    engine::Event<bool, bool> RequestFromButton;
    engine::Event<> RewardedAccepted;

protected:
    virtual void OnShow() = 0;
    void InvokeRequestLock(bool needLockAdsButton, bool needLockCancelButton) {
        RequestFromButton.raise(needLockAdsButton, needLockCancelButton);
    }
    void InvokeAccepted() { RewardedAccepted.raise(); }
    void InvokeAnalyticAction() { _rewardedManager->SendAnalyticsPopupAction(AnalyticsAction::custom_button); }

    engine::Ref<RewardedManager> _rewardedManager;
    RewardedItem _rewardedItem;
    bool _isNoAd = false;

    REFLECT(RewardedSpecialButtonBase, (engine::Component))
};

/// One to copy from: it names a price and takes none.
class RewardedSpecialButtonSample : public RewardedSpecialButtonBase {
public:
    void OnSubscribe() override { _button->onClick.subscribe(this, &RewardedSpecialButtonSample::OnClick); }
    void OnUnsubscribe() override { _button->onClick.unsubscribe(this, &RewardedSpecialButtonSample::OnClick); }
    void SetLockState(bool isLocked) override { _button->setInteractable(!isLocked); }

protected:
    void OnShow() override { ConfigureUi(); }
    virtual void OnClick();
    virtual void ConfigureUi();

private:
    engine::Ref<engine::Button> _button;
    engine::Ref<engine::Label> _text;

    REFLECT(RewardedSpecialButtonSample, (RewardedSpecialButtonBase), _button, _text)
};

}  // namespace quillora::widgets
