#pragma once

#include "modules/events_core/banners/CommonEventBanner.h"
#include "modules/events_paper_plane/ui/PaperPlaneTournamentEventPlace.h"

namespace quillora::paper_plane {

class PaperPlaneTournamentEvent;

/// An event on the main menu, with the player's place and planes. It leads to the event's screen; once the time is up,
/// it asks the service for its last word.
class PaperPlaneTournamentEventBanner : public events::CommonEventBanner {
public:
    PaperPlaneTournamentEventBanner();

    void Show(std::function<void()> onDone) override;
    void Hide(std::function<void()> onDone) override;

private:
    /// None once it is gone.
    PaperPlaneTournamentEvent* Ev() const;
    events::CommonEventBannerAnalytics* BannerAnalytics() const override;
    void OnClick() override;
    void ShowEventState();

    engine::Ref<PaperPlaneTournamentEventPlace> _place;
    engine::Ref<engine::Label> _planesAmountText;
    engine::Ref<engine::Object> _playButtonBg, _playButtonTextDefault, _playButtonTextCompleted;

    engine::Subscriptions _whileShown;

    REFLECT(PaperPlaneTournamentEventBanner, (events::CommonEventBanner), _place, _planesAmountText, _playButtonBg,
            _playButtonTextDefault, _playButtonTextCompleted)
};

}  // namespace quillora::paper_plane
