#pragma once

#include "modules/common/time/Clock.h"
#include "modules/events_paper_plane/backend/PaperPlaneTournamentEventBackend.h"
#include "modules/events_paper_plane/event/PaperPlaneTournamentEventOnboarding.h"
#include "modules/events_paper_plane/ui/PaperPlaneLooks.h"
#include "ui/widgets/WidgetData.h"

namespace quillora::paper_plane {

/// An event as its screen, its popups, its widget and its reports see it. It stays for as long as the game runs, also
/// after its end.
class IPaperPlaneEvent {
public:
    virtual ~IPaperPlaneEvent() = default;

    virtual std::uint32_t EventId() const = 0;
    virtual const events::AnalyticsEventMeta& AnalyticsEventMeta() const = 0;
    virtual widgets::NimboWidgetId WidgetId() const = 0;
    virtual const PaperPlaneTournamentEventMetaData& MetaData() const = 0;
    virtual PaperPlaneTournamentEventProgressProvider& Progress() const = 0;
    virtual PaperPlaneTournamentEventBackend& Backend() const = 0;
    virtual PaperPlaneTournamentEventOnboarding& Onboarding() const = 0;
    virtual const PaperPlaneLooks& Looks() const = 0;
    /// By which the player sees the time that is left.
    virtual const modules::IClock& Countdown() const = 0;

    /// The time for reminders, and for a second chance after a loss.
    virtual bool IsPlayed() const = 0;
    virtual bool CanOpenScreen() const = 0;
    virtual bool CanShowFinishPopup() const = 0;
    virtual bool IsTerminated() const = 0;

    virtual void OnScreenShown() = 0;
    virtual void OnFinishPopupOpen() = 0;
    virtual void OnFinishPopupClosed() = 0;
    /// One of the game's ordinary levels; once the event is over, the start screen.
    virtual void RequestStartLevel(engine::Ref<engine::RectTransform> playButton) const = 0;

    engine::Event<> EventStateChanged;
};

/// One of the event's own texts, shaped.
inline std::string TextOf(const IPaperPlaneEvent& ev, std::string_view key) {
    return ev.Looks().Text(key);
}

}  // namespace quillora::paper_plane
