#pragma once

#include "engine/assets/Template.h"
#include "modules/events_preparation/ui/field/EventPreparationItem.h"

namespace quillora::preparation {

class EventPreparationField;

/// All that decorates the scene, and the light on it. Both are known by the ids of the event's balance: an id names an
/// item or a lighting, and what names nothing is passed over.
class EventPreparationItemsContainer : public engine::Component {
public:
    using Ids = std::vector<std::string>;
    using Items = std::vector<engine::Ref<EventPreparationItem>>;

    struct Content {
        std::vector<EventPreparationItemSettings> Items;
        std::vector<EventPreparationLightingSettings> Lighting;
        /// Asked for the pictures of items that have none of their own.
        std::vector<engine::Ref<EventPreparationSpritesSettings>> Sprites;
    };
    /// Shows these and nothing else, in their light.
    void Configure(const Content& content, const Ids& shown);

    engine::Ref<EventPreparationItem> ShowItem(const std::string& id);
    Items ShowItems(const Ids& ids);
    /// Of those that have been shown before; they become active.
    Items GetItems(const Ids& ids);
    void HideItem(std::string_view id);
    void HideItems(const Ids& ids);
    void HideAllItems();
    /// Once new ones were shown: the higher on top.
    void FixSortingOrder();
    void OnOrientationChanged();

    /// In place of what there was.
    void ShowLighting(const Ids& ids);
    void HideLighting(const Ids& ids);
    // From the light that there is to the light with these or without them; none when they name no lighting.
    engine::Motion GetShowLightingTween(const Ids& ids, bool isOldAnimation);
    engine::Motion GetHideLightingTween(const Ids& ids, bool isOldAnimation);

private:
    using Lighting = std::vector<EventPreparationLightingSettings>;

    Lighting GetLighting(const Ids& ids) const;
    /// The highest of those that are on.
    const EventPreparationLightingSettings* GetCurrentLighting() const;
    bool IsLit(const EventPreparationItem& item, const EventPreparationLightingSettings* lighting) const;
    /// Gives every picture the material that the present light asks for.
    void DressItems();
    void ShowLighting();
    void RemoveLighting(const Lighting& lighting);
    engine::Motion GetLightingTween(bool isOldAnimation);

    engine::Ref<EventPreparationField> _field;
    engine::TemplateOf<EventPreparationItem> _itemPrefab;
    engine::Ref<engine::Material> _defaultLightingMaterial;  ///< without any light

    Content _content;
    Items _items;
    Lighting _currentLightingList;
    std::shared_ptr<engine::Material> _currentLightingMaterial;  ///< of the field and of all that is lit

    REFLECT(EventPreparationItemsContainer, (engine::Component), _field, _itemPrefab, _defaultLightingMaterial)
};

}  // namespace quillora::preparation
