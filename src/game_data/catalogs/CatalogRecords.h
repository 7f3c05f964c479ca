#pragma once

#include <fmt/format.h>

#include <cstdint>
#include <string>
#include <vector>

#include "game/model/level/VexaLevel.h"
#include "storage/record/Record.h"

namespace kelda::vexa {

using quillora::storage::array;
using quillora::storage::ClassId;
using quillora::storage::ContainerId;
using quillora::storage::describe;
using quillora::storage::field;

/// For the log.
inline std::string ToString(const VexaLevel& level) {
    return fmt::format("LevelId: {}, Version: {}, Crc: {}", level.LevelId, level.Version, level.Crc);
}

struct VexaContentLevels {
    std::vector<VexaLevel> Sequence;  ///< in the order in which they are offered

    static constexpr auto record = describe(ClassId{4}, "VexaContentLevels", array<1>(&VexaContentLevels::Sequence));
};

struct CdnData {
    std::vector<std::string>
        CdnCollection;  ///< hosts of the level files, the first to try first; a path follows directly

    static constexpr auto record = describe(ClassId{3}, "CdnData", array<1>(&CdnData::CdnCollection));
};

struct VexaCatalogMeta {
    std::uint8_t Quality = 0;  ///< first folder in the path of the catalog's level files

    static constexpr auto record = describe(ClassId{2}, "VexaCatalogMeta", field<1>(&VexaCatalogMeta::Quality));
};

/// The levels of one language.
struct VexaRegularCatalogServerData {
    VexaCatalogMeta Meta;
    vexa::CdnData CdnData;
    vexa::VexaContentLevels VexaContentLevels;

    static constexpr auto record = describe(
        ContainerId{1}, ClassId{1}, "VexaRegularCatalogServerData", field<1>(&VexaRegularCatalogServerData::Meta),
        field<2>(&VexaRegularCatalogServerData::CdnData), field<3>(&VexaRegularCatalogServerData::VexaContentLevels));
};

}  // namespace kelda::vexa
