#pragma once

#include "modules/events_core/toolkit/CommonEventFeatureDeeplink.h"
#include "modules/events_postcard/PostcardController.h"
#include "modules/events_postcard/ui/SubControllerUi.h"

namespace quillora::postcard {

/// "…://postcard?eventid=12" opens that event's screen; without the id, that of the first one that runs.
class PostcardFeatureDeeplink : public events::CommonEventFeatureDeeplink<PostcardEvent> {
public:
    explicit PostcardFeatureDeeplink(PostcardController& controller)
        : CommonEventFeatureDeeplink(Constants::TypeName), _controller(controller) {}

private:
    std::vector<PostcardEvent*> Events() const override { return _controller.Processor().Events(); }
    bool CanOpen(PostcardEvent& ev) const override { return ev.IsCanShowFullUi() && !ev.IsTimeOver(); }
    bool Open(PostcardEvent& ev) override { return _controller.Ui().TryOpenEventScreen(ev, "g_event_reminder"); }
    void Report(PostcardEvent* ev, const std::string& url, bool isAccepted) override {
        PostcardAnalytics::Deeplink(ev ? &ev->AnalyticsEventMeta() : nullptr, url, isAccepted);
    }

    PostcardController& _controller;
};

}  // namespace quillora::postcard
