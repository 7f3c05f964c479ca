/*
 * Fills and lays out the promo popup. Open stores the settings and prepares the timer before
 * Begin; Fill shows the texts, starts the countdown and passes the measured heights to the scaler;
 * OnSubscribe ties each way out to its callback.
 */
#include "modules/events_paper_plane/ui/popups/PaperPlaneTournamentPromoPopupVc.h"

#include "modules/common/text/LabelText.h"
#include "modules/events_paper_plane/Constants.h"
#include "ui/widgets/common/Pill.h"

namespace quillora::paper_plane {

using events::ScreenActionType;

// Stacks the parts by a running depth that starts at the timer's top. With a picture 500 high, a
// title of 40, a text of 60 and the default distances, the timer lies at 436, the title at 452 and
// the text at 508, and the popup is 726 high.
void PaperPlaneTournamentPromoPopupScaler::ConfigureHeight(float title, float text) {
    const float content = _contentRt->height();
    float depth = content + _heightTimerShiftBeforeContent;
    widgets::PlaceFromTop(*_contentRt, 0, content);
    widgets::PlaceFromTop(*_timerRt, depth, _timerRt->height());
    depth += _heightBeforeTitle;
    widgets::PlaceFromTop(*_titleRt, depth, title);
    depth += title + _heightBeforeText;
    widgets::PlaceFromTop(*_textRt, depth, text);
    _popupRt->setHeight(depth + text + _heightAfterTextTwoButton);
}

void PaperPlaneTournamentPromoPopupVc::Open(const PaperPlaneTournamentPromoPopupSettings& settings) {
    _settings = settings;
    _background->setSprite(settings.Background);
    _uiTimer->ReportAs(Constants::Module);
    _uiTimer->Initialize(settings.EventType, settings.AnalyticsEventMeta.EventId, settings.TimerKeys);
    Begin(settings, events::EventScreenType::g_promo_popup, *_scaler);
}

void PaperPlaneTournamentPromoPopupVc::Fill() {
    BindToEvent(object());
    const float title = ShowTitle(), text = modules::ShowShaped(*_text, _settings.LocalizedText).y;
    _uiTimer->StartTimer({.Finish = _settings.FinishDateTime, .Clock = _settings.Clock});
    modules::ShowShaped(*_buttonPlayText, _settings.LocalizedPlayButton);
    modules::ShowShaped(*_buttonOkText, _settings.LocalizedOkButton);
    // Last, because both heights are known only once the texts are shown.
    _scaler->ConfigureHeight(title, text);
}

void PaperPlaneTournamentPromoPopupVc::OnSubscribe() {
    LeaveOn(*_buttonPlay, ScreenActionType::play, _settings.OnPlayPressed);
    LeaveOn(*_buttonOk, ScreenActionType::ok, _settings.OnOkPressed);
    LeaveOnBackKey(ScreenActionType::close, _settings.OnClosePressed);
}

}  // namespace quillora::paper_plane
