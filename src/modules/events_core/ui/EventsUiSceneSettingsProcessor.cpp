/*
 * Looks up window templates by type through a chain of catalogs that the current event selects.
 * Each public lookup hands `AskCurrent` a lambda, which is tried on the event's own catalog and
 * then on that of its type. Only `GetViewController` goes on to the common windows of the
 * settings, so `Initialize` has to come before it.
 */
#include "modules/events_core/ui/EventsUiSceneSettingsProcessor.h"

namespace quillora::events {

using engine::Template;
using engine::TypeInfo;

namespace {

Template* FirstOf(const EventCoreSettingsSceneScriptable::Windows& windows, const TypeInfo& type) {
    // Empty entries are skipped, and the first match in list order wins.
    for (const auto& window : windows)
        if (window && window.load().has(type)) return &window.load();
    return nullptr;
}

}  // namespace

void EventsUiSceneSettingsProcessor::Initialize(EventCoreSettingsSceneScriptable& settings) {
    _settings = &settings;
    settings.SetProcessor(this);
}

Template* EventsUiSceneSettingsProcessor::GetViewController(const TypeInfo& type, bool isTablet) const {
    Template* found = AskCurrent([&](auto& catalog) { return catalog.GetViewController(type, isTablet); });
    // A tablet without a window of its own in `VcsTablet` still gets the phone's one below.
    if (!found && isTablet) found = FirstOf(_settings->VcsTablet(), type);
    return found ? found : FirstOf(_settings->VcsPhone(), type);
}

Template* EventsUiSceneSettingsProcessor::GetView(const TypeInfo& type, bool isTablet,
                                                  ui::NimboScreenOrientation orientation) const {
    return AskCurrent([&](auto& catalog) { return catalog.GetView(type, isTablet, orientation); });
}

Template* EventsUiSceneSettingsProcessor::GetPrefab(const TypeInfo& type, bool isTablet) const {
    return AskCurrent([&](auto& catalog) { return catalog.GetPrefab(type, isTablet); });
}

Template* EventsUiSceneSettingsProcessor::AskCurrent(
    const std::function<Template*(const ui::UiSceneSettingsBase&)>& ask) const {
    const auto askAt = [&ask](const auto& catalogs, const auto& key) -> Template* {
        const auto found = catalogs.find(key);
        return found != catalogs.end() && found->second ? ask(*found->second) : nullptr;
    };
    const auto [eventType, eventId] = _current;
    if (eventType == 0) return nullptr;
    // An event id of 0 skips the event's catalog: {7, 0} asks only that of type 7.
    Template* found = eventId == 0 ? nullptr : askAt(_eventsSettings, _current);
    return found ? found : askAt(_subsSettings, eventType);
}

}  // namespace quillora::events
