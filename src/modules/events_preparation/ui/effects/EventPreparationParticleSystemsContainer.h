/*
 * Declares the store of the screen's effects: fixed ones, templates for more, and the pools made
 * from them. The getters for items and trails may create systems, while the others only rescale
 * what is there. Sorting and camera are kept as state, so they can be set before or after the
 * pools fill.
 */
#pragma once

#include "engine/assets/Template.h"
#include "engine/draw/Camera.h"
#include "modules/events_preparation/ui/effects/EventPreparationComplexParticleSystem.h"
#include "modules/events_preparation/ui/field/EventPreparationItemsContainer.h"

namespace quillora::preparation {

/// The screen's sparkles. Each item has some of its own, which go from level to level.
class EventPreparationParticleSystemsContainer : public engine::Component {
public:
    using Systems = std::vector<engine::Ref<EventPreparationComplexParticleSystem>>;

    // A new camera takes effect the next time an effect is fetched; those already handed out keep
    // their scale.
    void Init(const engine::Ref<engine::Camera>& camera) { _camera = camera; }
    void ConfigureSortingOrder(int order);
    void ConfigureSortingLayer(int layer);

    engine::Ref<EventPreparationComplexParticleSystem> GetOldGiftBoxParticleSystem() const;
    engine::Ref<EventPreparationComplexParticleSystem> GetNewGiftBoxParticleSystem() const;
    engine::Ref<EventPreparationComplexParticleSystem> GetOldLightingParticleSystems() const;
    engine::Ref<EventPreparationComplexParticleSystem> GetNewLightingParticleSystems() const;
    /// One in the shape of each item; light has none.
    Systems GetOldItemsParticleSystems(const EventPreparationItemsContainer::Items& items);
    /// The same with an empty place for light, so that both lists go together.
    Systems GetNewItemsParticleSystems(const EventPreparationItemsContainer::Items& items);
    // Returns exactly `count` systems. Any beyond that stay in the pool and are not stopped here.
    Systems GetTrailsParticleSystems(std::size_t count);

private:
    // Defined in the source file, so it can be used only there.
    template <class F>
    void ForEachSystem(F&& call) const;
    // The reference is to the system itself, not to its place in the pool, so it survives the
    // pool's growth.
    EventPreparationComplexParticleSystem& At(Systems& pool,
                                              const engine::TemplateOf<EventPreparationComplexParticleSystem>& view,
                                              std::size_t index);
    float CameraSize() const;
    engine::Ref<EventPreparationComplexParticleSystem> Scaled(
        const engine::Ref<EventPreparationComplexParticleSystem>& system) const;
    engine::Ref<EventPreparationComplexParticleSystem> PutOver(const EventPreparationItem& item,
                                                               EventPreparationComplexParticleSystem& system) const;

    engine::Ref<EventPreparationComplexParticleSystem> _giftBoxParticleSystem, _newGiftBoxParticleSystem,
        _lightingParticleSystem, _newLightingParticleSystem;
    engine::TemplateOf<EventPreparationComplexParticleSystem> _itemParticleSystem, _newItemParticleSystem,
        _trailParticleSystem;

    engine::Ref<engine::Camera> _camera;
    // Empty until configured; new systems then keep the sorting of their template.
    std::optional<int> _sortingOrder, _sortingLayer;
    // Never shrink. Old and new items have separate pools because both sets can be on show
    // together.
    Systems _itemsParticleSystems, _newItemsParticleSystems, _trailsParticleSystems;

    REFLECT(EventPreparationParticleSystemsContainer, (engine::Component), _giftBoxParticleSystem,
            _newGiftBoxParticleSystem, _itemParticleSystem, _newItemParticleSystem, _trailParticleSystem,
            _lightingParticleSystem, _newLightingParticleSystem)
};

}  // namespace quillora::preparation
