/*
 * Keeps one catalog of levels per event and locale change, read from the event's level pack.
 * Initialize ties it to the events API: validated levels refresh a catalog, a finished event is
 * dropped, and new configuration triggers a search for events that are no longer known. Each
 * catalog read is also entered in EventLevelsRegister, which DropEvent uses to find the saves and
 * level files to delete. Lookups by index, id or version work on the catalogs in memory and load
 * nothing themselves.
 */
#include "app/modules/events/EventsCoreContentProvider.h"

#include "app/features/EventType.h"
#include "app/modules/events/EventLevelsRegister.h"
#include "core/extensions/Dates.h"
#include "core/time/VTime.h"
#include "game_data/catalogs/StoredCatalogs.h"
#include "game_data/catalogs/VexaPathHelper.h"
#include "game_data/levels/VexaLevelsDataLoader.h"
#include "game_data/profile/UserProfileManager.h"
#include "game_data/saves/SaveDataManager.h"
#include "modules/events_core/api/SubControllerPublicApi.h"

namespace quillora::app {

namespace {
constexpr std::size_t AllLevels = std::numeric_limits<int>::max();
}

// Has to run before the methods that read catalogs or events, because _api is null until then.
void EventsCoreContentProvider::Initialize(events::SubControllerPublicApi& api) {
    _api = &api;
    api.Events.EventLevelsValidated.subscribe(
        this, [this](auto type, auto id, auto) { UpdateEventCatalog({type, id}, true); });
    api.Events.EventFinished.subscribe(this, [this](auto type, auto id, auto) { DropEvent({type, id}); });
    api.Events.ConfigurationReceived.subscribe(this, [this] { DropForgottenEvents(); });
    _services.Profile->OnLocaleChanged.subscribe(this, [this] { UpdateCatalogs(true); });
}

void EventsCoreContentProvider::UpdateCatalogs(bool forceClear) {
    if (forceClear) _catalogs.clear();
    // Counted after the clearing, so after a forced clear a single readable catalog is enough to
    // raise the event. Without it, only an added catalog counts: going from 2 to 3 raises, staying
    // at 2 does not.
    const std::size_t before = _catalogs.size();
    for (const events::EventPlayInfo& event : _api->Events.GetEventsInfos())
        UpdateEventCatalog({event.EventTypeId, event.EventId}, false);
    if (_catalogs.size() > before) OnCatalogsUpdated.raise();
}

void EventsCoreContentProvider::UpdateEventCatalog(EventKey event, bool forceUpdate) {
    if (_catalogs.contains(event) && !forceUpdate) return;
    auto catalog = TryLoadCatalog(event);
    if (!catalog) return;
    // The register must get its entry before the next line moves the catalog away.
    EventLevelsRegister::Add(event, *catalog);
    // The loader gets the address of the catalog inside the map. Adding other events does not move
    // std::map elements, but erasing or clearing ends their life.
    _levelsLoader->LoadLevelsFromCatalog(&(_catalogs[event] = std::move(*catalog)), AllLevels);
}

std::optional<EventsCoreContentProvider::Catalog> EventsCoreContentProvider::TryLoadCatalog(EventKey event) const {
    using platform::QuilloraAnalytics;
    const std::string locale = kelda::vexa::VexaPathHelper::FormatLocale(_services.Profile->Locale());
    // The pack holds one catalog per locale. Empty bytes mean there is none to read, which returns
    // nothing without a report; only a failed parse is reported.
    const Bytes bytes = _api->Levels.GetBytesFromLevelPack(event.Type, event.Id, "catalogs/" + locale);
    std::optional<Catalog> catalog;
    if (std::string error; !bytes.empty() && !kelda::vexa::VexaSerializer::TryDeserialize(bytes, catalog, &error))
        QuilloraAnalytics::GameHandledException(
            fmt::format("Events Core Catalog Locale='{}' EventType='{}' EventId={}", locale,
                        QuilloraAnalytics::EnumText(EventType(event.Type)), event.Id),
            platform::HandledExceptionReason::parse_error, error);
    return catalog;
}

void EventsCoreContentProvider::LoadLevelsInExistingCatalogs() const {
    for (const auto& [event, catalog] : _catalogs) _levelsLoader->LoadLevelsFromCatalog(&catalog, AllLevels);
}

void EventsCoreContentProvider::KeepUntilFinish(EventKey event) const {
    // An event that is not in the running list gets no date. The date is what later holds back
    // DropForgottenEvents.
    for (const events::EventPlayInfo& running : _api->Events.GetEventsInfos())
        if (EventKey{running.EventTypeId, running.EventId} == event)
            EventLevelsRegister::SetFinishDate(event, running.FinishDateUnixSec);
}

std::optional<kelda::vexa::VexaLevel> EventsCoreContentProvider::TryGetLevelByIndex(EventKey event,
                                                                                    std::size_t levelIndex) const {
    const auto found = _catalogs.find(event);
    if (found == _catalogs.end() || levelIndex >= found->second.VexaContentLevels.Sequence.size()) return std::nullopt;
    return found->second.VexaContentLevels.Sequence[levelIndex];
}

// Gives the position that TryGetLevelByIndex takes, counted from 0.
std::optional<std::size_t> EventsCoreContentProvider::TryGetLevelIndex(EventKey event, std::uint32_t levelId) const {
    const auto found = _catalogs.find(event);
    if (found == _catalogs.end()) return std::nullopt;
    const auto& levels = found->second.VexaContentLevels.Sequence;
    const auto level = std::ranges::find(levels, levelId, &VexaLevel::LevelId);
    return level == levels.end() ? std::nullopt : std::optional<std::size_t>(level - levels.begin());
}

const EventsCoreContentProvider::Catalog* EventsCoreContentProvider::FindLevelCatalog(EventKey event,
                                                                                      const VexaLevel& level) const {
    const auto found = _catalogs.find(event);
    const auto isIt = [&](const VexaLevel& each) {
        // The version has to match too: if the catalog now holds level 7 in version 2, a request
        // for version 1 finds nothing.
        return each.LevelId == level.LevelId && each.Version == level.Version;
    };
    const bool hasIt = found != _catalogs.end() && std::ranges::any_of(found->second.VexaContentLevels.Sequence, isIt);
    return hasIt ? &found->second : nullptr;
}

void EventsCoreContentProvider::DropEvent(EventKey event) {
    _catalogs.erase(event);
    // Copied before the removal, because the levels and the quality are still needed below. The
    // register is used instead of _catalogs, which may hold no catalog for this event.
    const EventLevelsRegister::Entry dropped = EventLevelsRegister::Find(event);
    EventLevelsRegister::Remove(event);
    for (const VexaLevel& level : dropped.Levels.Sequence)
        _services.Saves->GamesInProgress.EventsCore.Delete(level, event);
    // Saves go for every level of the event, but files only for those that WithoutOthers returns.
    for (const VexaLevel& level : EventLevelsRegister::WithoutOthers(event, dropped.Levels.Sequence))
        _levelsLoader->DeleteLevel(level, dropped.Meta.Quality);
}

void EventsCoreContentProvider::DropForgottenEvents() {
    const std::uint32_t now = extensions::ToUnixTimestamp(core::VTime::Now());
    // Both conditions must hold. An unknown event with finish date 1000 stays while the time is
    // 999 and goes at 1000, so a game begun in it can still be played until then.
    for (const EventKey event : EventLevelsRegister::Events())
        if (!_api->Events.IsEventKnown(event.Type, event.Id) && EventLevelsRegister::Find(event).FinishDate <= now)
            DropEvent(event);
}

}  // namespace quillora::app
