/*
 * Opens what the player sees of a book: its screen, the content of its widget, and the popups for
 * a win and for the end of time. The openers follow one path: check the event's state, take its
 * resources package into use, load the assets, then open the window, and return false as soon as a
 * step fails. The saved flags that keep a popup from coming twice are set only once it has opened,
 * so a failed attempt doesn't count as shown.
 */
#include "modules/events_book_story/ui/SubControllerUi.h"

#include "modules/events_book_story/BookTables.h"
#include "modules/events_book_story/Constants.h"
#include "modules/events_book_story/EventsBookStoryController.h"
#include "modules/events_book_story/event/BookStoryEvent.h"
#include "modules/events_book_story/ui/popups/RewardPages.h"
#include "modules/events_book_story/ui/screen/EventsBookStoryScreenController.h"
#include "modules/events_book_story/ui/widgets/EventsBookStoryWidgetContent.h"
#include "modules/events_core/services/GameServices.h"
#include "modules/events_core/services/LocalizationUtils.h"
#include "modules/events_core/ui/components/EventBinding.h"
#include "ui/framework/templates/UiSceneSettingsBase.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::book {

using events::EventPackageType;
using events::ExceptionReason;

// Runs while the controller is still being built, as this object is one of its fields. Only the
// controller's base class and the fields declared before `_ui` are ready here.
SubControllerUi::SubControllerUi(EventsBookStoryController& controller)
    : StagesUi(Constants::Type, controller.Processor(), controller.CoreInitializationData(), Constants::Keys()),
      _type(controller) {}

engine::Ref<EventsBookStoryData> SubControllerUi::Resources(BookStoryEvent& ev) const {
    // Null both when there are no resources and when they are of another type, so callers test the
    // result.
    return dynamic_cast<EventsBookStoryData*>(ev.Packages().Resources().get());
}

std::optional<events::EventActionSheetData> SubControllerUi::GetActionSheetData(std::uint32_t eventId) {
    BookStoryEvent* ev = _type.GetEvent(eventId);
    events::EventActionSheetData colors;
    // All or nothing: if the colors can't be read, the caller gets none instead of a partly filled
    // sheet.
    if (!ev || !ReadColors(*ev, {{colors.TextDefault, "_action_sheet_text_default"},
                                 {colors.TextDisabled, "_action_sheet_text_disabled"},
                                 {colors.SheetBackground, "_action_sheet_background"},
                                 {colors.BackgroundPressed, "_action_sheet_background_pressed"},
                                 {colors.Separator, "_action_sheet_separator"}}))
        return std::nullopt;
    return colors;
}

std::optional<std::pair<bool, int>> SubControllerUi::GetPopupsOverrideSettings() const {
    auto [isOverridden, order] = CoreUi().GetOverrideSettings();
    // The book's screen takes the overriding order as it is, so the addition lifts popups over it:
    // an order of 100 with the default addition of 1 gives 101. Without an override the order is
    // passed on unchanged.
    if (isOverridden) order += _type.Settings().AdditionalValueForPopupsSortingIndex;
    return std::pair(isOverridden, order);
}

std::shared_ptr<widgets::NimboAbstractWidgetContentData> SubControllerUi::CreateWidgetContentData(
    stages::StagesEvent& ev, widgets::NimboWidgetId id) const {
    // The cast relies on the events of this controller being `BookStoryEvent` objects.
    return std::make_shared<EventsBookStoryWidgetContentData>(id, static_cast<BookStoryEvent&>(ev));
}

// ---- The screen

bool SubControllerUi::OpenEventScreen(std::uint32_t eventId, const std::string& placement, bool isBackToWinScreen) {
    BookStoryEvent* ev = _type.GetEvent(eventId);
    ui::IWindowsManager* windows = CoreUi().GetWindowsManager();
    // Stays null for an event that is missing, gone or without levels, and when there is no
    // windows manager, so the one test below covers them all.
    const auto data = ev && !IsGone(ev->State()) && ev->IsLevelsValid() && windows ? Resources(*ev) : nullptr;
    // The package is taken into use only after the cheaper checks have passed.
    if (!data || !ev->Packages().Use(EventPackageType::Resources)) return false;
    auto screen = LoadScreen(*ev, *data);
    const auto catalog =
        ev->Packages().LoadOrReject<ui::UiSceneSettingsBase>(EventPackageType::Resources, data->UiSceneSettingsPath);
    // The fit is tested last because it needs the loaded pictures: their number says how many
    // chapters the balance must have.
    if (!screen || !catalog || !FitsBook(*ev, *screen)) return false;

    screen->Placement = placement;
    screen->IsOpenedFromBanner = placement == engine::enumName(events::OpenPlacement::g_event_banner_active);
    screen->IsOpenedFromWidget = isBackToWinScreen;
    // Undoes the registration that follows. It keeps the id and not the event, so it doesn't
    // depend on the event still being there when the screen unloads.
    screen->OnUnload = [this, eventId] { CoreUi().RemoveSceneSettingsEvent(_type.Type().Id, eventId); };
    // Registered and made current before the view is asked for. From here on, each way out that
    // doesn't open the screen has to take the catalog out again.
    CoreUi().AddSceneSettingsEvent(_type.Type().Id, eventId, catalog);
    CoreUi().SetCurrent(_type.Type().Id, eventId);
    const auto* view = windows->GetView<EventsBookStoryScreenView>();
    const std::string errors = view ? view->FindErrors() : "event_screen_null";
    if (!errors.empty())
        ev->Packages().Report(EventPackageType::Resources, ExceptionReason::invalid_value, "events",
                              fmt::format("event_id:{} error:{}", eventId, errors));
    if (errors.empty() && windows->Open<EventsBookStoryScreenController>(*screen, false)) return true;
    // No screen has opened that could do this later, so the catalog is removed here.
    screen->OnUnload();
    return false;
}

auto SubControllerUi::LoadScreen(BookStoryEvent& ev, const EventsBookStoryData& data) const -> std::optional<Screen> {
    constexpr auto Package = EventPackageType::Resources;
    const bool countsAnyLevels = ev.LevelsMode() == stages::LevelsMode::AnyLevel;
    const auto pictures = ev.Packages().LoadOrReject<EventsBookStorySpritesScriptable>(Package, data.StoryPicturesPath);
    // All three assets are tried before the result is tested, rather than stopping at the first
    // that fails.
    const auto tutorial = ev.Packages().LoadOrReject<events::CommonTutorialSliderPagesScriptable>(
        Package, countsAnyLevels ? data.TutorialsAnyLevelsPath : data.TutorialsPath);
    // Loaded only as a check, since the screen doesn't receive it. A book whose win popup could
    // not be filled is thus refused before it is opened; `TryOpenWinPopup` loads the pages again.
    const auto rewards =
        ev.Packages().LoadOrReject<EventsBookStoryRewardsSliderPagesScriptable>(Package, data.RewardsPagesPath);
    if (!pictures || !tutorial || !rewards) return std::nullopt;
    Screen screen{.Event = &ev,
                  .StoryPictures = pictures->Sprites,
                  .TutorialPages = tutorial->TutorialPages,
                  .IsPageFlipBySwipeEnabled = _type.Settings().IsPageFlipBySwipeEnabled};
    // Without an override the screen keeps its own default order.
    if (const auto [isOverridden, order] = CoreUi().GetOverrideSettings(); isOverridden) screen.SortingOrder = order;
    return screen;
}

bool SubControllerUi::FitsBook(BookStoryEvent& ev, const Screen& screen) const {
    const int pages = static_cast<int>(screen.StoryPictures.size());
    // One picture stands for one chapter: five pictures with four levels that close a chapter give
    // "wrong_chapters_number". Level ids may be empty only when any level counts.
    const std::string errors = ev.Balance().FindErrors(ev.LevelsMode() == stages::LevelsMode::AnyLevel, pages);
    if (!errors.empty())
        ev.Packages().Report(EventPackageType::Levels, ExceptionReason::invalid_value, "balance",
                             fmt::format("event_id:{} error:{}", ev.EventId(), errors));
    bool isWhole = errors.empty();
    const auto* package = ev.Packages().Current(EventPackageType::Resources);
    // Text keys count from 1, so three pictures need the texts 1 to 3. The loop goes on after a
    // missing one, so that each gets its own report.
    for (int page = 1; page <= pages; ++page) {
        const std::string key = fmt::format("um_book_story_text_{}", page);
        if (!events::EventText(key, _type.Type().Id, ev.EventId()).empty()) continue;
        _type.Type().Module.ReportFailure(fmt::format("package_Resources_{}", package ? package->PackageId : 0),
                                          ExceptionReason::invalid_value, "EventsBookStoryData",
                                          fmt::format("event_id:{}. error: no_localization_key {}", ev.EventId(), key));
        isWhole = false;
    }
    return isWhole;
}

bool SubControllerUi::IsOwnScreen(const ui::IWindowController& window) const {
    return dynamic_cast<const EventsBookStoryScreenController*>(&window);
}

// ---- The end

std::string SubControllerUi::AmountText(const BookStoryEvent& ev, std::uint32_t amount) const {
    const auto text = [&](const char* key, bool withFix) {
        return events::EventTexts().GetTranslation(key, _type.Type().Id, ev.EventId(), {.WithFix = withFix});
    };
    // The formatter is given a signed number, so larger amounts are cut to its maximum: 3000000000
    // is shown as 2147483647 and doesn't turn negative.
    const auto shown = static_cast<int>(std::min<std::uint32_t>(amount, std::numeric_limits<int>::max()));
    return events::LocalizationUtils::GetCounterFormatted(shown, text("um_book_counter_mask", false),
                                                          text("um_book_counter_k", true),
                                                          text("um_book_counter_m", true), true);
}

bool SubControllerUi::TryOpenWinPopup(BookStoryEvent& ev, Action onClosed) {
    // Only for a won book, and once. Every later failure leaves the flag unset, so that another
    // call can try again.
    if (!ev.Saved().IsWon || ev.Saved().IsWinPopupShown) return false;
    const auto data = Resources(ev);
    if (!data || !ev.Packages().Use(EventPackageType::Resources)) return false;
    const auto pages = ev.Packages().LoadOrReject<EventsBookStoryRewardsSliderPagesScriptable>(
        EventPackageType::Resources, data->RewardsPagesPath);
    if (!pages) return false;
    std::vector<events::CommonRewardPages::Reward> rewards;
    for (const EventBalanceReward& reward : ev.Balance().Rewards)
        if (_type.CoreInitializationData().Rewards->CanShowReward(reward.Type()))
            rewards.push_back({reward.Type(), AmountText(ev, reward.Amount)});
    const auto& awards = ev.Config().Awards;
    auto settings = PopupsOf(ev).Reward("um_book_finish_win_title", "um_book_continue", "um_book_ok");
    settings.OnClosed = UntilClosed(std::move(onClosed));
    // The popup has room for one award and takes the first, though `ClaimAwards` claims all of
    // them. With none configured, it is filled with rewards alone.
    if (!pages->Fill(settings, awards.empty() ? std::nullopt : std::optional(awards.front().AwardId), rewards) ||
        !CoreUi().OpenCommonReward(settings))
        return false;
    // Reached only with the popup open; the flag is saved at once, so that it also holds after a
    // restart.
    CloseFrom(ev, stages::RunState::Disappeared);
    ev.Saved().IsWinPopupShown = true;
    ev.Save();
    return true;
}

bool SubControllerUi::TryShowFinishWinPopup(stages::StagesEvent& ev, Action onPopupClosed) {
    return TryOpenWinPopup(static_cast<BookStoryEvent&>(ev), std::move(onPopupClosed));
}

bool SubControllerUi::TryShowFinishLosePopup(stages::StagesEvent& stagesEvent, Action onPopupClosed) {
    auto& ev = static_cast<BookStoryEvent&>(stagesEvent);
    const EventProgressModel& saved = ev.Saved();
    // Only for an event that ran out of time and hasn't had this popup. These early returns leave
    // the event as it is, without ending it.
    if (ev.State() != stages::RunState::Finished || !ev.IsFinishedByTime() || saved.IsFinishPopupShown) return false;
    if (!saved.IsBannerShown && !saved.IsWidgetShown) return false;  // it waits until the player has met it
    const auto data = Resources(ev);
    if (data && ev.Packages().Use(EventPackageType::Resources)) {
        // A book whose win was already celebrated gets the text for a completed one, and any other
        // the text for a loss.
        auto settings = PopupsOf(ev).Finish(
            "um_book_title", saved.IsWinPopupShown ? "um_book_completed_text" : "um_book_finish_lose_text",
            "um_book_ok", "um_book_finish_lose_timer");
        settings.PopupContentPrefab = ev.Packages().LoadOrReject<events::CommonFinishPopupContent>(
            EventPackageType::Resources, data->FinishContentLosePath);
        settings.OpenPlacement = "g_startscreen";
        // The event ends only when the popup is closed, and before the caller's own action runs.
        // The event is held by reference, so it has to live until then.
        settings.OnClosed = UntilClosed([&ev, onPopupClosed = std::move(onPopupClosed)] {
            ev.End();
            if (onPopupClosed) onPopupClosed();
        });
        // The prefab may have failed to load, in which case no popup is opened.
        if (settings.PopupContentPrefab && CoreUi().OpenCommonFinish(settings)) {
            CloseFrom(ev, stages::RunState::Disappeared);
            ev.Saved().IsFinishPopupShown = true;
            ev.Save();
            return true;
        }
    }
    // Without resources, content or an open popup there is nothing to wait for, so the event ends
    // right away. False tells the caller that nothing was shown.
    ev.End();
    return false;
}

}  // namespace quillora::book
