/*
 * Applies theme colours to the tints of an ordinary button, and passes one tint on to several
 * graphics. `OnApply` works on a copy of the button's tints, lets each property change one of
 * them, and hands the copy back at the end.
 */
#include "ui/framework/controls/buttons/ThemedButton.h"

namespace quillora::ui {

void ThemedButton::OnApply() {
    if (!_button) return;
    engine::ControlTints tints = _button->tints();
    // States without a property keep their tint; of two properties for one state, the later wins.
    for (const ThemeButtonProperty& property : _properties) ApplyButtonPropertyToBlock(property, tints);
    _button->setTints(tints);
}

void ThemedButton::ApplyButtonPropertyToBlock(const ThemeButtonProperty& property, engine::ControlTints& tints) {
    engine::Color color;
    if (!ThemeManager::GetColorStatic(property.Key, color)) return;
    const auto tint = [&]() -> engine::Color& {
        switch (property.State) {
            case ButtonState::Normal:
                return tints.normal;
            case ButtonState::Highlighted:
                return tints.highlighted;
            case ButtonState::Pressed:
                return tints.pressed;
            case ButtonState::Selected:
                return tints.selected;
            case ButtonState::Disabled:
                return tints.disabled;
        }
        throw std::out_of_range("ButtonState");
    };
    // Without `UseAlpha`, a tint with alpha 0.5 takes the theme's red, green and blue and stays at
    // 0.5.
    tint() = property.UseAlpha ? color : color.withAlpha(tint().a);
}

void MultiGraphicsButton::fadeTint(engine::Color to, float seconds) {
    EmptyGraphic::fadeTint(to, seconds);
    for (const auto& graphic : _graphics)
        if (graphic) graphic->fadeTint(to, seconds);
    const bool opaque = std::fabs(to.a - 1) < 0.01f;
    // Swaps shown and hidden: 0 becomes 1 and 1 becomes 0. An alpha between, such as 0.5, passes
    // unchanged, so both groups are dimmed alike.
    const engine::Color flipped = to.withAlpha(to.a == 0 ? 1 : opaque ? 0 : to.a);
    for (const auto& graphic : _flippedAlphaGraphics)
        if (graphic) graphic->fadeTint(flipped, seconds);
}

}  // namespace quillora::ui
