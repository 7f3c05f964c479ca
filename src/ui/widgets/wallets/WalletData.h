#pragma once

#include <optional>
#include <vector>

#include "engine/draw/Texture.h"
#include "engine/motion/Ease.h"
#include "ui/widgets/WidgetData.h"
#include "ui/widgets/common/Formatters.h"

namespace quillora::ui {
class IWindowsManager;
}

namespace quillora::widgets {

class NimboRewardBadgeBehaviour;
class NimboWalletChipsBehaviour;
class RewardedManager;
struct NimboWalletData;

/// Badges are small or large, chips medium or large.
enum class NimboWalletLayoutType { Small, Medium, Large };
ENUM_NAMES(NimboWalletLayoutType, Small, Medium, Large)

/// The module credits the amount a second time.
using WalletCollectRewardDelegate = std::function<void(NimboWalletData&)>;
/// The total as it is now; a negative one leaves the chip as it is.
using WalletUpdateAmountDelegate = std::function<int(const NimboWalletData&)>;

/// What a module wants to hear of the collect screen. Each may be empty.
struct NimboWalletAnalyticsData {
    using Hook = std::function<void(const NimboWalletData&)>;

    Hook ShowCollectWindow, ClickOnReward, RewardCompleted, ClickOnCollect;

    // The screen writes these.
    int GameMode = 0;
    int WalletScreenPosition = 0;  ///< from 1
    bool IsRewardedEnableFromWidget = false;
};

/// A currency that a module counts, and what the game just played has added to it.
struct NimboWalletData {
    NimboWidgetId Id;
    engine::Ref<engine::Sprite> Icon;
    int StartAmount = 0;
    int Amount = 0;               ///< below 1 the wallet isn't shown
    bool RewardedEnable = false;  ///< an advertisement doubles the amount
    WalletCollectRewardDelegate WalletCollectReward;
    WalletUpdateAmountDelegate UpdateAmountRequest;
    NimboWalletAnalyticsData AnalyticsData;
    std::function<void()> OnUnload;
    bool IsRewardedClosed = false, IsRewardedCollected = false;

    bool OffersDoubling() const { return RewardedEnable && !IsRewardedClosed; }
    int Total(bool isDouble) const { return StartAmount + Amount * (isDouble ? 2 : 1); }

    void OnWalletCollectReward() {
        if (WalletCollectReward) WalletCollectReward(*this);
        IsRewardedCollected = true;
    }
    void Report(NimboWalletAnalyticsData::Hook NimboWalletAnalyticsData::* hook) const {
        if (AnalyticsData.*hook) (AnalyticsData.*hook)(*this);
    }
};

struct NimboWalletDataPair {
    engine::TemplateOf<NimboWalletChipsBehaviour> WalletChipsPrefab;
    engine::TemplateOf<NimboRewardBadgeBehaviour> RewardBadgePrefab;
    std::shared_ptr<NimboWalletData> Data;

    bool HasEarned() const { return Data && Data->Amount >= 1; }
};

struct NimboWalletWidgetRewardedData {
    engine::Ref<widgets::RewardedManager> RewardedManager;  ///< may be none
    std::string RewardedKey;
    bool NoAds = false;
};

struct NimboWalletsWidgetData : NimboAbstractWidgetControllerData {
    /// Over so many seconds.
    using FadeButtons = std::function<void(float, engine::Ease)>;

    /// Without a formatter it takes the common one.
    NimboWalletsWidgetData(NimboWidgetId id, std::vector<NimboWalletDataPair> walletsData,
                           NimboWalletWidgetRewardedData rewardedData, std::function<void()> clickSound,
                           NimboWidgetAnalyticsData analyticsData,
                           std::function<ui::IWindowsManager*()> getWindowsManager,
                           std::shared_ptr<IAmountFormatter> amountFormatter, float fullScreenWidth,
                           bool isOverrideSorting, int sortingIndex)
        : NimboAbstractWidgetControllerData(id, std::move(analyticsData)),
          WalletsData(std::move(walletsData)),
          RewardedData(std::move(rewardedData)),
          AmountFormatter(amountFormatter ? std::move(amountFormatter) : std::make_shared<widgets::AmountFormatter>()),
          ClickSound(std::move(clickSound)),
          GetWindowsManager(std::move(getWindowsManager)),
          FullScreenWidth(fullScreenWidth),
          IsOverrideSorting(isOverrideSorting),
          SortingIndex(sortingIndex) {}

    std::vector<NimboWalletDataPair> WalletsData;
    NimboWalletWidgetRewardedData RewardedData;
    std::shared_ptr<IAmountFormatter> AmountFormatter;
    std::function<void()> ClickSound;
    std::function<ui::IWindowsManager*()> GetWindowsManager;
    float FullScreenWidth;  ///< chooses the size of the chips
    bool IsOverrideSorting;
    int SortingIndex;  ///< of the collect screen

    /// The host's own buttons make way while the screen waits for the player.
    FadeButtons HideWinScreenButtons, ShowWinScreenButtons;
    /// A tap cuts the screen's animations short.
    bool EnableForceAnimationKillLogic = false;
};

}  // namespace quillora::widgets
