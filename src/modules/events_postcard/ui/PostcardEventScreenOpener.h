#pragma once

#include "modules/events_core/toolkit/CommonEventScreenOpener.h"

namespace quillora::postcard {

class PostcardEvent;

class PostcardEventScreenOpener : public events::CommonEventScreenOpener {
public:
    /// The event has its packages controller by now.
    explicit PostcardEventScreenOpener(PostcardEvent& ev);

    bool IsCanTryOpenEventScreen(std::string& reason) const override;
    bool NeedTryOpenEventScreen(std::string& reason) const { return IsCanTryOpenEventScreen(reason); }

private:
    const PostcardEvent& _event;
};

}  // namespace quillora::postcard
