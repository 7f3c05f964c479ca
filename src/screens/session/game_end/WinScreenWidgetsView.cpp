#include "screens/session/game_end/WinScreenWidgetsView.h"

#include "engine/ui/Layout.h"
#include "game/model/analytics/GameHandledException.h"
#include "screens/session/animations/Completion.h"

namespace quillora::session {

void WinScreenWidgetsView::UpdateWidgets(const std::vector<widgets::NimboWidgetDataPair>& widgetPairs) {
    if (!isActiveAndEnabled()) return;
    RemoveAllWidgets();
    int position = 0;
    for (const auto& [prefab, data] : widgetPairs) {
        data->AnalyticsData.WidgetPosition = ++position;
        Widget& widget = prefab.instantiate(&_widgetContainer->object());
        widget.Initialize(data);
        _widgets.emplace_back(&widget);
    }
    engine::Layout::rebuildNow(_mainLayoutContainer->object());
}

void WinScreenWidgetsView::RemoveAllWidgets() {
    for (const auto& widget : std::exchange(_widgets, {}))
        if (widget) widget->object().destroy();
}

void WinScreenWidgetsView::ShowWidgets() {
    try {
        Each(&Widget::Show);
    } catch (const std::exception& error) {
        game::SendGameHandledException({"[UI][WinScreenView] ShowWidgets",
                                        game::GameHandledExceptionReason::invalid_value, "WinScreen",
                                        std::string(error.what())});
    }
}

engine::Routine WinScreenWidgetsView::LaunchWidgetsAnimation() {
    const auto widgets = _widgets;
    for (const auto& widget : widgets) {
        if (!widget || !widget->HasAnimation()) continue;
        const Completion animation;
        widget->LaunchAnimation(animation.Callback());
        co_await animation.Wait();
    }
}

}  // namespace quillora::session
