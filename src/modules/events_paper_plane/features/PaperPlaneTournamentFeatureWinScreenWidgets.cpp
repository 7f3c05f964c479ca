#include "modules/events_paper_plane/features/PaperPlaneTournamentFeatureWinScreenWidgets.h"

#include "modules/events_paper_plane/PaperPlaneTournamentAnalytics.h"
#include "modules/events_paper_plane/services/PaperPlaneTournamentEventsProcessor.h"
#include "modules/events_paper_plane/ui/Looks.h"
#include "modules/events_paper_plane/ui/PaperPlaneTournamentProviderUi.h"
#include "modules/events_paper_plane/ui/widget/PaperPlaneTournamentWidgetController.h"
#include "ui/widgets/wallets/WalletData.h"

namespace quillora::paper_plane {

using Widgets = PaperPlaneTournamentFeatureWinScreenWidgets;
using Analytics = PaperPlaneTournamentAnalytics;
using Paths = PaperPlaneLooks::Paths;

const widgets::NimboWidgetSetup* Widgets::Setup() const {
    const auto found = std::ranges::find(_setups, 1, &widgets::NimboWidgetSetup::SetupMode);
    return found == _setups.end() ? nullptr : &*found;
}

std::vector<PaperPlaneTournamentEvent*> Widgets::EventsFor(int gameMode) const {
    if (!_game.IsCounted(gameMode) || !Setup()) return {};
    auto all = _processor.Events();
    std::erase_if(all, [](const PaperPlaneTournamentEvent* ev) {
        return !ev->IsCanShowFullUi() || !ev->HasReachedWidgetLevels();
    });
    return all;
}

std::vector<widgets::NimboWidgetDataPair> Widgets::GetWidgetsList(int gameMode) {
    using Helper = widgets::WidgetSelectionHelper;
    std::vector<widgets::NimboWidgetDataPair> list;
    for (PaperPlaneTournamentEvent* ev : EventsFor(gameMode))
        if (Helper::GetWidgetType(Setup(), gameMode, true) == Helper::WidgetType::Progress)
            if (const auto widget = CreateWidget(*ev)) list.push_back(*widget);
    return list;
}

std::vector<widgets::NimboWalletDataPair> Widgets::GetWalletsList(int gameMode) {
    std::vector<widgets::NimboWalletDataPair> list;
    for (PaperPlaneTournamentEvent* ev : EventsFor(gameMode))
        if (ev->MetaData().IsActive())
            if (const auto wallet = CreateWallet(*ev)) list.push_back(*wallet);
    return list;
}

std::optional<widgets::NimboWidgetDataPair> Widgets::CreateWidget(PaperPlaneTournamentEvent& ev) {
    const auto frame = ev.Looks().Load<PaperPlaneTournamentWidgetController>(&Paths::WidgetPath);
    const auto content = ev.Looks().Load<widgets::NimboAbstractWidgetContent>(&Paths::WidgetContentPath);
    if (!frame || !content) {
        Analytics::GameHandledException("GetWidgetPrefabs", "scriptable",
                                        frame ? "widgetContent == null" : "widget == null",
                                        events::ExceptionReason::invalid_value);
        return std::nullopt;
    }
    const auto onClick = [this, &ev](const widgets::NimboAbstractWidgetControllerData& data) {
        OnClick(ev, data.AnalyticsData.WidgetPosition);
    };
    const auto onShow = [&ev](const widgets::NimboAbstractWidgetControllerData& data) {
        Analytics::WidgetShow(ev, Analytics::WidgetType::progress, data.AnalyticsData.WidgetPosition,
                              ev.Progress().GetLastEarnedAmount());
    };
    return widgets::NimboWidgetDataPair{
        engine::TemplateOf<widgets::AbstractWidgetController>(frame.asset()),
        std::make_shared<PaperPlaneTournamentWidgetData>(
            ev,
            widgets::NimboWidgetContentDataPair{content, std::make_shared<PaperPlaneTournamentWidgetContentData>(ev)},
            widgets::NimboWidgetButtonData(TextOf(ev, "um_ppt_widget_see_all"), onClick),
            widgets::NimboWidgetAnalyticsData{.WidgetShow = onShow})};
}

std::optional<widgets::NimboWalletDataPair> Widgets::CreateWallet(PaperPlaneTournamentEvent& ev) const {
    const auto looks = ev.Looks().Load<PaperPlaneTournamentWalletsWidgetSettings>(&Paths::WalletsWidgetSettingsPath);
    const auto player = ev.Progress().GetPlayerData();
    if (!_coreUi.GetWalletChipsPrefab() || !_coreUi.GetRewardBadgePrefab() || !looks || !player) return std::nullopt;
    const int total = static_cast<int>(player->Score) + ev.Progress().GetPendingScore();
    const int earned = ev.Progress().GetLastEarnedAmount();
    if (total == 0) return std::nullopt;
    const auto data = std::make_shared<widgets::NimboWalletData>();
    data->Id = ev.WidgetId();
    data->Icon = looks->Icon;
    data->StartAmount = total - earned;
    data->Amount = earned;
    data->AnalyticsData.ShowCollectWindow = [&ev](const widgets::NimboWalletData& wallet) {
        Analytics::WidgetShow(ev, Analytics::WidgetType::currency, wallet.AnalyticsData.WalletScreenPosition,
                              wallet.Amount);
    };
    return widgets::NimboWalletDataPair{_coreUi.GetWalletChipsPrefab(), _coreUi.GetRewardBadgePrefab(), data};
}

void Widgets::OnClick(PaperPlaneTournamentEvent& ev, int position) {
    if (ev.IsTerminated()) return;
    _ui.SoundClick();
    const auto player = ev.Progress().GetPlayerData();
    Analytics::WidgetAction(ev, position,
                            (player ? static_cast<int>(player->Score) : 0) + ev.Progress().GetPendingScore());
    ev.Onboarding().Enter("1b");
    if (!_ui.TryOpenEventScreen(ev, "g_event_winscreen", true)) _coreUi.ReturnToWinScreen();
}

}  // namespace quillora::paper_plane
