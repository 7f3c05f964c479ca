/*
 * Connects the events core with the tournament's events through four small adapters: levels, deep
 * links, reminders and the second chance. None of them stores an event; they hold a reference to
 * the processor and look events up when they are called. A level result ends in an event's
 * progress, a link in its screen, and a second chance in a restored multiplier. Whatever they
 * refer to has to outlive them.
 */
#pragma once

#include "modules/events_core/toolkit/CommonEventFeatureDeeplink.h"
#include "modules/events_core/types/Features.h"
#include "modules/events_paper_plane/PaperPlaneTournamentAnalytics.h"
#include "modules/events_paper_plane/PaperPlaneTournamentSettings.h"
#include "modules/events_paper_plane/services/PaperPlaneTournamentEventsProcessor.h"
#include "modules/events_paper_plane/ui/PaperPlaneTournamentProviderUi.h"

namespace quillora::paper_plane {

/// Planes are earned in the game's ordinary levels.
class PaperPlaneTournamentFeatureAnyLevels : public events::IEventTypeFeatureAnyLevels {
public:
    PaperPlaneTournamentFeatureAnyLevels(const PaperPlaneTournamentEventsProcessor& processor,
                                         PaperPlaneTournamentCommonDataController& commonData,
                                         const PaperPlaneTournamentControllerInitializationData& game)
        : _processor(processor), _commonData(commonData), _game(game) {}

    void AnyLevelStarted(const events::AnyLevel& level) override;
    void AnyLevelCompleted(const events::AnyLevel& level, const std::any& additionalData) override;
    void AnyLevelLose(const events::AnyLevel& level, const std::any& additionalData) override;

private:
    std::vector<PaperPlaneTournamentEvent*> EventsFor(const events::AnyLevel& level) const;
    // Const although the event changes, because only objects behind references are written and no
    // field of this class is.
    void ApplyScore(PaperPlaneTournamentEvent& ev, const events::AnyLevel& level, bool isWin) const;

    const PaperPlaneTournamentEventsProcessor& _processor;
    // Saved when ApplyScore sets LastChangeUsed on an event whose time has run out.
    PaperPlaneTournamentCommonDataController& _commonData;
    const PaperPlaneTournamentControllerInitializationData& _game;
};

/// "…://papltourn?eventid=12" opens that event's screen; without the id, that of the first one that runs.
class PaperPlaneTournamentFeatureDeeplink : public events::CommonEventFeatureDeeplink<PaperPlaneTournamentEvent> {
public:
    PaperPlaneTournamentFeatureDeeplink(const PaperPlaneTournamentEventsProcessor& processor,
                                        PaperPlaneTournamentProviderUi& ui)
        : CommonEventFeatureDeeplink(Constants::Deeplink), _processor(processor), _ui(ui) {}

private:
    // The processor's order is kept, so it settles which event comes first when a link has no id.
    std::vector<PaperPlaneTournamentEvent*> Events() const override { return _processor.Events(); }
    bool CanOpen(PaperPlaneTournamentEvent& ev) const override { return ev.IsCanShowFullUi(); }
    // The string is fixed, so openings by link are passed on with the same one whatever the url
    // holds.
    bool Open(PaperPlaneTournamentEvent& ev) override { return _ui.TryOpenEventScreen(ev, "g_event_reminder", false); }
    // The event is a pointer here, unlike in CanOpen and Open, and goes to the analytics just as
    // it came, together with the url and the outcome.
    void Report(PaperPlaneTournamentEvent* ev, const std::string& url, bool isAccepted) override {
        PaperPlaneTournamentAnalytics::Deeplink(ev, url, isAccepted);
    }

    const PaperPlaneTournamentEventsProcessor& _processor;
    PaperPlaneTournamentProviderUi& _ui;
};

/// On the first day, in the middle, and on the last day of each event.
class PaperPlaneTournamentFeatureNotifications : public events::IEventTypeFeatureNotifications {
public:
    PaperPlaneTournamentFeatureNotifications(const PaperPlaneTournamentEventsProcessor& processor,
                                             events::SubControllerLocalization& texts)
        : _processor(processor), _texts(texts) {}

    std::vector<events::EventNotificationData> GetNotifications() override;

private:
    const PaperPlaneTournamentEventsProcessor& _processor;
    events::SubControllerLocalization& _texts;
};

// Lets a player get back the multiplier that a lost level has reset. The first method returns an
// event's id and the second takes one and looks the event up again, so no pointer has to stay
// valid while the popup is open.
class PaperPlaneTournamentFeatureSecondChance : public events::IEventTypeFeatureSecondChance {
public:
    explicit PaperPlaneTournamentFeatureSecondChance(const PaperPlaneTournamentEventsProcessor& processor)
        : _processor(processor) {}

    // The processor chooses the event; nullopt means that there is none to offer.
    std::optional<std::uint32_t> CanShowRewardedPopup() override {
        const PaperPlaneTournamentEvent* ev = _processor.FindSecondChance();
        return ev ? std::optional(ev->EventId()) : std::nullopt;
    }
    // An id that the processor doesn't find is ignored. The progress takes back the index
    // remembered at the last loss and doesn't lower a higher current one.
    void RestoreLastMultiplier(std::uint32_t eventId) override {
        if (const PaperPlaneTournamentEvent* ev = _processor.GetEvent(eventId)) ev->Progress().RestoreLastMultiplier();
    }

private:
    const PaperPlaneTournamentEventsProcessor& _processor;
};

}  // namespace quillora::paper_plane
