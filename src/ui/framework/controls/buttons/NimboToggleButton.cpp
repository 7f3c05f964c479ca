/*
 * Runs a button with a badge that rolls between a text for on and a text for off. Two things
 * change independently: the press state, which gives the colours through `UpdateColors` and
 * `UpdateStyle`, and `_isOn`, which `UpdateState` shows by the place and alpha of the badge texts
 * and the alpha of the outline. The style methods therefore read those alphas and put them back
 * unchanged. `Initialize` has to run before the first showing, and the layout and style methods
 * see to that through `PrepareToShow`.
 */
#include "ui/framework/controls/buttons/NimboToggleButton.h"

#include "ui/framework/controls/settings/UiElementsController.h"
#include "ui/framework/themes/ThemeManager.h"

namespace quillora::ui {

using engine::Color;
using engine::Motion;
using engine::Vec2;

NimboToggleButtonColors NimboToggleButtonColorsDescription::Colors() const {
    NimboToggleButtonColors colors;
    ThemeManager::GetColorStatic(AccentColor, colors.AccentColor);
    ThemeManager::GetColorStatic(BackgroundColor, colors.BackgroundColor);
    ThemeManager::GetColorStatic(Text, colors.Text);
    ThemeManager::GetColorStatic(TextBadge, colors.TextBadge);
    ThemeManager::GetColorStatic(DisabledColor, colors.DisableColor);
    return colors;
}

void NimboToggleButton::Initialize(bool isOn) {
    // The flag is set before the work, since `UpdateLayout` and `UpdateStyle` below come back here
    // through `PrepareToShow` and would otherwise recurse without end.
    if (std::exchange(_isInitialized, true)) return;
    Subscribe({LocalizedText, LocalizedBadgeTextOn, LocalizedBadgeTextOff});
    UpdateLayout();
    // Before `UpdateStyle`, which picks its colours by `_isOn` and keeps the alphas set here.
    UpdateState(isOn, true);
    UpdateStyle(ButtonState::Normal);
}

void NimboToggleButton::UpdateLayout() {
    PrepareToShow();
    FitBadge();
    FitWidth(*Text);
}

// The wider text counts, whichever is shown: widths of 20 and 28 give 28 both ways, so turning the
// toggle over doesn't alter the room needed.
float NimboToggleButton::BadgeTextWidth() const {
    return std::max(BadgeTextOn->preferredSize().x, BadgeTextOff->preferredSize().x);
}

void NimboToggleButton::FitBadge() {
    const float width = BadgeTextWidth();
    SetBadgeWidth(width);
    BadgeTextOn->rect().setWidth(width);
    BadgeTextOff->rect().setWidth(width);
}

namespace {

Color CaptionColor(const NimboToggleButtonColors& colors, bool isOn) {
    return isOn ? colors.AccentColor : colors.Text;
}
Color BadgeColor(const NimboToggleButtonColors& colors, bool isOn) {
    return isOn ? colors.AccentColor : colors.DisableColor;
}

}  // namespace

void NimboToggleButton::UpdateStyle(const NimboToggleButtonColors& colors, bool isOn) {
    Background->setColor(colors.BackgroundColor);
    Icon->setColor(colors.AccentColor);
    Text->setColor(CaptionColor(colors, isOn));
    BadgeBackground->setColor(BadgeColor(colors, isOn));
    // The alpha of these says whether the toggle is on.
    BadgeTextOn->setColor(colors.TextBadge.withAlpha(BadgeTextOn->alpha()));
    BadgeTextOff->setColor(colors.TextBadge.withAlpha(BadgeTextOff->alpha()));
    BackgroundOutline->setColor(colors.AccentColor.withAlpha(BackgroundOutline->alpha()));
}

void NimboToggleButton::UpdateStyle(ButtonState state) {
    PrepareToShow();
    UpdateStyle(GetButtonColors(state), _isOn);
}

void NimboToggleButton::OnThemeChanged() {
    // Emptied first, so that the restyling doesn't meet colours of the theme before.
    _colors.clear();
    UpdateStyle();
}

Motion NimboToggleButton::UpdateColors(ButtonState state, float duration, bool instant) {
    const NimboToggleButtonColors colors = GetButtonColors(state);
    if (instant) {
        UpdateStyle(colors, _isOn);
        return {};
    }
    const auto turn = [&](engine::Graphic& graphic, Color color) {
        return tint(&graphic, color).over(duration).ease(Constants::DefaultCurve);
    };
    // The badge texts and the outline are left out, because their alpha belongs to `UpdateState`,
    // which may be fading them at the same time. They get their new colours from `UpdateStyle` at
    // the end.
    return engine::sequence()
        .append(turn(*Background, colors.BackgroundColor))
        .join(turn(*Icon, colors.AccentColor))
        .join(turn(*BadgeBackground, BadgeColor(colors, _isOn)))
        .join(turn(*Text, CaptionColor(colors, _isOn)))
        .linkedTo(this)
        .taggedWith(&object())
        // The toggle may have been turned over meanwhile, and the theme changed.
        .onEnded([this, state] { UpdateStyle(GetButtonColors(state), _isOn); });
}

engine::Playing NimboToggleButton::UpdateState(bool isOn, bool instant) {
    // Ends a roll still under way before `_isOn` and the positions change, so that two rolls don't
    // move the same texts.
    _updateState.complete();
    _isOn = isOn;
    const float textWidth = BadgeTextWidth();
    const Vec2 textSize{textWidth, BadgeTextOn->rect().height()}, badgeSize{BadgeWidth(textWidth), BadgeRect->height()};
    // The text for on comes from below and leaves that way; the other one has its place above.
    const float away = RollDistance(*BadgeTextOff);
    // Puts both texts at rest. With a distance of 30, on means `BadgeTextOn` at 0 and
    // `BadgeTextOff` at 30; off means -30 and 0. The pair thus moves up by 30 to turn on and down
    // by 30 to turn off.
    const auto show = [this, away](bool on) {
        BadgeTextOn->rect().setAnchoredPosition({0, on ? 0 : -away});
        BadgeTextOff->rect().setAnchoredPosition({0, on ? away : 0});
        BadgeTextOn->setAlpha(on ? 1 : 0);
        BadgeTextOff->setAlpha(on ? 0 : 1);
    };
    // The final look, shared by the instant change and the end of the roll. It holds its own copy
    // of `isOn`, and measures the badge again in case the texts have changed during the roll.
    const auto arrive = [this, show, isOn] {
        show(isOn);
        FitBadge();
        BackgroundOutline->setAlpha(isOn ? 1 : 0);
    };
    if (instant) {
        arrive();
        return {};
    }
    // Starts from the opposite state, whatever was shown. Asking for the current state without
    // `instant` therefore plays the whole roll again.
    show(!isOn);
    const auto ease = Constants::DefaultCurve;
    const float widen = Animation.BadgeSizeChangeDuration, roll = Animation.PressUpDuration;
    return _updateState.play(engine::sequence()
                                 .append(resize(BadgeRect, badgeSize).over(widen).ease(ease))
                                 .join(resize(BadgeTextOn, textSize).over(widen).ease(ease))
                                 .join(resize(BadgeTextOff, textSize).over(widen).ease(ease))
                                 .join(moveY(BadgeTextOff, isOn ? away : 0).over(roll).ease(ease))
                                 .join(moveY(BadgeTextOn, isOn ? 0 : -away).over(roll).ease(ease))
                                 .join(fade(BadgeTextOff, isOn ? 0 : 1).over(roll).ease(ease))
                                 .join(fade(BadgeTextOn, isOn ? 1 : 0).over(roll).ease(ease))
                                 .join(fade(BackgroundOutline, isOn ? 1 : 0).over(roll).ease(ease))
                                 .taggedWith(&object())
                                 .onEnded(arrive));
}

}  // namespace quillora::ui
