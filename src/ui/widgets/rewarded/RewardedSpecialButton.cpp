/*
 * Hands a special button its offer and turns a click on the sample into an acceptance. Show stores
 * the item and the manager before it calls OnShow, because the price text and the analytics read
 * them.
 */
#include "ui/widgets/rewarded/RewardedSpecialButton.h"

#include "ui/widgets/common/Texts.h"

namespace quillora::widgets {

void RewardedSpecialButtonBase::Show(bool isNoAd, const RewardedItem& item, RewardedManager& manager) {
    _isNoAd = isNoAd;
    _rewardedItem = item;
    _rewardedManager = &manager;
    OnShow();
}

void RewardedSpecialButtonSample::OnClick() {
    InvokeAnalyticAction();
    InvokeAccepted();
}

void RewardedSpecialButtonSample::ConfigureUi() {
    ShowText(*_text,
             engine::fillPattern("Price: {0} for {1}", _rewardedItem.SpecialPrice, _rewardedItem.SpecialCountReward));
}

}  // namespace quillora::widgets
