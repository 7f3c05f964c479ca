#pragma once

#include "modules/events_core/toolkit/CommonEventScreenOpener.h"

namespace quillora::postcard {

class PostcardEvent;

class PostcardEventScreenOpener : public events::CommonEventScreenOpener {
public:
    /// The event has its packages controller by now.
    explicit PostcardEventScreenOpener(PostcardEvent& ev);

    std::string_view ReasonToRefuse() const override;
    bool NeedTryOpenEventScreen() const { return IsCanTryOpenEventScreen(); }

private:
    const PostcardEvent& _event;
};

}  // namespace quillora::postcard
