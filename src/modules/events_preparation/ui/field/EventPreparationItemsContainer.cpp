/*
 * Keeps the items on the field and the lighting over them. An item is made when its id is first
 * shown, and afterwards it is only hidden and shown again. The lighting with the highest sorting
 * index decides the light, and whatever it lights wears one shared material, so recolouring that
 * changes the background and the lit items together. The tween getters change the list of
 * lightings at once and leave the look to the motion they return. New items go to the end of the
 * list, so sorting has to follow showing.
 */
#include "modules/events_preparation/ui/field/EventPreparationItemsContainer.h"

#include "modules/events_preparation/ui/field/EventPreparationEffectsHelper.h"
#include "modules/events_preparation/ui/field/EventPreparationField.h"

namespace quillora::preparation {

using Effects = EventPreparationEffectsHelper;

namespace {

Effects::Light LightOf(const EventPreparationLightingSettings* lighting) {
    return lighting ? Effects::Light{lighting->Type(), lighting->Color()} : Effects::Light();
}

}  // namespace

void EventPreparationItemsContainer::Configure(const Content& content, const Ids& shown) {
    // Content and material come first because showing an item reads both. The lighting follows the
    // items, so that the new ones are dressed along with the old.
    _content = content;
    _currentLightingMaterial = Effects::CopyMaterial(_defaultLightingMaterial);
    HideAllItems();
    ShowItems(shown);
    ShowLighting(shown);
    FixSortingOrder();
}

engine::Ref<EventPreparationItem> EventPreparationItemsContainer::ShowItem(const std::string& id) {
    const auto hasId = [&](const auto& item) { return item->Settings().Id() == id; };
    engine::Ref<EventPreparationItem> item;
    if (const auto found = std::ranges::find_if(_items, hasId); found != _items.end()) {
        item = *found;
    } else {
        const auto settings = std::ranges::find(_content.Items, id, &EventPreparationItemSettings::Id);
        if (settings == _content.Items.end()) return nullptr;
        engine::Ref<engine::Sprite> sprite = settings->Sprite();
        // The item's own sprite goes first, then that of the first table to have one. With none
        // the item is still made.
        for (const auto& table : _content.Sprites)
            if (!sprite) sprite = table->GetSprite(id);
        item = &_itemPrefab.instantiate(&object());
        item->Init(*settings, *_field, sprite);
        // ShowItem may be called on its own, with no dressing after it, so an item made under a
        // light gets the shared material here.
        if (const auto* lighting = GetCurrentLighting(); IsLit(*item, lighting))
            item->Image().setMaterial(_currentLightingMaterial.get());
        _items.push_back(item);
    }
    item->CalculateSizeDelta();
    item->object().setActive(true);
    item->Image().rect().setScale(1);  // one that went had shrunk
    item->ResetColor();
    return item;
}

EventPreparationItemsContainer::Items EventPreparationItemsContainer::ShowItems(const Ids& ids) {
    Items items;
    for (const std::string& id : ids)
        if (const auto item = ShowItem(id)) items.push_back(item);
    return items;
}

// Unlike ShowItem this makes nothing and resets nothing: an item comes back with the size, scale
// and colour it had.
EventPreparationItemsContainer::Items EventPreparationItemsContainer::GetItems(const Ids& ids) {
    Items items;
    for (const std::string& id : ids) {
        const auto found = std::ranges::find_if(_items, [&](const auto& item) { return item->Settings().Id() == id; });
        if (found == _items.end()) continue;
        (*found)->object().setActive(true);
        items.push_back(*found);
    }
    return items;
}

void EventPreparationItemsContainer::HideItem(std::string_view id) {
    for (const auto& item : _items)
        if (item->Settings().Id() == id) item->object().setActive(false);
}

void EventPreparationItemsContainer::HideItems(const Ids& ids) {
    for (const std::string& id : ids) HideItem(id);
}

void EventPreparationItemsContainer::HideAllItems() {
    for (const auto& item : _items) item->object().setActive(false);
}

void EventPreparationItemsContainer::FixSortingOrder() {
    // Stable, so equal indexes keep their order: 5, 2, 5 becomes 2, 5, 5 with the first 5 still
    // beneath the second.
    std::ranges::stable_sort(_items, {}, [](const auto& item) { return item->Settings().SortingIndex(); });
    for (std::size_t i = 0; i < _items.size(); ++i) _items[i]->object().setSiblingIndex(i);
}

void EventPreparationItemsContainer::OnOrientationChanged() {
    // Hidden ones too, since GetItems brings them back without sizing them. The field must be laid
    // out before this, as the sizes come from its scale.
    for (const auto& item : _items) item->CalculateSizeDelta();
}

EventPreparationItemsContainer::Lighting EventPreparationItemsContainer::GetLighting(const Ids& ids) const {
    Lighting lighting;
    for (const std::string& id : ids) {
        const auto found = std::ranges::find(_content.Lighting, id, &EventPreparationLightingSettings::Id);
        if (found != _content.Lighting.end()) lighting.push_back(*found);
    }
    return lighting;
}

const EventPreparationLightingSettings* EventPreparationItemsContainer::GetCurrentLighting() const {
    // Of equal indexes the first in the list is taken. The pointer leads into that list and holds
    // only until the list changes.
    const auto highest =
        std::ranges::max_element(_currentLightingList, {}, &EventPreparationLightingSettings::SortingIndex);
    return highest == _currentLightingList.end() ? nullptr : &*highest;
}

bool EventPreparationItemsContainer::IsLit(const EventPreparationItem& item,
                                           const EventPreparationLightingSettings* lighting) const {
    // Strictly below: a lighting at 10 lights an item at 9 but not one at 10 or 11.
    return lighting && item.Settings().SortingIndex() < lighting->SortingIndex();
}

void EventPreparationItemsContainer::DressItems() {
    const auto* lighting = GetCurrentLighting();
    const engine::Ref<engine::Material> lit = _currentLightingMaterial.get();
    for (const auto& item : _items) item->Image().setMaterial(IsLit(*item, lighting) ? lit : nullptr);
    _field->SetMaterial(lighting ? lit : nullptr);
}

void EventPreparationItemsContainer::ShowLighting(const Ids& ids) {
    _currentLightingList = GetLighting(ids);
    ShowLighting();
}

void EventPreparationItemsContainer::ShowLighting() {
    DressItems();
    Effects::SetColor(*_currentLightingMaterial, LightOf(GetCurrentLighting()));
}

void EventPreparationItemsContainer::RemoveLighting(const Lighting& lighting) {
    for (const auto& gone : lighting)
        std::erase_if(_currentLightingList, [&](const auto& one) { return one.Id() == gone.Id(); });
}

void EventPreparationItemsContainer::HideLighting(const Ids& ids) {
    RemoveLighting(GetLighting(ids));
    ShowLighting();
}

engine::Motion EventPreparationItemsContainer::GetShowLightingTween(const Ids& ids, bool isOldAnimation) {
    const Lighting lighting = GetLighting(ids);
    if (lighting.empty()) return {};
    // The list changes now and not when the motion plays, so an item made in between is judged by
    // the new light. A lighting that is already on isn't added again.
    for (const auto& one : lighting)
        if (std::ranges::find(_currentLightingList, one.Id(), &EventPreparationLightingSettings::Id) ==
            _currentLightingList.end())
            _currentLightingList.push_back(one);
    return GetLightingTween(isOldAnimation);
}

engine::Motion EventPreparationItemsContainer::GetHideLightingTween(const Ids& ids, bool isOldAnimation) {
    const Lighting lighting = GetLighting(ids);
    if (lighting.empty()) return {};
    RemoveLighting(lighting);
    return GetLightingTween(isOldAnimation);
}

engine::Motion EventPreparationItemsContainer::GetLightingTween(bool isOldAnimation) {
    const float duration = isOldAnimation ? 1 : 0.5f;
    const engine::Ref<engine::Material> current = _currentLightingMaterial.get();
    const auto lightTo = [duration](const engine::Ref<engine::Material>& material, const Effects::Light& light) {
        return Effects::GetColorTween(material, light, duration, engine::outSine);
    };
    const auto* lighting = GetCurrentLighting();
    // With no light left, the pictures keep the shared material while it fades and are undressed
    // only at the end; sooner, the light would vanish in one step.
    if (!lighting)
        return engine::sequence().after(1).append(lightTo(current, {})).onCompleted([this] { DressItems(); });

    // What leaves the light fades out of it, what comes into it fades in, and the rest changes with the background.
    const std::shared_ptr<engine::Material> leaving = Effects::CopyMaterial(current),
                                            entering = Effects::CopyMaterial(_defaultLightingMaterial);
    const Effects::Light light = LightOf(lighting);
    // The handler holds both copies, which keeps them alive for the motion, and a copy of the
    // lighting, since the list it came from may change before the motion plays.
    return engine::sequence()
        .after(isOldAnimation ? 1 : 0)
        .call([this, current, leaving, entering, lighting = *lighting] {
            _field->SetMaterial(current);
            for (const auto& item : _items) {
                // When the light goes from index 10 to 5, an item at 7 moves to the leaving copy
                // and one at 3 stays on the shared material. From 5 to 10, the item at 7 gets the
                // entering copy. DressItems puts it on the shared material at the end, when both
                // have reached the same light.
                const bool wasLit = item->Image().material() == current;
                if (!IsLit(*item, &lighting))
                    item->Image().setMaterial(wasLit ? leaving.get() : nullptr);
                else if (!wasLit)
                    item->Image().setMaterial(entering.get());
            }
        })
        .join(lightTo(leaving.get(), {}))
        .join(lightTo(entering.get(), light))
        .join(lightTo(current, light))
        .onCompleted([this] { DressItems(); });
}

}  // namespace quillora::preparation
