/*
 * Opens and closes the game's windows for the event types and answers whether it worked. Alerts
 * and the loading screen go through `OpenOnTop`, the common popups through `OpenCommon`, and
 * closing through `Close`. The windows manager is asked for anew in each call, since there may be
 * none at the moment. `Initialize` has to come before these calls, because it sets the adapter and
 * the settings they rely on. Whether a common popup is animated travels in a flag of this object,
 * not in the open call.
 */
#include "modules/events_core/ui/SubControllerUi.h"

#include "engine/base/Log.h"
#include "modules/events_core/api/EventsPublicApiUi.h"
#include "modules/events_core/ui/NimboPopupUtils.h"
#include "modules/events_core/ui/popups/CommonFinishPopupVc.h"
#include "modules/events_core/ui/popups/CommonPagedPopups.h"
#include "modules/events_core/ui/popups/CommonPromoPopups.h"
#include "ui/framework/popups/LoadingScreen.h"
#include "ui/framework/popups/NimboPopup.h"

namespace quillora::events {

namespace {

/// A window that is current already would count as opened, and yet never get its value.
template <class Window>
bool OpenOnTop(ui::IWindowsManager* windows, const typename Window::OpenValue& value, bool isPopup) {
    // Only the top window counts: one of this kind further down doesn't stop the call here. If
    // `GetTop` gives null, the cast does too, and the window is opened.
    return windows && !dynamic_cast<Window*>(windows->GetTop()) && windows->Open<Window>(value, isPopup);
}

}  // namespace

void SubControllerUi::Initialize(EventCoreSettingsSceneScriptable& settingsScene,
                                 EventCoreSettingsUiScriptable& settingsUi, IEventsAdapterUi& adapterUi,
                                 engine::Ref<platform::INimboZendesk> zendesk) {
    _settingsProcessor.Initialize(settingsScene);
    _settingsUi = &settingsUi;
    // Kept as a bare pointer, so the adapter must outlive this object.
    _adapterUi = &adapterUi;
    _zendesk = std::move(zendesk);
}

engine::TemplateOf<widgets::AbstractWidgetController> SubControllerUi::GetBaseWidgetPrefab() const {
    return engine::TemplateOf<widgets::AbstractWidgetController>(_settingsUi->BaseWidgetPrefab.asset());
}

engine::TemplateOf<widgets::NimboAbstractWidgetContent> SubControllerUi::GetPromoWidgetContentPrefab() const {
    return engine::TemplateOf<widgets::NimboAbstractWidgetContent>(_settingsUi->PromoWidgetContentPrefab.asset());
}

void SubControllerUi::RequestShowPopup() const {
    _publicApi.RequestShowPopup();
}

void SubControllerUi::OnTerminateWidgetRequest(const widgets::NimboWidgetId& id) const {
    _publicApi.OnTerminateWidgetRequest(id);
}

bool SubControllerUi::ShowAlertPopup(const EventsAlert& alert, const EventWindowSettings& window) const {
    ui::IWindowsManager* windows = GetWindowsManager();
    // Without a manager, or for an unknown alert type, `data` is empty, and nothing is opened or
    // reported.
    const auto data = windows ? NimboPopupUtils::GetNimboPopupData(alert, window, *windows, _zendesk) : std::nullopt;
    if (!data || !OpenOnTop<ui::NimboPopupController>(windows, *data, true)) return false;
    // Reported only once the window has opened, so a refused alert doesn't count as a screen seen.
    window.ReportScreen(NimboPopupUtils::ScreenOf(alert.PopupType));
    return true;
}

bool SubControllerUi::ShowLoadingScreen(std::function<void()> onClosed, const AnalyticsEventMeta& meta) const {
    // The callback itself is the window's open value, and `false` opens it as a full window
    // instead of a popup.
    if (!OpenOnTop<ui::LoadingScreen>(GetWindowsManager(), onClosed, false)) return false;
    EventsCoreAnalytics::ShowLoading(meta);
    return true;
}

template <class Popup>
bool SubControllerUi::OpenCommon(const typename Popup::OpenValue& settings) {
    // Has to come before `Open`, so that the flag is ready when the popup asks `IsAnimatedOpen`.
    // An animated request leaves the flag alone, so an earlier `SetOffIsAnimatedOnce` still holds
    // for it.
    if (!settings.IsAnimated) SetOffIsAnimatedOnce();
    ui::IWindowsManager* windows = GetWindowsManager();
    // Assigned only when `Open` returns, so a failure inside `guarded` leaves it false.
    bool isOpen = false;
    // A template that can't be made is logged, and the caller goes on.
    if (windows && !windows->IsOpened<Popup>()) engine::guarded([&] { isOpen = windows->Open<Popup>(settings, true); });
    // No popup is there to use up the flag, so it is put back here; otherwise the next popup would
    // lose its animation.
    if (!isOpen) ResetIsAnimatedOnce();
    return isOpen;
}

template <class Window>
bool SubControllerUi::Close(bool withOpenPrevious) const {
    ui::IWindowsManager* windows = GetWindowsManager();
    return windows && windows->IsOpened<Window>() && windows->Close<Window>(withOpenPrevious);
}

bool SubControllerUi::CloseLoadingScreen() const {
    // Unlike the common popups, this leaves the caller no choice about `withOpenPrevious`.
    return Close<ui::LoadingScreen>(true);
}

// `OpenCommon` and `Close` are private templates defined here, so a new kind of common popup needs
// its own pair of named methods.
bool SubControllerUi::OpenCommonTutorial(const CommonTutorialPopupSettings& settings) {
    return OpenCommon<CommonTutorialPopupVc>(settings);
}
bool SubControllerUi::OpenCommonPromo(const CommonPromoPopupSettings& settings) {
    return OpenCommon<CommonPromoPopupVc>(settings);
}
bool SubControllerUi::OpenCommonPromoWithGradient(const CommonPromoPopupWithGradientSettings& settings) {
    return OpenCommon<CommonPromoPopupWithGradientVc>(settings);
}
bool SubControllerUi::OpenCommonReward(const CommonRewardPopupSettings& settings) {
    return OpenCommon<CommonRewardPopupVc>(settings);
}
bool SubControllerUi::OpenCommonFinish(const CommonFinishPopupSettings& settings) {
    return OpenCommon<CommonFinishPopupVc>(settings);
}

bool SubControllerUi::CloseCommonTutorial(bool withOpenPrevious) const {
    return Close<CommonTutorialPopupVc>(withOpenPrevious);
}
bool SubControllerUi::CloseCommonPromo(bool withOpenPrevious) const {
    return Close<CommonPromoPopupVc>(withOpenPrevious);
}
// Asks for the gradient popup's own type, so it goes with `OpenCommonPromoWithGradient` and not
// with `OpenCommonPromo`.
bool SubControllerUi::CloseCommonPromoWithGradient(bool withOpenPrevious) const {
    return Close<CommonPromoPopupWithGradientVc>(withOpenPrevious);
}
bool SubControllerUi::CloseCommonReward(bool withOpenPrevious) const {
    return Close<CommonRewardPopupVc>(withOpenPrevious);
}
bool SubControllerUi::CloseCommonFinish(bool withOpenPrevious) const {
    return Close<CommonFinishPopupVc>(withOpenPrevious);
}

}  // namespace quillora::events
