/*
 * Connects the live events' host with the carousel: the host asks for a slot, and the adapter
 * makes one, initializes it and passes its events on. The host is made at the first Show and kept.
 * Hide, Subscribe and Unsubscribe use it directly, so they must come after a Show.
 */
#include "app/modules/banners/adapters/EventBannersAdapter.h"

#include "app/modules/banners/BannerModules.h"
#include "core/extensions/Dates.h"
#include "ui/kit/Services.h"

namespace quillora::app {

bool EventBannersAdapter::Enabled() const {
    const auto events = kit::FindService<ILiveEventsBanners>();
    return events && events->IsVisible();
}

modules::IEventBannersHost& EventBannersAdapter::Host() {
    if (_eventsBannersController) return *_eventsBannersController;
    _eventsBannersController = &kit::FindService<ILiveEventsBanners>()->AddBannersHost(object());
    _eventsBannersController->Initialize(
        [this](std::uint32_t type, std::uint32_t id, std::uint32_t startDate) -> modules::IBannerHolder& {
            return BannerHolderProvider(EventType(type), id, startDate);
        });
    return *_eventsBannersController;
}

EventBannerHolder& EventBannersAdapter::BannerHolderProvider(EventType type, std::uint32_t eventId,
                                                             std::uint32_t startDate) {
    EventBannerHolder& holder = _bannerContainerPrefab.instantiate(_container.get());
    holder.Init(_bannerData, type, eventId, extensions::FromUnixTimestamp(startDate), *_bannerAnimationScroll);
    holder.PassOnTo(*this, this);
    _createdBanners.emplace_back(&holder);
    return holder;
}

std::vector<engine::Ref<EventBannerHolder>> EventBannersAdapter::CreatedBanners() {
    // References to destroyed holders compare equal to null. The caller gets a copy, so a slot
    // added during its loop does not disturb it.
    std::erase(_createdBanners, nullptr);
    return _createdBanners;
}

void EventBannersAdapter::InitHide() {
    for (const auto& holder : CreatedBanners()) holder->object().setActive(false);
}

void EventBannersAdapter::Show() {
    // Runs first, so slots that the host asks for in OnShow are covered by the loop below.
    Host().OnShow();
    for (const auto& holder : CreatedBanners()) {
        holder->object().setActive(true);
        holder->ForceShow(*holder);
    }
}

void EventBannersAdapter::Hide() {
    _eventsBannersController->OnHide();
    // The slots are all inactive before the first of them is reported as hidden.
    InitHide();
    for (const auto& holder : CreatedBanners()) holder->ForceHide(*holder);
}

BannerContainer* EventBannersAdapter::GetTargetBanner() {
    const auto holders = CreatedBanners();
    return holders.empty() ? nullptr : holders.back().get();
}

}  // namespace quillora::app
