// The screen without anything new on the field.

#include "engine/motion/Routine.h"
#include "modules/events_preparation/ui/screen/EventPreparationScreenAnimation.h"
#include "modules/events_preparation/ui/screen/EventPreparationScreenView.h"

namespace quillora::preparation {

namespace {

// Reads the progress once, when the animation is made, so that OnShow and OnSubscribe work with
// the same focus even if the event changes in between.
class AtRest : public EventPreparationScreenAnimation {
public:
    explicit AtRest(Stage stage)
        : EventPreparationScreenAnimation(std::move(stage)),
          _data(LevelsPanelData::Of(Event().Balance(),
                                    {.LevelIndex = Event().CurrentLevelIndex(), .IsWin = Event().Saved().IsWon})) {}

protected:
    const LevelsPanelData _data;
};

// Nothing has to play, so the controls answer from OnShow on. The finish popup is tried at each
// subscribe, and the callback itself decides whether it is still due.
class Completed final : public AtRest {
public:
    using AtRest::AtRest;

    void OnShow() override {
        View().LevelsPanel().Configure(Event().EventId(), _data, _stage.OnLevelsPanelItemClick);
        View().LevelsPanel().Hide();
        View().SetControlsInteractable(true);
    }
    void OnSubscribe() override { _stage.TryOpenFinishWinPopup(); }
};

class NoNewItems final : public AtRest {
public:
    using AtRest::AtRest;

    void OnShow() override {
        EventPreparationLevelsPanel& panel = View().LevelsPanel();
        panel.Configure(Event().EventId(), _data, _stage.OnLevelsPanelItemClick);
        // Starts one place before the focus, so that the start animation has a step to make: with
        // focus 3 the strip first stands at 2.
        panel.ForceScrollToIndex(_data.Focus - 1);
        // The gift and the ring begin empty and are left to the start animation.
        panel.SetGiftScale(0);
        panel.EmptyRing(_data.Focus);
        View().SetControlsInteractable(false);
    }
    void OnSubscribe() override {
        // The controls locked in OnShow are released only by this callback, when the strip has
        // arrived.
        View().LevelsPanel().RunStartAnimation(_data.Focus, [this] { View().SetControlsInteractable(true); });
    }
};

}  // namespace

ScreenAnimation CreateAnimationCompleted(EventPreparationScreenAnimation::Stage stage) {
    return std::make_unique<Completed>(std::move(stage));
}

ScreenAnimation CreateAnimationNoNewItems(EventPreparationScreenAnimation::Stage stage) {
    return std::make_unique<NoNewItems>(std::move(stage));
}

}  // namespace quillora::preparation
