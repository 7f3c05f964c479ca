#pragma once

#include "app/modules/banners/adapters/DailyChallengeBannerAdapter.h"
#include "app/modules/banners/adapters/EventBannersAdapter.h"
#include "app/modules/banners/adapters/TournamentBannerAdapter.h"

namespace quillora::app {

/// The main menu's carousel: the daily challenge, the running events and the tournament, with the place and the
/// importance of each.
class BannerController : public BannerControllerBase {
public:
    void Initialize() override;
    void ShowAll() override;
    void HideAll() override;
    engine::RectTransform* DcPlayButtonRectTransform() const override {
        return _dailyChallengeBannerAdapter->BannerPlayButtonRectTransform();
    }

protected:
    void CreateBannerAdapters() override;
    std::unique_ptr<IBannerShowLogic> GetFirstShowLogic(BannerMemory& memory) override;

private:
    engine::Ref<DailyChallengeBannerAdapter> _dailyChallengeBannerAdapter;
    engine::Ref<EventBannersAdapter> _eventBannersAdapter;
    engine::Ref<TournamentBannerAdapter> _tournamentBannerAdapter;
    engine::Ref<BannerAnimationScroll> _bannerAnimationScroll;

    REFLECT(BannerController, (BannerControllerBase), _dailyChallengeBannerAdapter, _eventBannersAdapter,
            _tournamentBannerAdapter, _bannerAnimationScroll)
};

}  // namespace quillora::app
