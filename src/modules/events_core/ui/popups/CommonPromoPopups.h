/*
 * Holds the parts of the two promo popups. Each copies its settings on opening, since Fill and
 * OnSubscribe take no arguments and read them from there. Each has its own scaler, because the
 * order and number of the stacked parts differ. Only the first has a timer, which its Clear must
 * stop, and only there do the settings choose between close and OK.
 */
#pragma once

#include "modules/events_core/ui/components/CommonUiTimer.h"
#include "modules/events_core/ui/popups/CommonEventCorePopupVcBase.h"
#include "modules/events_core/ui/popups/PopupScalers.h"
#include "ui/widgets/gradients/UIGradient.h"

namespace quillora::events {

/// Announces an event, with the time that is left.
class CommonPromoPopupVc : public CommonEventCorePopupVcBase, public ui::IOpen<CommonPromoPopupSettings> {
public:
    void Open(const CommonPromoPopupSettings& settings) override;

private:
    std::string DefaultScreenId() const override { return "events_promo_common"; }
    void Fill() override;
    // Ends what StartTimer began in Fill, so the timer does not go on after the popup is cleared.
    void Clear() override { _timer->StopTimer(true); }
    void OnSubscribe() override;

    engine::Ref<engine::Label> _text, _buttonPlayText, _buttonOkText;
    // NeedCloseButton picks between OK and close; Fill leaves play as it is.
    engine::Ref<engine::Button> _buttonPlay, _buttonOk, _buttonClose;
    engine::Ref<CommonPromoPopupScaler> _scaler;
    engine::Ref<engine::RectTransform> _contentHolder;
    engine::Ref<CommonUiTimer> _timer;

    CommonPromoPopupSettings _settings;

    REFLECT(CommonPromoPopupVc, (CommonEventCorePopupVcBase), _text, _buttonPlayText, _buttonOkText, _buttonPlay,
            _buttonOk, _buttonClose, _scaler, _contentHolder, _timer)
};

/// Announces an event on a card in the event's own colours.
class CommonPromoPopupWithGradientVc : public CommonEventCorePopupVcBase,
                                       public ui::IOpen<CommonPromoPopupWithGradientSettings> {
public:
    void Open(const CommonPromoPopupWithGradientSettings& settings) override;

private:
    // The same id as that of CommonPromoPopupVc, so the two can't be told apart by it.
    std::string DefaultScreenId() const override { return "events_promo_common"; }
    void Fill() override;
    void OnSubscribe() override;

    engine::Ref<engine::Label> _text, _buttonPlayText;
    engine::Ref<engine::Button> _buttonPlay, _buttonClose;
    engine::Ref<engine::Graphic> _buttonShadow;
    engine::Ref<CommonPromoPopupWithGradientScaler> _scaler;
    engine::Ref<engine::RectTransform> _contentHolder;
    engine::Ref<widgets::UIGradient> _gradient;

    CommonPromoPopupWithGradientSettings _settings;

    REFLECT(CommonPromoPopupWithGradientVc, (CommonEventCorePopupVcBase), _text, _buttonPlayText, _buttonPlay,
            _buttonClose, _buttonShadow, _scaler, _contentHolder, _gradient)
};

}  // namespace quillora::events
