/*
 * Colours a button's elements from its event's theme for the state it is in, at once or through
 * joined tints. Nothing is shown before binding; from then on state changes and theme changes both
 * go through Show, which remembers the state.
 */
#include "modules/events_core/ui/components/CommonEventsThemedStatesButton.h"

#include "engine/motion/Tween.h"

namespace quillora::events {

void CommonEventsThemedStatesButton::OnBound() {
    // Turns off the button's own transition, which would compete with the colours set here.
    setTransition(Transition::None);
    ui::ThemeManager::OnThemeChanged.subscribe(this, [this] { Show(*_shown, true); });
    Show(isInteractable() ? State::Normal : State::Disabled, true);
}

void CommonEventsThemedStatesButton::onStateChanged(State state, bool instant) {
    if (IsInitialized() && state != _shown) Show(state, instant || !ChangeStateWithAnimation);
}

void CommonEventsThemedStatesButton::onDisabled() {
    Button::onDisabled();
    StopAnimation();
}

const CommonEventsThemedButtonStateDataMinimal& CommonEventsThemedStatesButton::DataOf(State state) const {
    const auto found = std::ranges::find(_statesData, state, &CommonEventsThemedButtonStateData::State);
    // Normal always takes its own data, even if the list has an entry for it.
    return state == State::Normal || found == _statesData.end() ? _normalStateData : *found;
}

void CommonEventsThemedStatesButton::Show(State state, bool instant) {
    StopAnimation();
    _shown = state;
    const auto& data = DataOf(state);
    auto changes = engine::sequence();
    for (const ui::ThemedColorData& element : data.StateElements) {
        engine::Color color;
        if (!element.Graphic || !Themes().GetColor(element.Key, color)) continue;
        // The element then gets the alpha of the state: with 0.5 there, a theme colour of alpha 1
        // is shown at 0.5.
        if (!element.UseAlpha) color.a = data.Alpha;
        if (instant)
            element.Graphic->setColor(color);
        else
            changes.join(engine::tint(element.Graphic, color).over(_animationDuration));
    }
    if (!instant) _sequence.play(std::move(changes));
}

}  // namespace quillora::events
