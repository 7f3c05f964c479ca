#pragma once

// How an event's scene is made up: assets of its package.

#include "engine/assets/Asset.h"
#include "engine/draw/Texture.h"

namespace quillora::preparation {

enum class SizeType {
    Original,            ///< at its place, as large as its picture
    FullField,           ///< as the whole background picture
    FullFieldLandscape,  ///< as the part of it that a screen on its side shows
    FullScreen,          ///< as all that is reserved for the scene
};
ENUM_NAMES(SizeType, Original, FullField, FullFieldLandscape, FullScreen)

enum class AnimationType { Object, Lighting };
ENUM_NAMES(AnimationType, Object, Lighting)

enum class LightingOverlayType { Multiply, Overlay };
ENUM_NAMES(LightingOverlayType, Multiply, Overlay)

/// What a package's assets say of themselves before anything uses them.
class IPreparationEventValidation {
public:
    virtual ~IPreparationEventValidation() = default;
    /// All that is wrong, joined with commas; empty when nothing is.
    virtual std::string FindErrors() const = 0;
};

/// A thing that decorates the scene. Lengths are pixels of the background picture, from its lower left.
class EventPreparationItemSettings {
public:
    const std::string& Id() const { return _id; }
    /// None when a sprite table has it.
    const engine::Ref<engine::Sprite>& Sprite() const { return _sprite; }
    engine::Color Color() const { return _color; }
    engine::Vec2 Position() const { return _position; }
    /// Zero means the picture's own.
    engine::Vec2 OriginalSize() const { return _originalSize; }
    /// The higher lies on top; what lies below a lighting is lit.
    int SortingIndex() const { return _sortingIndex; }
    preparation::AnimationType AnimationType() const { return _animationType; }
    preparation::SizeType SizeType() const { return _sizeType; }

    std::string FindErrors() const;

private:
    std::string _id;
    engine::Ref<engine::Sprite> _sprite;
    engine::Color _color{1, 1, 1, 1};
    engine::Vec2 _position, _originalSize;
    int _sortingIndex = 0;
    preparation::AnimationType _animationType = preparation::AnimationType::Object;
    preparation::SizeType _sizeType = preparation::SizeType::Original;

    REFLECT(EventPreparationItemSettings, (), _id, _sprite, _color, _position, _originalSize, _sortingIndex,
            _animationType, _sizeType)
};

/// A colour of the light, over the background and all that lies below it.
class EventPreparationLightingSettings {
public:
    const std::string& Id() const { return _id; }
    LightingOverlayType Type() const { return _type; }
    engine::Color Color() const { return _color; }
    int SortingIndex() const { return _sortingIndex; }

    std::string FindErrors() const;

private:
    std::string _id;
    LightingOverlayType _type = LightingOverlayType::Multiply;
    engine::Color _color{1, 1, 1, 1};
    int _sortingIndex = 0;

    REFLECT(EventPreparationLightingSettings, (), _id, _type, _color, _sortingIndex)
};

class EventPreparationItemsSettings : public engine::Settings, public IPreparationEventValidation {
public:
    const std::vector<EventPreparationItemSettings>& Items() const { return _items; }
    const std::vector<EventPreparationLightingSettings>& Lighting() const { return _lighting; }
    /// Every item brings its picture itself.
    bool HasSprites() const;

    std::string FindErrors() const override;
    /// Ids that both use.
    std::string FindErrors(const EventPreparationItemsSettings& other) const;

private:
    std::vector<EventPreparationItemSettings> _items;
    std::vector<EventPreparationLightingSettings> _lighting;

    REFLECT(EventPreparationItemsSettings, (engine::Settings), _items, _lighting)
};

struct EventPreparationSpriteSettings {
    std::string Id;
    engine::Ref<engine::Sprite> Sprite;

    std::string FindErrors() const;

    REFLECT(EventPreparationSpriteSettings, (), Id, Sprite)
};

/// Pictures of items, apart from these, so that a visit loads only the tables that it needs.
class EventPreparationSpritesSettings : public engine::Settings, public IPreparationEventValidation {
public:
    const std::vector<EventPreparationSpriteSettings>& Sprites() const { return _sprites; }
    engine::Ref<engine::Sprite> GetSprite(std::string_view id) const;
    /// One for each id, some of them none.
    std::vector<engine::Ref<engine::Sprite>> GetSprites(const std::vector<std::string>& ids) const;

    std::string FindErrors() const override;
    /// Those of ids that it should have, and its own. None for no ids.
    std::string FindErrors(const std::vector<std::string>& ids) const;

private:
    std::vector<EventPreparationSpriteSettings> _sprites;

    REFLECT(EventPreparationSpritesSettings, (engine::Settings), _sprites)
};

/// Which items a sprite table has; the group is named like the table.
struct EventPreparationSpritesGroupSettings {
    std::string Name;
    std::vector<std::string> SpritesIds;

    bool Contains(std::string_view spriteId) const {
        return std::ranges::find(SpritesIds, spriteId) != SpritesIds.end();
    }
    std::string FindErrors() const;

    REFLECT(EventPreparationSpritesGroupSettings, (), Name, SpritesIds)
};

class EventPreparationSpritesGroupsSettings : public engine::Settings, public IPreparationEventValidation {
public:
    const std::vector<EventPreparationSpritesGroupSettings>& SpritesGroups() const { return _spritesGroups; }
    /// Empty when no group has it.
    std::string GetGroupName(std::string_view spriteId) const;
    /// Each once, in the order in which the ids ask for them; none when one of these has no group.
    std::optional<std::vector<std::string>> GetGroupsNames(const std::vector<std::string>& spriteIds) const;

    std::string FindErrors() const override;
    /// The ids that no group has.
    std::string FindErrors(const std::vector<std::string>& ids) const;

private:
    std::vector<EventPreparationSpritesGroupSettings> _spritesGroups;

    REFLECT(EventPreparationSpritesGroupsSettings, (engine::Settings), _spritesGroups)
};

/// The scene of one event.
class EventPreparationFieldSettings : public engine::Settings, public IPreparationEventValidation {
public:
    const engine::Ref<engine::Sprite>& Background() const { return _background; }
    /// The part of the background that a screen on its side shows, in the picture's pixels.
    engine::Vec2 LandscapeSize() const { return _landscapeSize; }
    const engine::Ref<EventPreparationItemsSettings>& ItemsSettings() const { return _items; }
    const std::vector<EventPreparationLightingSettings>& Lighting() const { return _items->Lighting(); }
    void SetData(engine::Ref<engine::Sprite> background, engine::Vec2 landscapeSize,
                 engine::Ref<EventPreparationItemsSettings> items) {
        _background = std::move(background);
        _landscapeSize = landscapeSize;
        _items = std::move(items);
    }

    std::string FindErrors() const override;

private:
    engine::Ref<engine::Sprite> _background;
    engine::Vec2 _landscapeSize;
    engine::Ref<EventPreparationItemsSettings> _items;

    REFLECT(EventPreparationFieldSettings, (engine::Settings), _background, _landscapeSize, _items)
};

/// What a tablet shows beside the background.
class EventPreparationFieldTabletSettings : public engine::Settings, public IPreparationEventValidation {
public:
    const engine::Ref<engine::Sprite>& LeftSide() const { return _leftSide; }
    const engine::Ref<engine::Sprite>& RightSide() const { return _rightSide; }
    void SetSprites(engine::Ref<engine::Sprite> left, engine::Ref<engine::Sprite> right) {
        _leftSide = std::move(left);
        _rightSide = std::move(right);
    }

    std::string FindErrors() const override;

private:
    engine::Ref<engine::Sprite> _leftSide, _rightSide;

    REFLECT(EventPreparationFieldTabletSettings, (engine::Settings), _leftSide, _rightSide)
};

}  // namespace quillora::preparation
