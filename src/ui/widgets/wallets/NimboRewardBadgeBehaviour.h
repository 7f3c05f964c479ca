#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "ui/widgets/wallets/NimboWalletChipsBehaviour.h"

namespace quillora::widgets {

struct BadgeLayoutSettings {
    NimboWalletLayoutType LayoutType = NimboWalletLayoutType::Small;
    engine::Vec2 SafeArea;  ///< the whole badge
    engine::Vec2 RootSize;  ///< its card
    engine::Vec2 IconSize;
    float AmountHeight = 0, AmountMinWidth = 0, AmountMaxWidth = 0, AmountBadgePaddings = 0,
          AmountPixelsPerUnitMultiplier = 1;
    engine::Vec2 MainShadowOffsetMin, MainShadowOffsetMax;
    localization::ProjectFontStyle AmountFontStyle = localization::ProjectFontStyle::BodyBold;

    REFLECT(BadgeLayoutSettings, (), LayoutType, SafeArea, RootSize, IconSize, AmountHeight, AmountMinWidth,
            AmountMaxWidth, AmountBadgePaddings, AmountPixelsPerUnitMultiplier, MainShadowOffsetMin,
            MainShadowOffsetMax, AmountFontStyle)
};

struct BadgeAnimationParams {
    float FadeInDuration = 0.1f, ScaleDuration = 0.3f, ShowScaleMin = 0.5f;
    engine::Ease ScaleAnimationCurve;
    float AdBadgeShowDelay = 0.6f, AdBadgeShowDuration = 0.3f;
    float MoveUpScaleMax = 1.3f, MoveUpAmountScaleMin = 0.5f, MoveUpScaleFadeDuration = 0.3f;
    float MoveToChipsDuration = 0.55f, MoveToChipsFadeDelay = 0.25f, MoveToChipsFadeDuration = 0.3f;
    float DoubleDelay = 0.2f, DoubleDuration = 0.75f, DoubleMaxScale = 1.15f, DoubleBackDelay = 0.2f,
          DoubleBackDuration = 0.2f;
    float FragmentsChangeInterval = 0.05f;
    int FragmentsLimit = 9;

    REFLECT(BadgeAnimationParams, (), FadeInDuration, ScaleDuration, ShowScaleMin, ScaleAnimationCurve,
            AdBadgeShowDelay, AdBadgeShowDuration, MoveUpScaleMax, MoveUpAmountScaleMin, MoveUpScaleFadeDuration,
            MoveToChipsDuration, MoveToChipsFadeDelay, MoveToChipsFadeDuration, DoubleDelay, DoubleDuration,
            DoubleMaxScale, DoubleBackDelay, DoubleBackDuration, FragmentsChangeInterval, FragmentsLimit)
};

/// What a wallet has earned: a card with its icon, the amount, and perhaps the offer to double it. The collect screen
/// arranges its sequences in time.
class NimboRewardBadgeBehaviour : public engine::Component {
public:
    using ClickAction = std::function<void(NimboRewardBadgeBehaviour&)>;

    std::shared_ptr<NimboWalletData> Data;
    int Index = 0;  ///< of its chip
    bool IsDouble = false;
    engine::Ref<engine::Button> Button;
    engine::Ref<engine::CanvasGroup> CanvasGroup;

    virtual void Initialize(std::shared_ptr<NimboWalletData> data, ClickAction onClick,
                            std::shared_ptr<IAmountFormatter> formatter, int index, bool adsEnable);
    virtual engine::Vec2 GetSize() const;
    /// Nothing changes when it has no such layout.
    virtual void UpdateLayout(NimboWalletLayoutType layoutType);

    virtual engine::Sequence ShowItemSequence(bool showAdBadge);
    /// It grows, and all but the card fades.
    virtual engine::Sequence MoveUpSequence();
    /// In an arc onto the chip's icon, where it is gone.
    virtual engine::Sequence MoveToTargetSequence(const NimboWalletChipsBehaviour& chip);
    /// `onComplete` comes also when it is stopped.
    virtual engine::Sequence DoubleAmountSequence(std::function<void()> onComplete);
    /// None while the one before is active.
    virtual engine::Motion GetHideAdsBadgeSequence();
    virtual void HideAdsBadgeImmediately() { AdBadgeCanvasGroup->setAlpha(0); }

protected:
    void onCreated() override { Button->onClick.subscribe(this, &NimboRewardBadgeBehaviour::OnClick); }
    virtual void OnClick();
    /// The two curves of the flight, as `engine::moveAlong` takes them.
    virtual std::vector<engine::Vec3> CreatePoints(engine::Vec2 start, engine::Vec2 corner, engine::Vec2 target) const;

    std::vector<BadgeLayoutSettings> LayoutSettingsList;
    BadgeAnimationParams Animation;
    engine::Ref<engine::RectTransform> ContentRect, AmountRect, AdBadgeRect;
    engine::Ref<engine::CanvasGroup> AmountCanvasGroup, AdBadgeCanvasGroup, BackgroundCanvasGroup, ShadowCanvasGroup;
    engine::Ref<engine::Image> Icon, Shadow, AmountBackground;
    engine::Ref<engine::Label> AmountText;
    engine::Ref<localization::LocalizedTmpFont> AmountFont;

    std::shared_ptr<IAmountFormatter> Formatter;
    ClickAction OnClickAction;

private:
    void ShowAmount(int amount);
    float PlateWidthFor(int amount) const;

    BadgeLayoutSettings _layout;
    engine::Playing _hideAdsBadge;

    REFLECT(NimboRewardBadgeBehaviour, (engine::Component), LayoutSettingsList, Animation, Button, CanvasGroup,
            ContentRect, AmountRect, AdBadgeRect, AmountCanvasGroup, AdBadgeCanvasGroup, BackgroundCanvasGroup,
            ShadowCanvasGroup, Icon, Shadow, AmountBackground, AmountText, AmountFont)
};

}  // namespace quillora::widgets
