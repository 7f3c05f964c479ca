/*
 * Treats several particle systems as one effect by passing each call on to all of them. They share
 * one material, made on creation, and each is drawn through a canvas of its own, added when
 * sorting is first set. Sorting moves all canvases by the same amount, so the order between the
 * parts survives every change.
 */
#include "modules/events_preparation/ui/effects/EventPreparationComplexParticleSystem.h"

#include "engine/draw/Material.h"
#include "engine/ui/Canvas.h"

namespace quillora::preparation {

namespace {
/// The engine's canvases have an order, but no layers. No window of the game has a place as high as that.
constexpr int LayerHeight = 1 << 16;
}  // namespace

// The parts get a plain pointer, while this component owns the material and has to outlive their
// use of it.
void EventPreparationComplexParticleSystem::onCreated() {
    _material = engine::Material::create(engine::Shader::find(_shaderName));
    for (const auto& part : _particleSystems) part->setMaterial(_material.get());
}

void EventPreparationComplexParticleSystem::Play() {
    for (const auto& part : _particleSystems) part->play();
}

void EventPreparationComplexParticleSystem::Stop() {
    for (const auto& part : _particleSystems) part->stop();
}

bool EventPreparationComplexParticleSystem::IsPlaying() const {
    return std::ranges::any_of(_particleSystems, [](const auto& part) { return part->isPlaying(); });
}

// Computed afresh each time: with an original size of 5, a camera of 10 gives 2, however often it
// is called.
void EventPreparationComplexParticleSystem::SetScale(float cameraSize) {
    for (const auto& part : _particleSystems) part->rect().setScale(cameraSize / _originalCameraSize);
}

// Starts from the current rate, so calls add up: with an original size of 5 and a camera of 10, a
// rate of 4 becomes 2, then 1.
void EventPreparationComplexParticleSystem::SetRate(float cameraSize) {
    for (const auto& part : _particleSystems)
        part->setRateOverDistance(part->rateOverDistance() / (cameraSize / _originalCameraSize));
}

void EventPreparationComplexParticleSystem::SetEmission(float rateOverTime) {
    for (const auto& part : _particleSystems) part->setRateOverTime(rateOverTime);
}

void EventPreparationComplexParticleSystem::SetShape(const engine::Image& image) {
    for (const auto& part : _particleSystems) {
        part->setShape(image.sprite());
        // The world length of one local unit, which includes the scale from SetScale. An image 300
        // wide in the world, with a sprite of 100 and a unit of 1.5, gives 300 / 150 = 2. The test
        // below avoids dividing by zero.
        const float unit = part->rect().toWorld().applyDirection({1, 0}).length();
        if (image.sprite() && unit > 0)
            part->setShapeScale(engine::Vec3(1, 1, 1) *
                                (image.rect().worldRectangle().width / (image.sprite()->size().x * unit)));
    }
}

void EventPreparationComplexParticleSystem::SetSortingOrder(int order) {
    const auto canvases = Canvases();
    if (canvases.empty()) return;
    const auto* lowest = *std::ranges::min_element(canvases, {}, &engine::Canvas::sortingOrder);
    // Parts at 3 and 5, given order 10 in layer 0, all rise by 7 to 10 and 12. Asking again moves
    // nothing.
    Raise(order + _sortingLayer * LayerHeight - lowest->sortingOrder());
}

void EventPreparationComplexParticleSystem::SetSortingLayer(int layer) {
    // Only the difference is added: from layer 0 to 2 it is 131072. Order and layer can therefore
    // be set in either sequence.
    Raise((layer - std::exchange(_sortingLayer, layer)) * LayerHeight);
}

std::vector<engine::Canvas*> EventPreparationComplexParticleSystem::Canvases() const {
    std::vector<engine::Canvas*> canvases;
    for (const auto& part : _particleSystems) canvases.push_back(&part->object().getOrAdd<engine::Canvas>());
    return canvases;
}

void EventPreparationComplexParticleSystem::Raise(int places) {
    for (engine::Canvas* canvas : Canvases()) {
        canvas->setOverrideSorting(true);
        canvas->setSortingOrder(canvas->sortingOrder() + places);
    }
}

}  // namespace quillora::preparation
