/*
 * Declares the part of the rewarded popup that shows the lost multiplier steps. The base's popup
 * asks it to configure itself and for its height.
 */
#pragma once

#include "modules/events_paper_plane/ui/multiplier/PaperPlaneTournamentProgressBar.h"
#include "ui/widgets/rewarded/RewardedPopupContent.h"

namespace quillora::paper_plane {

class IPaperPlaneEvent;

/// Shows what a lost game has cost, above the offer to give it back.
class PaperPlaneTournamentRewardedPopupContent : public widgets::RewardedPopupContentBase {
public:
    void ConfigureUi() override;
    float GetHeight() const override;

private:
    void onUpdate() override;

    // None until ConfigureUi finds an event; onUpdate does nothing before that.
    engine::Ref<const IPaperPlaneEvent> _ev;
    engine::Ref<engine::Label> _descriptionText;
    // Added to the description's height for all the rest of the content.
    float _additionalHeight = 96;
    std::string _descTextKey = "um_ppt_rewarded_game_over_desc";
    engine::Ref<PaperPlaneTournamentProgressBar> _progressBar;

    REFLECT(PaperPlaneTournamentRewardedPopupContent, (widgets::RewardedPopupContentBase), _descriptionText,
            _additionalHeight, _descTextKey, _progressBar)
};

}  // namespace quillora::paper_plane
