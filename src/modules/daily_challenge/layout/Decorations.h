#pragma once

#include "engine/motion/Motion.h"
#include "modules/daily_challenge/layout/DailyChallengeCircleMeshEffect.h"
#include "ui/framework/themes/ThemedComponent.h"
#include "ui/widgets/gradients/UIGradient.h"

namespace quillora::daily {

/// Slides down into its place, once. Switched off on the way, it stays where it is.
class DailyChallengeMovingObject : public engine::Component {
protected:
    void onStarted() override;
    void onDisabled() override { _tween.pause(); }
    void onDestroyed() override { _tween.complete(); }

private:
    float _delay = 0.3f, _time = 1;  ///< real seconds
    float _offset = 300;
    engine::Ease _curve = engine::outCubic;
    engine::Animation _tween{this};

    REFLECT(DailyChallengeMovingObject, (engine::Component), _delay, _time, _offset, _curve)
};

/// Turns for as long as it is seen.
class DailyChallengeRotatingScript : public engine::Component {
protected:
    void onEnabled() override;
    void onDisabled() override { _tween.pause(); }

private:
    float _degreePerSecond = 0;
    engine::Animation _tween{this};

    REFLECT(DailyChallengeRotatingScript, (engine::Component), _degreePerSecond)
};

/// Gives a gradient, by default the first on its object or below it, two colours of the theme.
class DailyThemedGradient : public ui::ThemedComponent {
public:
    const engine::Ref<widgets::UIGradient>& UIGradient() const { return _uiGradient; }
    const std::string& Key1() const { return _key1; }
    const std::string& Key2() const { return _key2; }
    /// The names that the two keys may have: the common colours, then the module's.
    static std::vector<std::string> GetOptions();

protected:
    virtual void SelectItem();
    void OnInitialize() override { SelectItem(); }
    void OnApply() override;

private:
    engine::Ref<widgets::UIGradient> _uiGradient;
    std::string _key1, _key2;

    REFLECT(DailyThemedGradient, (ui::ThemedComponent), _uiGradient, _key1, _key2)
};

/// The same for an ellipse, by default the one on its object.
class DailyThemedMeshEffectColor : public ui::ThemedComponent {
public:
    engine::Ref<DailyChallengeCircleMeshEffect> MeshEffect;
    std::string ColorKeyTop, ColorKeyBottom;

protected:
    virtual void SelectItem();
    void OnInitialize() override { SelectItem(); }
    void OnApply() override;

private:
    REFLECT(DailyThemedMeshEffectColor, (ui::ThemedComponent), MeshEffect, ColorKeyTop, ColorKeyBottom)
};

}  // namespace quillora::daily
