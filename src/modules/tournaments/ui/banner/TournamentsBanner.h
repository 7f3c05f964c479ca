#pragma once

#include "engine/base/Subscriptions.h"

#include "modules/tournaments/ui/banner/TournamentsBannerView.h"
#include "ui/framework/banners/BaseBanner.h"

namespace quillora::tournaments {

class TournamentEvent;

/// The tournament on the main menu, from its start until its last popup. What it shows comes with each tournament.
class TournamentsBanner : public ui::BaseBanner<TournamentsBannerView> {
public:
    /// The menu has room for it: until then it stays hidden.
    void Allow();
    /// It has come into view, or left it.
    void SetInView(bool isInView) { FocusChanged(isInView); }

protected:
    void OnInitialize() override;
    void OnBecomeVisible() override;
    void OnSubscribe() override;
    void OnUnsubscribe() override;
    void OnFocused() override;
    void FocusChanged(bool isInView) override;
    void UpdateBannerState() override;
    void OnStateUpdated() override;

private:
    void OnTournamentUpdated();
    bool MakeView(const TournamentEvent& tournament);
    void DestroyView();
    void ListenToButton();
    void OnClick();

    bool _isBannerAllowed = false;
    engine::Subscription _click;
    engine::Subscriptions _whileSubscribed;

    REFLECT(TournamentsBanner, (ui::BannerBase))
};

}  // namespace quillora::tournaments
