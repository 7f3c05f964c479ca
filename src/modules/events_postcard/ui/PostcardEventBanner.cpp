/*
 * Shows a postcard event as a banner and leads from it to the event's screen. The banner keeps no
 * pointer to its event: Ev() looks it up by id each time, and the methods cope with none. Between
 * Show and Hide it follows the event's state changes, which set the button and the countdown. The
 * background is coloured apart from that, from Configure on, and again at each theme change.
 */
#include "modules/events_postcard/ui/PostcardEventBanner.h"

#include "modules/events_postcard/PostcardAnalytics.h"
#include "modules/events_postcard/PostcardController.h"
#include "modules/events_postcard/event/PostcardEvent.h"
#include "modules/events_postcard/ui/Gradients.h"
#include "modules/events_postcard/ui/SubControllerUi.h"
#include "modules/events_postcard/ui/TimerKeys.h"

namespace quillora::postcard {

void PostcardBannerGradients::Initialize(std::uint32_t eventId) {
    if (!_isNeedSetColor) return;
    _eventId = eventId;
    // Later theme changes repaint through this subscription; the direct call below paints the
    // first time.
    PostcardController::Instance()->Themes().ThemeChanged.subscribe(this, &PostcardBannerGradients::SetColors);
    SetColors();
}

void PostcardBannerGradients::SetColors() {
    if (!_gradient) return;
    const auto theme = PostcardController::Instance()->Themes().Of(
        _eventId, {.Part = PostcardEventPackagesRegistrar::BannerThemesPart});
    // Starts as false, so a theme that leaves it untouched gives the two-colour look. When it is
    // true, both ends take the solid colour.
    bool isSolid = false;
    theme.GetState(_keyStateSolid, isSolid);
    Paint(*_gradient, theme.Color(isSolid ? _keyColorSolid : _keyColorTop),
          theme.Color(isSolid ? _keyColorSolid : _keyColorBottom));
}

PostcardEventBanner::PostcardEventBanner() : CommonEventBanner(Constants::EventTypeId, PostcardTimerKeys()) {}

PostcardEvent* PostcardEventBanner::Ev() const {
    return PostcardController::Instance()->Processor().GetEvent(EventId());
}

events::CommonEventBannerAnalytics* PostcardEventBanner::BannerAnalytics() const {
    return Ev() ? &Ev()->BannerAnalytics() : nullptr;
}

void PostcardEventBanner::Configure(modules::IBannerHolder& bannerHolder, std::uint32_t eventId) {
    CommonEventBanner::Configure(bannerHolder, eventId);
    _gradients->Initialize(eventId);
}

void PostcardEventBanner::Show(std::function<void()> onDone) {
    if (!Ev()) return CommonEventBanner::Show(std::move(onDone));
    _whileShown = {Ev()->EventStateChanged.subscribe(this, &PostcardEventBanner::ShowEventState)};
    ShowEventState();
    // The shown flag is read before the state controller hears of this showing. The event is then
    // looked up afresh instead of being kept across the animation call.
    Holder()->DoAnimationShow(!Ev()->MetaData().HasFlag(PostcardEventFlags::BannerShown), std::move(onDone));
    if (Ev()) Ev()->StateController().OnBannerShown();
}

void PostcardEventBanner::Hide(std::function<void()> onDone) {
    // Ended first, so a state change raised by OnBannerHide no longer reaches ShowEventState.
    _whileShown.end();
    if (Ev()) Ev()->StateController().OnBannerHide();
    CommonEventBanner::Hide(std::move(onDone));
}

void PostcardEventBanner::ShowEventState() {
    const PostcardEvent* ev = Ev();
    Button().setInteractable(ev && ev->MetaData().IsActive());
    // The countdown goes by "finished" and the button by "active", so the two can differ. With no
    // event the button is off and the countdown hidden.
    ev && !ev->MetaData().IsFinished() ? ShowCountdown(ev->FinishDate()) : HideCountdown();
}

void PostcardEventBanner::OnClick() {
    PostcardEvent* ev = Ev();
    if (!ev) return;
    const std::string bannerType = BannerType();  // the banner may go with the menu
    ev->Controller().Sounds().SoundClick();
    ev->Onboarding().BannerClick();
    ev->Controller().Ui().TryOpenEventScreenFromBanner(*ev);
    PostcardAnalytics::OnBannerClick(*ev, bannerType);
}

}  // namespace quillora::postcard
