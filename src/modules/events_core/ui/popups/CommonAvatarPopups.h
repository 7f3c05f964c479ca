#pragma once

// For event types that give avatars, which bring the template and open it themselves.

#include "modules/events_core/ui/popups/CommonEventCorePopupVcBase.h"

namespace quillora::events {

class CommonAvatarPromotionPopupVc : public CommonEventCorePopupVcBase {
    std::string DefaultScreenId() const override { return "events_avatar_promo"; }

    REFLECT(CommonAvatarPromotionPopupVc, (CommonEventCorePopupVcBase))
};

class CommonAvatarRewardPopupVc : public CommonEventCorePopupVcBase {
    std::string DefaultScreenId() const override { return "events_avatar_reward"; }

    REFLECT(CommonAvatarRewardPopupVc, (CommonEventCorePopupVcBase))
};

}  // namespace quillora::events
