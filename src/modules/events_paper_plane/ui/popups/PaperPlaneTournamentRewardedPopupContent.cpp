/*
 * Fills the rewarded popup with a translated description and a progress bar that repeats the loss.
 * The event found in ConfigureUi is kept, so that onUpdate can close the popup once it is no
 * longer played.
 */
#include "modules/events_paper_plane/ui/popups/PaperPlaneTournamentRewardedPopupContent.h"

#include "modules/common/text/LabelText.h"
#include "modules/events_paper_plane/PaperPlaneTournamentController.h"

namespace quillora::paper_plane {

void PaperPlaneTournamentRewardedPopupContent::ConfigureUi() {
    _descriptionText->rect().setHeight(modules::ShowTranslated(*_descriptionText, _descTextKey).y);
    const auto module = PaperPlaneTournamentController::Instance();
    const PaperPlaneTournamentEvent* ev = module ? module->Processor().FindSecondChance() : nullptr;
    // Without such an event just the description is shown, and the bar is left as it is.
    if (!ev) return;
    _ev = ev;
    _progressBar->Initialize(ev->Looks(), ev->Progress());
    _progressBar->PlayLossForever(ev->Progress().GetLastMultiplierIndexBeforeLose());
}

/// No video for an event that has ended meanwhile. One that runs already still counts.
void PaperPlaneTournamentRewardedPopupContent::onUpdate() {
    if (_ev && !_ev->IsPlayed() && !_rewardedManager->IsShowingAd()) _rewardedManager->OnPopupClose();
}

float PaperPlaneTournamentRewardedPopupContent::GetHeight() const {
    // Measured from the label each time, so ConfigureUi has to set the text first. A text 50 high
    // gives 146 with the default addition.
    return _descriptionText->preferredSize().y + _additionalHeight;
}

}  // namespace quillora::paper_plane
