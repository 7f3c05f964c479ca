/*
 * Turns an alert into the data of the game's common popup: its text keys and one or two buttons.
 * `Kinds` gives the texts and the analytics screen of each alert type. Both buttons share one
 * handler, which reports the press, runs the alert's callback and then goes back if the alert is
 * still on top. The handler holds copies of the alert and the window settings, so it can outlive
 * the call that made it.
 */
#include "modules/events_core/ui/NimboPopupUtils.h"

namespace quillora::events {

namespace {

struct AlertKind {
    const char *TitleKey, *TextKey, *ScreenId;
    EventScreenType Screen;
};

// In the order of `EventsAlertPopupType`.
constexpr std::array<AlertKind, 3> Kinds{
    {{"um_smth_wrong_popup_title", "um_smth_wrong_popup_text", "smth_wrong_popup", EventScreenType::g_event_smth_wrong},
     {"um_no_internet_popup_title", "um_no_internet_popup_text", "no_internet_popup",
      EventScreenType::g_event_no_connection},
     {"um_storage_full_popup_title", "um_storage_full_popup_text", "storage_full_popup",
      EventScreenType::g_event_full_storage}}};

}  // namespace

EventScreenType NimboPopupUtils::ScreenOf(EventsAlertPopupType popupType) {
    // `at` throws for a type outside the table, whereas `GetNimboPopupData` answers such a type
    // with none.
    return Kinds.at(std::size_t(popupType)).Screen;
}

std::optional<ui::NimboPopupData> NimboPopupUtils::GetNimboPopupData(const EventsAlert& alert,
                                                                     const EventWindowSettings& window,
                                                                     ui::IWindowsManager& windows,
                                                                     engine::Ref<platform::INimboZendesk> zendesk) {
    if (std::size_t(alert.PopupType) >= Kinds.size()) return std::nullopt;
    const AlertKind& kind = Kinds[std::size_t(alert.PopupType)];
    const auto press = [alert, window, windows = engine::Ref(&windows), zendesk](ScreenActionType action) {
        const bool isContact = action == ScreenActionType::contact_us;
        // Taken before the callback runs, as that may open or close windows; the comparison below
        // needs the window that was on top at the press.
        const engine::Ref popup(windows->GetTop());
        window.ReportAction(ScreenOf(alert.PopupType), action);
        if (const auto& onClick = isContact ? alert.OnClickButton2 : alert.OnClickButton1) onClick();
        if (isContact && zendesk) zendesk->ShowUserTickets(0);
        // The action may have taken the alert away already.
        if (alert.UseBack && windows && popup && popup == windows->GetTop()) windows->Back();
    };
    // Stays empty for the other types even if `OnClickButton2` is set, and that callback is then
    // never called.
    std::optional<ui::NimboPopupButtonData> contact;
    if (alert.PopupType == EventsAlertPopupType::SomethingWrong)
        contact = {"um_smth_wrong_popup_button", std::bind_front(press, ScreenActionType::contact_us)};
    return ui::NimboPopupData(kind.TitleKey, kind.TextKey, kind.ScreenId,
                              {"common_ok", std::bind_front(press, ScreenActionType::ok)}, contact,
                              window.IsOverrideSorting, window.SortingIndex);
}

}  // namespace quillora::events
