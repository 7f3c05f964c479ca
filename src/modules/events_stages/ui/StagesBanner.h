#pragma once

#include "modules/events_core/banners/CommonEventBanner.h"
#include "modules/events_stages/SavedStages.h"

namespace quillora::stages {

class StagesController;
class StagesEvent;

/// An event on the main menu. A tap opens the event, and first fetches what is missing.
class StagesBanner : public events::CommonEventBanner {
public:
    void Configure(modules::IBannerHolder& bannerHolder, std::uint32_t eventId) override;
    void Show(std::function<void()> onDone) override;
    void Hide(std::function<void()> onDone) override;

protected:
    using CommonEventBanner::CommonEventBanner;

    virtual StagesController& Controller() const = 0;
    /// For analytics, which the event's screen gets too.
    virtual std::string Placement() const = 0;
    /// None once it is gone.
    StagesEvent* Ev() const;
    virtual void ShowEventState(RunState state);

private:
    events::CommonEventBannerAnalytics* BannerAnalytics() const override;
    events::EventShowState ShowState() const override;
    void OnClick() override;
    void onDestroyed() override;

    engine::Ref<StagesController> _type;  // which may end before its banners
    engine::Ref<StagesEvent> _ev;         // also when no look-up finds it any more

    REFLECT(StagesBanner, (events::CommonEventBanner))
};

}  // namespace quillora::stages
