/*
 * Keeps one banner per pair of event type and id in step with what the adapter reports. `OnShow`
 * subscribes to the adapter's requests, destroys the banners that are no longer visible and shows
 * the others; requests that come later take the same way through `CreateAndShow` and `Hide`.
 * `OnHide` ends the requests but leaves the map alone, so the next `OnShow` reuses the banners it
 * finds there.
 */
#include "modules/events_core/banners/ClientEventsBannersController.h"

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "modules/events_core/EventsController.h"
#include "modules/events_core/banners/SubControllerBannersAdapter.h"

namespace quillora::events {

namespace {

void DestroyWithHolder(const engine::Ref<EventBannerBase>& banner) {
    if (banner && banner->Holder()) banner->Holder()->DoDestroy();
}

}  // namespace

void ClientEventsBannersController::OnShow() {
    if (_isShown || !EventsController::IsEnabled() || !EventsController::IsInitialized()) return;
    _isShown = true;
    SubControllerBannersAdapter& adapter = EventsController::Instance()->BannersAdapter();
    // Subscribed before the list is read, so a request raised while the banners below are being
    // shown is heard too.
    _requests = {adapter.BannerRequestShow.subscribe(this, &ClientEventsBannersController::CreateAndShow),
                 adapter.BannerRequestHide.subscribe(this, &ClientEventsBannersController::Hide)};

    std::vector<BannerRequestMeta> visible = adapter.GetVisibleBanners();
    DestroyAllBut(visible);
    // Stable, so events with the same start date keep the adapter's order.
    std::ranges::stable_sort(visible, {}, &BannerRequestMeta::StartDate);
    // One event's broken banner doesn't keep the others off the menu.
    for (const BannerRequestMeta& meta : visible) engine::guarded([&] { CreateAndShow(meta); });
    engine::app().post([] { engine::app().assets().freeUnused(); });  // those of banners that are gone
}

void ClientEventsBannersController::OnHide() {
    _isShown = false;
    _requests.end();
}

void ClientEventsBannersController::DestroyAllBut(const std::vector<BannerRequestMeta>& visible) {
    auto stale = std::exchange(_banners, {});
    // Extracting a key that isn't there gives an empty node, and inserting that changes nothing,
    // so new events simply pass. With banners for (1, 5) and (2, 7) and only (2, 7) visible, (1,
    // 5) stays in `stale` and is destroyed without a fade.
    for (const BannerRequestMeta& meta : visible) _banners.insert(stale.extract({meta.EventType, meta.EventId}));
    for (const auto& [key, banner] : stale) DestroyWithHolder(banner);
}

void ClientEventsBannersController::CreateAndShow(const BannerRequestMeta& meta) {
    const BannerKey key(meta.EventType, meta.EventId);
    // This leaves an empty entry when there is no view to make a banner from, which is why the
    // readers of the map test for null.
    engine::Ref<EventBannerBase> banner = _banners[key];
    if (!banner) {
        if (!meta.View) return;
        modules::IBannerHolder& holder = _bannerHolderProvider(meta.EventType, meta.EventId, meta.StartDate);
        // In the map before it is shown, so that a request to hide it that comes during `Show`
        // finds it.
        _banners[key] = banner = &meta.View->instantiate<EventBannerBase>(&holder.ContentParent().object());
        banner->Configure(holder, meta.EventId);
    }
    // Being shown may end its event, which hides it again.
    banner->Show([self = engine::Ref(this), banner, key] {
        // By the time the showing is done the menu may have stopped listening or the banner may
        // have been hidden, and then it must not answer taps. If only the menu was unsubscribed,
        // `SetSubscribed` catches up later.
        if (self && banner && self->_isSubscribed && self->_banners.contains(key)) banner->Subscribe();
    });
    if (banner && banner->Holder()) OnBannerShown.raise(meta, *banner->Holder());
}

void ClientEventsBannersController::Hide(std::uint32_t eventType, std::uint32_t eventId) {
    // Taken out first, so a repeated request does nothing, and the same event can get a new banner
    // while the old one is still fading.
    const auto entry = _banners.extract({eventType, eventId});
    if (!entry || !entry.mapped()) return;
    const engine::Ref<EventBannerBase> banner = entry.mapped();
    banner->Unsubscribe();
    banner->Hide([banner] { DestroyWithHolder(banner); });
}

void ClientEventsBannersController::SetSubscribed(bool isSubscribed) {
    if (!_isShown || std::exchange(_isSubscribed, isSubscribed) == isSubscribed) return;
    // Over a copy, as a banner's reaction may add or remove entries.
    for (const auto& [key, banner] : std::map(_banners))
        if (banner) isSubscribed ? banner->Subscribe() : banner->Unsubscribe();
}

}  // namespace quillora::events
