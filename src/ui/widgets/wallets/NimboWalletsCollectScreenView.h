#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "ui/framework/windows/AbstractWindowView.h"
#include "ui/framework/windows/WindowAnimation.h"
#include "ui/widgets/wallets/WalletData.h"

namespace quillora::widgets {

struct CollectLayoutSettings {
    NimboWalletLayoutType LayoutType = NimboWalletLayoutType::Small;
    engine::Vec2 Space;
    int ElementsPerRow = 3;
    engine::Vec2 OffsetMinFullscreen, OffsetMinButton;  ///< of the badges' area, without and with the button
    float OneRowOffset = 56, FewRowOffset = 20;         ///< of the lifted badges above the widget

    REFLECT(CollectLayoutSettings, (), LayoutType, Space, ElementsPerRow, OffsetMinFullscreen, OffsetMinButton,
            OneRowOffset, FewRowOffset)
};

struct CollectAnimationParams {
    float BackgroundFadeInDuration = 0.4f, ScaleDelay = 0.2f, ScaleStepDelay = 0.1f;
    float MoveUpDelay = 0.3f, MoveUpDuration = 0.3f, MoveToChipsInterval = 0.1f, ButtonFadeDuration = 0.3f;

    REFLECT(CollectAnimationParams, (), BackgroundFadeInDuration, ScaleDelay, ScaleStepDelay, MoveUpDelay,
            MoveUpDuration, MoveToChipsInterval, ButtonFadeDuration)
};

/// The parts of the collect screen. Its controller plays its way in and out. It has no raycaster at its top, as the
/// tap that cuts the animations short comes while the window has no input.
class NimboWalletsCollectScreenView : public ui::AbstractWindowView,
                                      public ui::IShowAnimation,
                                      public ui::IHideAnimation {
public:
    using Action = std::function<void()>;

    CollectAnimationParams Animation;
    engine::Ref<engine::Canvas> Canvas;
    engine::Ref<engine::CanvasGroup> Background, ButtonCanvasGroup;
    engine::Ref<engine::RectTransform> ItemsRectTransform;  ///< the area for the badges
    engine::Ref<engine::RectTransform> ItemsParent;         ///< their group, in the middle of it
    engine::Ref<engine::Template> RowPrefab;
    engine::Ref<engine::Raycaster> ContentGraphicRaycaster;
    engine::Ref<engine::Button> ForceQuitButton;

    std::function<void(Action, Action)> PlayShowAnimationCallback, PlayHideAnimationCallback;
    engine::Event<> RectTransformDimensionsChange;

    virtual NimboWalletLayoutType GetLayoutType(float width) const;
    /// Those for the screen's width.
    const CollectLayoutSettings& GetLayoutSettings() const;
    /// Shows the collect button, or gives its room to the badges.
    void LayOutButton(bool isShown, const CollectLayoutSettings& layout);

    using AbstractWindowView::Subscribe;
    /// From now on the badges and the collect button take taps.
    void Subscribe(Action onClick);

    void PlayShow(Action showLogic, Action onComplete) override;
    void PlayHide(Action hideLogic, Action onComplete) override {
        PlayHideAnimationCallback(std::move(hideLogic), std::move(onComplete));
    }

protected:
    void OnUnsubscribe() override;
    void onRectChanged() override { RectTransformDimensionsChange.raise(); }

private:
    std::vector<CollectLayoutSettings> LayoutSettingsList;
    float LargeItemScreenWidth = 360;
    engine::Ref<engine::RectTransform> SafeAreaContent, ButtonParentRect;
    engine::Ref<engine::Button> Button;
    float ButtonMaxSize = 295, ButtonPadding = 16;

    REFLECT(NimboWalletsCollectScreenView, (ui::AbstractWindowView), Animation, Canvas, Background, ButtonCanvasGroup,
            ItemsRectTransform, ItemsParent, RowPrefab, ContentGraphicRaycaster, ForceQuitButton, LayoutSettingsList,
            LargeItemScreenWidth, SafeAreaContent, ButtonParentRect, Button, ButtonMaxSize, ButtonPadding)
};

}  // namespace quillora::widgets
