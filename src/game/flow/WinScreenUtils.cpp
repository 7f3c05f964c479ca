/*
 * Gathers the widgets and the default colours for the game-end window. Each module is looked up at
 * the time of the call and skipped when absent, so the list may be empty. The order of the lookups
 * is the order on the screen.
 */
#include "game/flow/WinScreenUtils.h"

#include <algorithm>

#include "game/flow/GameModules.h"
#include "shell/Constants.h"
#include "ui/kit/DesignConstants.h"
#include "ui/kit/Services.h"

namespace quillora::game {

namespace {

// The sort key of a live event's widget. Kinds without a case share the default, and `Data` must
// be set, as it is read unchecked.
int PriorityOf(const widgets::NimboWidgetDataPair& widget) {
    using Priority = shell::Constants::EventsCoreWidgetPriority;
    enum EventType : std::uint32_t { Preparation = 101, BookStory = 103, PaperPlaneTournament = 115 };
    switch (widget.Data->Id.SubsystemId) {
        case PaperPlaneTournament:
            return Priority::PaperPlaneTournament;
        case Preparation:
            return Priority::Preparation;
        case BookStory:
            return Priority::BookStory;
        default:
            return Priority::Default;
    }
}

}  // namespace

std::vector<widgets::NimboWidgetDataPair> WinScreenUtils::GetWidgets(GameMode gameMode) {
    std::vector<widgets::NimboWidgetDataPair> all;
    if (const auto wallets = kit::FindService<IWalletsWidgetProvider>())
        if (const auto widget = wallets->TryGetWidget(gameMode)) all.push_back(*widget);
    if (const auto tournaments = kit::FindService<IGameTournaments>(); tournaments && tournaments->IsTournamentActive())
        if (const auto widget = tournaments->GetWinScreenWidget(gameMode)) all.push_back(*widget);
    if (const auto events = kit::FindService<IGameLiveEvents>()) {
        auto ofEvents = events->GetWinScreenWidgetsList(gameMode);
        // Lower values come first, and widgets of equal priority keep the order the module gave.
        // Sorting before the append leaves the wallet and the tournament at the front.
        std::ranges::stable_sort(ofEvents, {}, PriorityOf);
        all.insert(all.end(), ofEvents.begin(), ofEvents.end());
    }
    return all;
}

EventWinScreenData WinScreenUtils::GetEventData() {
    using kit::DesignConstants::Rgb;
    // Shared by the button-independent blue parts, so that the gradient starts and ends alike.
    constexpr engine::Color Blue = Rgb(0, 130, 249);
    return {.GradientTop = Blue,
            .GradientCenter = Rgb(0, 188, 254),
            .GradientBottom = Blue,
            .OverlayTop = Blue,
            .OverlayBottom = Blue,
            .ButtonFill = Rgb(255, 255, 255),
            .Shadow = Rgb(0, 0, 0)};
}

}  // namespace quillora::game
