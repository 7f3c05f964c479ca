/*
 * Shows that an event is won or its time is over. Open keeps the settings, Fill builds the popup
 * from them and gives the measured heights to the scaler, and Clear destroys the clock line that
 * Fill may have made. The button and the back key leave with the same result and action.
 */
#include "modules/events_core/ui/popups/CommonFinishPopupVc.h"

#include "modules/common/text/LabelText.h"

namespace quillora::events {

using modules::ShowShaped;

float CommonFinishPopupTimer::SetText(std::string text) {
    widgets::ShowText(*_title, std::move(text));
    engine::RectTransform& words = _title->rect();
    const float width = _title->preferredSize().x, icon = _icon->width();
    // Centres icon, gap and words as one block about x = 0, given pivots in the middle. With an
    // icon of 20, a gap of 8 and words of 72, left is -50, the icon's centre -40 and the words'
    // centre 14.
    const float left = -(icon + _space + width) / 2;
    words.setWidth(width);
    _icon->setAnchoredPosition({left + icon / 2, _icon->anchoredPosition().y});
    words.setAnchoredPosition({left + icon + _space + width / 2, words.anchoredPosition().y});
    return std::max(_title->preferredSize().y, _minHeight);
}

void CommonFinishPopupVc::Open(const CommonFinishPopupSettings& settings) {
    _settings = settings;
    Begin(settings, settings.AddTimerElapsed ? EventScreenType::g_event_time_over : EventScreenType::g_event_win,
          *_scaler);
}

void CommonFinishPopupVc::Fill() {
    const float title = ShowTitle(), text = ShowShaped(*_text, _settings.LocalizedText).y;
    const float content = ShowContent(_settings.PopupContentPrefab.asset(), *_contentHolder);
    if (_settings.AddTimerElapsed) _timer = &_timerPrefab.load().instantiate(&_timerHolder->object());
    const float timer = _timer ? _timer->SetText(_settings.LocalizedTimer) : 0;
    ShowShaped(*_buttonText, _settings.LocalizedButton);
    _scaler->ConfigureHeight(title, content, text, _settings.AddTimerElapsed, timer);
}

void CommonFinishPopupVc::Clear() {
    if (_timer) _timer->object().destroy();
}

void CommonFinishPopupVc::OnSubscribe() {
    LeaveOn(*_button, ScreenActionType::ok, _settings.OnButtonPressed);
    LeaveOnBackKey(ScreenActionType::ok, _settings.OnButtonPressed);
}

}  // namespace quillora::events
