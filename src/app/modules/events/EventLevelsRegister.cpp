/*
 * Keeps a file for each event with the levels it has brought and its finish date. Nothing is held
 * in memory: each change reads the entry, alters it and writes it back, and the list of events is
 * read from the file names. WithoutOthers compares the entries to find levels that no other event
 * shares.
 */
#include "app/modules/events/EventLevelsRegister.h"

#include "modules/common/links/LinkTexts.h"
#include "modules/events_core/files/PathFilesUtils.h"
#include "storage/record/GeneratedContainer.h"

namespace quillora::app {

namespace {

using game::EventKey;
using Register = EventLevelsRegister;
using File = storage::GeneratedContainer<Register::Entry>;

events::FilesRoot Folder() {
    return events::FilesRoot(events::PathFilesUtils::Syncable().Directory() / "event-levels");
}

std::string FileOf(EventKey event) {
    // Events() reads the key back from this name, so the two must change together: type 3 with id
    // 12 is "3_12".
    return fmt::format("{}_{}", event.Type, event.Id);
}

void Save(EventKey event, const Register::Entry& entry) {
    Bytes bytes;
    std::string error;
    if (File::SerializeContainerSafe(entry, bytes)) Folder().TrySaveFile(FileOf(event), bytes, error);
}

}  // namespace

std::vector<EventKey> Register::Events() {
    std::vector<EventKey> events;
    std::error_code noFolder;
    // With the error code a folder that does not exist yet gives an empty list instead of an
    // exception.
    for (const auto& file : std::filesystem::directory_iterator(Folder().Directory(), noFolder)) {
        const std::string name = file.path().filename();
        const auto [first, second] = modules::SplitAt(name, '_');
        const auto type = modules::ParseUnsigned(first), id = modules::ParseUnsigned(second.value_or(""));
        if (type && id) events.push_back({*type, *id});
    }
    return events;
}

Register::Entry Register::Find(EventKey event) {
    Bytes bytes;
    std::optional<Entry> entry;
    if (std::string error; Folder().TryGetFileBytes(FileOf(event), bytes, error))
        File::DeserializeContainerSafe(bytes, entry);
    // A missing or unreadable file counts as an empty entry, so callers need no separate case for
    // a new event.
    return entry.value_or(Entry());
}

void Register::Add(EventKey event, const kelda::vexa::VexaRegularCatalogServerData& catalog) {
    Entry entry = Find(event);
    auto& noted = entry.Levels.Sequence;
    const std::size_t before = noted.size();
    for (const VexaLevel& level : catalog.VexaContentLevels.Sequence)
        if (std::ranges::count(noted, level) == 0) noted.push_back(level);
    if (noted.size() == before) return;
    entry.Meta = catalog.Meta;
    Save(event, entry);
}

void Register::SetFinishDate(EventKey event, std::uint32_t finishDate) {
    Entry entry = Find(event);
    // The exchange stores the new date and yields the old, so the file is written only when they
    // differ.
    if (std::exchange(entry.FinishDate, finishDate) != finishDate) Save(event, entry);
}

void Register::Remove(EventKey event) {
    std::string error;
    Folder().TryRemoveFile(FileOf(event), error);
}

std::vector<kelda::vexa::VexaLevel> Register::WithoutOthers(EventKey event, std::vector<VexaLevel> levels) {
    for (const EventKey other : Events()) {
        // The event's own entry is passed over, or it would strike out its own levels.
        if (other == event) continue;
        const auto noted = Find(other).Levels.Sequence;
        std::erase_if(levels, [&](const VexaLevel& level) { return std::ranges::count(noted, level) > 0; });
    }
    return levels;
}

}  // namespace quillora::app
