/*
 * Drives the popup window of a reward request. Open resets the state for a request, ShowLogic
 * builds content and buttons, and OnSubscribe connects the buttons once the window is in. Clicks
 * go to the manager, whose ad states return through AdListener to OnAdCallback, which unlocks the
 * buttons or closes the window. HideLogic then reports the end of the request, with _isOver
 * keeping that to one report and shutting out late ad states.
 */
#include "ui/widgets/rewarded/RewardedPopupVc.h"

#include "engine/base/Log.h"
#include "ui/framework/windows/IWindowsManager.h"
#include "ui/widgets/common/Texts.h"

namespace quillora::widgets {

using platform::AdState;

namespace {

/// None when the item brings no such template, or a broken one.
template <class T>
T* CreateCustom(bool isCustom, const engine::LazyTemplateOf<T>& custom, engine::Object& parent) {
    T* made = nullptr;
    // A failure to load or instantiate leaves made null, so the caller falls back to the standard
    // piece.
    if (isCustom && custom) engine::guarded([&] { made = &custom.load().instantiate(&parent); });
    return made;
}

// Returns null when there is neither a usable custom template nor a standard one; for the special
// button that means the item has none.
template <class T>
T* CreateButton(bool isCustom, const engine::LazyTemplateOf<T>& custom, const engine::LazyTemplateOf<T>& standard,
                engine::Object& parent) {
    T* button = CreateCustom(isCustom, custom, parent);
    if (!button && standard) button = &standard.load().instantiate(&parent);
    if (button) button->rect().fillParent();
    return button;
}

}  // namespace

void RewardedPopupVc::OnInit() {
    _rewardedManager = RewardedManagerContext::GetInstance<RewardedManager>();
    // Needs a manager that is already bound, as the instance is used without a check.
    _rewardedManager->OnAborted.subscribe(this, &RewardedPopupVc::OnAborted);
}

void RewardedPopupVc::Open(const RewardedPopupVcSettings& settings) {
    // The next request may come before the window is gone.
    for (const auto& old :
         std::initializer_list<engine::Ref<engine::Component>>{_contentItem, _adButton, _cancelButton, _specialButton})
        if (old) old->object().destroy();
    // The old pieces go before this point because ShowLogic takes an existing _adButton to mean
    // that the window is already built.
    _settings = settings;
    _isCompleted = _isOver = false;
    _forceAttempt = _rewardedManager->NeedForceAttempt();
    _isNoAd = _rewardedManager->Reason() == OpenReason::no_ads;
    // The failed show that led here counts. With FreeAfter 3 such a popup starts at 1 and gives
    // the reward after two more tries; one opened before any show starts at 0 and needs three.
    _triesUsed = _isNoAd ? 1 : 0;
    _rewardedManager->SendAnalyticsPopupOpen();
}

void RewardedPopupVc::ShowLogic(std::function<void()> onComplete) {
    // Showing the same request again keeps its interface and doesn't report PopupShown a second
    // time.
    if (_adButton) return AbstractWindowViewController::ShowLogic(std::move(onComplete));
    object().setActive(true);  // the button's waiting starts now
    ConfigureUi();
    AbstractWindowViewController::ShowLogic(std::move(onComplete));
    _rewardedManager->InvokePopupShown();
}

void RewardedPopupVc::HideLogic(std::function<void()> onComplete) {
    const engine::Ref<RewardedManager> manager = _rewardedManager;
    // True for the first hide of a request. After an abort _isOver is already set, so IsAborted
    // lets the closing through; the manager has dropped its callback by then, but still sends the
    // status analytics.
    const bool endsRequest = !std::exchange(_isOver, true) || (manager && manager->IsAborted());
    AbstractWindowViewController::HideLogic(std::move(onComplete));
    // From here on only locals are used, so the reports don't depend on what onComplete did to
    // this window.
    if (!endsRequest || !manager) return;
    manager->InvokePopupClosed();
    manager->InvokeFinallyDone();
}

void RewardedPopupVc::ConfigureUi() {
    _uiConfigurator->ConfigureWidth();
    if (_canvas && _settings.OverrideSorting) {
        _canvas->setOverrideSorting(true);
        _canvas->setSortingOrder(_settings.SortingOrder);
    }
    _contentItem = &CreateContent();
    ShowLines(*_title, _isNoAd ? _rewardedManager->GetTextLocalized(RewardedLocalizationKeys::noads_title)
                               : _rewardedManager->GetTextLocalized(Item().TitleKey));
    ConfigureButtons();
    // Comes last, because it needs the content, the presence of a special button and the height of
    // the filled title.
    _uiConfigurator->ConfigureHeight(*_contentItem, static_cast<bool>(_specialButton), _title->preferredSize().y);
}

RewardedPopupContentBase& RewardedPopupVc::CreateContent() {
    const RewardedItem& item = Item();
    // Lack of ads outranks the item's custom content. A custom template that is absent or fails
    // gives null and leads to the composite below.
    auto* whole = _isNoAd ? &_contentPrefabNoAd.load().instantiate(_contentItemParent.get())
                          : CreateCustom(item.IsCustomContent, item.CustomContent, *_contentItemParent);
    if (whole) {
        whole->Setup(item, *_rewardedManager);
        return *whole;
    }
    auto& composite = _contentPrefabComposite.load().instantiate(_contentItemParent.get());
    RewardedPopupContentComposite::Parts parts;
    if (item.IsGraphicPopup) parts.push_back(&_contentPartSprite.load().instantiate(&composite.object()));
    // A description key is enough for an item without a picture, while one with a picture also
    // needs WithDescription. With neither picture nor key nor flag the composite stays empty.
    if (item.WithDescription || (!item.IsGraphicPopup && !item.DescriptionLocalizationKey.empty()))
        parts.push_back(&_contentPartText.load().instantiate(&composite.object()));
    composite.Setup(item, *_rewardedManager, std::move(parts));
    return composite;
}

void RewardedPopupVc::ConfigureButtons() {
    const RewardedItem& item = Item();
    _adButton = CreateButton(item.IsCustomAdButton, item.CustomOkAdButton, _adButtonPrefab, *_adButtonParent);
    _cancelButton =
        CreateButton(item.IsCustomCancelButton, item.CustomCancelButton, _cancelButtonPrefab, *_cancelButtonParent);
    // No flag and no standard template: the item's own template alone decides whether this button
    // exists.
    _specialButton = CreateButton(true, item.SpecialButton, {}, *_specialButtonParent);
    for (const auto& object : _specialButtonObjects)
        if (object) object->setActive(static_cast<bool>(_specialButton));

    // Used unchecked, like the cancel button, so the standard prefabs must be set for items
    // without custom ones.
    _adButton->Show(_isNoAd, _forceAttempt, item, *_rewardedManager);
    _cancelButton->Show(_isNoAd, item, *_rewardedManager);
    if (!_specialButton) return;
    // Connected before Show, so that anything the button raises while being shown is heard.
    _specialButton->RewardedAccepted.subscribe(this, &RewardedPopupVc::OnRewardedAcceptedBySpecial);
    _specialButton->RequestFromButton.subscribe(this, &RewardedPopupVc::OnRequestFromButton);
    _specialButton->Show(_isNoAd, item, *_rewardedManager);
}

void RewardedPopupVc::OnSubscribe() {
    if (_isOver) return Close();  // it couldn't close while it was on its way in
    _adButton->Subscribe([this] { OnAdClicked(); }, [this] { OnTryUsed(); });
    _cancelButton->Subscribe([this] { OnCancelClick(); });
    if (_specialButton) _specialButton->OnSubscribe();
    Manager().SetOnEscape(_settings.BackAction);
    // Follows Subscribe, as the click has to find its handlers in place.
    if (_isNoAd && _forceAttempt) _adButton->AutomaticClick();
}

void RewardedPopupVc::OnUnsubscribe() {
    _adButton->Unsubscribe();
    _cancelButton->Unsubscribe();
    if (_specialButton) _specialButton->OnUnsubscribe();
}

void RewardedPopupVc::SetSpecialLocked(bool isLocked) {
    if (_specialButton) _specialButton->SetLockState(isLocked);
}

void RewardedPopupVc::Close() {
    // Calls a copy, since closing may lead to another Open, which replaces _settings while the
    // action runs.
    if (const auto close = _settings.CloseAction) close();
}

void RewardedPopupVc::OnAdClicked() {
    // Locking comes before ShowReward because the answer can arrive within that call, as with a
    // free reward or no ads, and a lock set afterwards would undo the unlocking.
    _adButton->Lock();  // the advertisement takes a moment to appear
    SetSpecialLocked(true);
    _cancelButton->SetInteractable(false);
    _rewardedManager->ShowReward(true, AdListener(), _settings.OverrideSorting, _settings.SortingOrder);
}

void RewardedPopupVc::OnTryUsed() {
    ++_triesUsed;
    // -1 never runs out. With FreeAfter 2 the first counted try unlocks the button again and the
    // second gives the reward.
    if (Item().FreeAfter == -1 || _triesUsed < Item().FreeAfter) return _adButton->UnlockAndSetActual();
    _rewardedManager->CompleteAfterLastTry();
    Close();
}

platform::AdStateEventHandler RewardedPopupVc::AdListener() {
    return [self = engine::Ref(this)](AdState state) {
        // The manager holds this listener and may call it after the window has gone or its request
        // has ended; both cases are dropped here.
        if (self && !self->_isOver) self->OnAdCallback(state);
    };
}

void RewardedPopupVc::OnAdCallback(AdState adState) {
    if (adState == AdState::shown) _adButton->LockAndSetStub();
    if (adState == AdState::completed) _isCompleted = true;
    // Closed without completed means the advertisement was left early: an ordinary popup then
    // unlocks its buttons for another go, while a no-ads popup closes anyway.
    if (adState == AdState::closed && (_isCompleted || _isNoAd)) return Close();
    if (adState != AdState::closed && adState != AdState::noads) return;
    OnRequestFromButton(false, false);
    SetSpecialLocked(false);
}

void RewardedPopupVc::OnCancelClick() {
    OnRequestFromButton(true, true);
    SetSpecialLocked(true);
    Close();
}

void RewardedPopupVc::OnRewardedAcceptedBySpecial() {
    OnRequestFromButton(true, true);
    // Answers within the call with completed and then closed, so OnAdCallback closes the window
    // without further steps here.
    _rewardedManager->ShowBySpecial(AdListener());
}

void RewardedPopupVc::OnRequestFromButton(bool needLockAdsButton, bool needLockCancelButton) {
    if (needLockAdsButton)
        _adButton->Lock();
    else
        _adButton->UnlockAndSetActual();
    _cancelButton->SetInteractable(!needLockCancelButton);
}

void RewardedPopupVc::OnAborted() {
    // Set before the buttons are stopped, so ad states raised from here on are ignored by the
    // listener.
    if (std::exchange(_isOver, true)) return;
    _adButton->Abort();
    if (_specialButton) _specialButton->Cancel();
    Close();
}

}  // namespace quillora::widgets
