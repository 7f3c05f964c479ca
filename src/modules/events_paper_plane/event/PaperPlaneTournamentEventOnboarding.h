#pragma once

#include "modules/events_core/toolkit/CommonEventOnboardingController.h"

namespace quillora::paper_plane {

/// As the player earns planes in ordinary levels, only those count as steps that follow a look at the event's screen.
/// That screen may also be the first step, as after an invitation.
class PaperPlaneTournamentEventOnboarding : public events::CommonEventOnboardingController {
public:
    using CommonEventOnboardingController::CommonEventOnboardingController;

    void OpenEventScreen() {
        if (Steps().GeneralStep < Screen) Advance(Screen);
        if (Steps().GeneralStep == GameFinish) Advance(ScreenAgain);
    }
    /// Its pages are reported, and not the tutorial itself.
    void OpenTutorial() {
        if (Steps().GeneralStep == Screen) Update({Tutorial, Steps().TutorialStep}, "");
    }
    void ChangeTutorialSlide(int index) {
        const auto [step, seen] = Steps();
        if ((step != Tutorial && seen != 0) || index < seen) return;
        Update({step, static_cast<std::uint16_t>(index + 1)},
               fmt::format("{}.{}", static_cast<int>(Tutorial), index + 1));
    }
    void LevelStarted() {
        if (Steps().GeneralStep == Screen || Steps().GeneralStep == Tutorial) Advance(GameStart);
    }
    void LevelFinished() {
        if (Steps().GeneralStep == GameStart) Advance(GameFinish);
    }
};

}  // namespace quillora::paper_plane
