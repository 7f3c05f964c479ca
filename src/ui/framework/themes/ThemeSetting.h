#pragma once

#include <functional>
#include <map>

#include "engine/assets/Asset.h"
#include "ui/framework/themes/ThemeEntries.h"

namespace quillora::ui {

/// What one module adds to a theme. The look-ups answer whether the setting has the key; without it a colour is
/// transparent black, and a picture is none with the multiplier 1.
class AbstractThemeSettingBase : public engine::Settings {
public:
    virtual std::string SettingName() const = 0;
    virtual bool GetColor(std::string_view key, engine::Color& color) const = 0;
    virtual bool GetSprite(std::string_view key, engine::Ref<engine::Sprite>& sprite) const = 0;
    virtual bool GetSpriteExtended(std::string_view key, engine::Ref<engine::Sprite>& sprite, float& ppu) const = 0;

private:
    REFLECT(AbstractThemeSettingBase, (engine::Settings))
};

/// A setting that also has values of another type.
template <class T>
class IThemeSettings {
public:
    virtual ~IThemeSettings() = default;
    virtual bool GetValue(std::string_view key, T& value) const = 0;
};

/// Keys are the names of enumerations' members. Unknown and repeated ones are refused when the setting is loaded.
class AbstractThemeSettingEnumBased : public AbstractThemeSettingBase {
public:
    bool GetColor(std::string_view key, engine::Color& color) const override;
    bool GetSprite(std::string_view key, engine::Ref<engine::Sprite>& sprite) const override;
    bool GetSpriteExtended(std::string_view key, engine::Ref<engine::Sprite>& sprite, float& ppu) const override;

protected:
    virtual bool IsColorKey(std::string_view key) const = 0;
    virtual bool IsSpriteKey(std::string_view key) const = 0;
    void onLoaded() override;

private:
    std::vector<ThemeDataColor> _colors;
    std::vector<ThemeDataSprite> _sprites;
    std::map<std::string, engine::Color, std::less<>> _colorsPerKey;
    std::map<std::string, const ThemeDataSprite*, std::less<>> _spritesPerKey;

    REFLECT(AbstractThemeSettingEnumBased, (AbstractThemeSettingBase), _colors, _sprites)
};

/// Base of a module's own setting:
///
///     class ThemeSettingsAwards : public ThemeSettingBase<AwardsThemeColorKey, AwardsThemeSpriteKey> {
///     public:
///         std::string SettingName() const override { return "Awards"; }
///
///         REFLECT(ThemeSettingsAwards, (AbstractThemeSettingEnumBased))
///     };
template <class ColorKey, class SpriteKey>
class ThemeSettingBase : public AbstractThemeSettingEnumBased {
protected:
    bool IsColorKey(std::string_view key) const override { return engine::enumValue<ColorKey>(key).has_value(); }
    bool IsSpriteKey(std::string_view key) const override { return engine::enumValue<SpriteKey>(key).has_value(); }
};

/// Any keys, and the only setting with states that are on or off.
class ThemeStringKeysSetting : public AbstractThemeSettingBase, public IThemeSettings<bool> {
public:
    std::string SettingName() const override { return _settingName; }
    bool GetColor(std::string_view key, engine::Color& color) const override;
    bool GetSprite(std::string_view key, engine::Ref<engine::Sprite>& sprite) const override;
    bool GetSpriteExtended(std::string_view key, engine::Ref<engine::Sprite>& sprite, float& ppu) const override;
    bool GetValue(std::string_view key, bool& state) const override;

private:
    std::string _settingName;
    std::vector<ThemeDataColor> _colors;
    std::vector<ThemeDataSprite> _sprites;
    std::vector<ThemeDataBool> _states;

    REFLECT(ThemeStringKeysSetting, (AbstractThemeSettingBase), _settingName, _colors, _sprites, _states)
};

}  // namespace quillora::ui
