/*
 * Keeps the chosen theme and answers static look-ups through the one manager that Init has
 * registered. A look-up resets its result, then Ask tries the catalog with the present theme and
 * after it the registered providers. A change of theme is stored first, then told to the
 * providers, and last raised as an event.
 */
#include "ui/framework/themes/ThemeManager.h"

namespace quillora::ui {

using engine::Color;
using engine::Ref;
using engine::Sprite;

engine::Event<> ThemeManager::OnThemeChanged;
Ref<ThemeManager> ThemeManager::_Instance;
std::vector<Ref<IThemeProvider>> ThemeManager::_ThemeProviders;

// The provider must be set before LoadData, which reads from it. The instance is published last,
// so static calls meet a manager that already has its data and catalog.
void ThemeManager::Init(Ref<data_management::IDataProvider> dataProvider, Ref<ThemesCatalog> catalog) {
    _dataProvider = std::move(dataProvider);
    _data = LoadData();
    _catalog = std::move(catalog);
    _Instance = this;
}

void ThemeManager::SetTheme(int theme) {
    // Stores the new theme and compares the old one. From 0, SetTheme(2) goes on; a second
    // SetTheme(2) gets 2 back and stops without saving or raising anything.
    if (std::exchange(_data.CurrentTheme, theme) == theme) return;
    Save();
    if (_catalog->Contains(theme)) {
        const std::string name = ThemeName();
        // Runs over a copy, so a provider may register or unregister during the call without
        // upsetting the loop.
        for (const auto& provider : std::vector(_ThemeProviders))
            if (provider) provider->ThemeChanged(name);
    }
    // Raised after the providers were told, so listeners that look up values find them already
    // switched. It is also raised for a theme that the catalog lacks.
    InvokeThemeChange();
}

int ThemeManager::ThemeStatic() {
    return _Instance ? _Instance->Theme() : -1;
}
void ThemeManager::SetThemeStatic(int theme) {
    if (_Instance) _Instance->SetTheme(theme);
}
std::string ThemeManager::ThemeName() {
    const ThemeSettings* theme = _Instance ? _Instance->_catalog->Find(_Instance->Theme()) : nullptr;
    return theme ? theme->ThemeName : "";
}
int ThemeManager::ThemeCount() {
    return _Instance ? static_cast<int>(_Instance->_catalog->Themes.size()) : -1;
}

void ThemeManager::RegisterThemeProvider(Ref<IThemeProvider> provider) {
    // Null and already registered providers are ignored, so none is asked twice.
    if (provider && std::find(_ThemeProviders.begin(), _ThemeProviders.end(), provider) == _ThemeProviders.end())
        _ThemeProviders.push_back(std::move(provider));
}
bool ThemeManager::UnregisterThemeProvider(const Ref<IThemeProvider>& provider) {
    return provider && std::erase(_ThemeProviders, provider) > 0;
}

// Providers are asked in the order of registration, and the first that has the key ends the
// search. So they can't override a key of the present theme.
template <class... Values>
bool ThemeManager::Ask(bool (ThemesCatalog::*own)(int, std::string_view, Values&...) const,
                       bool (IThemeProvider::*further)(std::string_view, Values&...), std::string_view key,
                       Values&... values) {
    if (!_Instance) return false;
    if ((*_Instance->_catalog.*own)(_Instance->Theme(), key, values...)) return true;
    for (const auto& provider : _ThemeProviders)
        if (provider && (*provider.*further)(key, values...)) return true;
    return false;
}

bool ThemeManager::GetColorStatic(std::string_view key, Color& color) {
    // Reset before asking, because Ask leaves the colour untouched when there is no manager.
    color = Color::clear();
    return Ask(&ThemesCatalog::GetColor, &IThemeProvider::GetColor, key, color);
}
bool ThemeManager::GetSpriteStatic(std::string_view key, Ref<Sprite>& sprite) {
    sprite = nullptr;
    return Ask(&ThemesCatalog::GetSprite, &IThemeProvider::GetSprite, key, sprite);
}
bool ThemeManager::GetSpriteExtendedStatic(std::string_view key, Ref<Sprite>& sprite, float& ppu) {
    sprite = nullptr;
    ppu = 1;
    return Ask(&ThemesCatalog::GetSpriteExtended, &IThemeProvider::GetSpriteExtended, key, sprite, ppu);
}
bool ThemeManager::GetStateStatic(std::string_view key, bool& state) {
    state = false;
    return Ask(&ThemesCatalog::GetState, &IThemeProvider::GetState, key, state);
}

}  // namespace quillora::ui
