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

void Report(platform::HandledExceptionReason reason, const std::string& file, const std::string& message) {
    platform::QuilloraAnalytics::GameHandledException("VexaLevelsDataProvider", reason, file, message);
}

template <class Record>
Record Read(const engine::Bundle& file, const std::string& name) {
    const auto bytes = file.read(name);
    if (!bytes) throw std::runtime_error("There is no " + name);
    return *storage::GeneratedContainer<Record>::DeserializeContainer(*bytes);
}

std::optional<LevelBundleDataLoadResult> Load(const VexaLevel& level, std::unique_ptr<engine::Bundle> file) {
    if (!file) return std::nullopt;
    try {
        const auto description = Read<game::LevelBundleRecord>(*file, game::levelBundleName);
        auto data = Read<game::LevelBundleDataRecord>(*file, description.LevelBundleDataPath);
        engine::Vec2i size{description.Width, description.Height};
        if (size == engine::Vec2i()) size = {8, 10};  // the oldest levels don't tell theirs
        return LevelBundleDataLoadResult{size, std::move(data), std::move(file)};
    } catch (const std::exception& error) {
        Report(platform::HandledExceptionReason::parse_error, std::to_string(level.LevelId), error.what());
        return std::nullopt;
    }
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
    if (auto builtIn = Load(level, OpenBuiltIn(level))) return builtIn;
    return Load(level, OpenCached(level, quality));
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
        Report(platform::HandledExceptionReason::read_exception, path, "Error on load asset bundle from file");
    }
    _loader->DiscardLevel(level, quality);
    return nullptr;
}

void VexaLevelsDataProvider::UpdateLevelsForDefaultGameMode(std::size_t capacity) {
    const auto& locale = ProjectContext::GetInstance<game::UserProfileManager>()->Locale();
    _loader->LoadLevelsFromCatalog(_catalogs->GetCatalog(CatalogType::General, locale), capacity);
}

}  // namespace kelda::vexa
