#pragma once

#include "localization/LocalizationController.h"
#include "modules/daily_challenge/GameContracts.h"

namespace quillora::daily {

/// One reminder for each of the next seven days, at the hour at which the player plays now.
class DailyChallengeNotificationController : public engine::Tracked {
public:
    DailyChallengeNotificationController(engine::Ref<IDailyChallengeNotificationAdapter> notificationAdapter,
                                         engine::Ref<localization::LocalizationControllerBase> localization)
        : _notificationAdapter(std::move(notificationAdapter)), _localization(std::move(localization)) {}

    void OnNotificationRequest();
    /// A time at night or early in the morning moves to that day's evening.
    static core::DateTime GetNotificationTime(core::DateTime time);

private:
    engine::Ref<IDailyChallengeNotificationAdapter> _notificationAdapter;
    engine::Ref<localization::LocalizationControllerBase> _localization;
};

}  // namespace quillora::daily
