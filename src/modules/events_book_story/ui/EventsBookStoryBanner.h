#pragma once

#include "modules/events_stages/ui/StagesBanner.h"

namespace quillora::book {

/// Its button says whether the book is still to be played or waits to be read.
class EventsBookStoryBanner : public stages::StagesBanner {
public:
    EventsBookStoryBanner();

    void Show(std::function<void()> onDone) override;

private:
    stages::StagesController& Controller() const override;
    std::string Placement() const override { return "g_event_banner_active"; }

    engine::Ref<engine::Label> _buttonText;  ///< may be none

    REFLECT(EventsBookStoryBanner, (stages::StagesBanner), _buttonText)
};

}  // namespace quillora::book
