#pragma once

#include "engine/draw/Image.h"
#include "engine/draw/ParticleSystem.h"

namespace engine {
class Canvas;
}

namespace quillora::preparation {

/// An effect made of several particle systems.
class EventPreparationComplexParticleSystem : public engine::Component {
public:
    void Play();
    void Stop();
    bool IsPlaying() const;

    /// As large as it was designed for a camera of `_originalCameraSize`.
    void SetScale(float cameraSize);
    /// The same for how many particles a length of the way leaves; each call counts.
    void SetRate(float cameraSize);
    void SetEmission(float rateOverTime);
    /// Its particles start all over the picture, where that is on the screen.
    void SetShape(const engine::Image& image);
    /// The lowest part gets this place among the canvases of its layer, and the others keep theirs above it.
    void SetSortingOrder(int order);
    /// A higher layer lies above all places of a lower one; that of the game's windows is 0.
    void SetSortingLayer(int layer);

protected:
    void onCreated() override;

private:
    /// One for each part.
    std::vector<engine::Canvas*> Canvases() const;
    void Raise(int places);

    std::vector<engine::Ref<engine::ParticleSystem>> _particleSystems;
    std::string _shaderName = "Mobile/Particles/Additive";
    float _originalCameraSize = 5;
    std::unique_ptr<engine::Material> _material;
    int _sortingLayer = 0;

    REFLECT(EventPreparationComplexParticleSystem, (engine::Component), _particleSystems, _shaderName,
            _originalCameraSize)
};

}  // namespace quillora::preparation
