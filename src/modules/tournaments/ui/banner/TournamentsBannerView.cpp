/*
 * Fills the banner from the current tournament: countdown or finished look, score and badge.
 * Configure only records the id and shows progress; ShowActive must follow, on an active object,
 * for the countdown to run. The fitter then follows the changes of its own width.
 */
#include "modules/tournaments/ui/banner/TournamentsBannerView.h"

#include "modules/common/text/LabelText.h"
#include "modules/tournaments/backend/AppInfoProvider.h"
#include "modules/tournaments/event/TournamentEvent.h"
#include "modules/tournaments/ui/Tournaments.h"
#include "modules/tournaments/ui/TournamentsLocalizationController.h"

namespace quillora::tournaments {

void TournamentsBannerView::Configure(const TournamentEvent& tournament) {
    _eventId = tournament.Id();
    rect().fillParent();
    ShowProgress();
}

void TournamentsBannerView::ShowActive(bool isActive) {
    _activeState->setActive(isActive);
    _finishedState->setActive(!isActive);
    _timerTextContainer->setActive(isActive);
    // Stopped even when a new one follows, so that two countdowns don't write to one label.
    StopTimer();
    const TournamentEvent* tournament = Tournaments().CurrentTournament();
    if (!isActive || !tournament || !object().activeInHierarchy()) return;
    _timer = start(Tournaments().LocalizationController().TimerCoroutine(tournament->FinishDate(), _timerText));
    SetTimerSize();
}

void TournamentsBannerView::ShowProgress() {
    const TournamentEvent* tournament = Tournaments().CurrentTournament();
    _badgeContainer->setActive(tournament && tournament->NeedShowBannerBadge());
    if (!_description || !tournament) return;
    const auto& app = Tournaments().AppInfoProvider();
    const std::string& key = app.Settings().BannerDescKey;
    if (_descriptionAdditional) _descriptionAdditional->setActive(!key.empty());
    if (key.empty())
        _description->setText("");
    else
        modules::ShowTranslated(*_description, key, Grouped(tournament->Score()));
}

// Lifts the limit so that the text can take its natural width; onRectChanged sets it again where
// needed.
void TournamentBannerTimerSizeFitter::Apply() {
    _text->setAutoSize(false);
    _rootLayoutElement->setPreferredWidth(-1);
}

// With _maxSize 60, a width of 75 turns auto size on and sets the preferred width to 60. The
// change from 75 to 60 comes here too, but 60 is not above the limit, so the cap stays.
void TournamentBannerTimerSizeFitter::onRectChanged() {
    constexpr float DeltaForApplying = 1;
    const float width = rect().width();
    if (std::abs(width - _cachedWidth) <= DeltaForApplying) return;
    _cachedWidth = width;
    if (width <= _maxSize) return;
    _text->setAutoSize(true);
    _rootLayoutElement->setPreferredWidth(_maxSize);
}

}  // namespace quillora::tournaments
