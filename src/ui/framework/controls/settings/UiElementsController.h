#pragma once

#include <memory>

#include "core/log/Tag.h"
#include "engine/assets/Template.h"
#include "ui/framework/controls/buttons/NimboButtonAnimation.h"
#include "ui/framework/controls/buttons/NimboButtonStyle.h"
#include "ui/framework/transitions/AnimationUtils.h"

namespace quillora::ui {

/// What the controls have in common.
struct Constants {
    static inline const log::Tag LogTag{"[Ui.Elements]"};
    static constexpr engine::Ease DefaultCurve = AnimationUtils::DefaultCurve();
    static constexpr engine::Ease EaseBoth = engine::inOutSine, EaseIn = engine::inQuad, EaseOut = engine::outQuad;
    static constexpr std::string_view Ad = "Ad";
    // Keys of the texts that make a short amount.
    static constexpr std::string_view CounterMask = "um_counter_mask", CounterK = "um_counter_k",
                                      CounterM = "um_counter_m";
};

/// The faces that players send each other.
class UiElementsEmojisScriptableSettings : public engine::Settings {
public:
    engine::Ref<engine::Template> BaseEmojiPrefab;
    std::vector<engine::Ref<engine::Template>> EmojisPrefabs;

private:
    REFLECT(UiElementsEmojisScriptableSettings, (engine::Settings), BaseEmojiPrefab, EmojisPrefabs)
};

class UiElementsControllerScriptableSettings : public engine::Settings {
public:
    engine::Ref<UiElementsEmojisScriptableSettings> Emojis;
    std::vector<engine::Ref<NimboButtonLayout>> ButtonLayouts;
    std::vector<engine::Ref<NimboButtonStyle>> ButtonStyles;
    /// Titles of segments shrink a little under the finger.
    bool EnableSegmentedControlsScaleAnimation = true;

    // None when there is no such entry.
    engine::Ref<NimboButtonLayout> GetButtonLayouts(NimboButtonLayout::ButtonLayoutType type) const;
    engine::Ref<NimboButtonStyle> GetButtonStyle(NimboButtonStyle::ButtonStyle style) const;

private:
    REFLECT(UiElementsControllerScriptableSettings, (engine::Settings), Emojis, ButtonLayouts, ButtonStyles,
            EnableSegmentedControlsScaleAnimation)
};

/// The service from which the controls take their shared looks and motions.
class UiElementsController : public engine::Tracked {
public:
    explicit UiElementsController(
        engine::Ref<UiElementsControllerScriptableSettings> settings,
        std::shared_ptr<INimboButtonAnimation> buttonAnimation = std::make_shared<NimboButtonDefaultAnimation>())
        : Settings(std::move(settings)), ButtonAnimation(std::move(buttonAnimation)) {}

    const engine::Ref<UiElementsControllerScriptableSettings> Settings;
    const std::shared_ptr<INimboButtonAnimation> ButtonAnimation;

private:
    REFLECT(UiElementsController, (engine::Tracked))
};

}  // namespace quillora::ui
