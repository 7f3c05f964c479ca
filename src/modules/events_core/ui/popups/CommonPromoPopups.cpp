/*
 * Shows two kinds of event promotion, one with a countdown and a choice of buttons, one in colours
 * from the settings. Open keeps the settings, Fill writes texts, picture and buttons and hands the
 * heights to the scaler, and OnSubscribe ties each button to its result and action. In both, the
 * back key leaves with the result and action of the close button.
 */
#include "modules/events_core/ui/popups/CommonPromoPopups.h"

#include "modules/common/text/LabelText.h"

namespace quillora::events {

using modules::ShowShaped;

void CommonPromoPopupVc::Open(const CommonPromoPopupSettings& settings) {
    _settings = settings;
    // The timer gets its event and keys before Begin, as Fill only starts it.
    _timer->Initialize(settings.EventType, settings.AnalyticsEventMeta.EventId, settings.TimerKeys);
    Begin(settings, EventScreenType::g_promo_popup, *_scaler);
}

void CommonPromoPopupVc::Fill() {
    const float title = ShowTitle(), text = ShowShaped(*_text, _settings.LocalizedText).y;
    const float content = ShowContent(_settings.PopupContentPrefab.asset(), *_contentHolder);
    _timer->StartTimer({.Finish = _settings.FinishDateTime, .ZerosOnFinish = true, .Clock = _settings.Clock});
    // Exactly one of close and OK is shown, so NeedCloseButton also decides both flags of the
    // scaler: true means one button below the text and the gap for a close button above the title,
    // false means play and OK below.
    _buttonClose->object().setActive(_settings.NeedCloseButton);
    _buttonOk->object().setActive(!_settings.NeedCloseButton);
    ShowShaped(*_buttonPlayText, _settings.LocalizedPlayButton);
    if (!_settings.NeedCloseButton) ShowShaped(*_buttonOkText, _settings.LocalizedOkButton);
    _scaler->ConfigureHeight(title, content, text, !_settings.NeedCloseButton, _settings.NeedCloseButton);
}

void CommonPromoPopupVc::OnSubscribe() {
    LeaveOn(*_buttonPlay, ScreenActionType::play, _settings.OnPlayPressed);
    LeaveOn(*_buttonOk, ScreenActionType::ok, _settings.OnOkPressed);
    LeaveOn(*_buttonClose, ScreenActionType::close, _settings.OnClosePressed);
    LeaveOnBackKey(ScreenActionType::close, _settings.OnClosePressed);
}

void CommonPromoPopupWithGradientVc::Open(const CommonPromoPopupWithGradientSettings& settings) {
    _settings = settings;
    Begin(settings, EventScreenType::g_promo_popup, *_scaler);
}

void CommonPromoPopupWithGradientVc::Fill() {
    // ManualUpdate comes after both colours, so that it works with the new pair.
    _gradient->m_color1 = _settings.GradientColorTop;
    _gradient->m_color2 = _settings.GradientColorBottom;
    _gradient->ManualUpdate();
    _buttonShadow->setColor(_settings.ButtonShadowColor);
    const float title = ShowTitle(), text = ShowShaped(*_text, _settings.LocalizedText).y;
    const float content = ShowContent(_settings.PopupContentPrefab.asset(), *_contentHolder);
    ShowShaped(*_buttonPlayText, _settings.LocalizedPlayButton);
    _scaler->ConfigureHeight(title, content, text);
}

void CommonPromoPopupWithGradientVc::OnSubscribe() {
    LeaveOn(*_buttonPlay, ScreenActionType::play, _settings.OnPlayPressed);
    LeaveOn(*_buttonClose, ScreenActionType::close, _settings.OnClosePressed);
    LeaveOnBackKey(ScreenActionType::close, _settings.OnClosePressed);
}

}  // namespace quillora::events
