/*
 * Creates the daily challenge's banner inside its slot, choosing the tablet or phone template, and
 * forwards calls to it. Without the module no banner is made and Enabled gives false.
 */
#include "app/modules/banners/adapters/DailyChallengeBannerAdapter.h"

#include "app/features/ModuleInterfaces.h"
#include "core/screen/ScreenUtils.h"
#include "modules/daily_challenge/banner/DailyChallengeAbstractBanner.h"
#include "ui/kit/Services.h"

namespace quillora::app {

void DailyChallengeBannerAdapter::Initialize(BannerData data) {
    BannerAdapter::Initialize(std::move(data));
    if (!kit::FindService<IDailyChallenge>()) return;
    const engine::Template& looks = (core::ScreenUtils::IsTablet() ? _bannerPrefabTablet : _bannerPrefabPhone).load();
    _banner = &looks.instantiate<daily::DailyChallengeAbstractBanner>(&BannerRectTransform().object());
    _banner->OnInitialize();
}

bool DailyChallengeBannerAdapter::Enabled() const {
    // A null banner ends the test before the service, which may be absent, is dereferenced.
    return _banner && kit::FindService<IDailyChallenge>()->IsFeatureShown();
}

// Show, Hide, Subscribe and Unsubscribe dereference the banner, so call them only where one was
// made.
void DailyChallengeBannerAdapter::Show() {
    object().setActive(true);
    _banner->Show();
    ForceShow(*this);
}

void DailyChallengeBannerAdapter::Hide() {
    object().setActive(false);
    _banner->Hide();
    ForceHide(*this);
}

void DailyChallengeBannerAdapter::Subscribe() {
    _banner->Subscribe();
}
void DailyChallengeBannerAdapter::Unsubscribe() {
    _banner->Unsubscribe();
}

engine::RectTransform* DailyChallengeBannerAdapter::BannerPlayButtonRectTransform() const {
    return _banner ? &_banner->ButtonRect() : nullptr;
}

}  // namespace quillora::app
