/*
 * Opens the screen and the finish popups of preparation events and gives the shared stages code
 * their colours, popup order and widget data. For the screen, the resources package is checked
 * first, then LoadWindows, LoadScreen and LoadSprites gather what it needs, and a window is opened
 * only when all of them have succeeded. The two TryShow methods decide whether an event ends at
 * once or when its popup closes. The flags they write to the saved data keep a popup that has
 * opened from being opened by them again.
 */
#include "modules/events_preparation/ui/SubControllerUi.h"

#include "modules/events_preparation/Constants.h"
#include "modules/events_preparation/EventPreparationController.h"
#include "modules/events_preparation/PreparationTables.h"
#include "modules/events_preparation/event/PreparationEvent.h"
#include "modules/events_preparation/ui/screen/EventPreparationScreenController.h"
#include "modules/events_preparation/ui/screen/EventPreparationScreenHelper.h"
#include "modules/events_preparation/ui/widgets/EventPreparationWidgetContent.h"
#include "ui/framework/templates/UiSceneSettingsBase.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::preparation {

using events::EventPackageType;

// The base class is built before `_type`, so its arguments are taken from the parameter. The
// controller is kept by reference and must outlive this object.
SubControllerUi::SubControllerUi(EventPreparationController& controller)
    : StagesUi(Constants::Type, controller.Processor(), controller.CoreInitializationData(), Constants::Keys()),
      _type(controller) {}

// Null both when the package has no resources and when they are of another type, since the cast
// gives null in either case. Callers test the result before using it.
engine::Ref<EventPreparationData> SubControllerUi::Resources(PreparationEvent& ev) const {
    return dynamic_cast<EventPreparationData*>(ev.Packages().Resources().get());
}

// All or nothing: when ReadColors fails, the colours it may already have filled in are dropped
// with the local object. The null test comes first because the two conditions after it use the
// event.
std::optional<events::EventActionSheetData> SubControllerUi::GetActionSheetData(std::uint32_t eventId) {
    PreparationEvent* ev = _type.GetEvent(eventId);
    events::EventActionSheetData colors;
    if (!ev || !ev->NeedCustomActionSheet() ||
        !ReadColors(*ev, {{colors.TextDefault, "_action_sheet_text"},
                          {colors.TextDisabled, "_action_sheet_text_disabled"},
                          {colors.SheetBackground, "_action_sheet_background"},
                          {colors.BackgroundPressed, "_action_sheet_pressed"},
                          {colors.Separator, "_action_sheet_separator"}}))
        return std::nullopt;
    return colors;
}

// Whether there is an index decides, not its value: an index of 0 gives (true, 0), and only a
// missing one gives nothing.
std::optional<std::pair<bool, int>> SubControllerUi::GetPopupsOverrideSettings() const {
    const std::optional<int> index = _type.Settings().PopupsSortingIndex;
    return index ? std::optional(std::pair(true, *index)) : std::nullopt;
}

// The cast is unchecked, here and in the TryShow methods: the base class must pass in only events
// of this module.
std::shared_ptr<widgets::NimboAbstractWidgetContentData> SubControllerUi::CreateWidgetContentData(
    stages::StagesEvent& ev, widgets::NimboWidgetId id) const {
    return std::make_shared<EventPreparationWidgetContentData>(id, static_cast<PreparationEvent&>(ev));
}

// ---- The screen

bool SubControllerUi::OpenEventScreen(std::uint32_t eventId, const std::string& placement, bool isBackToWinScreen) {
    PreparationEvent* ev = _type.GetEvent(eventId);
    ui::IWindowsManager* windows = CoreUi().GetWindowsManager();
    // The resources are looked up only for an event that exists and has valid levels, and only
    // when there is a windows manager. A null here therefore stands for any of these failures, and
    // one test covers them all.
    const auto data = ev && ev->IsLevelsValid() && windows ? Resources(*ev) : nullptr;
    if (!data || !ev->Packages().Use(EventPackageType::Resources)) return false;
    const auto catalog = LoadWindows(*ev, *data);
    // The screen's contents are not loaded at all when the catalogue has failed.
    auto screen = catalog ? LoadScreen(*ev, *data) : std::nullopt;
    if (!screen) return false;

    screen->Placement = placement;
    screen->ReturnToWinScreen = isBackToWinScreen;
    // Undoes the registration on the next line. The id is captured by value, so the callback does
    // not depend on the event object, but it does need this controller to be alive.
    screen->OnUnload = [this, eventId] { CoreUi().RemoveSceneSettingsEvent(_type.Type().Id, eventId); };
    CoreUi().AddSceneSettingsEvent(_type.Type().Id, eventId, catalog);
    CoreUi().SetCurrent(_type.Type().Id, eventId);
    if (windows->Open<EventPreparationScreenController>(*screen, false)) return true;
    // The window did not open, so nothing else will call this. Without it the event's scene
    // settings would stay registered.
    screen->OnUnload();
    return false;
}

engine::Ref<ui::UiSceneSettingsBase> SubControllerUi::LoadWindows(PreparationEvent& ev,
                                                                  const EventPreparationData& data) const {
    constexpr auto Package = EventPackageType::Resources;
    const auto catalog = ev.Packages().LoadOrReject<ui::UiSceneSettingsBase>(Package, data.UiSceneSettingsPath);
    const auto& view = engine::typeOf<EventPreparationScreenView>();
    // Two outcomes leave here: a catalogue that failed to load, returned as null, and one that has
    // the portrait view of the screen. Only a catalogue without that view goes on to be rejected.
    if (!catalog || catalog->GetView(view, false, ui::NimboScreenOrientation::Portrait)) return catalog;
    ev.Packages().Reject(Package, events::ExceptionReason::invalid_value, "EventPreparationScreenView",
                         fmt::format("event_id:{} error:event_preparation_screen_view_null", ev.EventId()));
    return nullptr;
}

std::optional<EventPreparationScreenSettings> SubControllerUi::LoadScreen(PreparationEvent& ev,
                                                                          const EventPreparationData& data) const {
    constexpr auto Package = EventPackageType::Resources;
    stages::EventPackages& packages = ev.Packages();
    EventPreparationScreenSettings screen{.Event = &ev, .IsNewAnimation = data.IsNewAnimations};
    // The tutorial, the win content and the field settings are all requested before any is tested,
    // so one attempt covers all three even if the first is missing.
    const auto tutorial =
        packages.LoadOrReject<events::CommonTutorialSliderPagesScriptable>(Package, data.TutorialsPath);
    screen.FinishWinContent =
        packages.LoadOrReject<events::CommonFinishPopupContent>(Package, data.FinishContentWinPath);
    screen.FieldSettings = packages.LoadOrReject<EventPreparationFieldSettings>(Package, data.FieldSettingsPath);
    if (!tutorial || !screen.FinishWinContent || !screen.FieldSettings) return std::nullopt;
    screen.TutorialPages = tutorial->TutorialPages;
    // Other devices never ask for the tablet settings, so a package without them fails only on a
    // tablet.
    if (core::ScreenUtils::IsTablet()) {
        screen.FieldTabletSettings =
            packages.LoadOrReject<EventPreparationFieldTabletSettings>(Package, "EventPreparationFieldTabletSettings");
        if (!screen.FieldTabletSettings) return std::nullopt;
    }
    // An id counts as being on the field if either an item or a lighting has it. The balance is
    // taken with this test, which is why the field settings must be loaded by now.
    const auto isOnField = [&field = *screen.FieldSettings](const std::string& id) {
        return std::ranges::count(field.ItemsSettings()->Items(), id, &EventPreparationItemSettings::Id) > 0 ||
               std::ranges::count(field.Lighting(), id, &EventPreparationLightingSettings::Id) > 0;
    };
    if (!ev.TakeBalanceFor(isOnField) || !LoadSprites(ev, screen)) return std::nullopt;
    // Without an override, the order and the layer keep the defaults of the settings structure.
    if (const auto [isOverridden, order] = CoreUi().GetOverrideSettings(); isOverridden) screen.SortingOrder = order;
    if (const auto [isOverridden, layer] = CoreUi().GetParticlesOverrideSettings(); isOverridden)
        screen.ParticlesSortingLayer = layer;
    return screen;
}

// Adds to the screen the sprite settings that the event's current items need. On failure some may
// already have been added, which does no harm as LoadScreen then gives up the whole screen.
bool SubControllerUi::LoadSprites(PreparationEvent& ev, EventPreparationScreenSettings& screen) const {
    constexpr auto Package = EventPackageType::Resources;
    const EventPreparationItemsSettings& items = *screen.FieldSettings->ItemsSettings();
    // Items that carry their own sprites need no groups, and the screen's list stays empty.
    if (items.HasSprites()) return true;
    constexpr char Name[] = "EventPreparationItemsSpritesGroupsSettings";
    // Returns false in every case, so that a failed check can report and leave in one statement.
    const auto reject = [&](events::ExceptionReason reason, const std::string& errors) {
        ev.Packages().Reject(Package, reason, Name, fmt::format("event_id:{} error:{}", ev.EventId(), errors));
        return false;
    };
    using enum events::ExceptionReason;
    const auto groups = ev.Packages().LoadOrReject<EventPreparationSpritesGroupsSettings>(Package, Name);
    if (!groups) return reject(no_data, "sprites_groups_settings_is_null");
    std::vector<std::string> ids;
    for (const EventPreparationItemSettings& item : items.Items()) ids.push_back(item.Id());
    // The groups are checked against all items, but only the groups of the current ones are loaded
    // below. A mistake in a later group is thus found before the event gets there.
    if (const std::string errors = groups->FindErrors(ids); !errors.empty()) return reject(invalid_value, errors);
    const auto names = groups->GetGroupsNames(EventPreparationScreenHelper::GetCurrentItemsWithSpritesIds(ev, items));
    if (!names) return reject(no_data, "groups_names_for_ids_is_null");
    for (const std::string& name : *names) {
        const auto sprites = ev.Packages().LoadOrReject<EventPreparationSpritesSettings>(Package, name);
        if (!sprites) return false;
        screen.ItemsSpritesSettings.push_back(sprites);
    }
    return true;
}

bool SubControllerUi::IsOwnScreen(const ui::IWindowController& window) const {
    return dynamic_cast<const EventPreparationScreenController*>(&window);
}

// ---- The end

bool SubControllerUi::TryShowFinishWinPopup(stages::StagesEvent& stagesEvent, Action onPopupClosed) {
    // The event ends in one of three ways here: when the popup closes, at once when no popup
    // opens, or not at all when its finish mode is other than Default. In that last case the popup
    // may still be shown.
    auto& ev = static_cast<PreparationEvent&>(stagesEvent);
    if (!ev.Saved().IsWon) return false;
    const bool endsWithWin = ev.FinishEventMode() == FinishEventMode::Default;
    // Holds the event by reference, so the event must live until the popup is closed.
    const auto onClosed = [&ev, endsWithWin, onPopupClosed = std::move(onPopupClosed)] {
        if (endsWithWin) ev.End();
        if (onPopupClosed) onPopupClosed();
    };
    if (!ev.Saved().IsFinishPopupShown) {
        const auto data = Resources(ev);
        // Without resources this is an empty template, which the test below treats like content
        // that failed to load.
        const auto content = data ? ev.Packages().LoadOrReject<events::CommonFinishPopupContent>(
                                        EventPackageType::Resources, data->FinishContentWinPath)
                                  : engine::TemplateOf<events::CommonFinishPopupContent>();
        if (content && OpenFinishWinPopup(ev, content, "g_startscreen", onClosed)) {
            // Saved as soon as the popup is open, not when it closes. If the event is still there
            // at the next call, it skips the popup and goes straight to the end of the method.
            ev.Saved().IsFinishPopupShown = true;
            // Hides the banner if the win ends the event; otherwise the flag keeps the value it
            // had.
            ev.Saved().IsBannerHidden |= endsWithWin;
            ev.Save();
            return true;
        }
    }
    if (endsWithWin) ev.End();
    return false;
}

// Leaves the saved flags alone and does not end the event; whoever calls it sees to both, as
// TryShowFinishWinPopup does.
bool SubControllerUi::OpenFinishWinPopup(PreparationEvent& ev,
                                         engine::TemplateOf<events::CommonFinishPopupContent> content,
                                         const std::string& placement, Action onPopupClosed) {
    if (!ev.Packages().Use(EventPackageType::Resources)) return false;
    auto settings = PopupsOf(ev).Finish("um_holiday_finish_title", "um_holiday_finish_text", "um_holiday_ok");
    settings.PopupContentPrefab = std::move(content);
    settings.OpenPlacement = placement;
    settings.OnClosed = std::move(onPopupClosed);
    return CoreUi().OpenCommonFinish(settings);
}

bool SubControllerUi::TryShowFinishLosePopup(stages::StagesEvent& stagesEvent, Action onPopupClosed) {
    auto& ev = static_cast<PreparationEvent&>(stagesEvent);
    if (ev.State() != stages::RunState::Finished) return false;
    const EventPersistantData& saved = ev.Saved();
    // Only a player who has met the event, by its banner, screen or widget, is told that time is
    // up. For anyone else it ends silently.
    const bool isSeen = saved.IsBannerShown || saved.IsEventScreenShown || saved.IsWidgetShown;
    const auto data = isSeen && !saved.IsFinishPopupShown ? Resources(ev) : nullptr;
    if (data && ev.Packages().Use(EventPackageType::Resources)) {
        auto settings = PopupsOf(ev).Finish("um_holiday_title", "um_holiday_completed_time_is_up", "um_holiday_ok",
                                            "um_holiday_completed_title");
        settings.PopupContentPrefab = ev.Packages().LoadOrReject<events::CommonFinishPopupContent>(
            EventPackageType::Resources, data->FinishContentLosePath);
        settings.OpenPlacement = "g_startscreen";
        // Once the popup is open, ending the event is left to this callback, and the method
        // returns before the End below.
        settings.OnClosed = [&ev, onPopupClosed = std::move(onPopupClosed)] {
            ev.End();
            if (onPopupClosed) onPopupClosed();
        };
        if (settings.PopupContentPrefab && CoreUi().OpenCommonFinish(settings)) {
            ev.Saved().IsFinishPopupShown = ev.Saved().IsBannerHidden = true;
            ev.Save();
            return true;
        }
    }
    // Reached whenever no popup opened: never seen, already shown, no resources or content, or a
    // failed open. The caller's callback is not run here; false tells the caller to go on by
    // itself.
    ev.End();
    return false;
}

}  // namespace quillora::preparation
