/*
 * Declares a window that builds one rewarded request from separate parts: a content and its
 * buttons, made from templates and held under parent objects. Open takes the settings, and the
 * private handlers take what comes back from the buttons and from the advertisement's listener.
 * What the offer is stays with the manager, while the counter and the flags below keep the state
 * of the request here.
 */
#pragma once

#include "engine/ui/Canvas.h"
#include "ui/framework/popups/LoaderRotationAnimation.h"
#include "ui/framework/windows/AbstractWindowViewController.h"
#include "ui/widgets/rewarded/RewardedAdButton.h"
#include "ui/widgets/rewarded/RewardedCancelButton.h"
#include "ui/widgets/rewarded/RewardedPopupContent.h"
#include "ui/widgets/rewarded/RewardedSpecialButton.h"
#include "ui/widgets/rewarded/RewardedUiConfigurator.h"

namespace quillora::widgets {

/// Offers a reward for an advertisement, or waits for one when there was none. Its closing ends the manager's request.
class RewardedPopupVc : public ui::AbstractWindowViewController, public ui::IOpen<RewardedPopupVcSettings> {
public:
    std::string ScreenId() const override { return "rewarded_popup"; }
    void Open(const RewardedPopupVcSettings& settings) override;

protected:
    void OnInit() override;
    void OnSubscribe() override;
    void OnUnsubscribe() override;
    void ShowLogic(std::function<void()> onComplete) override;
    void HideLogic(std::function<void()> onComplete) override;

private:
    // Asks the manager at each call instead of keeping an item of its own, so _rewardedManager has
    // to be set before anything calls this.
    const RewardedItem& Item() const { return _rewardedManager->RewardedItem(); }
    void ConfigureUi();
    RewardedPopupContentBase& CreateContent();
    void ConfigureButtons();
    void SetSpecialLocked(bool isLocked);
    void Close();

    void OnAdClicked();
    void OnTryUsed();
    void OnAdCallback(platform::AdState adState);
    platform::AdStateEventHandler AdListener();
    void OnCancelClick();
    void OnRewardedAcceptedBySpecial();
    // Has the signature of the special button's RequestFromButton event: the advertisement's
    // button comes first, the cancel button second. Both are plain bools, so a swapped order would
    // still compile and lock the wrong button.
    void OnRequestFromButton(bool needLockAdsButton, bool needLockCancelButton);
    void OnAborted();

    engine::Ref<engine::Label> _title;
    engine::Ref<engine::Object> _contentItemParent, _adButtonParent, _cancelButtonParent, _specialButtonParent;
    std::vector<engine::Ref<engine::Object>> _specialButtonObjects;
    engine::LazyTemplateOf<RewardedPopupContentBase> _contentPrefabNoAd;
    engine::LazyTemplateOf<RewardedPopupContentComposite> _contentPrefabComposite;
    engine::LazyTemplateOf<RewardedPopupContentPart> _contentPartSprite, _contentPartText;
    engine::LazyTemplateOf<RewardedAdButtonBase> _adButtonPrefab;
    engine::LazyTemplateOf<RewardedCancelButton> _cancelButtonPrefab;
    engine::Ref<RewardedUiConfigurator> _uiConfigurator;
    engine::Ref<engine::Canvas> _canvas;

    // From here down nothing is named in REFLECT. These fields hold run-time state, and a new one
    // belongs in the list below only if it is to be reflected.
    engine::Ref<RewardedManager> _rewardedManager;
    RewardedPopupVcSettings _settings;
    // The parts made for the open popup, kept apart from the templates above that they come from.
    engine::Ref<RewardedPopupContentBase> _contentItem;
    engine::Ref<RewardedAdButtonBase> _adButton;
    engine::Ref<RewardedCancelButton> _cancelButton;
    engine::Ref<RewardedSpecialButtonBase> _specialButton;
    int _triesUsed = 0;
    bool _isNoAd = false, _forceAttempt = false, _isCompleted = false;
    bool _isOver = false;  ///< its request has ended or was aborted

    REFLECT(RewardedPopupVc, (ui::AbstractWindowViewController), _title, _contentItemParent, _adButtonParent,
            _cancelButtonParent, _specialButtonParent, _specialButtonObjects, _contentPrefabNoAd,
            _contentPrefabComposite, _contentPartSprite, _contentPartText, _adButtonPrefab, _cancelButtonPrefab,
            _uiConfigurator, _canvas)
};

/// The spinner on the button that waits.
class RotationObject : public ui::LoaderRotationAnimation {
    REFLECT(RotationObject, (ui::LoaderRotationAnimation))
};

}  // namespace quillora::widgets
