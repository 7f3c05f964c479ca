#pragma once

#include "engine/motion/Motion.h"
#include "engine/ui/Button.h"
#include "modules/events_core/ui/components/EventBinding.h"
#include "ui/framework/themes/ThemedGraphics.h"

namespace quillora::events {

using SelectionState = engine::Control::State;

struct CommonEventsThemedButtonStateDataMinimal {
    float Alpha = 1;  ///< of the elements that don't take the theme's
    std::vector<ui::ThemedColorData> StateElements;

    REFLECT(CommonEventsThemedButtonStateDataMinimal, (), Alpha, StateElements)
};

struct CommonEventsThemedButtonStateData : CommonEventsThemedButtonStateDataMinimal {
    SelectionState State = SelectionState::Normal;

    REFLECT(CommonEventsThemedButtonStateData, (CommonEventsThemedButtonStateDataMinimal), State)
};

/// A button that has colours of its event's theme for each state; one that isn't listed looks like the normal one.
class CommonEventsThemedStatesButton : public engine::Button, public EventBound {
public:
    bool ChangeStateWithAnimation = false;

    /// At the colours it was going to.
    void StopAnimation() { _sequence.complete(); }

protected:
    void OnBound() override;
    void onStateChanged(State state, bool instant) override;
    void onDisabled() override;

private:
    const CommonEventsThemedButtonStateDataMinimal& DataOf(State state) const;
    void Show(State state, bool instant);

    float _animationDuration = 0.3f;
    CommonEventsThemedButtonStateDataMinimal _normalStateData;
    std::vector<CommonEventsThemedButtonStateData> _statesData;

    std::optional<State> _shown;
    engine::Animation _sequence{this};

    REFLECT(CommonEventsThemedStatesButton, (engine::Button), ChangeStateWithAnimation, _animationDuration,
            _normalStateData, _statesData)
};

}  // namespace quillora::events
