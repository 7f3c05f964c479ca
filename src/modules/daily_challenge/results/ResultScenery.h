#pragma once

#include "engine/draw/Graphic.h"
#include "engine/motion/Motion.h"
#include "engine/ui/ScrollView.h"
#include "modules/daily_challenge/results/DailyChallengeGameResultScreenSettings.h"
#include "ui/widgets/effects/ParticleSystemScaleSetter.h"

namespace quillora::daily {

/// What a result screen shows besides texts and widgets: the day's picture with its star, the rays behind it, confetti,
/// and how they follow the scrolling.
class ResultScenery : public engine::Component {
public:
    using UiData = DailyChallengeGameResultScreenSettings::UiData;

    /// Fills the star as far as the day has come, throws the confetti, and describes how the light comes up.
    engine::Sequence Appear(const UiData& ui);
    /// All but the star fades. A star that was scrolled away comes back first.
    engine::Sequence FadeOut(float duration);
    /// Undoes that.
    void Restore();
    void RemoveParticles();

    /// Lower left and upper right, as shares of the screen.
    std::array<engine::Vec2, 2> StarCorners() const;

protected:
    void onLateUpdate() override;

private:
    void ThrowParticles();
    /// Pixels of scrolling over which the rays fade and the picture would shrink to nothing.
    float ReactionDistance() const;
    float WindowTop() const { return _scrollRect->viewport().worldRectangle().yMax(); }
    /// In pixels, upwards.
    float ScrolledDistance() const { return _scrollRect->content()->worldRectangle().yMax() - WindowTop(); }
    void UpdateScrollGradients();
    void UpdateRays();
    void UpdateLevelPreviewScale();

    engine::Ref<engine::ScrollView> _scrollRect;
    engine::Ref<engine::CanvasGroup> _topGradient, _bottomGradient;
    engine::Ref<engine::RectTransform> _starRect, _progressBar;  ///< a square, and a mask that stretches over it
    engine::Ref<engine::RectTransform> _levelPreviewFrame, _levelPreview;
    engine::Ref<engine::CanvasGroup> _raysGroup;
    std::vector<engine::Ref<engine::Graphic>> _rays;
    std::vector<engine::Ref<engine::CanvasGroup>> _hiddenElements;
    engine::Ref<engine::Graphic> _foregroundFade;
    engine::TemplateOf<widgets::ParticleSystemScaleSetter> _particlesPortrait, _particlesLandscape;

    engine::Ref<widgets::ParticleSystemScaleSetter> _particles;
    float _raysBrightness = 0, _cachedRaysAlpha = 0;
    bool _isLeaving = false;

    REFLECT(ResultScenery, (engine::Component), _scrollRect, _topGradient, _bottomGradient, _starRect, _progressBar,
            _levelPreviewFrame, _levelPreview, _raysGroup, _rays, _hiddenElements, _foregroundFade, _particlesPortrait,
            _particlesLandscape)
};

}  // namespace quillora::daily
