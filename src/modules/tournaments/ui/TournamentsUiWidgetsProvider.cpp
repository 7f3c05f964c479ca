/*
 * Builds what the tournament adds to the win screen: a progress widget, a promo widget or nothing.
 * The selection helper decides by the game's setup, the game mode and whether the tournament has
 * points; then the matching method pairs a prefab with its data. The callbacks in that data run
 * later and look up the tournament again through `Describe`, so analytics get the state at that
 * moment. They hold a pointer to this provider, which therefore has to outlive them.
 */
#include "modules/tournaments/ui/TournamentsUiWidgetsProvider.h"

#include "core/app/ApplicationUtils.h"
#include "modules/tournaments/data/Times.h"

namespace quillora::tournaments {

using A = TournamentsAnalytics;
using widgets::NimboWidgetDataPair;

std::optional<NimboWidgetDataPair> TournamentsUiWidgetsProvider::GetWinScreenWidget(int gameMode) const {
    using enum widgets::WidgetSelectionHelper::WidgetType;
    // The methods below use the current tournament and its content without a check of their own,
    // so both have to be established here.
    if (!_ui.CanShowUi() || !_events.HasActiveAndVisibleTournament()) return std::nullopt;
    const auto* setup = _data.WidgetSetup ? &*_data.WidgetSetup : nullptr;
    switch (widgets::WidgetSelectionHelper::GetWidgetType(setup, gameMode, _events.CurrentTournament()->HasPoints())) {
        case Progress:
            return GetProgressWidgetDataPair(gameMode);
        case Promo:
            return GetPromoWidgetDataPair(gameMode);
        default:
            return std::nullopt;
    }
}

std::optional<NimboWidgetDataPair> TournamentsUiWidgetsProvider::GetProgressWidgetDataPair(int gameMode) const {
    const TournamentsSettings& settings = _app.Settings();
    if (!settings.ProgressWidgetPrefab) return std::nullopt;
    auto data = std::make_shared<TournamentsWidgetControllerData>(settings.ProgressWidgetId.Get(),
                                                                  AnalyticsOf(gameMode, Type::progress));
    // A click on the progress widget is only reported here; the promo widget's handler also opens
    // the tournament.
    data->Click = [this](const WidgetData& widget) {
        if (const auto described = Describe(widget, Type::progress)) A::WidgetAction(*described);
    };
    return NimboWidgetDataPair{settings.ProgressWidgetPrefab, std::move(data)};
}

std::optional<NimboWidgetDataPair> TournamentsUiWidgetsProvider::GetPromoWidgetDataPair(int gameMode) const {
    const TournamentsSettings& settings = _app.Settings();
    const auto& promo = _events.ResourcesLoader().CurrentBundleData()->PromoWidgetScriptable;
    // Without one of the two prefabs or the content's promo settings there is no widget at all,
    // rather than one with gaps.
    if (!settings.BaseWidgetPrefab || !settings.PromoWidgetContentPrefab || !promo) return std::nullopt;
    // The report comes before the opening, so it describes the tournament as it was when the
    // player clicked. The opening doesn't depend on it: it is tried even if `Describe` has nothing
    // to report.
    const auto click = [this](const WidgetData& widget) {
        if (const auto described = Describe(widget, Type::promo)) A::WidgetAction(*described);
        _ui.OnWidgetClicked();
    };
    auto data = std::make_shared<widgets::NimboBaseWidgetData>(
        settings.PromoWidgetId.Get(),
        widgets::NimboWidgetContentDataPair{
            engine::TemplateOf<widgets::NimboAbstractWidgetContent>(settings.PromoWidgetContentPrefab.asset()),
            CreateContentData(*promo)},
        widgets::NimboWidgetTimerData{Times::ConvertFromUnixTimestamp(_events.CurrentTournament()->FinishDate())},
        widgets::NimboWidgetButtonData(_texts.GetTranslation("tournaments_promo_widget_button", true), click),
        AnalyticsOf(gameMode, Type::promo));
    return NimboWidgetDataPair{engine::TemplateOf<widgets::AbstractWidgetController>(settings.BaseWidgetPrefab.asset()),
                               std::move(data)};
}

std::shared_ptr<widgets::NimboPromoWidgetContentData> TournamentsUiWidgetsProvider::CreateContentData(
    const TournamentsPromoWidgetScriptable& promo) const {
    constexpr float Height = 66;
    auto data =
        std::make_shared<widgets::NimboPromoWidgetContentData>(_app.Settings().PromoWidgetId.Get(), Height, false);
    data->Title = _texts.GetTranslation("tournaments_promo_widget_title", true);
    data->Text = _texts.GetTranslation("tournaments_promo_widget_description", true);
    data->TitleColor = promo.TitleColor;
    data->TextColor = promo.TextColor;
    data->Background = promo.Background;
    data->Sprite = _events.ResourcesLoader().LoadPromoWidgetSprite(_texts.IsArabic());
    return data;
}

widgets::NimboWidgetAnalyticsData TournamentsUiWidgetsProvider::AnalyticsOf(int gameMode, Type type) const {
    return {.GameMode = gameMode, .WidgetShow = [this, type](const WidgetData& widget) {
                if (const auto described = Describe(widget, type)) A::WidgetShow(*described);
            }};
}

std::optional<A::Widget> TournamentsUiWidgetsProvider::Describe(const WidgetData& data, Type type) const {
    using enum A::TournamentStateAnalytics;
    const TournamentEvent* tournament = _events.CurrentTournament();
    // A calibrated tournament without leaderboards has no places to report, so the event is left
    // out. Before calibration missing leaderboards are no obstacle, and default places are sent.
    if (!tournament || (!tournament->HasLeaderboards() && tournament->IsCalibrated())) return std::nullopt;
    const auto places = tournament->IsCalibrated() ? tournament->GetPlaces() : TournamentEvent::Places();
    // The first state that fits wins: a finished tournament seen without a connection is reported
    // as `no_internet`, not `time_out`, and one that finished before the player was calibrated as
    // `time_out`.
    return A::Widget{.Name = tournament->Name(),
                     .PlaceSum = places.Total,
                     .PlaceBest = places.Best,
                     .State = !utils::ApplicationUtils::IsInternetConnection() ? no_internet
                              : tournament->IsFinished()                       ? time_out
                              : !tournament->IsCalibrated()                    ? calibraion
                                                                               : active,
                     .Type = type,
                     .Position = data.AnalyticsData.WidgetPosition};
}

}  // namespace quillora::tournaments
