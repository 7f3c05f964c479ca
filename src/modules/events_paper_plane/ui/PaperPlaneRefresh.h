#pragma once

#include "engine/base/Subscriptions.h"
#include "modules/events_core/ui/SubControllerUi.h"
#include "modules/events_paper_plane/ui/IPaperPlaneEvent.h"

namespace quillora::paper_plane {

/// Asks the service for news of an event, while the player waits on the loading screen.
class PaperPlaneRefresh : public engine::Tracked {
public:
    /// One of them follows, unless the player leaves.
    struct Answers {
        std::function<void()> OnFresh, OnFailed;
    };

    /// False when the loading screen doesn't open.
    bool Start(const events::SubControllerUi& ui, IPaperPlaneEvent& ev, float timeout, Answers answers);
    /// Nothing follows any more.
    void Stop() {
        _waiting.end();
        _answers = {};
    }

private:
    void Finish(std::function<void()> Answers::* answer);

    Answers _answers;
    engine::Subscriptions _waiting;

    REFLECT(PaperPlaneRefresh, (engine::Tracked))
};

}  // namespace quillora::paper_plane
