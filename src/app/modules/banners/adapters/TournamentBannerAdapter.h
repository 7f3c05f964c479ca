#pragma once

#include "app/modules/banners/BannerModules.h"
#include "app/modules/banners/carousel/BannerAdapter.h"
#include "app/modules/banners/carousel/BannerAnimation.h"
#include "engine/base/Subscriptions.h"

namespace quillora::app {

/// The slot of the tournaments' banner. It shows the banner once there is a tournament to see; from then on the banner
/// opens and closes the slot by its own states.
class TournamentBannerAdapter : public BannerAdapter {
public:
    /// Tournaments that are switched on later get their banner in the next menu.
    void Initialize(BannerData data) override;

    app::BannerTypeFlag BannerTypeFlag() const override { return app::BannerTypeFlag::Tournament; }
    bool Enabled() const override { return _banner && _tournaments; }
    void Show() override;
    void Hide() override;
    void Subscribe() override { _banner->Subscribe(); }
    void Unsubscribe() override { _banner->Unsubscribe(); }

protected:
    void OnInViewStatusChanged(bool inView) override;

private:
    void ShowInternal();
    void HideInternal();
    void OnTournamentUpdated();

    engine::Ref<engine::CanvasGroup> _canvasGroup;
    engine::Ref<BannerAnimationScroll> _bannerAnimationScroll;

    engine::Ref<ITournamentsBanners> _tournaments;
    engine::Ref<ui::BannerBase> _banner;
    engine::Subscriptions _whileShown;
    bool _bannerShown = false;

    REFLECT(TournamentBannerAdapter, (BannerAdapter), _canvasGroup, _bannerAnimationScroll)
};

}  // namespace quillora::app
