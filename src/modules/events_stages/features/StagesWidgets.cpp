/*
 * Builds the event widgets for the game-end window and handles their clicks. For each event that
 * can show one, the setup of its levels mode, the current game mode and whether there is progress
 * decide between a progress widget, a promo widget and none. Both kinds end in `Frame`, which adds
 * the button, the timer and the reports. The setups must be given before the list is asked for,
 * since without a matching one the result is empty.
 */
#include "modules/events_stages/features/StagesWidgets.h"

#include "core/extensions/Dates.h"
#include "modules/events_core/ui/components/EventBinding.h"
#include "modules/events_stages/services/SubControllerProcessor.h"
#include "modules/events_stages/ui/StagesUi.h"
#include "ui/widgets/standard/NimboBaseWidgetController.h"
#include "ui/widgets/standard/NimboPromoWidgetContent.h"

namespace quillora::stages {

using Analytics = events::EventsCoreAnalytics;
using events::EventPackageType;

namespace {

using enum widgets::WidgetSelectionHelper::WidgetType;

// The parameters that both the show report and the click report carry. The event's own additions
// come last, after the four common ones.
Analytics::Parameters Describe(const StagesEvent& ev, widgets::WidgetSelectionHelper::WidgetType type, int position) {
    // The win is tested first, so a won event reads "completed" even if its state is past Active.
    // Without a win, any state after Active reads "time_out", and one before it gives an empty
    // text.
    const char* state = ev.Saved().IsWon                 ? "completed"
                        : ev.State() == RunState::Active ? "active"
                        : ev.State() > RunState::Active  ? "time_out"
                                                         : "";
    Analytics::Parameters all = {{"progress", ev.CurrentLevelIndex()},
                                 {"type", type == Progress ? "progress" : "promo"},
                                 {"state", state},
                                 {"position", std::to_string(position)}};
    for (const auto& addition : ev.WidgetReportAdditions()) all.push_back(addition);
    return all;
}

}  // namespace

std::vector<widgets::NimboWidgetDataPair> StagesWidgets::GetWidgetsList(int gameMode) {
    std::vector<widgets::NimboWidgetDataPair> list;
    for (StagesEvent* ev : _processor.Events()) {
        if (!ev->IsCanShowWidget()) continue;
        // The setups are keyed by the number of the event's own levels mode; `gameMode`, that of
        // the game just played, comes in only at the choice of the type.
        const auto setup =
            std::ranges::find(_setups, static_cast<int>(ev->LevelsMode()), &widgets::NimboWidgetSetup::SetupMode);
        if (setup == _setups.end()) return {};
        const WidgetType type = widgets::WidgetSelectionHelper::GetWidgetType(&*setup, gameMode, ev->Progress() > 0);
        // The type is checked first, so the resources package is not asked for when no widget is
        // wanted.
        if (type == None || !ev->Packages().Use(EventPackageType::Resources)) continue;
        if (const Widget widget = type == Progress ? CreateProgressWidget(*ev) : CreatePromoWidget(*ev))
            list.push_back(*widget);
    }
    return list;
}

// Both the frame and the content come from the event's resources package. If either fails to load
// there is no widget, and the event is left out of the list.
StagesWidgets::Widget StagesWidgets::CreateProgressWidget(StagesEvent& ev) {
    const auto data = ev.Packages().Resources();
    if (!data) return std::nullopt;
    const auto frame = ev.Packages().LoadOrReject<widgets::NimboBaseWidgetController>(EventPackageType::Resources,
                                                                                      data->WinScreenWidgetBasePath);
    const auto content = ev.Packages().LoadOrReject<widgets::NimboAbstractWidgetContent>(
        EventPackageType::Resources, data->WinScreenWidgetContentPath);
    if (!frame || !content) return std::nullopt;
    return Frame(ev, engine::TemplateOf<widgets::AbstractWidgetController>(frame.asset()),
                 {content, _ui.CreateWidgetContentData(ev, ev.WidgetId())}, Progress);
}

// Only the colours and pictures come from the event's package; the two prefabs are shared ones
// from the core interface. A missing one of these means no widget.
StagesWidgets::Widget StagesWidgets::CreatePromoWidget(StagesEvent& ev) {
    const auto data = ev.Packages().Resources();
    const auto looks = data ? ev.Packages().LoadOrReject<StagedPromoWidgetScriptable>(
                                  EventPackageType::Resources, data->WinScreenPromoWidgetScriptablePath)
                            : nullptr;
    const events::SubControllerUi& core = _ui.CoreUi();
    if (!looks || !core.GetBaseWidgetPrefab() || !core.GetPromoWidgetContentPrefab()) return std::nullopt;
    constexpr float Height = 66;
    const auto content = std::make_shared<widgets::NimboPromoWidgetContentData>(ev.WidgetId(), Height, true);
    const StagesKeys& keys = _ui.Keys();
    // The texts are looked up now, for this type and event, so the widget keeps what they were
    // when the list was built.
    content->Title = events::EventText(keys.Title, _processor.EventTypeId(), ev.EventId());
    content->Text = events::EventText(keys.PromoWidgetText, _processor.EventTypeId(), ev.EventId());
    content->TitleColor = looks->TitleColor;
    content->TextColor = looks->TextColor;
    content->Sprite = looks->Sprite;
    content->Background = looks->Background;
    return Frame(ev, core.GetBaseWidgetPrefab(), {core.GetPromoWidgetContentPrefab(), content}, Promo);
}

widgets::NimboWidgetDataPair StagesWidgets::Frame(StagesEvent& ev,
                                                  engine::TemplateOf<widgets::AbstractWidgetController> frame,
                                                  widgets::NimboWidgetContentDataPair content, WidgetType type) {
    const std::string text = events::EventText(_ui.Keys().WidgetButton, _processor.EventTypeId(), ev.EventId());
    // The callbacks hold the event by reference, and this one also holds `this`, so these must
    // live as long as the widget can be clicked or shown. The position is read from the widget's
    // data when it happens, as it is not known here.
    const auto onClick = [this, &ev, type](const widgets::NimboAbstractWidgetControllerData& data) {
        OnClick(ev, type, data.AnalyticsData.WidgetPosition);
    };
    const auto onShow = [&ev, type](const widgets::NimboAbstractWidgetControllerData& data) {
        Analytics::WidgetShow(ev.AnalyticsMeta(), Describe(ev, type, data.AnalyticsData.WidgetPosition));
    };
    // The timer runs to the saved finish time, the same for both kinds.
    return {
        std::move(frame),
        std::make_shared<widgets::NimboBaseWidgetData>(
            ev.WidgetId(), std::move(content),
            widgets::NimboWidgetTimerData{.EndDate = extensions::FromUnixTimestamp(ev.Saved().FinishTime)},
            widgets::NimboWidgetButtonData(text, onClick), widgets::NimboWidgetAnalyticsData{.WidgetShow = onShow})};
}

void StagesWidgets::OnClick(StagesEvent& ev, WidgetType type, int position) {
    // The window can outlast the event. A click after its end makes no sound and no report, and
    // opens nothing.
    if (IsGone(ev.State())) return;
    ev.PlayClickSound();
    Analytics::WidgetAction(ev.AnalyticsMeta(), events::WidgetActionType::open, Describe(ev, type, position));
    ev.Onboarding().Enter("1.2");
    // The click is reported and the onboarding entered before this, whichever screen follows. If
    // the event's own cannot open, the player gets the start screen instead.
    if (!_ui.OpenEventScreen(ev.EventId(), "widget", true)) _ui.CoreUi().OpenStartScreen();
}

}  // namespace quillora::stages
