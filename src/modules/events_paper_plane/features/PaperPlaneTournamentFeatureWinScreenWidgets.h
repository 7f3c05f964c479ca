/*
 * Gives the win screen its widgets and wallets for a game mode, built per event, and leaves the
 * third list, GetWidgets, empty. SetupWidgetLogic stores the setups that the game wants, so it has
 * to run before the widget list is asked for. The clicked event is passed to OnClick by reference
 * along with a position.
 */
#pragma once

#include "modules/events_core/types/Features.h"

namespace quillora::events {
class SubControllerUi;
}

namespace quillora::paper_plane {

class PaperPlaneTournamentEvent;
class PaperPlaneTournamentEventsProcessor;
class PaperPlaneTournamentProviderUi;
struct PaperPlaneTournamentControllerInitializationData;

/// After a counted game: how the player stands in each event, and the planes that it has brought.
class PaperPlaneTournamentFeatureWinScreenWidgets : public events::IEventTypeFeatureWinScreenWidgets {
public:
    PaperPlaneTournamentFeatureWinScreenWidgets(const PaperPlaneTournamentEventsProcessor& processor,
                                                PaperPlaneTournamentProviderUi& ui,
                                                const events::SubControllerUi& coreUi,
                                                const PaperPlaneTournamentControllerInitializationData& game)
        : _processor(processor), _ui(ui), _coreUi(coreUi), _game(game) {}

    // Each call replaces the whole stored list, so an empty one clears the setups of an earlier
    // call.
    void SetupWidgetLogic(const std::vector<widgets::NimboWidgetSetup>& setups) override { _setups = setups; }
    std::vector<widgets::NimboWidgetDataPair> GetWidgetsList(int gameMode) override;
    std::vector<widgets::NimboWalletDataPair> GetWalletsList(int gameMode) override;
    std::vector<WinScreenWidgetPair> GetWidgets(int) override { return {}; }

private:
    /// None when the game wants no widgets of this type.
    const widgets::NimboWidgetSetup* Setup() const;
    std::vector<PaperPlaneTournamentEvent*> EventsFor(int gameMode) const;
    std::optional<widgets::NimboWidgetDataPair> CreateWidget(PaperPlaneTournamentEvent& ev);
    std::optional<widgets::NimboWalletDataPair> CreateWallet(PaperPlaneTournamentEvent& ev) const;
    void OnClick(PaperPlaneTournamentEvent& ev, int position);

    // The four references are bound once in the constructor, so the objects behind them have to
    // outlive this one.
    const PaperPlaneTournamentEventsProcessor& _processor;
    PaperPlaneTournamentProviderUi& _ui;
    const events::SubControllerUi& _coreUi;
    const PaperPlaneTournamentControllerInitializationData& _game;
    // A copy owned here. A pointer into it is no longer valid after the next SetupWidgetLogic.
    std::vector<widgets::NimboWidgetSetup> _setups;
};

}  // namespace quillora::paper_plane
