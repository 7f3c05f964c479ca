#pragma once

#include "modules/events_core/toolkit/CommonEventFeatureDeeplink.h"
#include "modules/events_stages/StagesController.h"

namespace quillora::stages {

/// "…://preparation?eventid=12" opens that event's screen; without the id, that of the first one that is played.
class StagesDeeplink : public events::CommonEventFeatureDeeplink<StagesEvent> {
public:
    explicit StagesDeeplink(StagesController& controller)
        : CommonEventFeatureDeeplink(std::string(controller.Type().Link)), _controller(controller) {}

private:
    std::vector<StagesEvent*> Events() const override { return _controller.Processor().Events(); }
    bool CanOpen(StagesEvent& ev) const override { return ev.IsRunning() && !ev.IsFinishedByTime(); }
    bool Open(StagesEvent& ev) override {
        return _controller.ProviderUi().OpenEventScreen(ev.EventId(), "g_event_reminder", false);
    }
    void Report(StagesEvent* ev, const std::string& url, bool isAccepted) override {
        const events::AnalyticsEventMeta none("", 0, _controller.EventTypeName(), _controller.Version());
        events::EventsCoreAnalytics::Deeplink(ev ? ev->AnalyticsMeta() : none, url, isAccepted);
    }

    StagesController& _controller;
};

}  // namespace quillora::stages
