#pragma once

#include "ui/framework/windows/AbstractWindowController.h"
#include "ui/widgets/rewarded/RewardedTypes.h"
#include "ui/widgets/wallets/FlowingRows.h"
#include "ui/widgets/wallets/NimboRewardBadgeBehaviour.h"
#include "ui/widgets/wallets/NimboWalletsCollectScreenView.h"

namespace quillora::widgets {

/// What the wallets widget opens its screen with.
struct NimboWalletsCollectScreenData {
    std::shared_ptr<NimboWalletsWidgetData> Data;
    engine::Ref<engine::RectTransform> WidgetRect;
    std::vector<engine::Ref<NimboWalletChipsBehaviour>> ChipsList;
    engine::Callback<void()> ClickSound;
    engine::Callback<void()> UpdateRowsLayout;     ///< in every frame in which chips may grow
    engine::Callback<void()> OnAnimationComplete;  ///< once, however the screen closes
    NimboWalletsWidgetData::FadeButtons HideWinScreenButtons, ShowWinScreenButtons;
};

/// Shows a badge for each wallet's earnings and sends them into the widget's chips. While one of them can be doubled
/// by an advertisement it waits for the player; otherwise it closes by itself. Its way out is the flight.
class NimboWalletsCollectScreenController : public ui::AbstractWindowController<NimboWalletsCollectScreenView>,
                                            public ui::IOpen<NimboWalletsCollectScreenData> {
public:
    std::string ScreenId() const override;
    void Open(const NimboWalletsCollectScreenData& data) override;
    /// The widget has taken the wallet's chip away.
    virtual void OnWidgetTerminationRequest(const NimboWidgetId& id);

    /// Doubling is offered.
    bool IsAdsEnable() const { return _state.isAdsEnable; }
    bool PlayHideAnimation() const { return _state.isHiding; }

protected:
    using Action = std::function<void()>;
    using Badge = NimboRewardBadgeBehaviour;

    void OnInit() override;
    void OnShow(bool playAnimation, Action onComplete) override;
    void OnSubscribe() override;
    void OnOrientationChanged(ui::NimboScreenOrientation) override { CutShort(); }

    virtual void UpdateAsdAvailability();
    virtual void CreateWallets();
    virtual void UpdateWidgetsLayout();

    virtual void OnCollectClick();
    virtual void OnForceQuitClick();
    virtual void OnRewardedBadgeClick(Badge& badge);
    virtual void CloseWindowIfIsAdsDisable();

    // In CollectScreenAnimations.cpp.
    virtual void PlayShow(Action onShow, Action onComplete);
    virtual void PlayHide(Action onHide, Action onComplete);
    virtual engine::Sequence ShowRewardBadgesSequence();
    /// The lift, to above the widget.
    virtual engine::Sequence MoveBadgesSequence();
    /// The flight, and the chips' counting.
    virtual engine::Sequence MoveToTargetSequence();

    NimboWalletsCollectScreenData Data;
    std::vector<engine::Ref<Badge>> RewardBadgeInstances;

private:
    NimboWalletChipsBehaviour* ChipOf(const Badge& badge) const;
    float LiftHeight() const;
    void HideWinScreenButtons();
    void ShowWinScreenButtons();
    void OnDoubled(Badge& badge);
    void OnRewardedEnded(const engine::Ref<Badge>& badge);
    void StopAllAnimations();
    void CutShort();
    void Close();

    /// Of one opening.
    struct State {
        bool isAdsEnable = false;
        bool areWinScreenButtonsHidden = false;
        bool isRewardedRequested = false;  ///< from the tap on a badge until its doubling has been shown
        bool isForceQuit = false;
        bool closesWhenOnTop = false;
        bool isHiding = false;
    };

    State _state;
    CollectLayoutSettings _layout;
    FlowingRows _rows;

    REFLECT(NimboWalletsCollectScreenController, (ui::AbstractWindowControllerBase))
};

}  // namespace quillora::widgets
