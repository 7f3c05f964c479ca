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

    void Configure(modules::IBannerHolder& bannerHolder, std::uint32_t eventId) override;
    void Show(std::function<void()> onDone) override;
    void Hide(std::function<void()> onDone) override;

protected:
    void onUpdate() override;

private:
    /// None once it is gone.
    PaperPlaneTournamentEvent* Ev() const;
    events::CommonEventBannerAnalytics* BannerAnalytics() const override;
    void OnClick() override;
    void ShowEventState();

    engine::Ref<PaperPlaneTournamentEventPlace> _place;
    engine::Ref<engine::Label> _planesAmountText;
    engine::Ref<engine::Object> _playButtonBg, _playButtonTextDefault, _playButtonTextCompleted;
    engine::Ref<engine::Label> _titleText;
    engine::Ref<engine::RectTransform> _titleTextParent;
    bool _shouldTruncateTitle = false;  ///< it shares its line with the countdown, and keeps to what that leaves
    float _titlePaddingsX = 48, _titleSpacing = 8;

    engine::Subscriptions _whileShown;

    REFLECT(PaperPlaneTournamentEventBanner, (events::CommonEventBanner), _place, _planesAmountText, _playButtonBg,
            _playButtonTextDefault, _playButtonTextCompleted, _titleText, _titleTextParent, _shouldTruncateTitle,
            _titlePaddingsX, _titleSpacing)
};

}  // namespace quillora::paper_plane
