#pragma once

#include <map>
#include <set>
#include <typeindex>

#include "app/modules/banners/carousel/BannerAdapter.h"
#include "app/modules/banners/carousel/BannerScroller.h"
#include "screens/menus/BannerSpace.h"

namespace quillora::app {

/// Shows and hides the kinds of banners, gives each banner its size, and counts them for the menu.
class BannerControllerBase : public menus::BannerCarousel {
public:
    void Subscribe() override;
    void Unsubscribe() override;
    void OnOrientationChanged() override;
    int BannersCount() const override { return _bannerCount; }

    // `T` is an adapter's class; one that was never added is ignored.
    template <class T>
    void ShowBanner() {
        Show(typeid(T));
    }
    template <class T>
    void HideBanner() {
        Hide(typeid(T));
    }
    template <class T>
    void ScrollToBanner() {
        if (Kind* kind = Find(typeid(T))) _scroller->ScrollToBanner(kind->Adapter->GetTargetBanner());
    }
    template <class T>
    void WarpToBanner() {
        if (Kind* kind = Find(typeid(T))) _scroller->WarpToBanner(kind->Adapter->GetTargetBanner());
    }

    /// The banner goes before its appearance has begun.
    void OnBannerWithdrawn(BannerContainer& container);

protected:
    /// Only the first call counts.
    void InitializeInternal(BannerMemory& memory, std::unique_ptr<IBannerAppStateSender> appStateSender);
    virtual void CreateBannerAdapters() = 0;
    virtual std::unique_ptr<IBannerShowLogic> GetFirstShowLogic(BannerMemory& memory) = 0;
    /// Hears of kinds that are unknown or shown twice. Neither does harm, so nothing is written.
    virtual void LogE(const std::string&) const {}

    template <class T>
    void AddAdapter(T& adapter) {
        _bannerAdapters[typeid(T)].Adapter = &adapter;
    }
    BannerScroller& Scroller() const { return *_scroller; }

private:
    struct Kind {
        engine::Ref<IBannerAdapter> Adapter;
        bool IsActive = false;
        engine::Subscriptions Events;
    };

    Kind* Find(std::type_index type);
    void Show(std::type_index type);
    void Hide(std::type_index type);
    void Fit(BannerContainer& container) const;
    void OnBannerShowing(BannerContainer& container);
    void OnBannerShown(BannerContainer& container);
    void OnBannerHiding(BannerContainer& container);
    void OnBannerHidden(BannerContainer& container);

    engine::Ref<BannerScroller> _scroller;
    engine::Ref<BannerSizeController> _bannerSizeController;

    std::map<std::type_index, Kind> _bannerAdapters;
    std::set<BannerContainer*> _shownBanners;  ///< each reports itself hidden before it is destroyed
    bool _initialized = false, _subscribed = false;
    int _bannerCount = 0;

    REFLECT(BannerControllerBase, (menus::BannerCarousel), _scroller, _bannerSizeController)
};

}  // namespace quillora::app
