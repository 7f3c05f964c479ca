#include "LevelFiles.h"

#include <zlib.h>

#include <algorithm>
#include <fstream>
#include <span>

#include "../archive/Archive.h"
#include "game/model/level/LevelRecords.h"
#include "game_data/catalogs/CatalogRecords.h"
#include "storage/record/GeneratedContainer.h"

namespace quillora::tools {
namespace {

constexpr std::uint8_t quality = 1;

template <class R>
auto BytesOf(const R& record) {
    return storage::GeneratedContainer<R>::SerializeContainer(record);
}

void WriteFile(const std::filesystem::path& path, std::span<const std::byte> bytes) {
    std::filesystem::create_directories(path.parent_path());
    std::ofstream file(path, std::ios::binary);
    file.exceptions(std::ios::failbit | std::ios::badbit);
    file.write(reinterpret_cast<const char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
}

std::vector<std::byte> LevelFile(const Level& level) {
    using game::HintDirection;
    game::LevelBundleDataRecord data;
    data.Cells.resize(level.letters.size());
    for (std::size_t cell = 0; cell < level.letters.size(); ++cell) data.Cells[cell].Letter = level.letters[cell];
    for (const auto& word : level.words) {
        auto& cell = data.Cells[word.run.clueCell];
        const bool isSecond = cell.Direction != HintDirection::Undefined;
        if (isSecond && word.run.isAcross) std::swap(cell.Text, cell.TextOfBelow);
        (isSecond && !word.run.isAcross ? cell.TextOfBelow : cell.Text) = word.clue.text;
        cell.Direction = isSecond            ? HintDirection::Both
                         : word.run.isAcross ? HintDirection::Right
                                             : HintDirection::Bottom;
    }
    data.Cells.erase(data.Cells.begin());
    auto& variant = data.PrefilledVariants.emplace_back();
    for (const auto cell : level.openCells)
        variant.PrefilledCells.push_back(static_cast<std::uint16_t>(cell / level.width * 256 + cell % level.width));

    const std::string dataName = "assets/data/leveldata.asset";
    const game::LevelBundleRecord bundle{level.width, level.height, dataName};
    return Pack({{game::levelBundleName, BytesOf(bundle)}, {dataName, BytesOf(data)}});
}

std::string FileNameOf(std::string locale) {
    std::ranges::transform(locale, locale.begin(),
                           [](char c) { return c == '-' ? '_' : static_cast<char>(std::tolower(c)); });
    return "catalog_prod_" + locale + ".bytes";
}

}  // namespace

void Write(const std::vector<Catalog>& catalogs, const std::filesystem::path& folder) {
    for (const auto& catalog : catalogs) {
        kelda::vexa::VexaRegularCatalogServerData record;
        record.Meta.Quality = quality;
        for (const auto& [id, version, level] : catalog.levels) {
            const auto bytes = LevelFile(level);
            const auto crc = crc32(0, reinterpret_cast<const Bytef*>(bytes.data()), static_cast<uInt>(bytes.size()));
            record.VexaContentLevels.Sequence.push_back({id, version, static_cast<std::uint32_t>(crc)});
            WriteFile(folder / "levels" / std::to_string(quality) / std::to_string(id) / std::to_string(version) /
                          "level.bundle",
                      bytes);
        }
        WriteFile(folder / "catalogs" / FileNameOf(catalog.locale), BytesOf(record));
        // Becomes a settings record (".json") as soon as the program has the tutorial that reads it.
        const auto tutorial = "tutorials/" + std::to_string(catalog.levels.front().version) + ".json";
        WriteFile(folder / tutorial, std::as_bytes(std::span(catalog.tutorial)));
    }
}

}  // namespace quillora::tools
