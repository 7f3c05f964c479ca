#pragma once

#include "platform/ads/IAdsManager.h"

namespace quillora::game {

/// Shows an interstitial advertisement, if one is ready and the tutorial is over. The command need not be kept.
class ShowInterstitialCommand {
public:
    /// `onComplete` runs exactly once, at once when there is nothing to see. Both actions may be none.
    ShowInterstitialCommand(std::string placement, std::function<void()> onComplete,
                            platform::AdStateEventHandler onStatusChanged = nullptr)
        : _placement(std::move(placement)),
          _onComplete(std::move(onComplete)),
          _onStatusChanged(std::move(onStatusChanged)) {}

    void Execute() const;
    static void ShowInterstitial(std::string placement, std::function<void()> onComplete,
                                 platform::AdStateEventHandler onStatusChanged = nullptr) {
        ShowInterstitialCommand(std::move(placement), std::move(onComplete), std::move(onStatusChanged)).Execute();
    }

private:
    std::string _placement;
    std::function<void()> _onComplete;
    platform::AdStateEventHandler _onStatusChanged;
};

}  // namespace quillora::game
