#pragma once

#include <functional>

#include "ui/widgets/rewarded/RewardedManager.h"

namespace quillora::app {

/// Offers a video that makes up for a lost game; `onEarned` is called when it was watched. However the offer ends,
/// `onFinallyDone`, which may be none, is called once. False when it could not even begin: then neither is called.
bool OfferSecondChance(widgets::RewardedManager& rewarded, std::function<void()> onEarned,
                       std::function<void()> onFinallyDone);

}  // namespace quillora::app
