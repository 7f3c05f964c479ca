#pragma once

// What a module binds in the service container to get banners on the main menu. Each may be absent.

#include "modules/common/banners/IBannerHolder.h"
#include "ui/framework/banners/BaseBanner.h"

namespace quillora::app {

class ILiveEventsBanners {
public:
    virtual ~ILiveEventsBanners() = default;
    /// Started, and switched on for this player.
    virtual bool IsVisible() const = 0;
    /// Adds the component to the object; once for each main menu.
    virtual modules::IEventBannersHost& AddBannersHost(engine::Object& object) = 0;

    REFLECT(ILiveEventsBanners, ())
};

class ITournamentsBanners {
public:
    virtual ~ITournamentsBanners() = default;
    virtual bool Enabled() const = 0;
    /// There is one that is not silent, and it is running or finished.
    virtual bool HasActiveAndVisibleTournament() const = 0;
    /// The current tournament is another, or in another state.
    virtual engine::Event<>& TournamentUpdated() = 0;

    /// A banner that fills the parent; once for each main menu.
    virtual ui::BannerBase& CreateBanner(engine::Object& parent) = 0;
    /// From now on that banner chooses its state by itself.
    virtual void AllowBanner(ui::BannerBase& banner) = 0;
    /// It has come into view, or left it.
    virtual void BannerFocusChanged(ui::BannerBase& banner, bool isFocus) = 0;

    REFLECT(ITournamentsBanners, ())
};

}  // namespace quillora::app
