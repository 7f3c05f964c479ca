/*
 * Shows an event's banner in the menu and keeps its countdown in line with the event's state.
 * `Configure` must come first: it keeps the controller and the event, and subscribes to state
 * changes. Showing, hiding and destroying are passed on to the banner service, which tracks what
 * is on the screen.
 */
#include "modules/events_stages/ui/StagesBanner.h"

#include "modules/events_stages/StagesController.h"
#include "modules/events_stages/ui/StagesUi.h"

namespace quillora::stages {

// Looked up anew each time; null once the processor no longer has the event.
StagesEvent* StagesBanner::Ev() const {
    return Controller().Processor().GetEvent(EventId());
}

events::CommonEventBannerAnalytics* StagesBanner::BannerAnalytics() const {
    return Ev() ? &Ev()->BannerAnalytics() : nullptr;
}

events::EventShowState StagesBanner::ShowState() const {
    return Ev() && Ev()->Packages().IsResourcesAndLevelsLoaded() ? events::EventShowState::ready
                                                                 : events::EventShowState::loading;
}

void StagesBanner::Configure(modules::IBannerHolder& bannerHolder, std::uint32_t eventId) {
    // Kept for `onDestroyed`, which skips the service if the banner was never configured.
    _type = &Controller();
    CommonEventBanner::Configure(bannerHolder, eventId);
    _ev = Ev();
    if (_ev) _ev->StateChanged.subscribe(this, &StagesBanner::ShowEventState);
}

void StagesBanner::Show(std::function<void()> onDone) {
    StagesEvent* ev = Ev();
    if (!ev) return CommonEventBanner::Show(std::move(onDone));
    // Read before `OnShowBanner`, which tells the event that its banner has been shown.
    const bool isFirstShow = !ev->Saved().IsBannerShown;
    Controller().Banner().OnShowBanner(*ev);
    // The subscription tells only of changes, so the present state is applied by hand.
    ShowEventState(ev->State());
    Holder()->DoAnimationShow(isFirstShow, std::move(onDone));
}

void StagesBanner::Hide(std::function<void()> onDone) {
    Controller().Banner().OnHideBanner(EventId());
    // For a type that drops missed banners, one whose event ended by time skips the common hiding:
    // the countdown goes and `onDone` is called at once.
    if (!_ev || !Controller().Type().DropsMissedBanner || !_ev->IsAutoFinishedByTime())
        return CommonEventBanner::Hide(std::move(onDone));
    HideCountdown();
    if (onDone) onDone();
}

void StagesBanner::onDestroyed() {
    CommonEventBanner::onDestroyed();
    // Covers a banner destroyed without `Hide`; erasing the id twice does no harm.
    if (_type) _type->Banner().OnHideBanner(EventId());
}

void StagesBanner::ShowEventState(RunState state) {
    // A completed event still counts down to its finish. States not named here leave the countdown
    // as it is.
    if (state == RunState::Active || state == RunState::Completed)
        ShowCountdown(Ev()->Saved().FinishTime);
    else if (state == RunState::Finished)
        HideCountdown();
}

void StagesBanner::OnClick() {
    StagesEvent* ev = Ev();
    // A click on a banner whose event has gone does nothing.
    if (!ev) return;
    ev->Onboarding().Enter("1.1");
    ev->PlayClickSound();
    events::EventsCoreAnalytics::ClickBanner(events::EventShowState::ready, ev->AnalyticsMeta(),
                                             ev->Saved().ContentSegment, BannerType());
    Controller().Ui().OpenEventScreenFromBanner(*ev, Placement());  // the banner may go with the menu
}

}  // namespace quillora::stages
