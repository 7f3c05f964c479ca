/*
 * Converts catalogs to the project's files and back. Write builds every file in memory, takes
 * versions from the catalogs already there, and only then replaces the folders; Read follows the
 * ids and versions in a catalog to its level files. LevelFile and LevelIn mirror each other, so a
 * change to how cells, clues or open letters are stored has to be made in both.
 */
#include "LevelFiles.h"

#include <zlib.h>

#include <algorithm>
#include <cstring>
#include <fstream>
#include <map>
#include <span>

#include "../archive/Archive.h"
#include "SmallPicture.h"
#include "engine/app/Application.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Bundle.h"
#include "engine/platform/Files.h"
#include "game/model/level/LevelRecords.h"
#include "game_data/catalogs/CatalogRecords.h"
#include "storage/record/GeneratedContainer.h"

namespace quillora::tools {
namespace {

constexpr std::uint8_t quality = 1;
// LevelFile puts this before a picture's name and LevelIn cuts off as many characters, so both
// have to use the same text.
constexpr char picturesInFile[] = "pictures/";

template <class R>
auto BytesOf(const R& record) {
    return storage::GeneratedContainer<R>::SerializeContainer(record);
}

// Throws when there are no bytes; RecordIn therefore checks for a missing catalog first.
template <class R>
R RecordOf(const std::optional<engine::Bytes>& bytes) {
    return storage::GeneratedContainer<R>::DeserializeContainer(bytes.value()).value();
}

void WriteFile(const std::filesystem::path& path, std::span<const std::byte> bytes) {
    std::filesystem::create_directories(path.parent_path());
    std::ofstream file(path, std::ios::binary);
    // Set after opening on purpose: if that failed, this call throws at once, and later errors in
    // writing throw as well.
    file.exceptions(std::ios::failbit | std::ios::badbit);
    file.write(reinterpret_cast<const char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
}

/// As level files carry them; each is made once.
class Pictures {
public:
    const std::vector<std::byte>& operator[](const std::string& name) {
        if (const auto known = _files.find(name); known != _files.end()) return known->second;
        const auto drawing = engine::app().assets().files().read("words/pictures/" + name + ".png");
        if (!drawing) throw std::runtime_error("there is no picture " + name);
        // Entries of a std::map stay where they are, so references handed out earlier remain valid
        // as more pictures are added.
        return _files[name] = SmallPng(engine::Picture::decode(*drawing));
    }

private:
    std::map<std::string, std::vector<std::byte>> _files;
};

std::vector<std::byte> LevelFile(const Level& level, Pictures& pictures) {
    std::vector<ArchiveFile> files;
    using game::HintDirection;
    game::LevelBundleDataRecord data;
    data.Cells.resize(level.letters.size());
    for (std::size_t cell = 0; cell < level.letters.size(); ++cell) data.Cells[cell].Letter = level.letters[cell];
    for (const auto& word : level.words) {
        auto& cell = data.Cells[word.run.clueCell];
        // A direction is set as soon as a word has used the cell, so one that is there already
        // means this is the second word.
        const bool isSecond = cell.Direction != HintDirection::Undefined;
        // Text belongs to the word across when there are two. If the word down came first, its
        // text is there and has to move before the new one is stored.
        if (isSecond && word.run.isAcross) std::swap(cell.Text, cell.TextOfBelow);
        if (word.clue.isPicture) {
            cell.Icon = picturesInFile + word.clue.text;
            files.push_back({cell.Icon + ".png", pictures[word.clue.text]});
        } else {
            (isSecond && !word.run.isAcross ? cell.TextOfBelow : cell.Text) = word.clue.text;
        }
        cell.Direction = isSecond            ? HintDirection::Both
                         : word.run.isAcross ? HintDirection::Right
                                             : HintDirection::Bottom;
    }
    // Cell 0 is the corner, which holds neither a letter nor a clue, and files leave it out. This
    // has to follow the loop over the words, as their clue cells are counted with the corner.
    data.Cells.erase(data.Cells.begin());
    auto& variant = data.PrefilledVariants.emplace_back();
    // Row times 256 plus column: in a grid 8 wide, cell 19 is row 2, column 3, and becomes 515.
    // LevelIn turns it back by 2 * 8 + 3.
    for (const auto cell : level.openCells)
        variant.PrefilledCells.push_back(static_cast<std::uint16_t>(cell / level.width * 256 + cell % level.width));

    const std::string dataName = "assets/data/leveldata.asset";
    const game::LevelBundleRecord bundle{level.width, level.height, dataName};
    files.insert(files.begin(), {{game::levelBundleName, BytesOf(bundle)}, {dataName, BytesOf(data)}});
    return Pack(files);
}

Level LevelIn(const std::filesystem::path& path) {
    const auto file = engine::Bundle::fromMemory(engine::readFile(path).value());
    const auto bundle = RecordOf<game::LevelBundleRecord>(file->read(game::levelBundleName));
    auto data = RecordOf<game::LevelBundleDataRecord>(file->read(bundle.LevelBundleDataPath));
    // Puts the corner back before anything is indexed, so that positions agree with width, height
    // and runs again.
    data.Cells.insert(data.Cells.begin(), game::LevelCellRecord{});
    Level level{bundle.Width, bundle.Height};
    for (const auto& cell : data.Cells) level.letters.push_back(cell.Letter);
    for (const auto code : data.PrefilledVariants.at(0).PrefilledCells)
        level.openCells.push_back(static_cast<std::uint8_t>(code / 256 * level.width + code % 256));
    AddWords(level, [&](const std::u16string&, const Run& run) -> Clue {
        const auto& cell = data.Cells[run.clueCell];
        if (!cell.Icon.empty()) return {.text = cell.Icon.substr(std::strlen(picturesInFile)), .isPicture = true};
        // The lower text counts only where two words share the cell; a word down that is alone
        // there has its clue in Text.
        return {cell.Direction == game::HintDirection::Both && !run.isAcross ? cell.TextOfBelow : cell.Text};
    });
    return level;
}

// Daily and event catalogs share a folder, so their levels must differ in id or version, or one
// file would replace the other.
std::filesystem::path FolderOf(Catalog::Kind kind) {
    return kind == Catalog::Kind::Main ? "assets" : "services/pools";
}

std::filesystem::path PathOf(const Catalog& catalog) {
    // Indexed by the value of the kind, so the order has to follow the enumerators.
    constexpr const char* names[] = {"catalog_prod_", "catalog_daily_", "catalog_events_"};
    std::string locale = catalog.locale;
    // "en-US" becomes "en_us".
    std::ranges::transform(locale, locale.begin(),
                           [](char c) { return c == '-' ? '_' : static_cast<char>(std::tolower(c)); });
    return FolderOf(catalog.kind) / "catalogs" / (names[static_cast<int>(catalog.kind)] + locale + ".bytes");
}

std::filesystem::path PathOf(const Catalog& catalog, std::uint32_t id, std::uint32_t version) {
    return FolderOf(catalog.kind) / "levels" / std::to_string(quality) / std::to_string(id) / std::to_string(version) /
           "level.bundle";
}

/// Empty when there is no such catalog.
kelda::vexa::VexaRegularCatalogServerData RecordIn(const std::filesystem::path& catalog) {
    const auto bytes = engine::readFile(catalog);
    return bytes ? RecordOf<kelda::vexa::VexaRegularCatalogServerData>(bytes)
                 : kelda::vexa::VexaRegularCatalogServerData();
}

}  // namespace

void Write(const std::vector<Catalog>& catalogs, const std::filesystem::path& project) {
    std::map<std::filesystem::path, std::vector<std::byte>> files;
    Pictures pictures;
    for (const auto& catalog : catalogs) {
        // Has to be read before the folders are removed below, since it is the only source of the
        // former versions. On a first write it is empty and each level gets its firstVersion.
        const auto former = RecordIn(project / PathOf(catalog)).VexaContentLevels.Sequence;
        kelda::vexa::VexaRegularCatalogServerData record;
        record.Meta.Quality = quality;
        for (const auto& [id, firstVersion, level] : catalog.levels) {
            auto bytes = LevelFile(level, pictures);
            const auto crc = static_cast<std::uint32_t>(
                crc32(0, reinterpret_cast<const Bytef*>(bytes.data()), static_cast<uInt>(bytes.size())));
            // The checksum of the whole file decides: a level at version 10 stays there while its
            // bytes are the same, and goes to 20 when they differ. Any change in packing or in a
            // picture therefore raises versions too.
            const auto before = std::ranges::find(former, id, &kelda::vexa::VexaLevel::LevelId);
            const std::uint32_t version = before == former.end() ? firstVersion
                                          : before->Crc == crc   ? before->Version
                                                                 : before->Version + nextVersion;
            record.VexaContentLevels.Sequence.push_back({id, version, crc});
            files[PathOf(catalog, id, version)] = std::move(bytes);
        }
        files[PathOf(catalog)] = BytesOf(record);
    }
    // Comes after all files are built, so a missing picture throws while the old ones are still in
    // place. The folders go as a whole, with any catalog of that folder that is not among those
    // given.
    for (const auto& catalog : catalogs)
        for (const auto* folder : {"levels", "catalogs"})
            std::filesystem::remove_all(project / FolderOf(catalog.kind) / folder);
    for (const auto& [path, bytes] : files) WriteFile(project / path, bytes);
}

std::vector<Catalog> Read(const std::vector<Edition>& editions, const std::filesystem::path& project) {
    std::vector<Catalog> catalogs;
    for (const auto& edition : editions)
        for (const auto& list : edition.lists) {
            auto& catalog = catalogs.emplace_back(Catalog{list.kind, edition.locale});
            // The loop keeps the temporary record alive, as it refers to a member of it. A catalog
            // that does not exist stays in the result, without levels.
            for (const auto& [id, version, crc] : RecordIn(project / PathOf(catalog)).VexaContentLevels.Sequence)
                catalog.levels.push_back({id, version, LevelIn(project / PathOf(catalog, id, version))});
        }
    return catalogs;
}

}  // namespace quillora::tools
