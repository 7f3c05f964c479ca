/*
 * Ties the tournament service to one carousel slot. Initialize creates the banner and hands it an
 * animation; without it the slot counts as not enabled. Show and every tournament update then run
 * the same guarded step, so repeating it changes nothing once the banner is shown.
 */
#include "app/modules/banners/adapters/TournamentBannerAdapter.h"

#include "ui/kit/Services.h"

namespace quillora::app {

void TournamentBannerAdapter::Initialize(BannerData data) {
    BannerAdapter::Initialize(std::move(data));
    _tournaments = kit::FindService<ITournamentsBanners>();
    if (!_tournaments || !_tournaments->Enabled()) return;

    // KeepClosed holds a waiting slot at no width only while its alpha is 0, so the slot starts
    // out transparent.
    _canvasGroup->setAlpha(0);
    const auto animation = std::make_shared<BannerAnimation>(*this, _canvasGroup.get(), *_bannerAnimationScroll);
    animation->PassOnTo(*this, this);
    _banner = &_tournaments->CreateBanner(BannerRectTransform().object());
    _banner->Initialize(animation);
}

void TournamentBannerAdapter::Show() {
    ShowInternal();
    _whileShown = {_tournaments->TournamentUpdated().subscribe(this, &TournamentBannerAdapter::OnTournamentUpdated)};
}

void TournamentBannerAdapter::Hide() {
    _whileShown.end();
    HideInternal();
}

void TournamentBannerAdapter::ShowInternal() {
    if (_bannerShown || !_banner) return;
    _bannerShown = _tournaments->HasActiveAndVisibleTournament();
    object().setActive(_bannerShown);
    if (!_bannerShown) return;
    _tournaments->AllowBanner(*_banner);
    _banner->Show();
}

void TournamentBannerAdapter::HideInternal() {
    if (std::exchange(_bannerShown, false) && _banner) _banner->Hide();
}

// A banner that has closed its slot starts anew with the next tournament.
void TournamentBannerAdapter::OnTournamentUpdated() {
    // A slot that closed by itself leaves _bannerShown set, and ShowInternal would then return at
    // once.
    if (!object().activeInHierarchy()) HideInternal();
    ShowInternal();
}

void TournamentBannerAdapter::OnInViewStatusChanged(bool inView) {
    BannerAdapter::OnInViewStatusChanged(inView);
    if (Enabled()) _tournaments->BannerFocusChanged(*_banner, inView);
}

}  // namespace quillora::app
