/*
 * Keeps the kinds of banners by their adapter's type and follows each banner through its four
 * events. Show and Hide go to the adapter, whose events then update the set of shown banners, the
 * scroller's row and the count for the menu. The count changes when a motion begins and is taken
 * anew from the set when it ends. InitializeInternal must come first, as it creates the adapters.
 */
#include "app/modules/banners/carousel/BannerControllerBase.h"

#include <fmt/format.h>

namespace quillora::app {

void BannerControllerBase::InitializeInternal(BannerMemory& memory,
                                              std::unique_ptr<IBannerAppStateSender> appStateSender) {
    if (std::exchange(_initialized, true)) return;
    CreateBannerAdapters();
    _bannerSizeController->Initialize();
    _scroller->Initialize(*_bannerSizeController, memory, GetFirstShowLogic(memory), std::move(appStateSender));
    for (auto& [type, kind] : _bannerAdapters) kind.Adapter->InitHide();
}

BannerControllerBase::Kind* BannerControllerBase::Find(std::type_index type) {
    const auto found = _bannerAdapters.find(type);
    return found == _bannerAdapters.end() ? nullptr : &found->second;
}

void BannerControllerBase::Show(std::type_index type) {
    Kind* kind = Find(type);
    if (!kind) return LogE(fmt::format("No banner of type {} found to show", type.name()));
    IBannerAdapter& adapter = *kind->Adapter;
    if (!adapter.Enabled()) return;
    // Subscribed before the adapter shows, since a banner without motion raises its showing and
    // shown events within that call.
    kind->Events = {adapter.BannerShowing.subscribe(this, &BannerControllerBase::OnBannerShowing),
                    adapter.BannerShown.subscribe(this, &BannerControllerBase::OnBannerShown),
                    adapter.BannerHiding.subscribe(this, &BannerControllerBase::OnBannerHiding),
                    adapter.BannerHidden.subscribe(this, &BannerControllerBase::OnBannerHidden)};
    adapter.Show();
    // When the controller isn't subscribed yet, Subscribe catches up on this for every active
    // kind.
    if (_subscribed) adapter.Subscribe();
    if (std::exchange(kind->IsActive, true)) LogE(fmt::format("_activeBanners.ContainsKey(key) key = {}", type.name()));
}

// What was shown is hidden, also when its module has been switched off since, as by a change of the language.
void BannerControllerBase::Hide(std::type_index type) {
    Kind* kind = Find(type);
    if (!kind) return LogE(fmt::format("No banner of type {} found to hide", type.name()));
    if (!std::exchange(kind->IsActive, false)) return;
    kind->Adapter->Hide();
    // Ended only after Hide, so that events raised within it still reach the row and the count.
    kind->Events.end();
    if (_subscribed) kind->Adapter->Unsubscribe();
}

void BannerControllerBase::Subscribe() {
    if (std::exchange(_subscribed, true)) return;
    for (auto& [type, kind] : _bannerAdapters)
        if (kind.IsActive) kind.Adapter->Subscribe();
}

void BannerControllerBase::Unsubscribe() {
    if (!std::exchange(_subscribed, false)) return;
    for (auto& [type, kind] : _bannerAdapters)
        if (kind.IsActive) kind.Adapter->Unsubscribe();
    _scroller->InterruptDragging();
}

void BannerControllerBase::OnOrientationChanged() {
    _bannerSizeController->OnOrientationChanged();
    _scroller->OnOrientationChanged();
    // A slot that still waits gets its size when it is shown, so the shown ones are enough.
    for (BannerContainer* container : _shownBanners) Fit(*container);
}

void BannerControllerBase::Fit(BannerContainer& container) const {
    container.ApplySize(_bannerSizeController->GetBannerSize());
    container.ApplyOffset(_bannerSizeController->GetBannerOffset());
}

void BannerControllerBase::OnBannerShowing(BannerContainer& container) {
    if (_shownBanners.contains(&container)) return;
    // Counted before any motion: with two shown, the menu reads 3 as soon as the third begins to
    // show.
    ++_bannerCount;
    BannerShowing.raise();
}

void BannerControllerBase::OnBannerHiding(BannerContainer& container) {
    if (!_shownBanners.contains(&container)) return;
    --_bannerCount;
    BannerHiding.raise();
}

void BannerControllerBase::OnBannerShown(BannerContainer& container) {
    if (_shownBanners.contains(&container)) return;
    Fit(container);
    _scroller->OnBannerShown(container);
    _shownBanners.insert(&container);
    _bannerCount = static_cast<int>(_shownBanners.size());
    BannerShown.raise();
}

void BannerControllerBase::OnBannerHidden(BannerContainer& container) {
    // Erasing tells whether it was shown at all, so a repeated event changes neither the row nor
    // the count.
    if (_shownBanners.erase(&container) == 0) return;
    _bannerCount = static_cast<int>(_shownBanners.size());
    _scroller->OnBannerHidden(container);
    BannerHidden.raise();
}

void BannerControllerBase::OnBannerWithdrawn(BannerContainer& container) {
    if (_shownBanners.contains(&container)) return;  // it goes the usual way
    _scroller->RemoveElement(container);
    // The showing event had already counted this banner. With two shown and one waiting, the count
    // goes from 3 back to 2.
    _bannerCount = static_cast<int>(_shownBanners.size());
    BannerHidden.raise();
}

}  // namespace quillora::app
