#pragma once

#include <set>

#include <vector>

#include "engine/motion/Routine.h"
#include "ui/framework/banners/TellWidget.h"
#include "ui/widgets/AbstractWidgetController.h"

namespace quillora::session {

/// Hosts what modules have to say about the game that has ended.
class WinScreenWidgetsView : public engine::Component {
public:
    /// In place of those before.
    void UpdateWidgets(const std::vector<widgets::NimboWidgetDataPair>& widgetPairs);
    void RemoveAllWidgets();

    /// But for those that have hidden themselves. One that fails is reported and goes, and those after it stay hidden.
    void ShowWidgets();
    void HideWidgets();
    void SubscribeWidgets() { Each(&Widget::Subscribe); }
    void UnsubscribeWidgets() { Each(&Widget::Unsubscribe); }
    void OnWidgetTerminationRequest(const widgets::NimboWidgetId& id) { Each(&Widget::OnWidgetTerminationRequest, id); }
    /// One after the other, and only while they are shown. `bringIntoView` is awaited before those that ask for it.
    engine::Routine LaunchWidgetsAnimation(std::function<engine::Routine(engine::RectTransform&)> bringIntoView);
    /// Of those that are shown, from above.
    std::vector<engine::RectTransform*> Places() const;

private:
    using Widget = widgets::AbstractWidgetController;

    void Each(auto operation, const auto&... arguments) const {
        for (const auto& widget : _widgets) ui::TellWidget(widget, operation, arguments...);
    }

    engine::Ref<engine::RectTransform> _widgetContainer, _mainLayoutContainer;
    std::vector<engine::Ref<Widget>> _widgets;
    std::set<const Widget*> _withdrawn;  // they have hidden themselves
    bool _areHidden = false;             // with the window

    REFLECT(WinScreenWidgetsView, (engine::Component), _widgetContainer, _mainLayoutContainer)
};

}  // namespace quillora::session
