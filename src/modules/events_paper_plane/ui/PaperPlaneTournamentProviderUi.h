#pragma once

#include "modules/events_core/toolkit/CommonEventPopups.h"
#include "modules/events_core/types/IEventTypeController.h"
#include "modules/events_paper_plane/PaperPlaneTournamentSettings.h"
#include "modules/events_paper_plane/ui/PaperPlaneRefresh.h"

namespace quillora::paper_plane {

class PaperPlaneTournamentCommonDataController;
class PaperPlaneTournamentEventsProcessor;

/// The paper planes' door to the game's windows. Whatever opens something answers whether it has; when it hasn't, none
/// of its callbacks is ever called. Any of them may be none.
class PaperPlaneTournamentProviderUi : public engine::Tracked, public events::IEventTypeProviderUi {
public:
    using Event = IPaperPlaneEvent;
    using Action = std::function<void()>;
    using Placement = const std::string&;

    /// All of them outlive it; those of the framework may still be missing.
    struct Services {
        const PaperPlaneTournamentEventsProcessor& Processor;
        PaperPlaneTournamentCommonDataController& CommonData;
        const events::EventInitializationData& Core;
        const PaperPlaneTournamentControllerInitializationData& Game;
        Action SoundClick;
    };
    explicit PaperPlaneTournamentProviderUi(Services services) : _services(std::move(services)) {}

    // What the framework asks.
    std::string GetEventTitle(std::uint32_t eventId) override;
    std::optional<events::EventWinScreenData> GetWinScreenData(std::uint32_t) override { return {}; }
    std::optional<events::EventActionSheetData> GetActionSheetData(std::uint32_t) override { return {}; }
    bool TryShowPopup(Action onPopupClosed) override;
    bool TryShowInvitation(Action onPopupClosed) override;
    bool AwaitsResult() override;
    bool TryShowPopupOnWinScreen(Action onPopupClosed) override;
    bool OpenEventScreen(std::uint32_t eventId, Placement placement, bool isBackToWinScreen) override;

    /// With the latest leaderboard, for which the player may have to wait on the loading screen. Without a connection
    /// it opens at once, and says so.
    bool TryOpenEventScreen(Event& ev, Placement placement, bool returnToWinScreen);
    /// Once its time is up: the service's last word. What is new then shows by itself, on the menu.
    void AskForTheEnd(Event& ev, Placement placement);
    bool OpenTutorial(Event& ev);
    /// Only for a player who has never seen it.
    bool OpenFirstTutorial(Event& ev);
    /// False when it isn't open.
    bool CloseTutorial() const { return Core().CloseCommonTutorial(); }
    bool ShowAlert(const Event& ev, events::EventsAlert alert, Placement placement) const;
    /// Over the event's screen, which then leaves.
    void ShowFinishPopupFromEventScreen(Event& ev, bool returnToWinScreen);
    void ReturnToPreviousScreen(bool returnToWinScreen) const;
    void CloseFinishPopup() const;
    void SoundClick() const { _services.SoundClick(); }

    /// The event's screen shows it, or else the start screen as soon as it can.
    void RequestShowFinishPopup() const;
    void RequestShowPopup() const;
    engine::Event<> ShowFinishPopupRequest;

private:
    /// Whether something has an order of its own among the windows, and which.
    using Sorting = std::pair<bool, int>;

    events::SubControllerUi& Core() const { return *_services.Core.Ui; }
    bool Refresh(Event& ev, float timeout, const PaperPlaneRefresh::Answers& answers);
    Sorting PopupsSorting() const;
    events::CommonEventPopups PopupsOf(const Event& ev, Sorting sorting) const;
    /// The usual ones, above the invitation.
    events::CommonEventPopups PopupsOf(const Event& ev) const { return PopupsOf(ev, Above(PopupsSorting())); }
    static Sorting Above(Sorting other) { return {other.first, other.second + 1}; }
    bool OpenScreenNow(Event& ev, Placement placement, bool returnToWinScreen, bool isOffline);
    bool TryShowPromoPopup(Event& ev, Placement placement, Action onClosed);
    bool TryShowFinishPopup(Event& ev, Placement placement, Action onClosed);
    bool OpenRewardPopup(Event& ev, events::PopupOpening opening);
    bool OpenFinishPopupLose(Event& ev, events::PopupOpening opening);

    const Services _services;
    PaperPlaneRefresh _refresh;

    REFLECT(PaperPlaneTournamentProviderUi, (engine::Tracked))
};

}  // namespace quillora::paper_plane
