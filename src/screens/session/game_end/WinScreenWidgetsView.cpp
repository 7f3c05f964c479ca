/*
 * Fills the end-of-game window with widgets made from prefabs, shows and hides them as a group,
 * and plays their animations in turn. UpdateWidgets builds the list that the other methods walk,
 * and they check an entry before using it because a widget may be gone by then. A widget whose
 * OnHide comes while _areHidden is false counts as withdrawn, and ShowWidgets passes it over until
 * the list is rebuilt.
 */
#include "screens/session/game_end/WinScreenWidgetsView.h"

#include "engine/motion/Answer.h"
#include "engine/ui/Layout.h"
#include "game/model/analytics/GameHandledException.h"

namespace quillora::session {

void WinScreenWidgetsView::UpdateWidgets(const std::vector<widgets::NimboWidgetDataPair>& widgetPairs) {
    if (!isActiveAndEnabled()) return;
    RemoveAllWidgets();
    _areHidden = false;
    int position = 0;
    for (const auto& [prefab, data] : widgetPairs) {
        // Positions count from 1, so the first pair gets 1 and the second 2. They are written
        // before Initialize receives the data.
        data->AnalyticsData.WidgetPosition = ++position;
        Widget& widget = prefab.instantiate(&_widgetContainer->object());
        widget.OnHide.subscribe(this, [this, &widget] {
            if (!_areHidden) _withdrawn.insert(&widget);
        });
        ui::TellWidget(_widgets.emplace_back(&widget), &Widget::Initialize, data);
    }
    engine::Layout::rebuildNow(_mainLayoutContainer->object());
}

void WinScreenWidgetsView::RemoveAllWidgets() {
    // The list is emptied before anything is destroyed, so code that runs during destruction finds
    // no half-removed widgets in it.
    for (const auto& widget : std::exchange(_widgets, {}))
        if (widget) widget->object().destroy();
    _withdrawn.clear();
}

void WinScreenWidgetsView::ShowWidgets() {
    _areHidden = false;
    for (const auto& widget : _widgets) {
        if (!widget || _withdrawn.contains(widget.get())) continue;
        try {
            widget->Show();
        } catch (const std::exception& error) {
            game::SendGameHandledException({"[UI][WinScreenView] ShowWidgets",
                                            game::GameHandledExceptionReason::invalid_value, "WinScreen",
                                            std::string(error.what())});
            if (widget) widget->object().destroy();
            return;
        }
    }
}

void WinScreenWidgetsView::HideWidgets() {
    // Set before the calls to Hide, or the OnHide they raise would mark every widget as withdrawn
    // and ShowWidgets would skip them.
    _areHidden = true;
    Each(&Widget::Hide);
}

std::vector<engine::RectTransform*> WinScreenWidgetsView::Places() const {
    std::vector<engine::RectTransform*> places;
    for (const auto& widget : _widgets)
        if (widget && widget->object().active()) places.push_back(&widget->rect());
    return places;
}

engine::Routine WinScreenWidgetsView::LaunchWidgetsAnimation(
    std::function<engine::Routine(engine::RectTransform&)> bringIntoView) {
    // A copy, because UpdateWidgets may replace the list while this routine is suspended, which
    // would invalidate the loop's iterators.
    const auto widgets = _widgets;
    for (const auto& widget : widgets) {
        const auto isShown = [&] { return widget && widget->object().active(); };
        if (_areHidden) co_await engine::until([this] { return !_areHidden; });
        if (!isShown() || !widget->HasAnimation()) continue;
        if (widget->IsNeedFocusForAnimation()) co_await bringIntoView(widget->rect());
        // Asked again, since the widget may have been hidden or destroyed while it was being
        // brought into view.
        if (!isShown()) continue;
        const engine::Answer<> animation;
        ui::TellWidget(widget, &Widget::LaunchAnimation, animation.callbackOrItsLoss());
        // A widget that is hidden meanwhile may never call.
        co_await engine::until([&] { return animation.hasCome() || !isShown(); });
    }
}

}  // namespace quillora::session
