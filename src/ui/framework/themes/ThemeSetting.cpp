/*
 * Answers look-ups in one module's theme values. The enumeration-based setting checks its entries
 * once in onLoaded and builds maps that its look-ups depend on, while the string-keyed one
 * searches its lists at each call. In both, picture look-ups end in Answer, which fills in the
 * defaults for a missing key.
 */
#include "ui/framework/themes/ThemeSetting.h"

namespace quillora::ui {

using engine::Color;
using engine::Ref;
using engine::Sprite;

namespace {

// Doesn't return: the exception ends the loading at the first bad key.
void Refuse(std::string_view setting, std::string_view key, std::string_view reason) {
    throw std::invalid_argument(fmt::format("Theme setting {}: the key \"{}\" {}", setting, key, reason));
}

// A null entry means that the key is missing. Both results are written either way, so callers may
// pass uninitialised variables.
bool Answer(const ThemeDataSprite* entry, Ref<Sprite>& sprite, float& ppu) {
    sprite = entry ? entry->Value : nullptr;
    ppu = entry ? entry->PPUMultiplier : 1;
    return entry;
}

}  // namespace

void AbstractThemeSettingEnumBased::onLoaded() {
    for (const ThemeDataColor& entry : _colors) {
        if (!IsColorKey(entry.Key)) Refuse(SettingName(), entry.Key, "is no colour");
        // emplace inserts nothing when the key exists and reports false, which reveals the repeat.
        if (!_colorsPerKey.emplace(entry.Key, entry.Value).second) Refuse(SettingName(), entry.Key, "occurs twice");
    }
    for (const ThemeDataSprite& entry : _sprites) {
        if (!IsSpriteKey(entry.Key)) Refuse(SettingName(), entry.Key, "is no picture");
        // The map points into _sprites, so that vector must not be changed afterwards; colours are
        // copied instead.
        if (!_spritesPerKey.emplace(entry.Key, &entry).second) Refuse(SettingName(), entry.Key, "occurs twice");
    }
}

bool AbstractThemeSettingEnumBased::GetColor(std::string_view key, Color& color) const {
    const auto found = _colorsPerKey.find(key);
    color = found == _colorsPerKey.end() ? Color::clear() : found->second;
    return found != _colorsPerKey.end();
}

bool AbstractThemeSettingEnumBased::GetSprite(std::string_view key, Ref<Sprite>& sprite) const {
    // Needed only for the call; Answer sets it and the value is dropped.
    float ppu;
    return GetSpriteExtended(key, sprite, ppu);
}

bool AbstractThemeSettingEnumBased::GetSpriteExtended(std::string_view key, Ref<Sprite>& sprite, float& ppu) const {
    const auto found = _spritesPerKey.find(key);
    return Answer(found == _spritesPerKey.end() ? nullptr : found->second, sprite, ppu);
}

bool ThemeStringKeysSetting::GetColor(std::string_view key, Color& color) const {
    // Repeated keys aren't refused here; the first entry counts.
    const ThemeDataColor* entry = FindEntry(_colors, key);
    color = entry ? entry->Value : Color::clear();
    return entry;
}

bool ThemeStringKeysSetting::GetSprite(std::string_view key, Ref<Sprite>& sprite) const {
    float ppu;
    return GetSpriteExtended(key, sprite, ppu);
}

bool ThemeStringKeysSetting::GetSpriteExtended(std::string_view key, Ref<Sprite>& sprite, float& ppu) const {
    return Answer(FindEntry(_sprites, key), sprite, ppu);
}

bool ThemeStringKeysSetting::GetValue(std::string_view key, bool& state) const {
    const ThemeDataBool* entry = FindEntry(_states, key);
    // False for a missing key as well as for a state that is off; only the return value tells them
    // apart.
    state = entry && entry->Value;
    return entry;
}

}  // namespace quillora::ui
