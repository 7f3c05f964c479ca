#pragma once

#include <functional>
#include <string_view>

#include "core/app/FallbackData.h"
#include "engine/base/Reflect.h"

namespace quillora::widgets {

/// Callers give the reward on `CompletedAd`. A request ends with `FinallyDone` or `Error`. The two about scenes are
/// never reported.
enum class RewardedState {
    SceneLoaded,
    PopupShown,
    ShownAd,
    CompletedAd,
    ClosedAd,
    ClosedPopup,
    SceneUnloaded,
    FinallyDone,
    Error
};
ENUM_NAMES(RewardedState, SceneLoaded, PopupShown, ShownAd, CompletedAd, ClosedAd, ClosedPopup, SceneUnloaded,
           FinallyDone, Error)

/// Why a reward came without an advertisement.
struct RewardedAdditionalData {
    bool IsFreeKey = false;
    bool IsFreeAfter = false;  ///< the tries ran out
};

/// The count and the additional data come with `CompletedAd` only, the fallback data with `Error` only.
using RewardCallback = std::function<void(RewardedState state, int count, const core::IFallbackData* fallbackData,
                                          const RewardedAdditionalData* additionalData)>;

/// Why the popup is open.
enum class OpenReason { no_ads, show_popup };

enum class SoundPlacement { click };

enum class RewardedLocalizationKeys {
    noads_title,
    noads_tryagain_button,
    noads_cancel_button,
    noads_loadingad_button,
    rewarded_rewards_count_mask
};
ENUM_NAMES(RewardedLocalizationKeys, noads_title, noads_tryagain_button, noads_cancel_button, noads_loadingad_button,
           rewarded_rewards_count_mask)

struct RewardedConstants {
    static constexpr char ImmediateShowAttemptKey[] = "immediate_cash_attempt";
    static constexpr int ImmediateShowAttemptDefault = 0;
};

enum class AnalyticsEvents { rewarded_popup_open, rewarded_popup_action, rewarded_popup_status };
ENUM_NAMES(AnalyticsEvents, rewarded_popup_open, rewarded_popup_action, rewarded_popup_status)
enum class AnalyticsShowReason { no_ads, no_internet, success };
ENUM_NAMES(AnalyticsShowReason, no_ads, no_internet, success)
enum class AnalyticsPopup { icon_based, text_based, no_ads, no_popup, custom };
ENUM_NAMES(AnalyticsPopup, icon_based, text_based, no_ads, no_popup, custom)
enum class AnalyticsAction { close, action, custom_button };
ENUM_NAMES(AnalyticsAction, close, action, custom_button)

/// What the popup is opened with.
struct RewardedPopupVcSettings {
    std::function<void()> CloseAction, BackAction;
    bool OverrideSorting = false;
    int SortingOrder = 0;
};

/// How the game opens and closes `RewardedPopupVc`.
class IRewardedUiAdapter {
public:
    virtual ~IRewardedUiAdapter() = default;
    virtual void OpenPopup(const RewardedPopupVcSettings& settings) = 0;
    virtual void PopupClose() = 0;
    virtual void PopupBack() = 0;
};

}  // namespace quillora::widgets
