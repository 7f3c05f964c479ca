#pragma once

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "localization/components/LocalizedTmpComponent.h"
#include "ui/framework/controls/buttons/NimboButtonAnimation.h"
#include "ui/framework/controls/buttons/PressButton.h"

namespace quillora::ui {

class UiElementsController;

/// The game's push button. A template names one of the styles and sizes that all buttons share; clicks are `onClick`.
///
///     { "use": "controls/button", "set": { "NimboAnimatedButton.Style": "Tonal", "Text/LocalizedTmpTextFieldV2.key":
///     "common_ok" } }
class NimboAnimatedButton : public PressButton {
public:
    engine::Ref<engine::RectTransform> Root;           ///< gets the layout's height
    engine::Ref<engine::RectTransform> AnimationRect;  ///< shrinks under the finger
    engine::Ref<engine::Image> Shadow;                 ///< may be missing
    engine::Ref<engine::Image> Background;
    engine::Ref<engine::Label> Text;
    engine::Ref<localization::LocalizedTmpComponent> LocalizedText;  ///< may be missing

    // Overriding keeps the settings that the template gives; without updates the template's own looks stay.
    NimboButtonLayout::ButtonLayoutType LayoutType = NimboButtonLayout::ButtonLayoutType::Large;
    bool EnableLayoutUpdate = true, OverrideLayout = false;
    engine::Ref<NimboButtonLayout> LayoutSettings;
    NimboButtonStyle::ButtonStyle Style = NimboButtonStyle::ButtonStyle::Filled;
    bool EnableStyleUpdate = true, OverrideStyle = false;
    engine::Ref<NimboButtonStyle> StyleSettings;
    bool EnableAnimations = true;
    /// None takes the one that all buttons share.
    std::shared_ptr<INimboButtonAnimation> Animation;

    NimboButtonState State() const { return PressState(); }
    void SetState(NimboButtonState state) { SetPressState(state); }

    /// Takes what all buttons share, once. It happens by itself before the button is first seen.
    virtual void Initialize();
    /// Shows the colours of a state, or of the present one, at once.
    virtual void UpdateStyle() { UpdateStyle(State()); }
    virtual void UpdateStyle(NimboButtonState state);
    virtual void UpdateLayout();
    virtual NimboButtonColors GetButtonColors(NimboButtonState state);
    void SetColors(const NimboButtonColors& colors);

protected:
    virtual void CacheDefaultColors();
    virtual void OnThemeChanged() { UpdateStyle(); }

    void PrepareToShow() override { Initialize(); }
    bool ShowsPresses() const override { return EnableAnimations && Animation; }
    void TransitionTo(NimboButtonState state, bool instant) override;
    void onStarted() override;
    void onRectChanged() override;

private:
    bool _isInitialized = false;
    float _width = 0;
    /// Those of the template, for buttons without a style.
    struct DefaultColors {
        NimboButtonColors Normal, Pressed;
    };
    std::optional<DefaultColors> _defaultColors;

    REFLECT(NimboAnimatedButton, (PressButton), Root, AnimationRect, Shadow, Background, Text, LocalizedText,
            LayoutType, EnableLayoutUpdate, OverrideLayout, LayoutSettings, Style, EnableStyleUpdate, OverrideStyle,
            StyleSettings, EnableAnimations)
};

}  // namespace quillora::ui
