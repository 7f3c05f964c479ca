/*
 * Declares the day cell that marks completion with a star made from a template, needing no picture
 * from elsewhere.
 */
#pragma once

#include "modules/daily_challenge/calendar/day/DailyChallengeCalendarDayAbstractBehaviour.h"

namespace quillora::daily {

/// A day that shows a star once it is completed.
class DailyChallengeCalendarDayStarBehaviour : public DailyChallengeCalendarDayAbstractBehaviour {
public:
    void ShowWinAnimation(float duration) override;

protected:
    void UpdateState() override;

private:
    // Creates the star on first use, so ask for it only when it is to be shown or already exists.
    DailyChallengeCompletedDayBehaviour& CompletedDay();

    engine::Color _colorCompletedStar;
    engine::TemplateOf<engine::Image> _imageCompletedStarForWinAnimationPrefab;
    engine::TemplateOf<DailyChallengeCompletedDayBehaviour> _completedDayPrefab;
    engine::Vec2 _winAnimationDaySize{40, 40};

    // Empty until first needed, then kept and only switched on or off.
    engine::Ref<DailyChallengeCompletedDayBehaviour> _completedDayInstance;
    engine::Animation _pulse{this};

    REFLECT(DailyChallengeCalendarDayStarBehaviour, (DailyChallengeCalendarDayAbstractBehaviour), _colorCompletedStar,
            _imageCompletedStarForWinAnimationPrefab, _completedDayPrefab, _winAnimationDaySize)
};

}  // namespace quillora::daily
