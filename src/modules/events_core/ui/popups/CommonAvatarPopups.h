#pragma once

// For event types that give avatars. They have no settings: a type gets the popup with `GetController`, binds it to
// its event, gives it its picture, connects its buttons and opens it.

#include "modules/events_core/ui/components/CommonEventsLocalizedTmpText.h"
#include "modules/events_core/ui/popups/CommonEventCorePopupVcBase.h"
#include "modules/events_core/ui/popups/PopupScalers.h"

namespace quillora::events {

/// Lays its card out around the texts of its template.
template <class Scaler>
class CommonAvatarPopupVcBase : public CommonEventCorePopupVcBase {
protected:
    void Fill() override {
        _scaler->ConfigureWidth(rect().parent());
        _scaler->ConfigureHeight(ShowAndGetHeight(*_titleText), ShowAndGetHeight(*_text));
    }

    engine::Ref<Scaler> _scaler;
    engine::Ref<CommonEventsLocalizedTmpText> _titleText, _text;

private:
    static float ShowAndGetHeight(CommonEventsLocalizedTmpText& text) {
        text.UpdateLocalization();  // lines from right to left are put in order at the width that it has now
        return text.get<engine::Label>()->preferredSize().y;
    }
};

/// An avatar can be won.
class CommonAvatarPromotionPopupVc : public CommonAvatarPopupVcBase<CommonAvatarPromotionPopupScaler> {
    std::string DefaultScreenId() const override { return "events_avatar_promo"; }

    REFLECT(CommonAvatarPromotionPopupVc, (CommonEventCorePopupVcBase), _scaler, _titleText, _text)
};

/// It is won.
class CommonAvatarRewardPopupVc : public CommonAvatarPopupVcBase<CommonAvatarRewardPopupScaler> {
    std::string DefaultScreenId() const override { return "events_avatar_reward"; }

    REFLECT(CommonAvatarRewardPopupVc, (CommonEventCorePopupVcBase), _scaler, _titleText, _text)
};

}  // namespace quillora::events
