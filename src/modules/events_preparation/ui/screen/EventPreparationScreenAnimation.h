#pragma once

#include "modules/events_preparation/ui/screen/EventPreparationScreenHelper.h"
#include "modules/events_preparation/ui/screen/EventPreparationScreenSettings.h"

namespace quillora::preparation {

class EventPreparationLevelItem;
class EventPreparationScreenView;

/// What the screen plays when it opens. `OnShow` sets the stage, `OnSubscribe` plays once the screen has its input, and
/// at the end of that the controls answer.
class EventPreparationScreenAnimation {
public:
    struct Stage {
        EventPreparationScreenView& View;
        const EventPreparationScreenSettings& Settings;
        std::function<void(EventPreparationLevelItem&)> OnLevelsPanelItemClick;
        std::function<void()> TryOpenFinishWinPopup;

        IPreparationEvent& Event() const { return *Settings.Event; }
    };
    virtual ~EventPreparationScreenAnimation() = default;

    virtual void OnShow() = 0;
    virtual void OnSubscribe() = 0;
    /// The screen goes, or chooses another: what still plays jumps to its end.
    virtual void OnHide() {}

protected:
    explicit EventPreparationScreenAnimation(Stage stage) : _stage(std::move(stage)) {}

    EventPreparationScreenView& View() const { return _stage.View; }
    IPreparationEvent& Event() const { return _stage.Event(); }

    const Stage _stage;
};

using ScreenAnimation = std::unique_ptr<EventPreparationScreenAnimation>;

/// The event is won, and everything has been seen: no strip of rewards.
ScreenAnimation CreateAnimationCompleted(EventPreparationScreenAnimation::Stage stage);
/// Nothing new: the strip comes to the reward that is being played for.
ScreenAnimation CreateAnimationNoNewItems(EventPreparationScreenAnimation::Stage stage);

using AwardedLevels = std::vector<EventPreparationAwardedLevelInfo>;
/// For each level a gift flies onto the field and bursts, and the field changes.
ScreenAnimation CreateAnimationNewItems(EventPreparationScreenAnimation::Stage stage, AwardedLevels levels);
/// The same as older events want it: things blink, and trails lead to them.
ScreenAnimation CreateAnimationNewItemsOld(EventPreparationScreenAnimation::Stage stage, AwardedLevels levels);

}  // namespace quillora::preparation
