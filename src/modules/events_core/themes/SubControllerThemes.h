#pragma once

#include "engine/base/Event.h"
#include "modules/events_core/themes/EventThemesProviders.h"

namespace quillora::events {

/// Where a look-up in an event's themes begins, and where it may go on.
struct ThemeLookup {
    std::optional<std::uint32_t> Part;  ///< none: the event's root
    bool UseGlobalFallback = false;     ///< last of all, the game's own theme
    bool UseLocalFallback = false;      ///< from the root to all parts, or from a part to the root
};

/// Keeps the themes of all events in step with the game's. Values are read through `CommonEventFastThemesAccessRoot`.
class SubControllerThemes : public engine::Tracked {
public:
    using Provider = engine::Ref<IEventThemesProvider>;

    void Initialize();

    // In place of an earlier one; it is set to the current theme.
    void AddThemesProvider(std::uint32_t eventType, std::uint32_t eventId, Provider themesProvider);
    void AddThemesProvider(std::uint32_t eventType, std::uint32_t eventId, std::uint32_t part, Provider themesProvider);
    /// With all its parts.
    void RemoveThemesProvider(std::uint32_t eventType, std::uint32_t eventId) {
        _providers.erase({eventType, eventId});
    }
    void RemoveThemesProvider(std::uint32_t eventType, std::uint32_t eventId, std::uint32_t part);

    /// The event's providers that a look-up asks, in that order.
    std::vector<const IEventThemesProvider*> Providers(std::uint32_t eventType, std::uint32_t eventId,
                                                       const ThemeLookup& lookup) const;

    /// After every provider has switched.
    engine::Event<> ThemeChanged;

private:
    struct EventThemeProvider {
        Provider Self;
        std::map<std::uint32_t, Provider> Parts;
    };

    void OnThemeChanged();

    std::map<std::pair<std::uint32_t, std::uint32_t>, EventThemeProvider> _providers;
};

/// The themed values of one event. It may be kept: it always answers for the current theme.
class CommonEventFastThemesAccessRoot : public IFastThemesAccess {
public:
    CommonEventFastThemesAccessRoot(engine::Ref<SubControllerThemes> themes, std::uint32_t eventTypeId,
                                    std::uint32_t eventId, ThemeLookup lookup = {})
        : _themes(std::move(themes)), _eventTypeId(eventTypeId), _eventId(eventId), _lookup(lookup) {}

    bool GetColor(std::string_view key, engine::Color& color) const override;
    bool GetSpriteExtended(std::string_view key, engine::Ref<engine::Sprite>& sprite, float& ppu) const override;
    bool GetState(std::string_view key, bool& state) const override;

private:
    bool AskEvent(const std::function<bool(const IEventThemesProvider*)>& ask) const;

    engine::Ref<SubControllerThemes> _themes;
    std::uint32_t _eventTypeId, _eventId;
    ThemeLookup _lookup;
};

/// The same for one event type, which then needn't name itself.
class CommonEventThemesController : public engine::Tracked {
public:
    explicit CommonEventThemesController(std::uint32_t eventTypeId) : _eventTypeId(eventTypeId) {}
    void Initialize(SubControllerThemes& themes);

    /// With the provider, or with a part's number and its provider.
    void AddThemesProvider(std::uint32_t eventId, const auto&... provider) {
        _themes->AddThemesProvider(_eventTypeId, eventId, provider...);
    }
    /// The whole event, or one part.
    void RemoveThemesProvider(std::uint32_t eventId, const auto&... part) {
        _themes->RemoveThemesProvider(_eventTypeId, eventId, part...);
    }
    /// `Of(eventId).Color("um_postcard_title")`
    CommonEventFastThemesAccessRoot Of(std::uint32_t eventId, ThemeLookup lookup = {}) const {
        return {_themes, _eventTypeId, eventId, lookup};
    }

    engine::Event<> ThemeChanged;

private:
    const std::uint32_t _eventTypeId;
    engine::Ref<SubControllerThemes> _themes;
};

}  // namespace quillora::events
