/*
 * Scales an effect for the camera's size and passes play, pause and stop on to its particle
 * systems and their faders. Setup works out one scale for the root and for gravity, while
 * lifetimes have lines of their own. Each entry needs its particle system, but its fader only when
 * IsUsingFader is set.
 */
#include "ui/widgets/effects/ParticleSystemScaleSetter.h"

#include "core/screen/ScreenUtils.h"
#include "engine/object/RectTransform.h"

namespace quillora::widgets {

namespace {

using Entry = ParticleSystemLifetimeLerpParams;

void Start(const Entry& entry) {
    entry.ParticleSystem->play();
    if (entry.IsUsingFader) entry.Fader->RestartFadeAnimation();
}

void Resume(const Entry& entry) {
    // Only a paused system is played, so resuming doesn't start one that was stopped.
    if (entry.ParticleSystem->isPaused()) entry.ParticleSystem->play();
    if (entry.IsUsingFader) entry.Fader->UnPauseFadeAnimation();
}

void Stop(const Entry& entry) {
    entry.ParticleSystem->stop();
    // Stopping comes with clearing, so that no particles from the previous run are left when the
    // effect starts again.
    entry.ParticleSystem->clear();
    if (entry.IsUsingFader) entry.Fader->StopFadeAnimation();
}

}  // namespace

float LerpParams::Evaluate(float cameraSize) const {
    // Equal sizes would make the division below one by zero. With 1 at size 5 and 2 at size 10, a
    // camera of 7.5 gives 1.5.
    if (ReferenceCameraSizeA == ReferenceCameraSizeB) return ReferenceValueA;
    return engine::lerp(ReferenceValueA, ReferenceValueB,
                        (cameraSize - ReferenceCameraSizeA) / (ReferenceCameraSizeB - ReferenceCameraSizeA));
}

void ParticleSystemLifetimeLerpParams::EvaluateAndSet(float cameraSize, float scale) const {
    if (SetLifeTime) EvaluateAndSetLifetime(cameraSize);
    if (SetGravity) EvaluateAndSetGravity(scale);
    if (SetShapeScale)
        ParticleSystem->setShapeScale(core::ScreenUtils::IsTablet() ? TabletShapeScale : PhoneShapeScale);
}

void ParticleSystemScaleSetter::Setup(float cameraSize) {
    const float scale = _scaleParams.Evaluate(cameraSize);
    _rootTransformForScale->setScale(scale);
    for (const Entry& entry : _particleSystems) entry.EvaluateAndSet(cameraSize, scale);
}

std::vector<engine::ParticleSystem*> ParticleSystemScaleSetter::ParticleSystems() const {
    std::vector<engine::ParticleSystem*> systems;
    for (const Entry& entry : _particleSystems) systems.push_back(entry.ParticleSystem.get());
    return systems;
}

void ParticleSystemScaleSetter::PlayParticles(bool withRestart) {
    for (const Entry& entry : _particleSystems) {
        if (withRestart) Stop(entry);
        // This looks at the state after a possible Stop. A paused system continues with its fader
        // where it was, one at rest starts with a fresh fade, and one that is playing is left
        // alone, fader included.
        if (entry.ParticleSystem->isPaused())
            Resume(entry);
        else if (!entry.ParticleSystem->isPlaying())
            Start(entry);
    }
}

void ParticleSystemScaleSetter::PauseParticles() {
    for (const Entry& entry : _particleSystems) {
        entry.ParticleSystem->pause();
        if (entry.IsUsingFader) entry.Fader->PauseFadeAnimation();
    }
}

void ParticleSystemScaleSetter::UnPauseParticles() {
    std::ranges::for_each(_particleSystems, Resume);
}

void ParticleSystemScaleSetter::StopParticles() {
    std::ranges::for_each(_particleSystems, Stop);
}

}  // namespace quillora::widgets
