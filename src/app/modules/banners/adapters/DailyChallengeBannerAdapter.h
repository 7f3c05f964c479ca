#pragma once

#include "app/modules/banners/carousel/BannerAdapter.h"
#include "engine/assets/Template.h"

namespace quillora::daily {
class DailyChallengeAbstractBanner;
}

namespace quillora::app {

/// The slot of the daily challenge's banner, which comes and goes without a motion.
class DailyChallengeBannerAdapter : public BannerAdapter {
public:
    void Initialize(BannerData data) override;

    app::BannerTypeFlag BannerTypeFlag() const override { return app::BannerTypeFlag::DC; }
    bool Enabled() const override;
    void Show() override;
    void Hide() override;
    void Subscribe() override;
    void Unsubscribe() override;

    /// None without the module.
    engine::RectTransform* BannerPlayButtonRectTransform() const;

private:
    engine::LazyRef<engine::Template> _bannerPrefabPhone, _bannerPrefabTablet;
    engine::Ref<daily::DailyChallengeAbstractBanner> _banner;

    REFLECT(DailyChallengeBannerAdapter, (BannerAdapter), _bannerPrefabPhone, _bannerPrefabTablet)
};

}  // namespace quillora::app
