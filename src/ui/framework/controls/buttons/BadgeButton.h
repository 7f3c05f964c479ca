#pragma once

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "localization/components/LocalizedTmpComponent.h"
#include "ui/framework/controls/buttons/PressButton.h"
#include "ui/framework/controls/settings/UiElementsTheme.h"

namespace quillora::ui {

/// Base of the buttons with a picture, a caption and a badge whose text rolls over when it changes.
class BadgeButton : public PressButton {
public:
    using ButtonState = NimboButtonState;
    struct AnimationParams {
        float PressDownDuration = 0.1f, PressUpDuration = 0.3f, PressedScale = 0.9f, BadgeSizeChangeDuration = 0.05f;

        REFLECT(BadgeButton::AnimationParams, (), PressDownDuration, PressUpDuration, PressedScale,
                BadgeSizeChangeDuration)
    };

    engine::Ref<engine::RectTransform> Root, AnimationRect, BadgeRect;
    engine::Ref<engine::Image> Background, Icon, BadgeBackground;
    engine::Ref<engine::Label> Text;
    engine::Ref<localization::LocalizedTmpComponent> LocalizedText;
    bool EnableScaleAnimations = true;
    AnimationParams Animation;
    float BadgePadding = 3.5f;  ///< left and right of the badge's text

    BadgeButton() { SetPressState(ButtonState::Normal); }

    /// Fits the badge and the caption to their texts.
    virtual void UpdateLayout() = 0;
    /// Shows the colours of a state, or of the present one, at once.
    virtual void UpdateStyle(ButtonState state) = 0;
    virtual void UpdateStyle() { UpdateStyle(PressState()); }

    // They do nothing when the button is in the state already; a press is shown anew.
    virtual void TransitionToPressed(bool instant);
    virtual void TransitionToNormal(bool instant);
    virtual void TransitionToDisabled(bool instant);
    void KillAllAnimations();

protected:
    /// The change of the colours, to be placed in a sequence; none when it was instant.
    virtual engine::Motion UpdateColors(ButtonState state, float duration, bool instant) = 0;
    virtual void OnThemeChanged() = 0;
    using LocalizedTexts = std::initializer_list<engine::Ref<localization::LocalizedTmpComponent>>;
    /// Follows the theme, and the language of these. Once, from the first `PrepareToShow`.
    void Subscribe(LocalizedTexts texts);

    /// The badge's width with a text; it is never narrower than high.
    float BadgeWidth(float textWidth) const;
    void SetBadgeWidth(float textWidth) { BadgeRect->setWidth(BadgeWidth(textWidth)); }
    /// Where a badge's text stands when it has just gone out of sight, above the middle or below it.
    float RollDistance(const engine::Label& label) const;

    bool ShowsPresses() const override { return EnableScaleAnimations; }
    void TransitionTo(ButtonState state, bool instant) override;
    void onRectChanged() override;

private:
    void ChangePress(ButtonState state, float duration, bool instant);

    engine::Animation _press{this};
    float _width = 0;

    REFLECT(BadgeButton, (PressButton), Root, AnimationRect, BadgeRect, Background, Icon, BadgeBackground, Text,
            LocalizedText, EnableScaleAnimations, Animation, BadgePadding)
};

/// A label's preferred width becomes its own, so that it stays in one line.
void FitWidth(engine::Label& label);

/// The colours of a state as the template describes them. Found once for each theme; all clear when nothing describes
/// the state.
template <class Colors, class Description>
Colors ColorsOf(NimboButtonState state, const std::vector<Description>& descriptions,
                std::map<NimboButtonState, Colors>& cache) {
    if (const auto known = cache.find(state); known != cache.end()) return known->second;
    for (const Description& description : descriptions)
        if (description.State == state) return cache[state] = description.Colors();
    return {};
}

}  // namespace quillora::ui
