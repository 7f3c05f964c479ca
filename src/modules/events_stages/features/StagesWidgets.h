#pragma once

#include "modules/events_core/types/Features.h"
#include "ui/widgets/standard/NimboBaseWidgetData.h"

namespace quillora::stages {

class StagesController;
class StagesEvent;

/// The events' widgets on the game-end window: how far the player is, or an invitation. Their button leads to the
/// event's screen, and back from there.
class StagesWidgets : public events::IEventTypeFeatureWinScreenWidgets {
public:
    explicit StagesWidgets(StagesController& controller) : _controller(controller) {}

    /// One for each `LevelsMode`.
    void SetupWidgetLogic(const std::vector<widgets::NimboWidgetSetup>& setups) override { _setups = setups; }
    std::vector<widgets::NimboWidgetDataPair> GetWidgetsList(int gameMode) override;
    std::vector<WinScreenWidgetPair> GetWidgets(int) override { return {}; }

private:
    using WidgetType = widgets::WidgetSelectionHelper::WidgetType;
    using Widget = std::optional<widgets::NimboWidgetDataPair>;

    Widget CreateProgressWidget(StagesEvent& ev);
    Widget CreatePromoWidget(StagesEvent& ev);
    widgets::NimboWidgetDataPair Frame(StagesEvent& ev, engine::TemplateOf<widgets::AbstractWidgetController> frame,
                                       widgets::NimboWidgetContentDataPair content, WidgetType type);
    void OnClick(StagesEvent& ev, WidgetType type, int position);

    StagesController& _controller;
    std::vector<widgets::NimboWidgetSetup> _setups;
};

}  // namespace quillora::stages
