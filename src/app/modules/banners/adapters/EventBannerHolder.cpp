/*
 * Keeps one event's banner closed and transparent until its animation brings it in. The
 * animation's events are passed on to the holder, which uses them to know whether the banner is on
 * its way, and which reports itself hidden when destroyed.
 */
#include "app/modules/banners/adapters/EventBannerHolder.h"

#include <map>

namespace quillora::app {

void EventBannerHolder::Init(EventBannersData data, EventType eventType, std::uint32_t eventId, core::DateTime start,
                             BannerAnimationScroll& queue) {
    _data = std::move(data);
    _eventType = eventType;
    _eventId = eventId;
    _startEventDateTime = start;
    _canvasGroup->setAlpha(0);
    ApplySize({0, 0});

    // Subscribed before the animation is made, so none of its events can be missed.
    BannerShowing.subscribe(this, [this](BannerContainer&) { _isBannerShowing = true; });
    for (auto* end : {&BannerShown, &BannerHidden})
        end->subscribe(this, [this](BannerContainer&) { _isBannerShowing = false; });
    _bannerAnimation.emplace(*this, _canvasGroup.get(), queue).PassOnTo(*this, this);
}

BannerTypeFlag EventBannerHolder::BannerTypeFlag() const {
    using Flag = app::BannerTypeFlag;
    static const std::map<EventType, Flag> flags = {{EventType::Adventure, Flag::Adventure},
                                                    {EventType::Preparation, Flag::Preparation},
                                                    {EventType::Race, Flag::Race},
                                                    {EventType::BookStory, Flag::BookStory},
                                                    {EventType::SnakeAndLadders, Flag::SnakeAndLadders},
                                                    {EventType::TeamRace, Flag::TeamRace},
                                                    {EventType::FirstTryChallenge, Flag::FirstTryChallenge},
                                                    {EventType::Postcard, Flag::Postcard},
                                                    {EventType::Map, Flag::Map},
                                                    {EventType::PaperPlaneTournament, Flag::PaperPlaneTournament}};
    // A type missing from the map gives Flag::None, so a new event type needs an entry above to
    // have its own flag.
    const auto found = flags.find(_eventType);
    return found == flags.end() ? Flag::None : found->second;
}

void EventBannerHolder::DoAnimationShow(bool isFirstShow, std::function<void()> onDone) {
    // A second call during the show is dropped together with its onDone, which is then not called.
    if (!_isBannerShowing) _bannerAnimation->Show(isFirstShow, std::move(onDone));
}

void EventBannerHolder::onDestroyed() {
    SetInView(false);
    // Empty if the object is destroyed before Init. BannerHidden is raised in either case, since
    // there may have been no hide animation to announce the removal.
    if (_bannerAnimation) _bannerAnimation->Leave();
    BannerHidden.raise(*this);
}

}  // namespace quillora::app
