/*
 * Keeps a row layout of chips, one for each wallet that has earned something, and hands them to
 * the collect screen for the animation. Initialize builds the chips with their amounts before the
 * earnings, LaunchAnimation opens the screen, and OnCollected switches the chips to the results.
 * HasAnimation separates these phases: until it is off, live totals from the modules are held
 * back. The wallet data is shared with the screen, while the list of chips is copied to it, so a
 * removal has to reach both.
 */
#include "ui/widgets/wallets/NimboWalletsWidgetController.h"

#include "ui/framework/windows/IWindowsManager.h"
#include "ui/widgets/common/OrNothing.h"
#include "ui/widgets/wallets/NimboWalletsCollectScreenController.h"
#include "ui/widgets/wallets/Sequences.h"

namespace quillora::widgets {

bool NimboWalletsWidgetController::HasEarnings() const {
    return Data && std::ranges::any_of(Data->WalletsData, &NimboWalletDataPair::HasEarned);
}

void NimboWalletsWidgetController::Initialize(std::shared_ptr<NimboAbstractWidgetControllerData> data) {
    // Data of another type casts to null, which HasEarnings treats like no earnings. A widget
    // never initialized before then hides again in Show.
    Data = std::dynamic_pointer_cast<NimboWalletsWidgetData>(data);
    if (!HasEarnings()) return Hide();
    CreateWallets();
    UpdateRows();
    UpdateWidgetsLayout();
    _cachedElementWidth = rect().width();
    SetHasAnimation(true);
    _isInitialized = true;
}

void NimboWalletsWidgetController::CreateWallets() {
    // The member is emptied before the old chips are destroyed, so it never holds destroyed ones.
    for (const auto& chip : std::exchange(WalletChipsInstances, {})) chip->object().destroy();
    for (const NimboWalletDataPair& wallet : Data->WalletsData) {
        if (!wallet.HasEarned()) continue;
        auto& chip = wallet.WalletChipsPrefab.instantiate(&InternalContentParentRect->object());
        chip.Initialize(wallet.Data, Data->AmountFormatter, Data->FullScreenWidth,
                        static_cast<int>(WalletChipsInstances.size()));
        // The chip starts without the results; ShowAmounts(true) brings them when the screen is
        // done.
        chip.UpdateText(false);
        WalletChipsInstances.push_back(&chip);
    }
}

int NimboWalletsWidgetController::UpdateRows() {
    return _rows.Update(WalletChipsInstances.size(), UiData.ElementsPerRow, *RowPrefab,
                        InternalContentParentRect->object());
}

void NimboWalletsWidgetController::UpdateWidgetsLayout() {
    for (const auto& chip : WalletChipsInstances) chip->UpdateLayout();
    UpdateRowsForAnimation();
}

// Leaves out the chips' own UpdateLayout, so sizes that an animation is changing stay as they are.
// The screen calls this while chips may grow.
void NimboWalletsWidgetController::UpdateRowsForAnimation() {
    const float height = _rows.Place(WalletChipsInstances, UiData.Space);
    LayoutElement->setPreferredHeight(height);
    LayoutElement->setMinHeight(height);
}

void NimboWalletsWidgetController::ShowAmounts(bool results) {
    for (const auto& chip : WalletChipsInstances) {
        // Stopping can run an animation's settle step, which puts the chip into its end state. The
        // text is therefore set afterwards, so that it has the last word.
        StopAnimations(*chip);
        chip->UpdateText(results);
    }
    UpdateWidgetsLayout();
}

void NimboWalletsWidgetController::Show() {
    if (!IsInitialized()) return Hide();
    object().setActive(true);
    OnShow.raise();
    InternalSubscribe();
    Data->ReportShown();
}

void NimboWalletsWidgetController::Hide() {
    object().setActive(false);
    InternalUnsubscribe();
    OnHide.raise();
}

void NimboWalletsWidgetController::LaunchAnimation(std::function<void()> onComplete) {
    const auto done = OrNothing(std::move(onComplete));
    ui::IWindowsManager* windows = HasEarnings() ? Data->GetWindowsManager() : nullptr;
    // Without earnings or a windows manager there is nothing to play, but the host still gets its
    // completion.
    if (!windows) return done();

    // The host may end the widget while the screen is open.
    const engine::Ref self(this);
    const NimboWalletsCollectScreenData screen{.Data = Data,
                                               .WidgetRect = &rect(),
                                               .ChipsList = WalletChipsInstances,
                                               .ClickSound = OrNothing(Data->ClickSound),
                                               .UpdateRowsLayout =
                                                   [self] {
                                                       if (self) self->UpdateRowsForAnimation();
                                                   },
                                               .OnAnimationComplete =
                                                   [self, done] {
                                                       // The widget may be gone by now; the host's callback
                                                       // runs either way.
                                                       if (self) self->OnCollected();
                                                       done();
                                                   },
                                               .HideWinScreenButtons = Data->HideWinScreenButtons,
                                               .ShowWinScreenButtons = Data->ShowWinScreenButtons};
    CollectScreenController = windows->Open<NimboWalletsCollectScreenController>(screen, true);
    // No screen opened, so nothing else would report the end: the results appear at once.
    if (!CollectScreenController) screen.OnAnimationComplete();
}

void NimboWalletsWidgetController::OnCollected() {
    // The reference goes first, so later removals and turns of the screen no longer reach a
    // finished controller. Turning the animation off last lets UpdateWidgetData take over.
    CollectScreenController = nullptr;
    ShowAmounts(true);
    SetHasAnimation(false);
}

void NimboWalletsWidgetController::UpdateWidgetData() {
    // A live total shown before the animation would give the result away.
    if (HasAnimation() || !IsInitialized()) return;
    for (const auto& chip : WalletChipsInstances) {
        const NimboWalletData& wallet = *chip->Data;
        // A wallet without the request yields -1 and keeps its text, while a total of 0 is shown.
        const int amount = wallet.UpdateAmountRequest ? wallet.UpdateAmountRequest(wallet) : -1;
        if (amount >= 0) chip->UpdateTextWithCustomValue(amount);
    }
    UpdateWidgetsLayout();
}

void NimboWalletsWidgetController::OnWidgetTerminationRequest(const NimboWidgetId& id) {
    // The order matters: the screen recognises the removed chip by its reference having become
    // null.
    RemoveWallet(id);
    if (CollectScreenController) CollectScreenController->OnWidgetTerminationRequest(id);
    // The screen may close during that call, and its completion lets the host destroy this widget.
    if (!isDestroyed() && WalletChipsInstances.empty()) Hide();
}

void NimboWalletsWidgetController::RemoveWallet(const NimboWidgetId& id) {
    auto& chips = WalletChipsInstances;
    const auto gone = std::ranges::find_if(chips, [&id](const auto& chip) { return chip->Data->Id == id; });
    if (gone == chips.end()) return;
    (*gone)->object().destroy();
    chips.erase(gone);
    // The screen reads the same data, so the wallet no longer counts when it looks for one to
    // double.
    std::erase_if(Data->WalletsData,
                  [&id](const NimboWalletDataPair& wallet) { return wallet.Data && wallet.Data->Id == id; });
    for (int index = 0; const auto& chip : chips) {
        // Closes the gap: of chips 0, 1 and 2 without the first, the others become 0 and 1, as the
        // screen numbers its badges.
        chip->Index = index++;
        StopAnimations(*chip);
    }
    UpdateWidgetsLayout();
}

void NimboWalletsWidgetController::OnOrientationChanged() {
    // Results are right once the animation is over or the screen is already on its way out; before
    // that the chips go back to their starting amounts.
    ShowAmounts(!HasAnimation() || (CollectScreenController && CollectScreenController->PlayHideAnimation()));
}

void NimboWalletsWidgetController::onRectChanged() {
    // Placing the rows changes the height, which may raise this again. Only a new width needs a
    // layout, and it is stored first so that a nested call returns here.
    if (!IsInitialized() || engine::nearlyEqual(rect().width(), _cachedElementWidth)) return;
    _cachedElementWidth = rect().width();
    UpdateWidgetsLayout();
}

void NimboWalletsWidgetController::onDestroyed() {
    InternalUnsubscribe();
    if (!Data) return;
    // Covers wallets that earned nothing and so had no chip.
    for (const NimboWalletDataPair& wallet : Data->WalletsData)
        if (wallet.Data && wallet.Data->OnUnload) wallet.Data->OnUnload();
}

}  // namespace quillora::widgets
