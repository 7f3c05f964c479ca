/*
 * Builds the settings of an event's popups from the identity, texts, sounds and sorting held in
 * `CommonEventPopups`. The public methods start from the shared `Fill` overloads, which build on
 * each other, and then add what is special to their popup. Texts are looked up at once, except
 * those of the pages, which the popup asks for through `Translator`. Callbacks that outlive the
 * call hold copies, so the struct itself may be short-lived, but `Ui` must still be there when
 * they run.
 */
#include "modules/events_core/toolkit/CommonEventPopups.h"

#include "modules/events_core/ui/components/EventBinding.h"
#include "ui/widgets/common/Texts.h"

namespace quillora::events {

CommonTutorialPopupSettings CommonEventPopups::Tutorial(Key title, Key next, Key done) const {
    CommonTutorialPopupSettings settings;
    Fill(settings, EventScreenType::g_event_tutorial, title);
    Fill(settings, next, done);
    return settings;
}

CommonRewardPopupSettings CommonEventPopups::Reward(Key title, Key next, Key done) const {
    CommonRewardPopupSettings settings;
    Fill(settings, EventScreenType::g_event_reward, title);
    Fill(settings, next, done);
    return settings;
}

CommonFinishPopupSettings CommonEventPopups::Finish(Key title, Key text, Key button, Key timer) const {
    CommonFinishPopupSettings settings;
    // The key decides, not its text: a key given for `timer` makes this the time-over popup even
    // if its translation turns out empty, and no key makes it the win popup.
    settings.AddTimerElapsed = !timer.empty();
    Fill(settings, settings.AddTimerElapsed ? EventScreenType::g_event_time_over : EventScreenType::g_event_win, title);
    settings.LocalizedText = Text(text);
    settings.LocalizedButton = Text(button);
    settings.LocalizedTimer = Text(timer);
    settings.OnButtonPressed = SoundClick;
    return settings;
}

CommonPromoPopupSettings CommonEventPopups::Promo(Key title, Key text, Key play, core::DateTime finish,
                                                  TimerKeys units) const {
    CommonPromoPopupSettings settings;
    Fill(settings, EventScreenType::g_promo_popup, title);
    settings.LocalizedText = Text(text);
    settings.LocalizedPlayButton = Text(play);
    // Goes past `Translate`, which is meant for the event's own keys.
    settings.LocalizedOkButton = EventText("events_promo_later", EventType, Meta.EventId);  // the game's own
    settings.FinishDateTime = finish;
    settings.TimerKeys = std::move(units);
    // The buttons only click so far; what else they do is for the caller to add.
    settings.OnPlayPressed = settings.OnOkPressed = settings.OnClosePressed = SoundClick;
    return settings;
}

CommonPromoPopupWithGradientSettings CommonEventPopups::PromoWithGradient(Key title, Key text, Key play) const {
    CommonPromoPopupWithGradientSettings settings;
    Fill(settings, EventScreenType::g_promo_popup, title);
    settings.LocalizedText = Text(text);
    settings.LocalizedPlayButton = Text(play);
    settings.OnPlayPressed = settings.OnClosePressed = SoundClick;
    return settings;
}

bool CommonEventPopups::ShowAlert(EventsAlert alert, const std::string& placement) const {
    EventWindowSettings window;
    Fill(window);
    window.OpenPlacement = placement;
    // `alert` is this method's own copy, so the caller's actions stay unwrapped. A button without
    // an action still clicks.
    for (Action* onClick : {&alert.OnClickButton1, &alert.OnClickButton2}) *onClick = AfterClick(std::move(*onClick));
    return Ui->ShowAlertPopup(alert, window);
}

ScreenOpenerActions CommonEventPopups::OpenerActions(std::function<bool(const std::string&)> openEventScreen,
                                                     Action beforeLoading) const {
    // The actions may be called long after this object is gone, so each one keeps a copy of what
    // it needs: the whole struct where texts, sounds or `Meta` are used, and just the `Ui` pointer
    // for the start screen.
    return {.OpenEventScreen = std::move(openEventScreen),
            .OpenLoadingScreen =
                [popups = *this, beforeLoading = std::move(beforeLoading)](Action onClosed) {
                    // Runs before the loading screen is asked for, so that a download begun here
                    // is already under way when it opens.
                    if (beforeLoading) beforeLoading();
                    return popups.Ui->ShowLoadingScreen(popups.AfterClick(std::move(onClosed)), popups.Meta);
                },
            .ShowAlertPopup = std::bind_front(&CommonEventPopups::ShowAlert, *this),
            .OpenStartScreen = [ui = Ui] { ui->OpenStartScreen(); }};
}

std::string CommonEventPopups::Text(Key key) const {
    // An empty key means that the popup has no such text, so neither `Translate` nor the event's
    // texts are asked for it.
    if (key.empty()) return {};
    return Translate ? Translate(key) : EventText(key, EventType, Meta.EventId);
}

CommonEventPopups::Action CommonEventPopups::AfterClick(Action action) const {
    // Both parts are held by value, and either may be missing. The click comes first, so that it
    // is heard before the action closes or opens anything.
    return [click = SoundClick, action = std::move(action)] {
        if (click) click();
        if (action) action();
    };
}

void CommonEventPopups::Fill(EventWindowSettings& settings) const {
    settings.AnalyticsEventMeta = Meta;
    settings.Segment = Segment;
    settings.Additions = Additions;
    // The pair is taken whole from one source: a `Sorting` of {false, 5} replaces both values of
    // the framework, not just the index.
    std::tie(settings.IsOverrideSorting, settings.SortingIndex) = Sorting ? *Sorting : Ui->GetOverrideSettings();
}

void CommonEventPopups::Fill(CommonPopupSettings& settings, EventScreenType screen, Key title) const {
    Fill(settings);
    settings.EventType = EventType;
    // With `HasPopupsNames` set, `ScreenId` keeps the value that the settings came with. Promo
    // popups get the name from the enum in either case.
    if (!HasPopupsNames || screen == EventScreenType::g_promo_popup) settings.ScreenId = engine::enumName(screen);
    settings.LocalizedTitle = Text(title);
}

void CommonEventPopups::Fill(CommonPagedPopupSettings& settings, Key next, Key done) const {
    settings.LocalizedButtonNext = Text(next);
    settings.LocalizedButtonDone = Text(done);
    settings.SoundClick = SoundClick;
    // Pages are translated when the popup asks for them, so the lambda owns a copy of this struct.
    // The Arabic flag is also read at that moment, and so fits the language then in use.
    settings.Translator = [popups = *this](Key key) {
        return modules::PageText{popups.Text(key), widgets::IsArabic()};
    };
}

}  // namespace quillora::events
