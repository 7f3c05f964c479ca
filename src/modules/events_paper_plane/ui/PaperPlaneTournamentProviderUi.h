#pragma once

#include "modules/events_core/toolkit/CommonEventPopups.h"
#include "modules/events_core/types/Providers.h"
#include "modules/events_paper_plane/event/PaperPlaneTournamentEvent.h"
#include "modules/events_paper_plane/ui/PaperPlaneRefresh.h"

namespace quillora::paper_plane {

/// The paper planes' door to the game's windows. Whatever opens something answers whether it has; when it hasn't, none
/// of its callbacks is ever called. Any of them may be none.
class PaperPlaneTournamentProviderUi : public engine::Tracked, public events::IEventTypeProviderUi {
public:
    using Event = PaperPlaneTournamentEvent;
    using Action = std::function<void()>;
    using Placement = const std::string&;

    explicit PaperPlaneTournamentProviderUi(PaperPlaneTournamentController& controller) : _controller(controller) {}

    // What the framework asks.
    std::string GetEventTitle(std::uint32_t eventId) override;
    std::optional<events::EventWinScreenData> GetWinScreenData(std::uint32_t) override { return {}; }
    std::optional<events::EventActionSheetData> GetActionSheetData(std::uint32_t) override { return {}; }
    /// An invitation to an event before any event's end.
    bool TryShowPopup(Action onPopupClosed) override;
    bool TryShowPopupOnWinScreen(Action onPopupClosed) override;
    bool OpenEventScreen(std::uint32_t eventId, Placement placement, bool isBackToWinScreen) override;

    /// With the latest leaderboard, for which the player may have to wait on the loading screen. Without a connection
    /// it opens at once, and says so.
    bool TryOpenEventScreen(Event& ev, Placement placement, bool returnToWinScreen);
    /// Once its time is up: the service's last word. What is new then shows by itself, on the menu.
    void AskForTheEnd(Event& ev, Placement placement);
    bool OpenTutorial(Event& ev, Action onClosed);
    bool ShowAlert(const Event& ev, events::EventsAlert alert, Placement placement) const;
    /// Over the event's screen, which then leaves.
    void ShowFinishPopupFromEventScreen(Event& ev, bool returnToWinScreen);
    void ReturnToPreviousScreen(bool returnToWinScreen) const;
    void CloseFinishPopup() const;

    /// The event's screen shows it, or else the start screen as soon as it can.
    void RequestShowFinishPopup() const;
    void RequestShowPopup() const;
    engine::Event<> ShowFinishPopupRequest;

    /// From the event's Resources package; none when it isn't there.
    template <class T>
    auto Load(const Event& ev, const std::string& path) const {
        const auto& package = ev.Package(events::EventPackageType::Resources);
        return Packages().GetBundleResource<T>(package.PackageType, package.PackageId, ev.EventId(), path);
    }

private:
    events::SubControllerPackages& Packages() const;
    events::CommonEventPopups PopupsOf(const Event& ev) const;
    /// Those that keep a sorting of their own.
    events::CommonEventPopups SortedPopupsOf(const Event& ev) const;
    bool OpenScreenNow(Event& ev, Placement placement, bool returnToWinScreen, bool isOffline);
    bool TryShowPromoPopup(Event& ev, Placement placement, Action onClosed);
    bool TryShowFinishPopup(Event& ev, Placement placement, Action onClosed);
    bool OpenRewardPopup(Event& ev, events::PopupOpening opening);
    bool OpenFinishPopupLose(Event& ev, events::PopupOpening opening);

    PaperPlaneTournamentController& _controller;
    PaperPlaneRefresh _refresh;

    REFLECT(PaperPlaneTournamentProviderUi, (engine::Tracked))
};

}  // namespace quillora::paper_plane
