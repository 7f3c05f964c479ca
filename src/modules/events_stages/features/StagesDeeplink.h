/*
 * Resolves links to an event's screen by giving the common deeplink base the processor's events,
 * the test for which may open, and the way to open and report them.
 */
#pragma once

#include "modules/events_core/toolkit/CommonEventFeatureDeeplink.h"
#include "modules/events_stages/services/SubControllerProcessor.h"

namespace quillora::stages {

/// "…://preparation?eventid=12" opens that event's screen; without the id, that of the first one that is played.
class StagesDeeplink : public events::CommonEventFeatureDeeplink<StagesEvent> {
public:
    StagesDeeplink(const StagesType& type, const SubControllerProcessor& processor, events::IEventTypeProviderUi& ui)
        : CommonEventFeatureDeeplink(std::string(type.Link)), _type(type), _processor(processor), _ui(ui) {}

private:
    std::vector<StagesEvent*> Events() const override { return _processor.Events(); }
    // A running event whose finish time has passed is refused, so both tests are needed.
    bool CanOpen(StagesEvent& ev) const override { return ev.IsRunning() && !ev.IsFinishedByTime(); }
    bool Open(StagesEvent& ev) override { return _ui.OpenEventScreen(ev.EventId(), "g_event_reminder", false); }
    void Report(StagesEvent* ev, const std::string& url, bool isAccepted) override {
        // `ev` is read only for an accepted link, so it may be null for a refused one. That one is
        // reported under the type, with an empty analytics id and event id 0.
        events::EventsCoreAnalytics::Deeplink(isAccepted ? ev->AnalyticsMeta() : _type.Describe("", 0), url,
                                              isAccepted);
    }

    const StagesType& _type;
    const SubControllerProcessor& _processor;
    events::IEventTypeProviderUi& _ui;
};

}  // namespace quillora::stages
