#pragma once

#include "modules/events_core/types/Features.h"
#include "ui/widgets/standard/NimboBaseWidgetData.h"

namespace quillora::stages {

class StagesEvent;
class StagesUi;
class SubControllerProcessor;

/// The events' widgets on the game-end window: how far the player is, or an invitation. Their button leads to the
/// event's screen, and back from there.
class StagesWidgets : public events::IEventTypeFeatureWinScreenWidgets {
public:
    StagesWidgets(const SubControllerProcessor& processor, StagesUi& ui) : _processor(processor), _ui(ui) {}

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

    const SubControllerProcessor& _processor;
    StagesUi& _ui;
    std::vector<widgets::NimboWidgetSetup> _setups;
};

}  // namespace quillora::stages
