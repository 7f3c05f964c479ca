#include <gtest/gtest.h>

#include <fstream>
#include <sstream>

#include "engine/app/Application.h"
#include "engine/assets/Bundle.h"
#include "engine/platform/Files.h"
#include "game/model/level/LevelConfig.h"
#include "game_data/catalogs/CatalogRecords.h"
#include "levels/LevelFiles.h"
#include "storage/record/GeneratedContainer.h"

using namespace quillora;
using namespace quillora::tools;
namespace fs = std::filesystem;

namespace {

std::map<fs::path, std::string> FilesOf(const fs::path& folder) {
    std::map<fs::path, std::string> files;
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        if (!entry.is_regular_file()) continue;
        std::ostringstream bytes;
        bytes << std::ifstream(entry.path(), std::ios::binary).rdbuf();
        files[fs::relative(entry.path(), folder)] = bytes.str();
    }
    return files;
}

template <class R>
R ReadRecord(const std::optional<engine::Bytes>& bytes) {
    return storage::GeneratedContainer<R>::DeserializeContainer(bytes.value()).value();
}

TEST(LevelMaker, SameSeedMakesSameBytes) {
    engine::Application application;
    const auto make = [&](const char* name) {
        const auto folder = application.settings().data / name;
        std::vector<Catalog> catalogs;
        catalogs.push_back(MakeCatalog("assets/words/fr.tsv", "fr-FR", {.count = 2, .firstId = 70, .version = 5}, 1));
        Write(catalogs, folder);
        return FilesOf(folder);
    };
    const auto files = make("first");
    EXPECT_EQ(files.size(), 4u);
    EXPECT_TRUE(files.contains("levels/1/70/5/level.bundle"));
    EXPECT_TRUE(files == make("second"));
}

TEST(LevelMaker, EasyLevelsHaveEasyCluesAndMoreLetters) {
    const Words words("assets/words/fr.tsv", "");
    LevelMaker maker(words, 1);
    const auto measure = [&](double hardness) {
        const auto level = maker.make({7, 7, hardness}, {}, 0);
        double difficulty = 0;
        for (const auto& word : level.words) difficulty += word.clue.difficulty;
        return std::pair(difficulty / static_cast<double>(level.words.size()), level.openCells.size());
    };
    const auto [easyClues, easyCells] = measure(0);
    const auto [hardClues, hardCells] = measure(1);
    EXPECT_LT(easyClues + 0.2, hardClues);
    EXPECT_LT(easyCells + 5, hardCells);
}

/// The game itself finds and accepts every level that ships.
TEST(ShippedLevels, OpenInTheGame) {
    engine::Application application;
    std::size_t count = 0;
    for (const auto& catalog : fs::directory_iterator("assets/catalogs")) {
        const auto data = ReadRecord<kelda::vexa::VexaRegularCatalogServerData>(engine::readFile(catalog.path()));
        for (const auto& level : data.VexaContentLevels.Sequence) {
            SCOPED_TRACE(level.LevelId);
            const auto bundle = engine::Bundle::fromFile(
                fmt::format("assets/levels/{}/{}/{}/level.bundle", data.Meta.Quality, level.LevelId, level.Version));
            const auto description = ReadRecord<game::LevelBundleRecord>(bundle->read(game::levelBundleName));
            const auto cells = ReadRecord<game::LevelBundleDataRecord>(bundle->read(description.LevelBundleDataPath));
            EXPECT_NO_THROW(
                game::LevelConfig(level, data.Meta.Quality, {description.Width, description.Height}, cells, ""));
            ++count;
        }
    }
    EXPECT_EQ(count, 600u);
}

}  // namespace
