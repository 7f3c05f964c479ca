#pragma once

#include "engine/draw/ParticleSystem.h"
#include "ui/widgets/effects/RendererMaterialFader.h"

namespace quillora::widgets {

/// A straight line through two points, from the camera's size to a value. It goes on beyond them.
struct LerpParams {
    float ReferenceCameraSizeA = 0, ReferenceValueA = 1, ReferenceCameraSizeB = 0, ReferenceValueB = 1;

    /// The first value when both sizes are the same.
    float Evaluate(float cameraSize) const;

    REFLECT(LerpParams, (), ReferenceCameraSizeA, ReferenceValueA, ReferenceCameraSizeB, ReferenceValueB)
};

/// What of one particle system follows the screen.
struct ParticleSystemLifetimeLerpParams {
    engine::Ref<engine::ParticleSystem> ParticleSystem;
    bool SetLifeTime = false;
    LerpParams LifetimeLerpParams;
    bool SetGravity = false;
    float GravityRefValue = 0;  ///< at the scale 1
    bool SetShapeScale = false;
    engine::Vec3 PhoneShapeScale{1, 1, 1}, TabletShapeScale{1, 1, 1};
    bool IsUsingFader = false;
    engine::Ref<RendererMaterialFader> Fader;

    void EvaluateAndSet(float cameraSize, float scale) const;
    void EvaluateAndSetLifetime(float cameraSize) const {
        ParticleSystem->setStartLifetime(LifetimeLerpParams.Evaluate(cameraSize));
    }
    void EvaluateAndSetGravity(float scale) const { ParticleSystem->setGravity(GravityRefValue * scale); }

    REFLECT(ParticleSystemLifetimeLerpParams, (), ParticleSystem, SetLifeTime, LifetimeLerpParams, SetGravity,
            GravityRefValue, SetShapeScale, PhoneShapeScale, TabletShapeScale, IsUsingFader, Fader)
};

/// Fits an effect of several particle systems to the screen, and plays them together with their faders.
class ParticleSystemScaleSetter : public engine::Component {
public:
    void Setup(float cameraSize);
    std::vector<engine::ParticleSystem*> ParticleSystems() const;

    /// Without a restart, what plays goes on and what is paused resumes.
    void PlayParticles(bool withRestart);
    void PauseParticles();
    void UnPauseParticles();
    /// Those in the air vanish too.
    void StopParticles();

private:
    engine::Ref<engine::RectTransform> _rootTransformForScale;
    LerpParams _scaleParams;
    std::vector<ParticleSystemLifetimeLerpParams> _particleSystems;

    REFLECT(ParticleSystemScaleSetter, (engine::Component), _rootTransformForScale, _scaleParams, _particleSystems)
};

}  // namespace quillora::widgets
