/*
 * Draws one tournament on the main menu and keeps it current while it is shown. Show subscribes to
 * the event's state, its backend and its won levels, and each of these redraws the whole banner
 * through ShowEventState. Hide ends the subscriptions. The event is looked up by id whenever it is
 * needed, so each method copes with its being gone.
 */
#include "modules/events_paper_plane/ui/PaperPlaneTournamentEventBanner.h"

#include "modules/events_paper_plane/PaperPlaneTournamentAnalytics.h"
#include "modules/events_paper_plane/PaperPlaneTournamentController.h"
#include "modules/events_paper_plane/ui/Looks.h"

namespace quillora::paper_plane {

using Banner = PaperPlaneTournamentEventBanner;

namespace {
constexpr char Placement[] = "g_event_banner_active";
}

Banner::PaperPlaneTournamentEventBanner() : CommonEventBanner(Constants::EventTypeId, PaperPlaneTimerKeys()) {}

PaperPlaneTournamentEvent* Banner::Ev() const {
    return PaperPlaneTournamentController::Instance()->Processor().GetEvent(EventId());
}

events::CommonEventBannerAnalytics* Banner::BannerAnalytics() const {
    return Ev() ? &Ev()->BannerAnalytics() : nullptr;
}

void Banner::Configure(modules::IBannerHolder& bannerHolder, std::uint32_t eventId) {
    Timer().ReportAs(Constants::Module);
    if (_shouldTruncateTitle) _titleText->setOverflow(engine::Label::Overflow::Ellipsis);
    CommonEventBanner::Configure(bannerHolder, eventId);
}

void Banner::onUpdate() {
    // Recalculated at each update, because the countdown's width can change. With the default
    // spacings, a banner 600 wide and a timer of 150 leave 600 - 150 - 48 - 8 = 394 for the title.
    // A negative rest becomes 0.
    if (_shouldTruncateTitle)
        _titleTextParent->setWidth(std::max(rect().width() - Timer().Width() - _titlePaddingsX - _titleSpacing, 0.f));
}

void Banner::Show(std::function<void()> onDone) {
    PaperPlaneTournamentEvent* ev = Ev();
    if (!ev) return CommonEventBanner::Show(std::move(onDone));
    _whileShown = {ev->EventStateChanged.subscribe(this, &Banner::ShowEventState),
                   ev->Backend().DataReceived.subscribe(this, &Banner::ShowEventState),
                   ev->Backend().ServerTimeUpdated.subscribe(this, &Banner::ShowEventState),
                   ev->Progress().LevelComplete.subscribe(this, &Banner::ShowEventState)};
    ShowEventState();
    // The flag is read before OnBannerShown runs, so nothing that call changes can affect the
    // choice of animation for this showing.
    Holder()->DoAnimationShow(!ev->MetaData().HasFlag(PaperPlaneTournamentEventFlags::BannerShown), std::move(onDone));
    ev->State().OnBannerShown();
}

void Banner::Hide(std::function<void()> onDone) {
    // Ended first, so a state change caused by OnBannerHide doesn't redraw a banner that is
    // leaving.
    _whileShown.end();
    if (Ev()) Ev()->State().OnBannerHide();
    CommonEventBanner::Hide(std::move(onDone));
}

void Banner::ShowEventState() {
    const PaperPlaneTournamentEvent* ev = Ev();
    if (!ev) return HideCountdown();
    const bool isOver = ev->MetaData().IsFinished();
    isOver ? HideCountdown() : ShowCountdown(ev->MetaData().FinishDateUtc(), ev->Countdown());
    _playButtonBg->setActive(!isOver);
    _playButtonTextDefault->setActive(!isOver);
    _playButtonTextCompleted->setActive(isOver);
    _place->Show(ev->Looks(), ev->Progress().GetPlayerData());
    // Adds the planes the service has not counted yet: a score of 120 with 15 pending shows 135.
    // Without player data the old text stays, though the place above is still told that there is
    // none.
    if (const auto player = ev->Progress().GetPlayerData())
        _planesAmountText->setText(std::to_string(static_cast<int>(player->Score) + ev->Progress().GetPendingScore()));
}

void Banner::OnClick() {
    PaperPlaneTournamentEvent* ev = Ev();
    if (!ev) return;
    PaperPlaneTournamentProviderUi& ui = PaperPlaneTournamentController::Instance()->Ui();
    ui.SoundClick();
    ev->Onboarding().Enter("1a");
    PaperPlaneTournamentAnalytics::BannerClick(ev->MetaData(), BannerType());  // before the banner goes with the menu
    // Asks the event again instead of relying on the last redraw, so a click just after the finish
    // takes the right branch.
    if (ev->MetaData().IsFinished())
        ui.AskForTheEnd(*ev, Placement);
    else
        ui.TryOpenEventScreen(*ev, Placement, false);
}

}  // namespace quillora::paper_plane
