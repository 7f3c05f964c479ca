/*
 * Indexes the shipped levels by id and version once the settings are loaded, reading both numbers
 * from the folders of the asset paths. Lookups then search only this map.
 */
#include "game_data/levels/BuiltInLevelsConfig.h"

#include <charconv>

#include "engine/app/Application.h"

namespace kelda::vexa {

namespace {

std::uint32_t NumberOf(const std::filesystem::path& folder) {
    const std::string name = folder.filename();
    std::uint32_t number = 0;
    // Reads leading digits only: "12" gives 12, and a name that begins with a letter leaves 0.
    std::from_chars(name.data(), name.data() + name.size(), number);
    return number;
}

}  // namespace

void BuiltInLevelsConfig::onLoaded() {
    for (const std::string& file : engine::app().assets().files().files()) {
        if (!file.ends_with(".bundle") || !file.starts_with(_folder + "/")) continue;
        const auto versionFolder = std::filesystem::path(file).parent_path();
        // "<folder>/12/3/x.bundle" becomes id 12, version 3. A second bundle in the same version
        // folder is ignored, as `emplace` keeps the first.
        _files.emplace(std::pair(NumberOf(versionFolder.parent_path()), NumberOf(versionFolder)), file);
    }
}

const std::string* BuiltInLevelsConfig::Find(std::uint32_t levelId, std::uint32_t version) const {
    // Finds the first entry not below the pair. Version 0 thus lands on the lowest version of the
    // id; for an exact version that is absent it lands on a later entry, which the checks refuse.
    const auto found = _files.lower_bound({levelId, version});
    const bool isFound =
        found != _files.end() && found->first.first == levelId && (version == 0 || found->first.second == version);
    return isFound ? &found->second : nullptr;
}

}  // namespace kelda::vexa
