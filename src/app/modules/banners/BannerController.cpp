/*
 * Sets up the main menu's three banner adapters with their order and show priorities, and shows or
 * hides them together with the scroller. Events get theirs from two functions keyed by event type,
 * and the show priority can also depend on which other banners are present. The show logic made
 * here compares those show priorities to choose where the carousel goes.
 */
#include "app/modules/banners/BannerController.h"

#include "app/modules/banners/BannerShowLogic.h"
#include "platform/ads/IAdsManager.h"
#include "ui/kit/Services.h"

namespace quillora::app {

namespace {

constexpr std::uint32_t EventOrderPriority = 200, EventShowPriority = 100, TournamentShowPriority = 300;

class BannerAppStateSender : public IBannerAppStateSender {
public:
    void TrackUserAction() override { _adsManager->TrackUserAction(); }

private:
    engine::Ref<platform::IAdsManager> _adsManager = kit::FindService<platform::IAdsManager>();
};

std::uint32_t GetCoreEventBannerOrderPriority(EventType type) {
    switch (type) {
        case EventType::Preparation:
            return 250;
        case EventType::BookStory:
        case EventType::FirstTryChallenge:
            return 300;
        case EventType::Postcard:
            return 350;
        case EventType::TeamRace:
        case EventType::PaperPlaneTournament:
            return 400;
        default:
            return EventOrderPriority;
    }
}

// With exactly the daily challenge, the tournament and BookStory present, BookStory gets 299, just
// under the tournament's 300. With one more kind of event, or without the tournament, it gets 500.
std::uint32_t GetCoreEventBannerShowPriority(BannerTypeFlag bannerFlags, EventType type) {
    // Where it is the only event, both are seen from the tournament's banner.
    const auto unlessAlone = [&](BannerTypeFlag own, std::uint32_t priority) {
        const bool isAlone = bannerFlags == (BannerTypeFlag::DC | BannerTypeFlag::Tournament | own);
        return isAlone ? TournamentShowPriority - 1 : priority;
    };
    switch (type) {
        case EventType::BookStory:
            return unlessAlone(BannerTypeFlag::BookStory, 500);
        case EventType::FirstTryChallenge:
            return unlessAlone(BannerTypeFlag::FirstTryChallenge, 400);
        case EventType::Postcard:
            return 400;
        case EventType::TeamRace:
        case EventType::PaperPlaneTournament:
            return 300;
        default:
            return EventShowPriority;
    }
}

}  // namespace

void BannerController::Initialize() {
    // The memory is dereferenced here, so its service must be bound before this call.
    InitializeInternal(*kit::FindService<BannerMemory>(), std::make_unique<BannerAppStateSender>());
}

void BannerController::CreateBannerAdapters() {
    _dailyChallengeBannerAdapter->Initialize({.OrderPriority = 0, .ShowPriority = 1});
    // Both getters are set, so the plain 200 and 100 take effect only as the getters' own
    // defaults, for types such as Race.
    _eventBannersAdapter->Initialize({{.OrderPriority = EventOrderPriority, .ShowPriority = EventShowPriority},
                                      GetCoreEventBannerOrderPriority,
                                      GetCoreEventBannerShowPriority});
    _tournamentBannerAdapter->Initialize({.OrderPriority = 400, .ShowPriority = TournamentShowPriority});
    AddAdapter(*_dailyChallengeBannerAdapter);
    AddAdapter(*_eventBannersAdapter);
    AddAdapter(*_tournamentBannerAdapter);
}

std::unique_ptr<IBannerShowLogic> BannerController::GetFirstShowLogic(BannerMemory& memory) {
    return std::make_unique<BannerShowLogic>(Scroller(), *_bannerAnimationScroll, memory);
}

// The show logic hears of every banner before it chooses where to go.
void BannerController::ShowAll() {
    ShowBanner<DailyChallengeBannerAdapter>();
    ShowBanner<EventBannersAdapter>();
    ShowBanner<TournamentBannerAdapter>();
    Scroller().Show();
}

// Reverses the order of ShowAll: the banners leave after the carousel, because the show logic
// forgets a banner that is hidden while the carousel still counts as shown.
void BannerController::HideAll() {
    Scroller().Hide();
    HideBanner<DailyChallengeBannerAdapter>();
    HideBanner<EventBannersAdapter>();
    HideBanner<TournamentBannerAdapter>();
}

}  // namespace quillora::app
