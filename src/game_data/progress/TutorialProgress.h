/*
 * Records how far the tutorials have come and announces the end of the main one. Setters go
 * through `Change`, so setting an equal value neither marks the record dirty nor raises the event.
 */
#pragma once

#include "game_data/saves/LocalDataManagerBase.h"

namespace quillora::game {

struct TutorialProgressData {
    std::uint8_t CurrentTutorialStep = 0;
    bool IsTutorialCompleted = false;
    bool IsHintButtonTutorialCompleted = false;

    std::string ToString() const {
        return fmt::format(
            "TutorialProgressData(CurrentTutorialStep={}, IsTutorialCompleted={}, IsHintButtonTutorialCompleted={})",
            CurrentTutorialStep, IsTutorialCompleted, IsHintButtonTutorialCompleted);
    }

    static constexpr auto record = describe(ContainerId{13}, ClassId{24}, "TutorialProgressData",
                                            field<1>(&TutorialProgressData::CurrentTutorialStep),
                                            field<2>(&TutorialProgressData::IsTutorialCompleted),
                                            field<3>(&TutorialProgressData::IsHintButtonTutorialCompleted));
};

/// How far the player has been taught.
class TutorialProgressDataManager : public LocalDataManagerBase<TutorialProgressData> {
public:
    std::uint8_t CurrentTutorialStep() const { return Data().CurrentTutorialStep; }
    // Stores the step as given, so it may also go backwards.
    void SetCurrentTutorialStep(std::uint8_t step) { Change(&TutorialProgressData::CurrentTutorialStep, step); }
    /// That of the first game.
    bool IsTutorialCompleted() const { return Data().IsTutorialCompleted; }
    void SetTutorialCompleted(bool completed) {
        // `Change` stands first so that false is stored too. Going from false to true raises the
        // event, true to true does nothing, and true to false is stored silently. Subscribers
        // already read the new value, but it isn't saved yet.
        if (Change(&TutorialProgressData::IsTutorialCompleted, completed) && completed) OnTutorialCompleted.raise();
    }
    bool IsHintButtonTutorialCompleted() const { return Data().IsHintButtonTutorialCompleted; }
    void SetHintButtonTutorialCompleted(bool completed) {
        Change(&TutorialProgressData::IsHintButtonTutorialCompleted, completed);
    }

    // Raised for the main tutorial only; the hint button's has no event.
    engine::Event<> OnTutorialCompleted;
};

}  // namespace quillora::game
