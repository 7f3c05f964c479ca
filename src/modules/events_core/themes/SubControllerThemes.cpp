/*
 * Keeps a table of theme providers by event type and id, each entry with a root provider and
 * numbered parts, and switches them when the game's theme changes. A look-up goes from
 * CommonEventFastThemesAccessRoot to Providers, which lists whom to ask, and stops at the first
 * one that knows the key. The change signal travels from ThemeManager through SubControllerThemes
 * to the controllers of the event types.
 */
#include "modules/events_core/themes/SubControllerThemes.h"

#include "ui/framework/themes/ThemeManager.h"

namespace quillora::events {

using ui::ThemeManager;

void SubControllerThemes::Initialize() {
    ThemeManager::OnThemeChanged.subscribe(this, &SubControllerThemes::OnThemeChanged);
}

void SubControllerThemes::AddThemesProvider(std::uint32_t eventType, std::uint32_t eventId, Provider themesProvider) {
    // A provider added now has missed earlier theme changes, so it is brought up to date before it
    // is stored. It must not be null.
    themesProvider->SetTheme(ThemeManager::ThemeName());
    _providers[{eventType, eventId}].Self = std::move(themesProvider);
}

void SubControllerThemes::AddThemesProvider(std::uint32_t eventType, std::uint32_t eventId, std::uint32_t part,
                                            Provider themesProvider) {
    themesProvider->SetTheme(ThemeManager::ThemeName());
    // The entry is made if needed, so a part may be added before the event's root; Self stays null
    // until then.
    _providers[{eventType, eventId}].Parts[part] = std::move(themesProvider);
}

void SubControllerThemes::RemoveThemesProvider(std::uint32_t eventType, std::uint32_t eventId, std::uint32_t part) {
    if (const auto event = _providers.find({eventType, eventId}); event != _providers.end())
        event->second.Parts.erase(part);
}

std::vector<const IEventThemesProvider*> SubControllerThemes::Providers(std::uint32_t eventType, std::uint32_t eventId,
                                                                        const ThemeLookup& lookup) const {
    const auto event = _providers.find({eventType, eventId});
    if (event == _providers.end()) return {};
    // With parts 1 and 2 and no part named, the root is asked, and with the local fallback root,
    // 1, 2. For part 2 it is 2 alone, or 2 and then the root. The map keeps parts in ascending
    // order. The pointers own nothing and hold only while the table keeps the providers.
    std::vector<const IEventThemesProvider*> asked;
    if (!lookup.Part) asked.push_back(event->second.Self.get());
    for (const auto& [part, provider] : event->second.Parts)
        if (lookup.Part ? part == *lookup.Part : lookup.UseLocalFallback) asked.push_back(provider.get());
    if (lookup.Part && lookup.UseLocalFallback) asked.push_back(event->second.Self.get());
    // An event known only by its parts has no root, and the look-ups call each pointer without a
    // test.
    std::erase(asked, nullptr);
    return asked;
}

void SubControllerThemes::OnThemeChanged() {
    const std::string themeName = ThemeManager::ThemeName();
    for (const auto& [key, event] : _providers) {
        if (event.Self) event.Self->SetTheme(themeName);
        for (const auto& [part, provider] : event.Parts)
            if (provider) provider->SetTheme(themeName);
    }
    ThemeChanged.raise();
}

bool CommonEventFastThemesAccessRoot::AskEvent(const std::function<bool(const IEventThemesProvider*)>& ask) const {
    return _themes && std::ranges::any_of(_themes->Providers(_eventTypeId, _eventId, _lookup), ask);
}

bool CommonEventFastThemesAccessRoot::GetColor(std::string_view key, engine::Color& color) const {
    // These defaults stand when there is no provider to ask and the game's theme isn't asked or
    // doesn't know the key.
    color = engine::Color::clear();
    return AskEvent([&](const auto* provider) { return provider->GetColor(key, color); }) ||
           (_lookup.UseGlobalFallback && ThemeManager::GetColorStatic(key, color));
}

bool CommonEventFastThemesAccessRoot::GetSpriteExtended(std::string_view key, engine::Ref<engine::Sprite>& sprite,
                                                        float& ppu) const {
    sprite = nullptr;
    ppu = 1;
    return AskEvent([&](const auto* provider) { return provider->GetSpriteExtended(key, sprite, ppu); }) ||
           (_lookup.UseGlobalFallback && ThemeManager::GetSpriteExtendedStatic(key, sprite, ppu));
}

bool CommonEventFastThemesAccessRoot::GetState(std::string_view key, bool& state) const {
    state = false;
    return AskEvent([&](const auto* provider) { return provider->GetState(key, state); }) ||
           (_lookup.UseGlobalFallback && ThemeManager::GetStateStatic(key, state));
}

void CommonEventThemesController::Initialize(SubControllerThemes& themes) {
    _themes = &themes;
    // Passed on only after the providers have switched, so listeners can read the new values at
    // once.
    themes.ThemeChanged.subscribe(this, [this] { ThemeChanged.raise(); });
}

}  // namespace quillora::events
