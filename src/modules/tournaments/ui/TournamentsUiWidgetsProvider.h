#pragma once

#include "modules/tournaments/TournamentsAnalytics.h"
#include "modules/tournaments/ui/TournamentsLocalizationController.h"
#include "modules/tournaments/ui/TournamentsUiController.h"

namespace quillora::tournaments {

/// What the progress widget is made with.
struct TournamentsWidgetControllerData : widgets::NimboAbstractWidgetControllerData {
    using NimboAbstractWidgetControllerData::NimboAbstractWidgetControllerData;

    /// For analytics; the widget opens the leaderboards itself.
    std::function<void(const NimboAbstractWidgetControllerData&)> Click;
};

/// The tournament on the game-end window: an invitation, or the player's progress.
class TournamentsUiWidgetsProvider {
public:
    TournamentsUiWidgetsProvider(const AppInfoProvider& app, const TournamentsInitializationData& data,
                                 TournamentsEventController& events, TournamentsUiController& ui,
                                 const TournamentsLocalizationController& texts)
        : _app(app), _data(data), _events(events), _ui(ui), _texts(texts) {}

    /// None after a game of a mode that has none, and while there is nothing to show.
    std::optional<widgets::NimboWidgetDataPair> GetWinScreenWidget(int gameMode) const;

private:
    using WidgetData = widgets::NimboAbstractWidgetControllerData;
    using Type = TournamentsAnalytics::TournamentWidgetType;

    std::optional<widgets::NimboWidgetDataPair> GetPromoWidgetDataPair(int gameMode) const;
    std::optional<widgets::NimboWidgetDataPair> GetProgressWidgetDataPair(int gameMode) const;
    std::shared_ptr<widgets::NimboPromoWidgetContentData> CreateContentData(
        const TournamentsPromoWidgetScriptable& promo) const;
    widgets::NimboWidgetAnalyticsData AnalyticsOf(int gameMode, Type type) const;
    /// None for a tournament in which there is nothing to see yet.
    std::optional<TournamentsAnalytics::Widget> Describe(const WidgetData& data, Type type) const;

    const AppInfoProvider& _app;
    const TournamentsInitializationData& _data;
    TournamentsEventController& _events;
    TournamentsUiController& _ui;
    const TournamentsLocalizationController& _texts;
};

}  // namespace quillora::tournaments
