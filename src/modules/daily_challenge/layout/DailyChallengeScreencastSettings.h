#pragma once

namespace quillora::daily {

/// Switches for recording the screen. The game itself never sets them.
struct DailyChallengeScreencastSettings {
    static inline bool IsScreencast = false;  ///< popups come and go without their motion
    static inline bool ShowToastOffline = false, ShowToastConnectionError = false, ShowPopover = false,
                       ShowBannerContinue = false, ShowBannerCompleted = false;
};

}  // namespace quillora::daily
