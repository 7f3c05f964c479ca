/*
 * Runs one opening of the collect screen: it builds a badge for each wallet with an amount of at
 * least 1, offers doubling while an advertisement can be had, and closes when there is nothing to
 * wait for. Open stores the data and resets the state, OnShow builds the badges from them, and
 * OnSubscribe then either waits for a tap or closes. The collect tap, the force quit tap, the end
 * of a rewarded request and the loss of the last badge meet in Close. Badges find their chips by
 * index, so both lists must keep the same order.
 */
#include "ui/widgets/wallets/NimboWalletsCollectScreenController.h"

#include "core/extensions/Delays.h"
#include "engine/object/RectTransform.h"
#include "ui/framework/windows/IWindowsManager.h"
#include "ui/widgets/Constants.h"
#include "ui/widgets/rewarded/RewardedManager.h"
#include "ui/widgets/wallets/Sequences.h"

namespace quillora::widgets {

using Hooks = NimboWalletAnalyticsData;
using Screen = NimboWalletsCollectScreenController;

std::string Screen::ScreenId() const {
    return std::string(Constants::ScreenIds::WalletCollectScreen);
}

void Screen::OnInit() {
    View().PlayShowAnimationCallback = std::bind_front(&Screen::PlayShow, this);
    View().PlayHideAnimationCallback = std::bind_front(&Screen::PlayHide, this);
    View().RectTransformDimensionsChange.subscribe(this, [this] {
        // A change of size before the screen is shown can be ignored, as OnShow lays everything
        // out itself.
        if (IsShown()) UpdateWidgetsLayout();
    });
}

void Screen::Open(const NimboWalletsCollectScreenData& data) {
    Data = data;
    // A flag left from an earlier opening, such as isForceQuit, would make this one close at once.
    // The reset has to precede UpdateAsdAvailability, which writes into the same state.
    _state = {};
    View().Canvas->setOverrideSorting(Data.Data->IsOverrideSorting);
    View().Canvas->setSortingOrder(Data.Data->SortingIndex);
    UpdateAsdAvailability();
}

void Screen::UpdateAsdAvailability() {
    const NimboWalletWidgetRewardedData& rewarded = Data.Data->RewardedData;
    const auto offers = [](const NimboWalletDataPair& wallet) {
        return wallet.HasEarned() && wallet.Data->OffersDoubling();
    };
    // One wallet must both have earned something and still offer doubling: an amount of 0 with
    // doubling beside an amount of 50 without it enables nothing. The manager may be none, so it
    // is tested before it is asked.
    _state.isAdsEnable = std::ranges::any_of(Data.Data->WalletsData, offers) && rewarded.RewardedManager &&
                         !rewarded.NoAds && rewarded.RewardedManager->IsReachable();
}

void Screen::OnShow(bool playAnimation, Action onComplete) {
    if (const auto safeArea = SafeArea()) safeArea->Apply();
    _layout = View().GetLayoutSettings();
    View().ItemsParent->setAnchoredPosition({});
    CreateWallets();
    // The rows are made from the number of badges, so CreateWallets comes first; the layout needs
    // both.
    _rows.Update(RewardBadgeInstances.size(), _layout.ElementsPerRow, *View().RowPrefab, View().ItemsParent->object());
    UpdateWidgetsLayout();

    // Cleared first, so that a screen opened again doesn't answer one tap twice.
    View().ForceQuitButton->onClick.clear();
    if (Data.Data->EnableForceAnimationKillLogic)
        View().ForceQuitButton->onClick.subscribe(this, &Screen::OnForceQuitClick);
    AbstractWindowController::OnShow(playAnimation, std::move(onComplete));
    // Reports run a module's own code, which may take a wallet away meanwhile. The loop therefore
    // walks a copy and skips badges that have gone.
    for (const auto& badge : std::vector(RewardBadgeInstances))
        if (badge) badge->Data->Report(&Hooks::ShowCollectWindow);
}

void Screen::CreateWallets() {
    for (const auto& badge : std::exchange(RewardBadgeInstances, {})) badge->object().destroy();
    for (const NimboWalletDataPair& wallet : Data.Data->WalletsData) {
        if (!wallet.HasEarned()) continue;
        // Counts badges, not wallets: amounts 5, 0 and 7 give the indices 0 and 1. The widget
        // skips the same wallets for its chips, so equal indices mean the same wallet.
        const int index = static_cast<int>(RewardBadgeInstances.size());
        Badge& badge = wallet.RewardBadgePrefab.instantiate(&View().ItemsParent->object());
        badge.Initialize(wallet.Data, std::bind_front(&Screen::OnRewardedBadgeClick, this), Data.Data->AmountFormatter,
                         index, IsAdsEnable());
        RewardBadgeInstances.push_back(&badge);

        NimboWalletAnalyticsData& analytics = wallet.Data->AnalyticsData;
        analytics.WalletScreenPosition = index + 1;
        analytics.GameMode = Data.Data->AnalyticsData.GameMode;
        analytics.IsRewardedEnableFromWidget = IsAdsEnable() && wallet.Data->RewardedEnable;
    }
}

void Screen::UpdateWidgetsLayout() {
    View().LayOutButton(IsAdsEnable(), _layout);
    for (const auto& badge : RewardBadgeInstances) badge->UpdateLayout(_layout.LayoutType);
    // Place comes after the badges have taken their sizes, and its result is the height of the
    // group.
    View().ItemsParent->setHeight(_rows.Place(RewardBadgeInstances, _layout.Space));
}

NimboWalletChipsBehaviour* Screen::ChipOf(const Badge& badge) const {
    // A negative index becomes a huge unsigned one and fails the range check too, so the callers
    // get null and skip the chip.
    const auto index = static_cast<std::size_t>(badge.Index);
    return index < Data.ChipsList.size() ? Data.ChipsList[index].get() : nullptr;
}

// Also when the rewarded popup above it has gone, before or after its request has ended.
void Screen::OnSubscribe() {
    Manager().SetOnEscape([] {});
    // A running request counts even if no further advertisement is available, as its doubling has
    // yet to be shown.
    const bool waits = (IsAdsEnable() || _state.isRewardedRequested) && !RewardBadgeInstances.empty();
    // closesWhenOnTop makes up for a Close that came while this window couldn't go back.
    if (!waits || _state.isForceQuit || _state.closesWhenOnTop) {
        extensions::DelayFrames(View(), [this] { Close(); }, 1);
        return;
    }
    View().ForceQuitButton->onClick.clear();
    View().Subscribe([this] { OnCollectClick(); });
}

// Going back would close another window while that lies on top, and none while windows change.
void Screen::Close() {
    if (!IsShown()) return;
    if (IsSubscribed())
        Manager().Back();
    else
        _state.closesWhenOnTop = true;
}

// The chips are marked and the wallets collected before Close starts the way out. The reports
// after it use these shared pointers, not badges that may be gone by then.
void Screen::OnCollectClick() {
    std::vector<std::shared_ptr<NimboWalletData>> wallets;
    for (const auto& badge : RewardBadgeInstances) {
        if (auto* chip = ChipOf(*badge)) chip->IsDouble = badge->IsDouble;
        wallets.push_back(badge->Data);
    }
    Close();
    Data.ClickSound();
    for (const auto& wallet : wallets) wallet->Report(&Hooks::ClickOnCollect);
}

void Screen::OnForceQuitClick() {
    // Later taps do nothing. The flag is up before the animations are stopped, because their end
    // may lead to OnSubscribe, which reads it.
    if (std::exchange(_state.isForceQuit, true)) return;
    StopAllAnimations();
    Close();
}

void Screen::OnRewardedBadgeClick(Badge& badge) {
    const std::shared_ptr<NimboWalletData> wallet = badge.Data;
    // One request runs at a time, and a wallet that has been doubled can't be doubled again.
    if (!IsAdsEnable() || !wallet->RewardedEnable || wallet->IsRewardedCollected || _state.isRewardedRequested) return;
    wallet->Report(&Hooks::ClickOnReward);
    Data.ClickSound();
    // Set before GetReward, so that an answer arriving within that call still finds the request
    // marked.
    _state.isRewardedRequested = true;

    // The wallet gets what was earned even when the screen is gone by then.
    const auto onState = [self = engine::Ref(this), badge = engine::Ref(&badge), wallet](RewardedState state, auto...) {
        // The credit comes first and doesn't depend on the screen. IsRewardedClosed then stops the
        // wallet from offering doubling when availability is next worked out.
        if (state == RewardedState::CompletedAd) {
            wallet->OnWalletCollectReward();
            wallet->IsRewardedClosed = true;
            if (self && badge) self->OnDoubled(*badge);
            wallet->Report(&Hooks::RewardCompleted);
        }
        if (self && (state == RewardedState::FinallyDone || state == RewardedState::Error))
            self->OnRewardedEnded(badge);
    };
    const NimboWalletsWidgetData& widget = *Data.Data;
    // One above this screen's own sorting index: 10 here gives 11 for the advertisement.
    widget.RewardedData.RewardedManager->GetReward(widget.RewardedData.RewardedKey, onState, widget.IsOverrideSorting,
                                                   widget.SortingIndex + 1);
}

void Screen::OnDoubled(Badge& badge) {
    badge.Button->setInteractable(false);
    badge.HideAdsBadgeImmediately();
    badge.IsDouble = true;
    // Marked here as well as in OnCollectClick, since the screen may close without a collect tap.
    if (auto* chip = ChipOf(badge)) chip->IsDouble = true;
}

void Screen::OnRewardedEnded(const engine::Ref<Badge>& badge) {
    if (!IsShown()) return;
    UpdateAsdAvailability();
    if (!IsAdsEnable())
        for (const auto& other : RewardBadgeInstances) other->GetHideAdsBadgeSequence().play(other.get());
    // Asks the wallet, not the final state, so an error after a completed advertisement still
    // shows the doubling. The request stays marked until that sequence ends.
    if (badge && badge->Data->IsRewardedCollected)
        badge->DoubleAmountSequence([this] { CloseWindowIfIsAdsDisable(); }).play(badge.get());
    else
        CloseWindowIfIsAdsDisable();
}

void Screen::CloseWindowIfIsAdsDisable() {
    _state.isRewardedRequested = false;
    // With two wallets to double, the first leaves the screen open for the second; after the last
    // it closes.
    if (!IsAdsEnable()) Close();
}

void Screen::OnWidgetTerminationRequest(const NimboWidgetId& id) {
    StopAllAnimations();  // first, so that a doubling that goes with its badge still ends
    // Stopping the animations may already have closed the window and taken its view.
    if (!GetView()) return;
    auto& badges = RewardBadgeInstances;
    const auto gone = std::ranges::find_if(badges, [&id](const auto& badge) { return badge->Data->Id == id; });
    if (gone != badges.end()) {
        (*gone)->object().destroy();
        badges.erase(gone);
        // The widget destroys its chip before it calls here, so the matching reference is null by
        // now. Dropping it and renumbering keeps ChipOf right: of badges 0, 1 and 2 without the
        // middle one, the last becomes 1, like its chip.
        std::erase(Data.ChipsList, nullptr);
        for (int index = 0; const auto& badge : badges) badge->Index = index++;
    }
    UpdateWidgetsLayout();
    if (badges.empty()) Close();
}

void Screen::CutShort() {
    StopAllAnimations();
    if (GetView()) UpdateWidgetsLayout();
}

// Whatever ends here may close the window.
void Screen::StopAllAnimations() {
    for (const auto& badge : std::vector(RewardBadgeInstances))
        if (badge) StopAnimations(*badge);
    if (GetView()) StopAnimations(View());
}

}  // namespace quillora::widgets
