#pragma once

#include "engine/ui/Button.h"
#include "ui/framework/layout/EmptyGraphic.h"
#include "ui/framework/themes/ThemedComponent.h"

namespace quillora::ui {

using ButtonState = engine::Control::State;

struct ThemeButtonProperty {
    ButtonState State = ButtonState::Normal;
    std::string Key;
    bool UseAlpha = true;  ///< off: the tint keeps its own alpha

    REFLECT(ThemeButtonProperty, (), State, Key, UseAlpha)
};

/// Takes the tints of an ordinary button from the theme.
class ThemedButton : public ThemedComponent {
protected:
    void OnApply() override;
    virtual void ApplyButtonPropertyToBlock(const ThemeButtonProperty& property, engine::ControlTints& tints);

private:
    engine::Ref<engine::Button> _button;
    std::vector<ThemeButtonProperty> _properties;

    REFLECT(ThemedButton, (ThemedComponent), _button, _properties)
};

/// As the target graphic of an ordinary button, it tints any number of graphics together.
class MultiGraphicsButton : public EmptyGraphic {
public:
    void fadeTint(engine::Color to, float seconds) override;

protected:
    std::vector<engine::Ref<engine::Graphic>> _graphics;
    std::vector<engine::Ref<engine::Graphic>> _flippedAlphaGraphics;  ///< seen while the others are not

    REFLECT(MultiGraphicsButton, (EmptyGraphic), _graphics, _flippedAlphaGraphics)
};

}  // namespace quillora::ui
