#include "game_data/levels/VexaLevelsDataProvider.h"

#include "core/di/ProjectContext.h"
#include "engine/platform/Files.h"
#include "game_data/profile/UserProfileManager.h"
#include "storage/files/CrcCalculator.h"

namespace kelda::vexa {

using namespace quillora;
using core::ProjectContext;
using data_management::CrcCalculator;

namespace {

template <class Record>
std::optional<Record> Read(const engine::Bundle& file, const std::string& name) {
    const auto bytes = file.read(name);
    std::optional<Record> record;
    if (bytes) storage::GeneratedContainer<Record>::DeserializeContainerSafe(*bytes, record);
    return record;
}

std::optional<LevelBundleDataLoadResult> Load(std::unique_ptr<engine::Bundle> file) {
    if (!file) return std::nullopt;
    const auto description = Read<game::LevelBundleRecord>(*file, game::levelBundleName);
    if (!description) return std::nullopt;
    auto data = Read<game::LevelBundleDataRecord>(*file, description->LevelBundleDataPath);
    if (!data) return std::nullopt;
    engine::Vec2i size{description->Width, description->Height};
    if (size == engine::Vec2i()) size = {8, 10};  // the oldest levels don't tell theirs
    return LevelBundleDataLoadResult{size, std::move(*data), std::move(file)};
}

}  // namespace

VexaLevelsDataProvider::VexaLevelsDataProvider(engine::Ref<BuiltInLevelsConfig> builtInLevels)
    : _builtInLevels(std::move(builtInLevels)) {
    DependOn<VexaCatalogDataProvider, game::UserProfileManager, VexaLevelsDataLoader, platform::INimboAppController>();
}

void VexaLevelsDataProvider::OnInitialize() {
    _catalogs = ProjectContext::GetInstance<VexaCatalogDataProvider>();
    _loader = ProjectContext::GetInstance<VexaLevelsDataLoader>();
    SetInitialized();
}

std::optional<LevelBundleDataLoadResult> VexaLevelsDataProvider::GetLevelBundleData(const VexaLevel& level,
                                                                                    std::uint8_t quality) const {
    if (auto builtIn = Load(OpenBuiltIn(level))) return builtIn;
    return Load(OpenCached(level, quality));
}

std::unique_ptr<engine::Bundle> VexaLevelsDataProvider::OpenBuiltIn(const VexaLevel& level) const {
    const auto* name = _builtInLevels->Find(level.LevelId, level.Version);
    auto bytes = name ? engine::app().assets().files().read(*name) : std::nullopt;
    std::unique_ptr<engine::Bundle> file;
    if (bytes) engine::guarded([&] { file = engine::Bundle::fromMemory(std::move(*bytes)); });
    return file;
}

std::unique_ptr<engine::Bundle> VexaLevelsDataProvider::OpenCached(const VexaLevel& level, std::uint8_t quality) const {
    std::string path;
    if (!_loader->ContentProvider().TryGetFullPath(VexaPathHelper::GetLevelPath(level, quality), path)) return nullptr;
    try {
        auto bytes = engine::loadFile(path);
        const bool isWhole = CrcCalculator::GetCrc(bytes) == level.Crc;
        auto file = engine::Bundle::fromMemory(std::move(bytes));
        if (isWhole) return file;
    } catch (const std::exception&) {
        platform::QuilloraAnalytics::GameHandledException("VexaLevelsDataProvider",
                                                          platform::HandledExceptionReason::read_exception, path,
                                                          "Error on load asset bundle from file");
    }
    _loader->DiscardLevel(level, quality);
    return nullptr;
}

void VexaLevelsDataProvider::UpdateLevelsForDefaultGameMode(std::size_t capacity) {
    const auto& locale = ProjectContext::GetInstance<game::UserProfileManager>()->Locale();
    _loader->LoadLevelsFromCatalog(_catalogs->GetCatalog(CatalogType::General, locale), capacity);
}

}  // namespace kelda::vexa
