/*
 * Hands out the screen's particle effects, scaled to the camera at the moment they are asked for.
 * Four are fixed, while those for items and trails come from pools that grow on demand and are
 * used again. Sorting values are remembered as well as applied, so that effects created later
 * match the existing ones.
 */
#include "modules/events_preparation/ui/effects/EventPreparationParticleSystemsContainer.h"

namespace quillora::preparation {

using System = engine::Ref<EventPreparationComplexParticleSystem>;

EventPreparationComplexParticleSystem& EventPreparationParticleSystemsContainer::At(
    Systems& pool, const engine::TemplateOf<EventPreparationComplexParticleSystem>& view, std::size_t index) {
    // Fills the pool up to the index: with 2 systems and index 4 it creates 3.
    while (pool.size() <= index) {
        pool.push_back(&view.instantiate(&object()));
        // ForEachSystem reached only the systems that existed when sorting was configured, so a
        // new one has to catch up here.
        if (_sortingOrder) pool.back()->SetSortingOrder(*_sortingOrder);
        if (_sortingLayer) pool.back()->SetSortingLayer(*_sortingLayer);
    }
    return *pool[index];
}

// Covers the pooled systems that are not in use too, as they may be handed out again. The four
// fixed ones are used without a test and must be set.
template <class F>
void EventPreparationParticleSystemsContainer::ForEachSystem(F&& call) const {
    for (const System& system :
         {_giftBoxParticleSystem, _newGiftBoxParticleSystem, _lightingParticleSystem, _newLightingParticleSystem})
        call(*system);
    for (const Systems* pool : {&_itemsParticleSystems, &_newItemsParticleSystems, &_trailsParticleSystems})
        for (const System& system : *pool) call(*system);
}

void EventPreparationParticleSystemsContainer::ConfigureSortingOrder(int order) {
    _sortingOrder = order;
    ForEachSystem([order](auto& system) { system.SetSortingOrder(order); });
}

void EventPreparationParticleSystemsContainer::ConfigureSortingLayer(int layer) {
    _sortingLayer = layer;
    ForEachSystem([layer](auto& system) { system.SetSortingLayer(layer); });
}

float EventPreparationParticleSystemsContainer::CameraSize() const {
    // Until Init supplies a camera, the size of a default one is used.
    return _camera ? _camera->orthographicSize() : engine::Camera().orthographicSize();
}

System EventPreparationParticleSystemsContainer::Scaled(const System& system) const {
    system->SetScale(CameraSize());
    return system;
}

System EventPreparationParticleSystemsContainer::GetOldGiftBoxParticleSystem() const {
    return Scaled(_giftBoxParticleSystem);
}
System EventPreparationParticleSystemsContainer::GetNewGiftBoxParticleSystem() const {
    return Scaled(_newGiftBoxParticleSystem);
}
System EventPreparationParticleSystemsContainer::GetOldLightingParticleSystems() const {
    return Scaled(_lightingParticleSystem);
}
System EventPreparationParticleSystemsContainer::GetNewLightingParticleSystems() const {
    return Scaled(_newLightingParticleSystem);
}

// Makes the system a child of the item's picture, centred on it, so it moves along with the
// picture.
System EventPreparationParticleSystemsContainer::PutOver(const EventPreparationItem& item,
                                                         EventPreparationComplexParticleSystem& system) const {
    const engine::Image& image = item.Image();
    system.object().setParent(&image.object());
    system.rect().setAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    system.rect().setAnchoredPosition({0, 0});
    // Parent and scale come before the shape, because SetShape measures the parts as they then
    // stand in the world.
    Scaled(&system)->SetShape(image);
    // Emission follows the sprite's area: 200 by 100 gives 10 particles per second. Without a
    // sprite the former rate stays.
    if (image.sprite()) system.SetEmission(image.sprite()->size().x * image.sprite()->size().y * 0.0005f);
    return &system;
}

EventPreparationParticleSystemsContainer::Systems EventPreparationParticleSystemsContainer::GetOldItemsParticleSystems(
    const EventPreparationItemsContainer::Items& items) {
    Systems systems;
    // The index counts light too, so an item keeps its system while its position is unchanged. For
    // item, light, item the result has two entries, from places 0 and 2 of the pool.
    for (std::size_t i = 0; i < items.size(); ++i)
        if (!items[i]->IsLighting())
            systems.push_back(PutOver(*items[i], At(_itemsParticleSystems, _itemParticleSystem, i)));
    return systems;
}

EventPreparationParticleSystemsContainer::Systems EventPreparationParticleSystemsContainer::GetNewItemsParticleSystems(
    const EventPreparationItemsContainer::Items& items) {
    // For item, light, item this gives three entries with null in the middle, so callers must test
    // each before use.
    Systems systems;
    for (std::size_t i = 0; i < items.size(); ++i)
        systems.push_back(items[i]->IsLighting()
                              ? nullptr
                              : PutOver(*items[i], At(_newItemsParticleSystems, _newItemParticleSystem, i)));
    return systems;
}

EventPreparationParticleSystemsContainer::Systems EventPreparationParticleSystemsContainer::GetTrailsParticleSystems(
    std::size_t count) {
    Systems systems;
    for (std::size_t i = 0; i < count; ++i) {
        // Must be read before At, which enlarges the pool. SetRate changes the current rate, so
        // repeating it on a reused trail would alter the rate again. With 2 trails in the pool and
        // a count of 3, only the third is adjusted.
        const bool isNew = i >= _trailsParticleSystems.size();
        systems.push_back(Scaled(&At(_trailsParticleSystems, _trailParticleSystem, i)));
        if (isNew) systems.back()->SetRate(CameraSize());
    }
    return systems;
}

}  // namespace quillora::preparation
