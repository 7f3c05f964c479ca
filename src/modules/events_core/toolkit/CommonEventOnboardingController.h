#pragma once

#include "modules/events_core/analytics/AnalyticsTypes.h"

namespace quillora::events {

/// A player's first steps through an event, as one number to be saved.
struct OnboardingComboStruct {
    std::uint16_t GeneralStep = 0;
    std::uint16_t TutorialStep = 0;  ///< the furthest page, from 1

    static OnboardingComboStruct Of(std::uint32_t value) { return {std::uint16_t(value), std::uint16_t(value >> 16)}; }
    std::uint32_t Value() const { return std::uint32_t(TutorialStep) << 16 | GeneralStep; }
};

/// Reports each of a player's first steps through an event once. They only ever go forward.
class CommonEventOnboardingController {
public:
    enum Step : std::uint16_t { None, Entered, Screen, Tutorial, GameStart, GameFinish, ScreenAgain };

    /// `onStepsUpdated` is to save the number; it may be none.
    CommonEventOnboardingController(AnalyticsEventMeta meta, std::uint32_t onboardingProgress,
                                    std::function<void(std::uint32_t)> onStepsUpdated)
        : _meta(std::move(meta)),
          _onStepsUpdated(std::move(onStepsUpdated)),
          _comboStruct(OnboardingComboStruct::Of(onboardingProgress)) {}

    const OnboardingComboStruct& Steps() const { return _comboStruct; }

    void BannerClick() { Enter("1"); }
    /// For types with several ways in, each with a name of its own for the first step, such as "1.2".
    void Enter(const std::string& stepText);
    void OpenEventScreen();
    void OpenTutorial();
    void ChangeTutorialSlide(int index);
    void LevelStarted();
    void LevelFinished();

protected:
    void Advance(Step step) { Update({step, _comboStruct.TutorialStep}, std::to_string(step)); }
    /// Without a text it is saved and not reported.
    void Update(OnboardingComboStruct steps, const std::string& stepText);

private:
    AnalyticsEventMeta _meta;
    std::function<void(std::uint32_t)> _onStepsUpdated;
    OnboardingComboStruct _comboStruct;
};

}  // namespace quillora::events
