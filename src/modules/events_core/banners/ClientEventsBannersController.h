#pragma once

#include "engine/base/Subscriptions.h"
#include "modules/events_core/banners/EventBannerBase.h"
#include "modules/events_core/types/Providers.h"

namespace quillora::events {

/// On the main menu: makes, shows, hides and destroys the events' banners, in places that the game gives it.
class ClientEventsBannersController : public engine::Component, public modules::IEventBannersHost {
public:
    void Initialize(modules::GetBannerHolderDelegate bannerHolderProvider) override {
        _bannerHolderProvider = std::move(bannerHolderProvider);
    }
    void OnShow() override;
    /// The banners stay where they are.
    void OnHide() override;
    void OnSubscribe() override { SetSubscribed(true); }
    void OnUnsubscribe() override { SetSubscribed(false); }

    engine::Event<const BannerRequestMeta&, modules::IBannerHolder&> OnBannerShown;

private:
    using BannerKey = std::pair<std::uint32_t /*eventType*/, std::uint32_t /*eventId*/>;

    void DestroyAllBut(const std::vector<BannerRequestMeta>& visible);
    void CreateAndShow(const BannerRequestMeta& meta);
    void Hide(std::uint32_t eventType, std::uint32_t eventId);
    void SetSubscribed(bool isSubscribed);

    modules::GetBannerHolderDelegate _bannerHolderProvider;
    std::map<BannerKey, engine::Ref<EventBannerBase>> _banners;
    engine::Subscriptions _requests;
    bool _isShown = false, _isSubscribed = false;

    REFLECT(ClientEventsBannersController, (engine::Component))
};

}  // namespace quillora::events
