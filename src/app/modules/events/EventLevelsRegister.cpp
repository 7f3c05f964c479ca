#include "app/modules/events/EventLevelsRegister.h"

#include "game_data/catalogs/StoredCatalogs.h"
#include "modules/events_core/files/PathFilesUtils.h"

namespace quillora::app {

using kelda::vexa::VexaLevel;
using kelda::vexa::VexaSerializer;

namespace {

using Catalog = EventLevelsRegister::Catalog;

events::FilesRoot Folder() {
    return events::FilesRoot(events::PathFilesUtils::Syncable().Directory() / "event-levels");
}

std::string FileOf(EventKey event) {
    return fmt::format("{}_{}", event.Type, event.Id);
}

Catalog Read(const std::string& file) {
    Bytes bytes;
    std::optional<Catalog> noted;
    if (std::string error; Folder().TryGetFileBytes(file, bytes, error)) VexaSerializer::TryDeserialize(bytes, noted);
    return noted.value_or(Catalog());
}

bool Holds(const Catalog& catalog, const VexaLevel& level) {
    return std::ranges::count(catalog.VexaContentLevels.Sequence, level) > 0;
}

}  // namespace

std::vector<VexaLevel> EventLevelsRegister::Add(EventKey event, const Catalog& catalog) {
    Catalog noted = Read(FileOf(event));
    std::vector<VexaLevel> added = catalog.VexaContentLevels.Sequence;
    std::erase_if(added, [&](const VexaLevel& level) { return Holds(noted, level); });
    if (added.empty()) return {};
    noted.Meta = catalog.Meta;
    std::ranges::copy(added, std::back_inserter(noted.VexaContentLevels.Sequence));
    Bytes bytes;
    std::string error;
    if (!VexaSerializer::TrySerialize(noted, bytes) || !Folder().TrySaveFile(FileOf(event), bytes, error)) return {};
    return added;
}

Catalog EventLevelsRegister::Remove(EventKey event) {
    Catalog own = Read(FileOf(event));
    std::string error;
    Folder().TryRemoveFile(FileOf(event), error);
    std::error_code noFolder;
    for (const auto& file : std::filesystem::directory_iterator(Folder().Directory(), noFolder)) {
        const Catalog other = Read(file.path().filename().string());
        std::erase_if(own.VexaContentLevels.Sequence, [&](const VexaLevel& level) { return Holds(other, level); });
    }
    return own;
}

}  // namespace quillora::app
