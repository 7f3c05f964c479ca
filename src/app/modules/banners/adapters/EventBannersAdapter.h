#pragma once

#include "app/modules/banners/adapters/EventBannerHolder.h"
#include "engine/assets/Template.h"

namespace quillora::app {

/// Gives the live events a slot for each banner that they ask for.
class EventBannersAdapter : public engine::Component, public IBannerAdapter {
public:
    void Initialize(EventBannersData data) { _bannerData = std::move(data); }

    bool Enabled() const override;
    void InitHide() override;
    /// Every slot counts as shown from now on, also one whose appearance still waits.
    void Show() override;
    void Hide() override;
    void Subscribe() override { _eventsBannersController->OnSubscribe(); }
    void Unsubscribe() override { _eventsBannersController->OnUnsubscribe(); }
    /// The one that was made last.
    BannerContainer* GetTargetBanner() override;

private:
    modules::IEventBannersHost& Host();
    EventBannerHolder& BannerHolderProvider(EventType type, std::uint32_t eventId, std::uint32_t startDate);
    /// Without those that have been destroyed.
    std::vector<engine::Ref<EventBannerHolder>> CreatedBanners();

    engine::TemplateOf<EventBannerHolder> _bannerContainerPrefab;
    engine::Ref<engine::Object> _container;  ///< the row
    engine::Ref<BannerAnimationScroll> _bannerAnimationScroll;

    EventBannersData _bannerData;
    engine::Ref<modules::IEventBannersHost> _eventsBannersController;  ///< from the first show on
    std::vector<engine::Ref<EventBannerHolder>> _createdBanners;

    REFLECT(EventBannersAdapter, (engine::Component), _bannerContainerPrefab, _container, _bannerAnimationScroll)
};

}  // namespace quillora::app
