#pragma once

#include "modules/events_core/ui/components/CommonUiTimer.h"

namespace quillora::postcard {

class PostcardEvent;

/// The time that is left. A player before whose eyes it runs out gets a last chance.
class PostcardEventScreenTimer : public engine::Component {
public:
    void Initialize(PostcardEvent& ev);
    void OnShow();
    /// The label stays as it is.
    void OnHide();
    void ManualHide() { _timer->StopTimer(true); }

private:
    void OnEventStateChanged();

    engine::Ref<events::CommonUiTimer> _timer;

    engine::Ref<PostcardEvent> _ev;
    engine::Subscriptions _whileShown;

    REFLECT(PostcardEventScreenTimer, (engine::Component), _timer)
};

}  // namespace quillora::postcard
