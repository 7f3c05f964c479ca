/*
 * Chooses the collect screen's layout by the width of its safe area, sizes the collect button, and
 * opens or shuts the content to taps. Input is off from PlayShow until Subscribe, and off again
 * after OnUnsubscribe.
 */
#include "ui/widgets/wallets/NimboWalletsCollectScreenView.h"

#include "engine/object/Object.h"
#include "engine/object/RectTransform.h"

namespace quillora::widgets {

NimboWalletLayoutType NimboWalletsCollectScreenView::GetLayoutType(float width) const {
    // The limit itself counts as large: with the default of 360, a width of 360 is large and 359
    // small.
    return width >= LargeItemScreenWidth ? NimboWalletLayoutType::Large : NimboWalletLayoutType::Small;
}

const CollectLayoutSettings& NimboWalletsCollectScreenView::GetLayoutSettings() const {
    const auto layout = std::ranges::find(LayoutSettingsList, GetLayoutType(SafeAreaContent->width()),
                                          &CollectLayoutSettings::LayoutType);
    // The list needs an entry for each layout type that GetLayoutType can return.
    if (layout == LayoutSettingsList.end()) throw std::logic_error(object().name() + " has no layout for this screen");
    return *layout;
}

void NimboWalletsCollectScreenView::LayOutButton(bool isShown, const CollectLayoutSettings& layout) {
    ButtonParentRect->object().setActive(isShown);
    ItemsRectTransform->setOffsetMin(isShown ? layout.OffsetMinButton : layout.OffsetMinFullscreen);
    // With the defaults, a parent 300 wide gives 268 (300 less 16 on each side), and one 400 wide
    // gives the maximum of 295.
    Button->rect().setWidth(std::min(ButtonMaxSize, ButtonParentRect->width() - 2 * ButtonPadding));
}

void NimboWalletsCollectScreenView::Subscribe(Action onClick) {
    ContentGraphicRaycaster->setEnabled(true);
    Button->onClick.subscribe(std::move(onClick));
}

void NimboWalletsCollectScreenView::OnUnsubscribe() {
    ContentGraphicRaycaster->setEnabled(false);
    Button->onClick.clear();
}

void NimboWalletsCollectScreenView::PlayShow(Action showLogic, Action onComplete) {
    ContentGraphicRaycaster->setEnabled(false);
    PlayShowAnimationCallback(std::move(showLogic), std::move(onComplete));
}

}  // namespace quillora::widgets
