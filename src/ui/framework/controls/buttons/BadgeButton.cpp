/*
 * Scales a button when it is pressed and works out the badge's measures for the classes built on
 * it. The transitions lead to ChangePress, which asks the derived class for the colours and plays
 * them together with the scale. Changes of theme, language and width end in the derived class's
 * OnThemeChanged and UpdateLayout.
 */
#include "ui/framework/controls/buttons/BadgeButton.h"

#include "engine/app/Application.h"
#include "engine/motion/Tweens.h"
#include "ui/framework/controls/settings/UiElementsController.h"
#include "ui/framework/themes/ThemeManager.h"

namespace quillora::ui {

void BadgeButton::Subscribe(LocalizedTexts texts) {
    ThemeManager::OnThemeChanged.subscribe(this, &BadgeButton::OnThemeChanged);
    for (const auto& text : texts) {
        if (!text) continue;
        text->Start();
        text->Changed.subscribe(this, [this] { UpdateLayout(); });
    }
}

void BadgeButton::TransitionToPressed(bool instant) {
    ChangePress(ButtonState::Pressed, Animation.PressDownDuration, instant);
}
void BadgeButton::TransitionToNormal(bool instant) {
    if (PressState() != ButtonState::Normal) ChangePress(ButtonState::Normal, Animation.PressUpDuration, instant);
}
void BadgeButton::TransitionToDisabled(bool instant) {
    if (PressState() != ButtonState::Disabled) ChangePress(ButtonState::Disabled, Animation.PressDownDuration, instant);
}

void BadgeButton::TransitionTo(ButtonState state, bool instant) {
    switch (state) {
        case ButtonState::Pressed:
            return TransitionToPressed(instant);
        case ButtonState::Disabled:
            return TransitionToDisabled(instant);
        default:
            TransitionToNormal(instant);
    }
}

void BadgeButton::ChangePress(ButtonState state, float duration, bool instant) {
    _press.complete();
    const engine::Vec3 target =
        ScaleKeepingSides(*AnimationRect, state == ButtonState::Pressed ? Animation.PressedScale : 1);
    // Asked for in the instant case too, because the derived class sets its colours in this call.
    engine::Motion colors = UpdateColors(state, duration, instant);
    if (instant) {
        AnimationRect->setScale(target);
        return;
    }
    _press.play(engine::sequence()
                    .append(scale(AnimationRect, target).over(duration).ease(Constants::DefaultCurve))
                    .join(std::move(colors))
                    .taggedWith(&object())
                    .onEnded([this, target] { AnimationRect->setScale(target); }));
}

void BadgeButton::KillAllAnimations() {
    // Finds motions by their tag, so a motion has to be tagged with this object to be stopped
    // here.
    engine::app().tweens().stop(object());
}

float BadgeButton::BadgeWidth(float textWidth) const {
    // With a padding of 3.5, a text of 20 gives 27; in a badge 24 high, a text of 10 gives 24
    // instead of 17.
    return std::max(textWidth + 2 * BadgePadding, BadgeRect->height());
}
float BadgeButton::RollDistance(const engine::Label& label) const {
    // Half of each height puts the label's edge on the badge's edge: heights of 24 and 16 give 20.
    return (BadgeRect->height() + label.rect().height()) / 2;
}

void BadgeButton::onRectChanged() {
    if (!Root || engine::nearlyEqual(Root->width(), _width)) return;
    // Stored before the layout, so a rect change that the layout causes finds the same width and
    // stops above.
    _width = Root->width();
    UpdateLayout();
}

void FitWidth(engine::Label& label) {
    label.rect().setWidth(label.preferredSize().x);
}

}  // namespace quillora::ui
