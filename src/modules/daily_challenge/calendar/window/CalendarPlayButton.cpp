/*
 * Turns a press into the start of the selected day, or into a wait for its puzzles that ends in a
 * start or an error. Press starts a day whose file is there; otherwise it shows the waiting state
 * and asks the resource manager to refresh. The manager's events come back through the handlers,
 * which first ask AwaitedDay whether anything is still waited for. ShowLoadingAnimation sets
 * `_isLoadingActive` and HideLoadingAnimation clears it. Subscribe has to come before the press,
 * or only the timer is left to end the wait.
 */
#include "modules/daily_challenge/calendar/window/CalendarPlayButton.h"

#include "modules/daily_challenge/ViewServices.h"

namespace quillora::daily {

namespace {
constexpr float Patience = 30;  // seconds; a silent host is asked again and again for many minutes
}

void CalendarPlayButton::onCreated() {
    _button->onClick.subscribe(this, [this] { Press(); });
}

void CalendarPlayButton::UpdateLayout(float positionY) {
    SetContentWidth(rect(), _widthPhone, _widthTabletPortrait, _widthTabletLandscape);
    rect().setAnchoredPosition({0, -positionY});
}

void CalendarPlayButton::Press() {
    if (_pager->IsMoving()) return;
    PlayClick();
    // Without a page on the screen the list is filled anew; if that brings none, the press does
    // nothing more.
    if (!_pager->CurrentPage()) _pager->SetDataToScroll();
    if (!_pager->CurrentPage()) return;

    DailyChallengeController& module = Controller();
    const core::DateTime day = _pager->CurrentPage()->SelectedDay().Data()->Date;
    const auto* file = module.DataController().GetFileByDateWithRepeatableReplacement(day);
    if (module.CacheManager().IsFileAndDataExists(file) || module.InitializationData().Settings->UseCustomQlr()) {
        module.RequestLevelStart(day, PlayClickSource::calendar);
    } else if (IsNetworkReachable() || module.ResourceManager().MayLoadShippedMonths()) {
        // Waiting begins before the refresh, since an event raised during Refresh counts only if
        // `_isLoadingActive` is already set.
        ShowLoadingAnimation();
        module.ResourceManager().Refresh();
    } else {
        const core::NetworkFallbackData noNetwork;
        module.AppStateSender().RequestLevelStartError(
            day, DailyChallengeNimboPopupDataProvider::GetNoInternetPopupData(), &noNetwork);
    }
}

// ---- What the download brings

void CalendarPlayButton::Subscribe() {
    auto& resources = Controller().ResourceManager();
    // A failed attempt is handled like a final failure, so the first one can already end the wait.
    _downloads = {resources.OnQlrDownloaded.subscribe(this, &CalendarPlayButton::OnQlrDownloaded),
                  resources.OnContentUpdated.subscribe(this, &CalendarPlayButton::OnContentUpdated),
                  resources.OnDownloadError.subscribe(this, &CalendarPlayButton::OnDownloadError),
                  resources.OnDownloadAttemptError.subscribe(this, &CalendarPlayButton::OnDownloadError)};
}

void CalendarPlayButton::Unsubscribe() {
    for (engine::Subscription& download : _downloads) download.end();
    // No answer would reach it any more.
    HideLoadingAnimation();
}

// Reads the selection anew at each call, so an answer is measured against the day selected now,
// not the one at the press. While the pages move there is none.
std::optional<core::DateTime> CalendarPlayButton::AwaitedDay() const {
    if (!_isLoadingActive || _pager->IsMoving() || !_pager->CurrentPage()) return std::nullopt;
    return _pager->CurrentPage()->SelectedDay().Data()->Date;
}

void CalendarPlayButton::OnQlrDownloaded(const DailyChallengeBackendFileModel& file, bool success) {
    const auto day = AwaitedDay();
    const auto* awaited = day ? Controller().DataController().GetFileByDateWithRepeatableReplacement(*day) : nullptr;
    if (!awaited || awaited->FileId != file.FileId) return;
    if (success) {
        // The wait ends first, so that if Press has to wait again, it begins with a fresh timer.
        HideLoadingAnimation();
        return Press();
    }
    const auto& resources = Controller().ResourceManager();
    Fail(*day, resources.LastErrorPopupData().value_or(resources.DefineErrorPopupData()),
         resources.LastErrorFallbackData());
}

void CalendarPlayButton::OnContentUpdated() {
    const auto day = AwaitedDay();
    if (!day) return;
    const auto* file = Controller().DataController().GetFileByDateWithRepeatableReplacement(*day);
    // A shipped month comes without a download.
    if (Controller().CacheManager().IsFileAndDataExists(file)) return OnQlrDownloaded(*file, true);
    // The list knows the day, so its file may still come and the wait goes on.
    if (Controller().DataController().GetContentByDate(*day)) return;
    const PackageFallbackData noPackage({"", 0, ""}, 0);
    Fail(*day, Controller().ResourceManager().DefineErrorPopupData(), &noPackage);
}

void CalendarPlayButton::OnDownloadError(const DailyChallengeNimboPopupData& popup,
                                         const core::IFallbackData& failure) {
    const auto day = AwaitedDay();
    if (!day) return;
    const auto* failed = dynamic_cast<const PackageFallbackData*>(&failure);
    const auto* awaited = Controller().DataController().GetFileByDate(*day);
    // A package failure for another file than the awaited one is ignored. A failure that isn't
    // about a package, or a day without a file, ends the wait.
    if (!failed || !awaited || awaited->FileId == failed->FileId) Fail(*day, popup, &failure);
}

engine::Routine CalendarPlayButton::LosePatience() {
    co_await engine::seconds(Patience);
    if (const auto day = AwaitedDay()) Fail(*day, Controller().ResourceManager().DefineErrorPopupData(), nullptr);
}

void CalendarPlayButton::Fail(core::DateTime day, const DailyChallengeNimboPopupData& popup,
                              const core::IFallbackData* failure) {
    HideLoadingAnimation();
    Controller().AppStateSender().RequestLevelStartError(day, popup, failure);
    DailyChallengeAnalytics::DailyChallengeNoContent(popup.Reason);
}

// ---- Waiting

void CalendarPlayButton::ShowLoadingAnimation() {
    // A second call changes nothing, so a repeated press doesn't restart the 30 seconds.
    if (std::exchange(_isLoadingActive, true)) return;
    _patience = start(LosePatience());
    _button->setInteractable(false);
    _progressBarGroup->object().setActive(true);
    _progressBarFade.play(engine::fade(_progressBarGroup, 1).over(Constants::PopoverShowDuration));
    if (_toast->IsShown()) return;
    _popover->setAlpha(0);
    _popover->rect().setAnchoredPosition({0, -Constants::PopoverPositionOffset});
    _popover->object().setActive(true);
    _popoverMove.play(MovePopover(1, 0).after(Constants::PopoverShowDelay).unscaled());
}

void CalendarPlayButton::HideLoadingAnimation() {
    if (!std::exchange(_isLoadingActive, false)) return;
    _patience.stop();
    _button->setInteractable(true);
    // The objects are switched off only when their fades are over, or they would vanish at once.
    _progressBarFade.play(engine::fade(_progressBarGroup, 0).over(Constants::PopoverShowDuration).onCompleted([this] {
        _progressBarGroup->object().setActive(false);
    }));
    _popoverMove.play(
        MovePopover(0, Constants::PopoverPositionOffset).onCompleted([this] { _popover->object().setActive(false); }));
}

// A positive offset lies below the resting place: the popover starts there, rises to 0, and sinks
// back when it is hidden.
engine::Sequence CalendarPlayButton::MovePopover(float alpha, float offset) const {
    return engine::sequence()
        .append(engine::fade(_popover, alpha).over(Constants::PopoverShowDuration))
        .join(engine::moveY(_popover, -offset).over(Constants::PopoverShowDuration));
}

}  // namespace quillora::daily
