#pragma once

#include "modules/events_core/settings/EventCoreSettings.h"

namespace quillora::events {

/// Finds a window in the catalog of the current event, then in that of its type, then among the common popups.
class EventsUiSceneSettingsProcessor : public engine::Tracked, public IEventsUiSceneSettingsProcessor {
public:
    using Catalog = engine::Ref<ui::UiSceneSettingsBase>;

    void Initialize(EventCoreSettingsSceneScriptable& settings);

    /// 0 is none.
    void SetCurrent(std::uint32_t eventType, std::uint32_t eventId) { _current = {eventType, eventId}; }
    // In place of an earlier one.
    void AddSettingsSub(std::uint32_t eventType, Catalog settings) { _subsSettings[eventType] = std::move(settings); }
    void AddSettingsEvent(std::uint32_t eventType, std::uint32_t eventId, Catalog settings) {
        _eventsSettings[{eventType, eventId}] = std::move(settings);
    }
    void RemoveSettingsEvent(std::uint32_t eventType, std::uint32_t eventId) {
        _eventsSettings.erase({eventType, eventId});
    }

    engine::Template* GetViewController(const engine::TypeInfo& type, bool isTablet) const override;
    engine::Template* GetView(const engine::TypeInfo& type, bool isTablet,
                              ui::NimboScreenOrientation orientation) const override;
    engine::Template* GetPrefab(const engine::TypeInfo& type, bool isTablet) const override;

private:
    using EventKey = std::pair<std::uint32_t /*eventType*/, std::uint32_t /*eventId*/>;

    engine::Template* AskCurrent(const std::function<engine::Template*(const ui::UiSceneSettingsBase&)>& ask) const;

    engine::Ref<EventCoreSettingsSceneScriptable> _settings;
    std::map<std::uint32_t, Catalog> _subsSettings;
    std::map<EventKey, Catalog> _eventsSettings;
    EventKey _current;
};

}  // namespace quillora::events
