#pragma once

#include "engine/ui/LayoutGroup.h"
#include "ui/widgets/AbstractWidgetController.h"
#include "ui/widgets/wallets/FlowingRows.h"
#include "ui/widgets/wallets/NimboWalletChipsBehaviour.h"

namespace quillora::widgets {

class NimboWalletsCollectScreenController;

struct WalletsUiSettings {
    engine::Vec2 Space;
    int ElementsPerRow = 3;

    REFLECT(WalletsUiSettings, (), Space, ElementsPerRow)
};

/// A chip for each wallet of its `NimboWalletsWidgetData` that has earned something. Its animation is the collect
/// screen, which brings the earnings to the chips.
class NimboWalletsWidgetController : public AbstractWidgetController {
public:
    engine::CanvasGroup& Group() const override { return *CanvasGroup; }
    engine::RectTransform& ContentParent() const override { return *ContentParentRect; }
    widgets::WidgetAnimationType WidgetAnimationType() const override { return widgets::WidgetAnimationType::Isolated; }
    bool IsNeedFocusForAnimation() const override { return true; }
    bool GetWidgetStateOnShow() const override { return Data && IsInitialized(); }
    virtual bool IsInitialized() const { return _isInitialized; }
    /// While it is shown.
    virtual bool IsInternalSubscribed() const { return _isInternalSubscribed; }

    void Initialize(std::shared_ptr<NimboAbstractWidgetControllerData> data) override;
    void Show() override;
    void Hide() override;
    void Subscribe() override { UpdateWidgetData(); }
    void Unsubscribe() override {}
    void OnScreenShow() override { UpdateWidgetData(); }
    void OnOrientationChanged() override;
    /// Takes the wallet with that identity away; with the last one the widget hides.
    void OnWidgetTerminationRequest(const NimboWidgetId& id) override;
    void LaunchAnimation(std::function<void()> onComplete) override;

protected:
    virtual void InternalSubscribe() { _isInternalSubscribed = true; }
    virtual void InternalUnsubscribe() { _isInternalSubscribed = false; }
    virtual void CreateWallets();
    virtual int UpdateRows();
    /// Fits the chips to their texts and places them.
    virtual void UpdateWidgetsLayout();
    /// Places them in the sizes that they have.
    virtual void UpdateRowsForAnimation();
    void onRectChanged() override;
    void onDestroyed() override;

    WalletsUiSettings UiData;
    engine::Ref<engine::Template> RowPrefab;
    engine::Ref<engine::CanvasGroup> CanvasGroup;
    engine::Ref<engine::RectTransform> ContentParentRect, InternalContentParentRect;
    engine::Ref<engine::LayoutElement> LayoutElement;

    std::shared_ptr<NimboWalletsWidgetData> Data;
    std::vector<engine::Ref<NimboWalletChipsBehaviour>> WalletChipsInstances;
    engine::Ref<NimboWalletsCollectScreenController> CollectScreenController;  ///< while it is open

private:
    bool HasEarnings() const;
    void ShowAmounts(bool results);
    void UpdateWidgetData();
    void RemoveWallet(const NimboWidgetId& id);
    void OnCollected();

    FlowingRows _rows;
    float _cachedElementWidth = 0;
    bool _isInitialized = false, _isInternalSubscribed = false;

    REFLECT(NimboWalletsWidgetController, (AbstractWidgetController), UiData, RowPrefab, CanvasGroup, ContentParentRect,
            InternalContentParentRect, LayoutElement)
};

}  // namespace quillora::widgets
