#pragma once

#include "modules/events_core/toolkit/CommonEventFeatureDeeplink.h"
#include "modules/events_core/types/Features.h"
#include "modules/events_paper_plane/PaperPlaneTournamentAnalytics.h"
#include "modules/events_paper_plane/PaperPlaneTournamentController.h"

namespace quillora::paper_plane {

/// Planes are earned in the game's ordinary levels.
class PaperPlaneTournamentFeatureAnyLevels : public events::IEventTypeFeatureAnyLevels {
public:
    explicit PaperPlaneTournamentFeatureAnyLevels(PaperPlaneTournamentController& controller) : _controller(controller) {}

    void AnyLevelStarted(const events::AnyLevel& level) override;
    void AnyLevelCompleted(const events::AnyLevel& level, const std::any& additionalData) override;
    void AnyLevelLose(const events::AnyLevel& level, const std::any& additionalData) override;

private:
    std::vector<PaperPlaneTournamentEvent*> EventsFor(const events::AnyLevel& level) const;
    void ApplyScore(PaperPlaneTournamentEvent& ev, const events::AnyLevel& level, bool isWin) const;

    PaperPlaneTournamentController& _controller;
};

/// "…://papltourn?eventid=12" opens that event's screen; without the id, that of the first one that runs.
class PaperPlaneTournamentFeatureDeeplink : public events::CommonEventFeatureDeeplink<PaperPlaneTournamentEvent> {
public:
    explicit PaperPlaneTournamentFeatureDeeplink(PaperPlaneTournamentController& controller)
        : CommonEventFeatureDeeplink(Constants::Deeplink), _controller(controller) {}

private:
    std::vector<PaperPlaneTournamentEvent*> Events() const override { return _controller.Processor().Events(); }
    bool CanOpen(PaperPlaneTournamentEvent& ev) const override { return ev.IsCanShowFullUi(); }
    bool Open(PaperPlaneTournamentEvent& ev) override {
        return _controller.Ui().TryOpenEventScreen(ev, "g_event_reminder", false);
    }
    void Report(PaperPlaneTournamentEvent* ev, const std::string& url, bool isAccepted) override {
        PaperPlaneTournamentAnalytics::Deeplink(ev, url, isAccepted);
    }

    PaperPlaneTournamentController& _controller;
};

/// On the first day, in the middle, and on the last day of each event.
class PaperPlaneTournamentFeatureNotifications : public events::IEventTypeFeatureNotifications {
public:
    explicit PaperPlaneTournamentFeatureNotifications(PaperPlaneTournamentController& controller)
        : _controller(controller) {}

    std::vector<events::EventNotificationData> GetNotifications() override;

private:
    PaperPlaneTournamentController& _controller;
};

class PaperPlaneTournamentFeatureSecondChance : public events::IEventTypeFeatureSecondChance {
public:
    explicit PaperPlaneTournamentFeatureSecondChance(PaperPlaneTournamentController& controller)
        : _controller(controller) {}

    std::optional<std::uint32_t> CanShowRewardedPopup() override {
        const PaperPlaneTournamentEvent* ev = _controller.FindSecondChance();
        return ev ? std::optional(ev->EventId()) : std::nullopt;
    }
    void RestoreLastMultiplier(std::uint32_t eventId) override {
        if (const PaperPlaneTournamentEvent* ev = _controller.Processor().GetEvent(eventId))
            ev->Progress().RestoreLastMultiplier();
    }

private:
    PaperPlaneTournamentController& _controller;
};

}  // namespace quillora::paper_plane
