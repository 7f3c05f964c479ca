/*
 * Opens the event's screen and popups through the framework's ui, and answers the framework's
 * questions about titles and colours. A popup needs an event that can show its full UI and content
 * from its Resources package; PopupsOf gives the settings their common part, and _ui opens the
 * result. The screen goes a longer way: the event's opener gets two callbacks, and one of them
 * leads back to OpenEventScreenInternal. Initialize must come before whatever reaches a window,
 * since _ui is null until then.
 */
#include "modules/events_postcard/ui/SubControllerUi.h"

#include "modules/events_core/packages/SubControllerPackages.h"
#include "modules/events_core/toolkit/CommonEventPopups.h"
#include "modules/events_core/toolkit/EventColors.h"
#include "modules/events_postcard/PostcardAnalytics.h"
#include "modules/events_postcard/PostcardController.h"
#include "modules/events_postcard/event/PostcardEvent.h"
#include "modules/events_postcard/ui/PostcardEventScreenOpener.h"
#include "modules/events_postcard/ui/popups/PostcardRewardPages.h"
#include "modules/events_postcard/ui/screen/PostcardEventScreenVc.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::postcard {

namespace {

/// From the event's Resources package; none when it isn't there.
template <class T>
auto Load(const PostcardEvent& ev, const std::string& path) {
    const auto& package = ev.Package(events::EventPackageType::Resources);
    return ev.Controller().Packages().GetBundleResource<T>(package.PackageType, package.PackageId, ev.EventId(), path);
}

// For "win screen" and the names shadow and button_fill this gives "win screen. has no values for:
// shadow,button_fill".
std::string Lacks(std::string_view record, const std::vector<std::string>& missing) {
    return fmt::format("{}. has no values for: {}", record, fmt::join(missing, ","));
}

}  // namespace

// ---- What the framework asks

PostcardEvent* SubControllerUi::ReadyEvent(std::uint32_t eventId) const {
    PostcardEvent* ev = _controller.Processor().GetEvent(eventId);
    // A terminated event may still be found in the processor, so being found is not enough.
    return ev && ev->IsCanShowFullUi() && !ev->IsTerminated() ? ev : nullptr;
}

std::string SubControllerUi::GetEventTitle(std::uint32_t eventId) {
    return ReadyEvent(eventId) ? _controller.Localization().GetTitle(eventId) : "";
}

std::optional<events::EventWinScreenData> SubControllerUi::GetWinScreenData(std::uint32_t eventId) {
    const PostcardEvent* ev = ReadyEvent(eventId);
    if (!ev) return std::nullopt;
    events::EventWinScreenData data;
    // The access root handed on may use both fallbacks. The colours below are read through a
    // separate view with the default options.
    data.ThemesAccess = std::make_shared<events::CommonEventFastThemesAccessRoot>(
        _controller.Themes().Of(eventId, {.UseGlobalFallback = true, .UseLocalFallback = true}));
    const auto missing =
        events::ReadColors(_controller.Themes().Of(eventId),
                           {{data.GradientTop, "um_ev_postcard_winscreen_gradient_top", "gradient_top"},
                            {data.GradientCenter, "um_ev_postcard_winscreen_gradient_center", "gradient_center"},
                            {data.GradientBottom, "um_ev_postcard_winscreen_gradient_bottom", "gradient_bottom"},
                            {data.OverlayTop, "um_ev_postcard_winscreen_overlay_top", "overlay_top"},
                            {data.OverlayBottom, "um_ev_postcard_winscreen_overlay_bottom", "overlay_bottom"},
                            {data.Shadow, "um_ev_postcard_winscreen_shadow", "shadow"},
                            {data.ButtonFill, "um_ev_postcard_winscreen_button", "button_fill"}});
    // All or nothing: one colour without a value drops the whole set, and the report names what
    // was lacking.
    if (missing.empty()) return data;
    PostcardAnalytics::WinScreenDataError(*ev, Lacks("win screen", missing));
    return std::nullopt;
}

std::optional<events::EventActionSheetData> SubControllerUi::GetActionSheetData(std::uint32_t eventId) {
    const PostcardEvent* ev = ReadyEvent(eventId);
    // An event that doesn't ask for its own sheet is an ordinary case and gives none without a
    // report, unlike one that asks and lacks colours.
    if (!ev || !ev->Bundle()->UseCustomActionSheet) return std::nullopt;
    events::EventActionSheetData data;
    const auto missing =
        events::ReadColors(_controller.Themes().Of(eventId),
                           {{data.TextDefault, "um_ev_postcard_action_sheet_text", "text_default"},
                            {data.TextDisabled, "um_ev_postcard_action_sheet_text_disabled", "text_disabled"},
                            {data.SheetBackground, "um_ev_postcard_action_sheet_background", "sheet_bg"},
                            {data.BackgroundPressed, "um_ev_postcard_action_sheet_pressed", "bg_pressed"},
                            {data.Separator, "um_ev_postcard_action_sheet_separator", "separator"}});
    if (missing.empty()) return data;
    PostcardAnalytics::ActionSheetDataError(*ev, Lacks("action sheet", missing));
    return std::nullopt;
}

bool SubControllerUi::TryShowPopup(Action onPopupClosed) {
    // The first event that shows its popup ends the search, so one call shows one popup at most.
    // The callback is passed on without a move, because the next event may need it after a
    // refusal.
    for (const auto& ev : _controller.Processor().Events())
        if (ev->TryShowFinishPopupFromStartScreen(onPopupClosed)) return true;
    return false;
}

bool SubControllerUi::OpenEventScreen(std::uint32_t eventId, Placement placement, bool) {
    PostcardEvent* ev = _controller.Processor().GetEvent(eventId);
    return ev && TryOpenEventScreen(*ev, placement);
}

// ---- The screen

bool SubControllerUi::TryOpenEventScreen(PostcardEvent& ev, Placement placement, bool fromWinScreen) {
    // A call from the win screen asks the opener first and leaves before anything is changed, so a
    // refusal there doesn't touch the current event or the flag.
    if (fromWinScreen && !ev.ScreenOpener().IsCanTryOpenEventScreen()) return false;
    // A timed-out event can still be opened while an award or a reward is unwatched. Once both
    // have been seen, there is nothing left to open it for.
    if (ev.MetaData().IsTimedOut() && !ev.Progress().IsUnwatchedAward() && !ev.Progress().IsUnwatchedReward())
        return false;
    _ui->SetCurrent(Constants::EventTypeId, ev.EventId());
    // Set before TryOpen, because the open callback receives only a placement;
    // OpenEventScreenInternal reads the origin from this member when it fills the screen's
    // settings.
    IsOpenFromWinScreen = fromWinScreen;
    // The opener, which keeps these, is a part of the event.
    const auto open = [this, &ev](Placement from) { return OpenEventScreenInternal(ev, from); };
    // The opener's other callback: it makes the packages controller run its last attempt by force.
    const auto hurry = [&ev] { ev.PackagesController().ForceRunLastAttempt(); };
    return ev.ScreenOpener().TryOpen(PopupsOf(ev).OpenerActions(open, hurry), placement);
}

bool SubControllerUi::OpenEventScreenInternal(PostcardEvent& ev, Placement placement) {
    const auto asset = Load<PostcardEventScreenSettingsScriptable>(ev, ev.Bundle()->EventScreenSettingsPath);
    ui::IWindowsManager* windows = GetWindowsManager();
    // Either can be lacking on its own: the asset when the package doesn't have it, the windows
    // manager between two scenes.
    if (!asset || !windows) return false;
    const PostcardEventScreenSettings settings{&ev, asset->EventScreenSettings(), placement, _withFade,
                                               IsOpenFromWinScreen};
    return windows->Open<PostcardEventScreenVc>(settings, false) != nullptr;
}

// ---- Popups

events::CommonEventPopups SubControllerUi::PopupsOf(const PostcardEvent& ev) const {
    // Translate and SoundClick hold the controller's services and a copy of the event id, not the
    // event, so these two callbacks don't depend on how long the event lives.
    return {.Ui = _ui,
            .EventType = Constants::EventTypeId,
            .Meta = ev.AnalyticsEventMeta(),
            .Segment = ev.Segment(),
            .Translate = [&texts = _controller.Localization(),
                          id = ev.EventId()](const std::string& key) { return texts.GetTranslationWithSwap(key, id); },
            .SoundClick = [&sounds = _controller.Sounds()] { sounds.SoundClick(); }};
}

bool SubControllerUi::OpenTutorialPopup(PostcardEvent& ev, PopupOpening opening) {
    if (!ev.IsCanShowFullUi()) return false;
    const auto pages = Load<events::CommonTutorialSliderPagesScriptable>(ev, ev.Bundle()->TutorialsPath);
    // Settings without pages count as no tutorial, so an empty popup isn't opened.
    if (!pages || pages->TutorialPages.empty()) return false;
    auto settings = PopupsOf(ev).Tutorial("um_postcard_tutorial_title", "um_postcard_tutorial_button_next",
                                          "um_postcard_tutorial_button_ok");
    settings.Take(std::move(opening));
    settings.PagesPrefabs = pages->TutorialPages;
    settings.OnOpen = [&ev] { ev.Onboarding().OpenTutorial(); };
    settings.OnPageChanged = [this, id = ev.EventId()](int page) {
        // Looked up by id at each page change, so a change that comes after the event has gone or
        // been terminated is ignored. OnOpen, by contrast, holds the event itself and needs it
        // alive when the popup opens.
        if (PostcardEvent* running = ReadyEvent(id)) running->Onboarding().ChangeTutorialSlide(page);
    };
    return _ui->OpenCommonTutorial(settings);
}

bool SubControllerUi::OpenFinishPopupWin(PostcardEvent& ev, PopupOpening opening) {
    // The order of the two operands matters: the bundle is read only once the event is known to be
    // able to show its full UI.
    return ev.IsCanShowFullUi() &&
           OpenFinishPopup(ev,
                           PopupsOf(ev).Finish("um_postcard_finish_win_title", "um_postcard_finish_win_text",
                                               "um_postcard_finish_win_button_ok"),
                           ev.Bundle()->FinishContentWinPath, std::move(opening));
}

bool SubControllerUi::OpenFinishPopupLose(PostcardEvent& ev, PopupOpening opening) {
    // Guarded in the same way as the win popup, but with a fourth key, for a timer, and with
    // content of its own.
    return ev.IsCanShowFullUi() &&
           OpenFinishPopup(ev,
                           PopupsOf(ev).Finish("um_postcard_finish_lose_title", "um_postcard_finish_lose_text",
                                               "um_postcard_finish_lose_button_ok", "um_postcard_finish_lose_timer"),
                           ev.Bundle()->FinishContentLosePath, std::move(opening));
}

bool SubControllerUi::OpenFinishPopup(PostcardEvent& ev, events::CommonFinishPopupSettings settings,
                                      const std::string& contentPath, PopupOpening opening) {
    settings.Take(std::move(opening));
    settings.PopupContentPrefab = Load<events::CommonFinishPopupContent>(ev, contentPath);
    // Without its content the popup isn't opened at all. The callbacks taken above then go away
    // with the settings, uncalled.
    return settings.PopupContentPrefab && _ui->OpenCommonFinish(settings);
}

bool SubControllerUi::OpenRewardPopup(PostcardEvent& ev, Id awardId,
                                      std::span<const PostcardEventBalanceReward> rewards, PopupOpening opening) {
    if (!ev.IsCanShowFullUi()) return false;
    const auto pages = Load<PostcardEventRewardsSliderPagesScriptable>(ev, ev.Bundle()->RewardsPath);
    if (!pages) return false;
    auto settings = PopupsOf(ev).Reward("um_postcard_reward_title", "um_postcard_reward_button_next",
                                        "um_postcard_reward_button_ok");
    settings.Take(std::move(opening));
    std::vector<events::CommonRewardPages::Reward> shown;
    // Turns each balance reward into its type and an amount already written out for this event, in
    // the order given.
    for (const PostcardEventBalanceReward& reward : rewards)
        shown.push_back(
            {reward.Type(), _controller.Localization().GetAmountLocalized(ev.EventId(), reward.Amount, true)});
    // Fill has to succeed before the popup is tried, as it puts the pages into the settings. The
    // win sound comes after both, so a popup that fails to open stays silent.
    if (!pages->Fill(settings, awardId, shown) || !_ui->OpenCommonReward(settings)) return false;
    _controller.Sounds().PlaySound(ev.EventId(), PostcardCommonSoundPlacement::event_postcard_win);
    return true;
}

// ---- Passed on to the framework

void SubControllerUi::CloseFinishPopup() {
    _ui->CloseCommonFinish();
}

void SubControllerUi::CloseWelcomePopup() {
    _ui->CloseCommonTutorial();
}

void SubControllerUi::CloseEventScreen() {
    // With no windows manager there is no screen to close, so the call does nothing.
    if (ui::IWindowsManager* windows = GetWindowsManager()) windows->Close<PostcardEventScreenVc>(true);
}

void SubControllerUi::OpenStartScreen() {
    _ui->OpenStartScreen();
}

void SubControllerUi::ReturnToWinScreen() {
    _ui->ReturnToWinScreen();
}

void SubControllerUi::RequestShowPopup() {
    _ui->RequestShowPopup();
}

void SubControllerUi::AddSceneSettings(std::uint32_t eventId, engine::Ref<ui::UiSceneSettingsBase> sceneSettings) {
    // Kept under the event type and id together, so the removal below must be given the same id.
    _ui->AddSceneSettingsEvent(Constants::EventTypeId, eventId, std::move(sceneSettings));
}

void SubControllerUi::RemoveSceneSettings(std::uint32_t eventId) {
    _ui->RemoveSceneSettingsEvent(Constants::EventTypeId, eventId);
}

ui::IWindowsManager* SubControllerUi::GetWindowsManager() const {
    return _ui->GetWindowsManager();
}

}  // namespace quillora::postcard
