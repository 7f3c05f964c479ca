/*
 * Looks decoration settings up by id and checks them for mistakes. A check gathers short codes, in
 * which numbers are indexes from 0, and returns them as one text; an empty text is taken for no
 * error. Where a list is checked against itself, an entry is asked for its own errors first and
 * compared with later ones only if it has none, so blank ids aren't also reported as twins.
 */
#include "modules/events_preparation/ui/field/FieldSettings.h"

#include "modules/events_core/toolkit/ErrorTexts.h"

namespace quillora::preparation {

using events::ErrorTexts;

namespace {

/// "{name}_{i}_same_{k}_{what}" for each later entry of `all` that is the same in that.
template <class List, class Same>
void AddTwins(ErrorTexts& errors, const List& all, std::size_t i, std::string_view format, Same same) {
    // Starting after i reports a pair once, under its earlier entry: ids a, b, a give
    // item_0_same_2_id and nothing for 2. Three alike make three pairs.
    for (std::size_t k = i + 1; k < all.size(); ++k)
        if (same(all[i], all[k])) errors.Add(fmt::format(fmt::runtime(format), i, k));
}

constexpr auto SameId = [](const auto& a, const auto& b) { return a.Id() == b.Id(); };

}  // namespace

std::string EventPreparationItemSettings::FindErrors() const {
    ErrorTexts errors;
    if (_id.empty()) errors.Add("id_null");
    // Zero is allowed, and only negative values are reported.
    if (_position.x < 0) errors.Add("pos_x_negative");
    if (_position.y < 0) errors.Add("pos_y_negative");
    return errors.Joined();
}

std::string EventPreparationLightingSettings::FindErrors() const {
    return _id.empty() ? "id_null" : "";
}

bool EventPreparationItemsSettings::HasSprites() const {
    // True for an empty list as well, as all_of is.
    return std::ranges::all_of(_items, [](const auto& item) { return static_cast<bool>(item.Sprite()); });
}

std::string EventPreparationItemsSettings::FindErrors() const {
    if (_items.empty()) return "items_empty";
    ErrorTexts errors;
    for (std::size_t i = 0; i < _items.size(); ++i) {
        if (const std::string own = _items[i].FindErrors(); !own.empty()) {
            errors.Add(fmt::format("item_{}_{}", i, own));
            // An item with errors of its own isn't compared with the lightings either.
            continue;
        }
        AddTwins(errors, _items, i, "item_{}_same_{}_id", SameId);
        for (std::size_t j = 0; j < _lighting.size(); ++j) {
            if (SameId(_items[i], _lighting[j])) errors.Add(fmt::format("item_{}_same_lighting_{}_id", i, j));
            // A lighting falls on items of a lower index, so an item that shares its index is
            // reported.
            if (_items[i].SortingIndex() == _lighting[j].SortingIndex())
                errors.Add(fmt::format("item_{}_same_lighting_{}_sort", i, j));
        }
    }
    // Lightings are compared with each other by id alone; equal sorting indexes among them aren't
    // reported.
    for (std::size_t j = 0; j < _lighting.size(); ++j) {
        if (const std::string own = _lighting[j].FindErrors(); !own.empty())
            errors.Add(fmt::format("lighting_{}_{}", j, own));
        else
            AddTwins(errors, _lighting, j, "lighting_{}_same_{}_id", SameId);
    }
    return errors.Joined();
}

// An id has to be unique across both objects, whether it names an item or a lighting. The first
// number in a code is an index in this object and the second one in the other, as in
// item_0_same_lighting_2_id. Errors within either object aren't looked for, and an object compared
// with itself would have every entry reported as its own twin.
std::string EventPreparationItemsSettings::FindErrors(const EventPreparationItemsSettings& other) const {
    ErrorTexts errors;
    const auto compare = [&](const auto& mine, const auto& theirs, std::string_view format) {
        for (std::size_t j = 0; j < theirs.size(); ++j)
            if (SameId(mine.second, theirs[j])) errors.Add(fmt::format(fmt::runtime(format), mine.first, j));
    };
    for (std::size_t i = 0; i < _items.size(); ++i) {
        const auto mine = std::pair<std::size_t, const EventPreparationItemSettings&>(i, _items[i]);
        compare(mine, other._items, "item_{}_same_{}_id");
        compare(mine, other._lighting, "item_{}_same_lighting_{}_id");
    }
    for (std::size_t i = 0; i < _lighting.size(); ++i) {
        const auto mine = std::pair<std::size_t, const EventPreparationLightingSettings&>(i, _lighting[i]);
        compare(mine, other._items, "lighting_{}_same_item_{}_id");
        compare(mine, other._lighting, "lighting_{}_same_{}_id");
    }
    return errors.Joined();
}

std::string EventPreparationSpriteSettings::FindErrors() const {
    ErrorTexts errors;
    if (Id.empty()) errors.Add("id_null");
    if (!Sprite) errors.Add("sprite_null");
    return errors.Joined();
}

engine::Ref<engine::Sprite> EventPreparationSpritesSettings::GetSprite(std::string_view id) const {
    const auto found = std::ranges::find(_sprites, id, &EventPreparationSpriteSettings::Id);
    return found == _sprites.end() ? nullptr : found->Sprite;
}

std::vector<engine::Ref<engine::Sprite>> EventPreparationSpritesSettings::GetSprites(
    const std::vector<std::string>& ids) const {
    std::vector<engine::Ref<engine::Sprite>> sprites;
    // One result for each id, in the same order and null where there is no sprite, so the indexes
    // of both lists match.
    for (const std::string& id : ids) sprites.push_back(GetSprite(id));
    return sprites;
}

std::string EventPreparationSpritesSettings::FindErrors() const {
    if (_sprites.empty()) return "sprites_empty";
    ErrorTexts errors;
    for (std::size_t i = 0; i < _sprites.size(); ++i) {
        if (const std::string own = _sprites[i].FindErrors(); !own.empty())
            errors.Add(fmt::format("sprite_{}_{}", i, own));
        else
            AddTwins(errors, _sprites, i, "sprite_{}_same_{}_id", [](auto& a, auto& b) { return a.Id == b.Id; });
    }
    return errors.Joined();
}

std::string EventPreparationSpritesSettings::FindErrors(const std::vector<std::string>& ids) const {
    // When nothing is asked for, even an empty table is no error.
    if (ids.empty()) return {};
    ErrorTexts errors;
    for (std::size_t i = 0; i < ids.size(); ++i)
        if (std::ranges::find(_sprites, ids[i], &EventPreparationSpriteSettings::Id) == _sprites.end())
            errors.Add(fmt::format("sprite_id_{}_no_found", i));
    // The table's own errors follow the missing ids, so an empty table gives both kinds.
    errors.Add(FindErrors());
    return errors.Joined();
}

std::string EventPreparationSpritesGroupSettings::FindErrors() const {
    ErrorTexts errors;
    if (Name.empty()) errors.Add("name_null");
    if (SpritesIds.empty()) errors.Add("sprites_ids_null");
    for (const std::string& id : SpritesIds)
        if (id.empty()) errors.Add("sprite_id_null");
    return errors.Joined();
}

std::string EventPreparationSpritesGroupsSettings::GetGroupName(std::string_view spriteId) const {
    const auto found =
        std::ranges::find_if(_spritesGroups, [&](const auto& group) { return group.Contains(spriteId); });
    // The first group that contains the sprite wins. An empty result stands for no group, and a
    // group with an empty name can't be told from that.
    return found == _spritesGroups.end() ? std::string() : found->Name;
}

std::optional<std::vector<std::string>> EventPreparationSpritesGroupsSettings::GetGroupsNames(
    const std::vector<std::string>& spriteIds) const {
    std::vector<std::string> names;
    for (const std::string& id : spriteIds) {
        const std::string name = GetGroupName(id);
        // All or nothing: one id without a group drops the names found so far. Otherwise ids in
        // groups A, B and A give A, B, and no ids at all give an empty list, not nullopt.
        if (name.empty()) return std::nullopt;
        if (std::ranges::find(names, name) == names.end()) names.push_back(name);
    }
    return names;
}

std::string EventPreparationSpritesGroupsSettings::FindErrors() const {
    if (_spritesGroups.empty()) return "sprites_groups_empty";
    ErrorTexts errors;
    for (std::size_t i = 0; i < _spritesGroups.size(); ++i) {
        if (const std::string own = _spritesGroups[i].FindErrors(); !own.empty())
            errors.Add(fmt::format("sprites_group_{}_{}", i, own));
        else
            AddTwins(errors, _spritesGroups, i, "sprites_group_{}_same_name_{}",
                     [](auto& a, auto& b) { return a.Name == b.Name; });
    }
    return errors.Joined();
}

std::string EventPreparationSpritesGroupsSettings::FindErrors(const std::vector<std::string>& ids) const {
    ErrorTexts errors;
    // Reported by the id itself and not by its index; an id listed twice is reported twice.
    for (const std::string& id : ids)
        if (GetGroupName(id).empty()) errors.Add("sprites_groups_no_id_" + id);
    return errors.Joined();
}

std::string EventPreparationFieldSettings::FindErrors() const {
    ErrorTexts errors;
    if (!_background) errors.Add("background_null");
    // Missing items settings become an error of their own and aren't read through.
    errors.Add(_items ? _items->FindErrors() : "items_settings_null");
    return errors.Joined();
}

std::string EventPreparationFieldTabletSettings::FindErrors() const {
    ErrorTexts errors;
    // Both sides are required, in keeping with the field, which places neither when one is
    // missing.
    if (!_leftSide) errors.Add("sprite_left_null");
    if (!_rightSide) errors.Add("sprite_right_null");
    return errors.Joined();
}

}  // namespace quillora::preparation
