/*
 * Answers what the events framework asks of a type's windows: titles, win-screen colours, finish
 * popups, invitations and the event screen. Events come from the processor, and their texts and
 * colours are found under the keys in `_keys` together with the event's id. An event's Resources
 * package has to be put to use before its theme or prefabs are read, so most paths begin with
 * `Packages().Use`. An automatic popup passes through `TryShowFirst`, and the one that invites is
 * then watched by `CloseFrom` until `UntilClosed` ends the watch.
 */
#include "modules/events_stages/ui/StagesUi.h"

#include <fmt/ranges.h>

#include "core/extensions/Dates.h"
#include "modules/events_core/ui/components/EventBinding.h"
#include "modules/events_core/ui/popups/CommonEventCorePopupVcBase.h"
#include "modules/events_stages/services/SubControllerProcessor.h"
#include "ui/framework/transitions/EmptyTransition.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::stages {

using events::EventPackageType;

events::SubControllerUi& StagesUi::CoreUi() const {
    return *_services.Ui;
}

// ---- What the framework asks

std::string StagesUi::GetEventTitle(std::uint32_t eventId) {
    if (StagesEvent* ev = _processor.GetEvent(eventId)) ev->Packages().Use(EventPackageType::Resources);
    return events::EventText(_keys.Title, _type.Id, eventId);
}

// No event, an unusable package or a colour the type insists on gives no data at all, so the
// caller never gets a half-filled gradient from such a type. The event is tested first because
// `ReadColors` takes it by reference.
std::optional<events::EventWinScreenData> StagesUi::GetWinScreenData(std::uint32_t eventId) {
    StagesEvent* ev = _processor.GetEvent(eventId);
    events::EventWinScreenData data;
    if (!ev || !ReadColors(*ev, {{data.GradientTop, "_win_screen_gradient_top"},
                                 {data.GradientCenter, "_win_screen_gradient_center"},
                                 {data.GradientBottom, "_win_screen_gradient_bottom"},
                                 {data.OverlayTop, "_win_screen_overlay_top"},
                                 {data.OverlayBottom, "_win_screen_overlay_bottom"},
                                 {data.ButtonFill, "_win_screen_button"},
                                 {data.Shadow, "_win_screen_shadow"}}))
        return std::nullopt;
    return data;
}

// Gathers every missing key before it judges, so one report names them all. With `Colors` as
// "um_event_preparation" and no button or shadow colour, the error reads
// "um_event_preparation_win_screen_button,um_event_preparation_win_screen_shadow,". A type without
// `NeedsAllColors` passes with gaps and reports nothing, but a package that can't be used fails
// for either kind.
bool StagesUi::ReadColors(StagesEvent& ev, std::initializer_list<events::WantedColor> colors) const {
    if (!ev.Packages().Use(EventPackageType::Resources)) return RejectTheme(ev, "themes_provider_null");
    const auto theme = ThemeOf(ev.EventId());
    std::string missing;
    for (const events::WantedColor& color : colors)
        if (const std::string key = _keys.Colors + std::string(color.Key); !theme.GetColor(key, color.Field))
            missing += key + ",";
    return missing.empty() || !_type.NeedsAllColors || RejectTheme(ev, missing);
}

// The answer is always false, so that a caller can report and refuse in one expression.
bool StagesUi::RejectTheme(const StagesEvent& ev, const std::string& error) const {
    _type.Module.ReportFailure("package_Resources", events::ExceptionReason::invalid_value,
                               "CommonEventThemesProviderSimpleScriptableStrings",
                               fmt::format("event_id:{}. error: {}", ev.EventId(), error));
    return false;
}

events::CommonEventFastThemesAccessRoot StagesUi::ThemeOf(std::uint32_t eventId) const {
    return {_services.Themes, _type.Id, eventId, {.Part = static_cast<std::uint32_t>(EventPackageType::Resources)}};
}

// Events whose time has run out are ended first, so that their finish popups can be offered in
// this same call. All events are tried for a win before any is tried for a loss: a win of the
// second event comes before a loss of the first.
bool StagesUi::TryShowPopup(Action onPopupClosed) {
    if (IsOwnWindowOnTop()) return false;
    for (StagesEvent* ev : _processor.Events())
        if (ev->IsAutoFinishedByTime()) ev->End();
    return TryShowFirst(&StagesUi::TryShowFinishWinPopup, onPopupClosed) ||
           TryShowFirst(&StagesUi::TryShowFinishLosePopup, onPopupClosed);
}

bool StagesUi::TryShowInvitation(Action onPopupClosed) {
    return !IsOwnWindowOnTop() && TryShowFirst(&StagesUi::TryShowPromoPopup, onPopupClosed);
}

// Stops at the first event whose popup opens, so at most one opens in a call. The callback is
// copied for each try, which leaves it whole for the next event when a try fails.
bool StagesUi::TryShowFirst(bool (StagesUi::*tryShow)(StagesEvent&, Action), const Action& onPopupClosed) {
    return std::ranges::any_of(_processor.Events(), [&](StagesEvent* ev) {
        return !IsGone(ev->State()) && (this->*tryShow)(*ev, onPopupClosed);
    });
}

// Without a windows manager or an open window the answer is false. The cast also catches a common
// popup that another type of event has opened.
bool StagesUi::IsOwnWindowOnTop() const {
    const ui::IWindowsManager* windows = CoreUi().GetWindowsManager();
    const ui::IWindowController* top = windows ? windows->GetTop() : nullptr;
    return top && (dynamic_cast<const events::CommonEventCorePopupVcBase*>(top) || IsOwnScreen(*top));
}

// ---- The screen

void StagesUi::OpenEventScreenFromBanner(StagesEvent& ev, const std::string& placement) {
    // The screen is opened by the event's id, which is looked up anew after the wait, while the
    // download works on the event itself. `ResourcesLoaded` is handed over as the signal that can
    // end the wait.
    _wait.Open(
        {.Popups = PopupsOf(ev),
         .Placement = placement,
         .IsLoaded = ev.IsCanShowFullUi(),
         .DownloadResources = [&ev] { ev.Packages().HurryResources(); },
         .OpenEventScreen = [this, id = ev.EventId(), placement] { return OpenEventScreen(id, placement, false); }},
        ev.Packages().ResourcesLoaded);
}

void StagesUi::ReturnToStartScreen() const {
    ui::IWindowsManager* windows = CoreUi().GetWindowsManager();
    const auto isAbove = [this](const ui::IWindowController* window) { return window && !IsOwnScreen(*window); };
    // Goes back one window at a time, without animation, until the type's own screen is on top, no
    // window is left or `Back` refuses. The last condition keeps the loop from running forever on
    // a window that can't be left.
    while (windows && isAbove(windows->GetTop()) && windows->Back(1, std::make_shared<ui::EmptyTransition>())) {
    }
    CoreUi().OpenStartScreen();
}

// ---- Popups

events::CommonEventPopups StagesUi::PopupsOf(const StagesEvent& ev) const {
    // The click sound holds a reference to the event, so the event has to outlive every popup made
    // from these settings.
    return {.Ui = &CoreUi(),
            .EventType = _type.Id,
            .Meta = ev.AnalyticsMeta(),
            .Segment = ev.Saved().ContentSegment,
            .HasPopupsNames = true,
            .SoundClick = [&ev] { ev.PlayClickSound(); },
            .Sorting = GetPopupsOverrideSettings()};
}

bool StagesUi::OpenTutorialPopup(StagesEvent& ev,
                                 const std::vector<engine::TemplateOf<events::CommonTutorialSliderPage>>& pages,
                                 Action onClosed, int startIndex) {
    // Nothing is opened or kept on this path, and `onClosed` is dropped uncalled.
    if (pages.empty() || !ev.Packages().Use(EventPackageType::Resources)) return false;
    auto settings = PopupsOf(ev).Tutorial(_keys.TutorialTitle, _keys.TutorialNext, _keys.Ok);
    settings.PagesPrefabs = pages;
    settings.StartIndex = startIndex;
    settings.OnOpen = [&ev] { ev.Onboarding().OpenTutorial(); };
    settings.OnPageChanged = [&ev](int page) { ev.Onboarding().ChangeTutorialSlide(page); };
    settings.OnClosed = std::move(onClosed);
    return CoreUi().OpenCommonTutorial(settings);
}

// Call it right after the popup has opened: it takes whatever window is on top as the one to
// close. `_whilePopup` has room for the watch of one popup only.
void StagesUi::CloseFrom(StagesEvent& ev, RunState state) {
    const engine::Ref popup = CoreUi().GetWindowsManager()->GetTop();
    _whilePopup = {ev.StateChanged.subscribe(this, [this, popup, state](RunState now) {
        ui::IWindowsManager* windows = CoreUi().GetWindowsManager();
        // The comparison relies on the order of the `RunState` values, in which a later state is
        // greater. The promo popup passes `Finished`, so a change to any earlier state leaves it
        // open.
        if (now < state || !windows || !popup) return;
        // `Back` takes away the top window. If another one has come to lie over the popup, that
        // would be the wrong one, so the popup is then closed by its type.
        if (windows->GetTop() == popup.get())
            windows->Back(1, std::make_shared<ui::EmptyTransition>());
        else
            windows->Close(engine::typeOf(*popup), true);
    })};
}

StagesUi::Action StagesUi::UntilClosed(Action onClosed) {
    return [this, onClosed = std::move(onClosed)] {
        // The watch ends before the callback runs. A callback may open the next popup, whose own
        // `CloseFrom` fills `_whilePopup` again, and ending it afterwards would cut off that new
        // watch.
        _whilePopup.end();
        if (onClosed) onClosed();
    };
}

// Invites once to an active event that the player has neither skipped nor seen, neither as this
// popup nor as its screen.
bool StagesUi::TryShowPromoPopup(StagesEvent& ev, Action onPopupClosed) {
    const SavedEvent& saved = ev.Saved();
    if (ev.State() != RunState::Active || ev.IsSkipped() || !ev.IsCanShowFullUi()) return false;
    if (saved.IsPromoPopupShown || saved.IsEventScreenShown) return false;
    const auto data = ev.Packages().Resources();
    if (!data || !ev.Packages().Use(EventPackageType::Resources)) return false;
    if (!OpenPromoPopup(ev, *data, UntilClosed(std::move(onPopupClosed)))) return false;
    // Only after the popup has opened, as `CloseFrom` looks at the top window. The flag is saved
    // after that as well, so an invitation that failed to open can be tried again.
    CloseFrom(ev, RunState::Finished);
    ev.Saved().IsPromoPopupShown = true;
    ev.Save();
    return true;
}

// All three colours or none: if only the shadow is missing, the two gradient colours that were
// found are made transparent as well. The popup still opens, and the report is made whether or not
// the type has `NeedsAllColors`.
void StagesUi::TakePromoColors(StagesEvent& ev, events::CommonPromoPopupWithGradientSettings& settings) const {
    const std::string top = _keys.Colors + "_promopopup_gradient_top",
                      bottom = _keys.Colors + "_promopopup_gradient_bottom",
                      shadow = _keys.Colors + "_promopopup_button_shadow";
    const auto missing =
        events::ReadColors(ThemeOf(ev.EventId()), {{settings.GradientColorTop, top, "gradient_top"},
                                                   {settings.GradientColorBottom, bottom, "gradient_bottom"},
                                                   {settings.ButtonShadowColor, shadow, "button_shadow"}});
    if (missing.empty()) return;
    settings.GradientColorTop = settings.GradientColorBottom = settings.ButtonShadowColor = engine::Color(0, 0, 0, 0);
    RejectTheme(ev, fmt::format("promo popup. has no values for: {}", fmt::join(missing, ",")));
}

bool StagesUi::OpenPromoPopup(StagesEvent& ev, const StagedResourcesData& data, Action onClosed) {
    // Shared by both kinds of popup, whose settings and content have different types. It answers
    // whether the content was loaded, and the `&&` behind it keeps a popup without content from
    // opening.
    const auto fill = [&](auto& settings, auto content) {
        settings.PopupContentPrefab = content;
        settings.OpenPlacement = "g_startscreen";
        settings.OnClosed = onClosed;
        // The capture copies the handler that the settings came with before the assignment
        // replaces it. Reading `settings.OnPlayPressed` inside the lambda instead would find the
        // lambda itself.
        settings.OnPlayPressed = [this, &ev, click = settings.OnPlayPressed] {
            click();
            ev.Onboarding().Enter("1.3");
            OpenEventScreen(ev.EventId(), "g_promo_popup", false);
        };
        return static_cast<bool>(content);
    };
    const events::CommonEventPopups popups = PopupsOf(ev);
    using enum PromoPopupType;
    if (data.PromoPopupType == None) return false;
    if (data.PromoPopupType == WithGradient) {
        auto settings = popups.PromoWithGradient(_keys.Title, _keys.PromoText, _keys.PlayNow);
        const auto content = ev.Packages().LoadOrReject<events::CommonPromoPopupWithGradientContent>(
            EventPackageType::Resources, data.PromoWithGradientContentPath);
        TakePromoColors(ev, settings);
        return fill(settings, content) && CoreUi().OpenCommonPromoWithGradient(settings);
    }
    // Every type other than `None` and `WithGradient` ends here, with a timer that runs to the
    // saved finish time. Only `DefaultWithCloseButton` gets the close button.
    auto settings = popups.Promo(_keys.Title, _keys.PromoText, _keys.PlayNow,
                                 extensions::FromUnixTimestamp(ev.Saved().FinishTime), _keys.TimerKeys());
    settings.NeedCloseButton = data.PromoPopupType == DefaultWithCloseButton;
    const auto content =
        ev.Packages().LoadOrReject<events::CommonPromoPopupContent>(EventPackageType::Resources, data.PromoContentPath);
    return fill(settings, content) && CoreUi().OpenCommonPromo(settings);
}

}  // namespace quillora::stages
