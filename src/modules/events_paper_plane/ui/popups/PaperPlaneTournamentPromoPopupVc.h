/*
 * Declares the promo popup, its settings and the scaler that stacks its parts. The controller
 * measures the title and the text, and the scaler turns these heights into positions and the
 * popup's total height. The timer that Fill starts is stopped again in Clear.
 */
#pragma once

#include "engine/draw/Image.h"
#include "modules/common/popups/PopupScaler.h"
#include "modules/events_core/ui/components/CommonUiTimer.h"
#include "modules/events_core/ui/popups/CommonEventCorePopupVcBase.h"

namespace quillora::paper_plane {

struct PaperPlaneTournamentPromoPopupSettings : events::CommonPromoPopupSettings {
    engine::Ref<engine::Sprite> Background;
};

/// A picture over the whole width, with the countdown at its lower edge, and the rest below.
class PaperPlaneTournamentPromoPopupScaler : public modules::PopupScaler {
public:
    // Takes the heights of the texts as shown; those of the picture and the timer are read from
    // their rectangles.
    void ConfigureHeight(float title, float text);

private:
    engine::Ref<engine::RectTransform> _titleRt, _contentRt, _textRt, _timerRt;
    // Each is added to the depth reached so far. The negative one lifts the timer into the
    // picture: -64 under a picture 500 high puts its top at 436.
    float _heightBeforeTitle = 16, _heightTimerShiftBeforeContent = -64, _heightBeforeText = 16;
    // Room from the text's end to the popup's lower edge.
    float _heightAfterTextTwoButton = 158;

    REFLECT(PaperPlaneTournamentPromoPopupScaler, (modules::PopupScaler), _titleRt, _contentRt, _textRt, _timerRt,
            _heightBeforeTitle, _heightTimerShiftBeforeContent, _heightBeforeText, _heightAfterTextTwoButton)
};

/// Invites to a tournament that has just begun.
class PaperPlaneTournamentPromoPopupVc : public events::CommonEventCorePopupVcBase,
                                         public ui::IOpen<PaperPlaneTournamentPromoPopupSettings> {
public:
    void Open(const PaperPlaneTournamentPromoPopupSettings& settings) override;

private:
    std::string DefaultScreenId() const override { return "ppt_promo_popup"; }
    void Fill() override;
    void Clear() override { _uiTimer->StopTimer(true); }
    void OnSubscribe() override;

    engine::Ref<engine::Label> _text, _buttonPlayText, _buttonOkText;
    engine::Ref<PaperPlaneTournamentPromoPopupScaler> _scaler;
    engine::Ref<engine::Button> _buttonPlay, _buttonOk;
    engine::Ref<events::CommonUiTimer> _uiTimer;
    engine::Ref<engine::Image> _background;

    // A copy, since Fill and OnSubscribe read it apart from Open's argument.
    PaperPlaneTournamentPromoPopupSettings _settings;

    REFLECT(PaperPlaneTournamentPromoPopupVc, (events::CommonEventCorePopupVcBase), _text, _buttonPlayText,
            _buttonOkText, _scaler, _buttonPlay, _buttonOk, _uiTimer, _background)
};

}  // namespace quillora::paper_plane
