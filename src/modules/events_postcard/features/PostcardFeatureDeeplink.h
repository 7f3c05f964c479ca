/*
 * Adapts the postcard events to the shared deeplink feature. The base class drives the private
 * overrides, which list the candidate events, decide whether one can be opened, open its screen
 * and report the outcome. The processor and the UI are held by reference, so both must outlive
 * this object.
 */
#pragma once

#include "modules/events_core/toolkit/CommonEventFeatureDeeplink.h"
#include "modules/events_postcard/Constants.h"
#include "modules/events_postcard/services/SubControllerProcessor.h"
#include "modules/events_postcard/ui/SubControllerUi.h"

namespace quillora::postcard {

/// "…://postcard?eventid=12" opens that event's screen; without the id, that of the first one that runs.
class PostcardFeatureDeeplink : public events::CommonEventFeatureDeeplink<PostcardEvent> {
public:
    PostcardFeatureDeeplink(const SubControllerProcessor& processor, SubControllerUi& ui)
        : CommonEventFeatureDeeplink(Constants::TypeName), _processor(processor), _ui(ui) {}

private:
    std::vector<PostcardEvent*> Events() const override { return _processor.Events(); }
    // The full UI alone is not enough: once its time is over, an event is refused even if its
    // screen could still be shown.
    bool CanOpen(PostcardEvent& ev) const override { return ev.IsCanShowFullUi() && !ev.IsTimeOver(); }
    bool Open(PostcardEvent& ev) override { return _ui.TryOpenEventScreen(ev, "g_event_reminder"); }
    void Report(PostcardEvent* ev, const std::string& url, bool isAccepted) override {
        // `ev` may be null; the link is then reported without event data.
        PostcardAnalytics::Deeplink(ev ? &ev->AnalyticsEventMeta() : nullptr, url, isAccepted);
    }

    const SubControllerProcessor& _processor;
    SubControllerUi& _ui;
};

}  // namespace quillora::postcard
