#pragma once

#include "engine/base/Subscriptions.h"
#include "modules/events_paper_plane/ui/IPaperPlaneEvent.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::paper_plane {

/// Asks the service for news of an event, while the player waits on the loading screen.
class PaperPlaneRefresh : public engine::Tracked {
public:
    /// One of them follows, unless something else leads away from the loading screen.
    struct Answers {
        std::function<void()> OnFresh, OnFailed;
        std::function<void()> OnBack;  ///< the player won't wait
    };

    /// `sorting`: whether the loading screen has an order of its own, and which. False when it doesn't open.
    bool Start(ui::IWindowsManager& windows, std::pair<bool, int> sorting, IPaperPlaneEvent& ev, float timeout,
               const Answers& answers);

private:
    /// Nothing follows any more.
    void Stop();
    void Finish(std::function<void()> answer);
    void GoOn();

    engine::Subscriptions _waiting;
    std::function<void()> _answer;
    bool _isOnScreen = false;

    REFLECT(PaperPlaneRefresh, (engine::Tracked))
};

}  // namespace quillora::paper_plane
