#pragma once

#include "ui/framework/controls/buttons/BadgeButton.h"

namespace quillora::ui {

struct NimboToggleButtonColors {
    engine::Color AccentColor = engine::Color::clear(), BackgroundColor = engine::Color::clear(),
                  Text = engine::Color::clear(), TextBadge = engine::Color::clear(),
                  DisableColor = engine::Color::clear();
};
struct NimboToggleButtonColorsDescription {
    NimboButtonState State = NimboButtonState::Normal;
    UiElementsThemeColorKey AccentColor{}, BackgroundColor{}, Text{}, TextBadge{};
    UiElementsThemeColorKey DisabledColor = UiElementsThemeColorKey::booster_button_disabled_accent_color;

    NimboToggleButtonColors Colors() const;

    REFLECT(NimboToggleButtonColorsDescription, (), State, AccentColor, BackgroundColor, Text, TextBadge, DisabledColor)
};

/// A button that is on or off. A click doesn't turn it over: whoever subscribes to `onClick` decides.
///
///     _sound->onClick.subscribe(this, [this] { _sound->UpdateState(!_sound->State(), false); });
class NimboToggleButton : public BadgeButton {
public:
    engine::Ref<engine::Image> BackgroundOutline;  ///< seen while the toggle is on
    engine::Ref<engine::Label> BadgeTextOn, BadgeTextOff;
    engine::Ref<localization::LocalizedTmpComponent> LocalizedBadgeTextOn, LocalizedBadgeTextOff;
    std::vector<NimboToggleButtonColorsDescription> ColorsDescriptions;

    bool State() const { return _isOn; }
    ButtonState Layout() const { return PressState(); }
    void SetLayout(ButtonState state) { SetPressState(state); }
    /// Only the first time; the button does it by itself before it is seen, switched off.
    void Initialize(bool isOn);

    /// The caption and the badge take their colours for it with the end of the press.
    engine::Playing UpdateState(bool isOn, bool instant);

    void UpdateLayout() override;
    using BadgeButton::UpdateStyle;
    void UpdateStyle(ButtonState state) override;
    virtual void UpdateStyle(const NimboToggleButtonColors& colors, bool isOn);
    virtual NimboToggleButtonColors GetButtonColors(ButtonState state) {
        return ColorsOf(state, ColorsDescriptions, _colors);
    }

protected:
    void PrepareToShow() override { Initialize(_isOn); }
    engine::Motion UpdateColors(ButtonState state, float duration, bool instant) override;
    void OnThemeChanged() override;

private:
    /// Room for both of its texts.
    void FitBadge();
    float BadgeTextWidth() const;

    std::map<ButtonState, NimboToggleButtonColors> _colors;
    engine::Animation _updateState{this};
    bool _isInitialized = false, _isOn = false;

    REFLECT(NimboToggleButton, (BadgeButton), BackgroundOutline, BadgeTextOn, BadgeTextOff, LocalizedBadgeTextOn,
            LocalizedBadgeTextOff, ColorsDescriptions)
};

}  // namespace quillora::ui
