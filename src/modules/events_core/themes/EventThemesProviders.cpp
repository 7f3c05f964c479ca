/*
 * Answers look-ups from one chosen theme, which SetTheme replaces. Before the first SetTheme, or
 * when no theme fits, each look-up gives its default and false.
 */
#include "modules/events_core/themes/EventThemesProviders.h"

namespace quillora::events {

bool CommonEventThemesProviderScriptableBase::GetColor(std::string_view key, engine::Color& color) const {
    // Set before the test, since without a current theme nothing else writes the result.
    color = engine::Color::clear();
    return _current && _current->GetColor(key, color);
}

bool CommonEventThemesProviderScriptableBase::GetSpriteExtended(std::string_view key,
                                                                engine::Ref<engine::Sprite>& sprite, float& ppu) const {
    sprite = nullptr;
    ppu = 1;
    return _current && _current->GetSpriteExtended(key, sprite, ppu);
}

bool CommonEventThemesProviderScriptableBase::GetState(std::string_view key, bool& state) const {
    state = false;
    return _current && _current->GetValue(key, state);
}

void CommonEventThemesProviderSimpleScriptableStrings::SetTheme(const std::string& themeName) {
    const SimpleThemePair* pair = Choose(_themes, themeName);
    _current = pair ? pair->Theme : nullptr;
}

void CommonEventThemesProviderLazyScriptableStrings::SetTheme(const std::string& themeName) {
    const LazyThemePair* pair = Choose(_themes, themeName);
    // A chosen entry with an empty reference gives no theme; the default entry isn't tried in its
    // place, as Choose looks only at keys and default flags.
    _current = pair && pair->Reference ? &pair->Reference.load() : nullptr;
}

}  // namespace quillora::events
