/*
 * Picks the balance numbers for new games and keeps downloaded sets as files, one for each id.
 * Initialization puts the shipped set in place as version 2; after that, each update of the remote
 * configuration names an id, and the version in it decides whether that set is fetched. Its record
 * comes from the folder or from the download service, goes through the same deserialization either
 * way, and replaces the current set together with its version. A set that can't be read or
 * downloaded leaves the current one in use.
 */
#include "game/model/config/BalanceConfigProvider.h"

#include <charconv>

#include "engine/app/Application.h"
#include "engine/assets/Assets.h"
#include "engine/platform/Files.h"
#include "platform/analytics/QuilloraAnalytics.h"

namespace quillora::game {

namespace fs = std::filesystem;
using platform::HandledExceptionReason;
using Config = BalanceConfigProvider::Config;

namespace {

fs::path BalanceConfigsPath() {
    return engine::app().persistentFolder() / "BalanceConfigs";
}

void Report(HandledExceptionReason reason, const std::string& configId, const std::string& message) {
    platform::QuilloraAnalytics::GameHandledException("BalanceConfigProvider", reason, configId, message);
}

Config DeserializeBalance(std::span<const std::byte> bytes, std::string_view configId) {
    std::optional<BalanceConfig> config;
    std::string error;
    if (!ConfigSerializer::TryDeserialize(bytes, config, &error)) {
        Report(HandledExceptionReason::parse_error, std::string(configId),
               "failed to deserialize balance config: " + error);
        return nullptr;
    }
    // A record can be read without error and still hold nothing, so both cases are tested before
    // the config is used.
    if (!config || !config->IsValid()) {
        Report(HandledExceptionReason::invalid_value, std::string(configId), "balance config is invalid or null");
        return nullptr;
    }
    // The id isn't part of the record. CleanupOldConfigs compares it with the file names, so it
    // has to be set here.
    config->ConfigId = configId;
    return std::make_shared<BalanceConfig>(std::move(*config));
}

/// Ids come from the server and from saved games, and must not lead out of the folder.
bool IsFileName(std::string_view id) {
    // The explicit length 3 keeps the zero character in the set of forbidden ones; without it the
    // view would end before that character.
    return !id.empty() && id != "." && id != ".." && id.find_first_of(std::string_view("/\\\0", 3)) == id.npos;
}

Config ReadStored(const std::string& configId) {
    if (!IsFileName(configId)) return nullptr;
    const auto bytes = engine::readFile(BalanceConfigsPath() / configId);
    return bytes ? DeserializeBalance(*bytes, configId) : nullptr;
}

/// 12 for "balance_v12"; -1 for an id without a version.
int VersionOf(std::string_view configId) {
    // The last 'v' counts, and digits must fill the rest: "balance_v12a", "balance_v" and a number
    // too large for an int all give -1, which is below the shipped version and so is never
    // downloaded.
    const auto mark = configId.rfind('v');
    if (mark == configId.npos) return -1;
    const auto digits = configId.substr(mark + 1);
    int version = -1;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), version);
    return error == std::errc() && end == digits.data() + digits.size() ? version : -1;
}

}  // namespace

std::optional<Bytes> BalanceSettings::DefaultBalance() const {
    if (_defaultBalance.empty()) return {};
    return engine::app().assets().files().read(_defaultBalance);
}

void BalanceConfigProvider::OnInitialize() {
    std::error_code ignored;  // without the folder, configurations are downloaded again
    fs::create_directories(BalanceConfigsPath(), ignored);
    constexpr int shippedVersion = 2;
    // The shipped set must be in place before the subscription below, because OnAdsConfigUpdated
    // compares with its version and may replace it at once.
    _balanceConfig = LoadDefaultBalanceConfig();
    _balanceVersion = shippedVersion;

    if (core::ProjectContext::TryGetInstance(_configController)) {
        _configController->ConfigUpdated().subscribe(this, &BalanceConfigProvider::OnAdsConfigUpdated);
        // Catches up on a configuration that was loaded before this subscribed.
        if (_configController->IsConfigLoaded()) OnAdsConfigUpdated();
    }
    SetInitialized();
}

// Never answers null: when no record is shipped, or the shipped one is rejected, the numbers in
// the code take its place.
Config BalanceConfigProvider::LoadDefaultBalanceConfig() const {
    if (const auto shipped = _settings ? _settings->DefaultBalance() : std::nullopt)
        if (auto config = DeserializeBalance(*shipped, DefaultConfigId)) return config;
    auto config = BalanceConfig::CreateDefault();
    config.ConfigId = DefaultConfigId;
    return std::make_shared<game::BalanceConfig>(std::move(config));
}

Config BalanceConfigProvider::GetBalanceConfig(const std::string& configId) const {
    return configId == DefaultConfigId ? LoadDefaultBalanceConfig() : ReadStored(configId);
}

void BalanceConfigProvider::OnAdsConfigUpdated() {
    const auto configId = _configController->GetConfigValue("config_id", "");
    if (configId.empty()) return;
    if (!IsFileName(configId))
        return Report(HandledExceptionReason::invalid_value, configId, "config_id is no file name");
    // An equal version passes too, so "balance_v2" from the server replaces the shipped set of
    // version 2, while "balance_v1" is ignored.
    if (const int version = VersionOf(configId); version >= _balanceVersion) DownloadBalanceConfig(configId, version);
}

void BalanceConfigProvider::DownloadBalanceConfig(const std::string& configId, int version) {
    engine::Ref<IResourcesProvider> resources;
    const auto onFailed = [configId] {
        Report(HandledExceptionReason::download_error, configId, "Balance downloads failed");
    };
    if (!core::ProjectContext::TryGetInstance(resources)) return onFailed();

    // A cached set is put to use at once, without a request. When its file can't be used, it is
    // removed and the request below is made as if nothing were cached.
    if (resources->IsResourceCached(configId)) {
        if (auto stored = ReadStored(configId)) {
            _balanceConfig = std::move(stored);
            _balanceVersion = version;
            return;
        }
        std::error_code ignored;
        fs::remove(BalanceConfigsPath() / configId, ignored);
    }
    resources->GetResourceAsBytesArray(
        configId,
        [self = engine::Ref(this), configId, version](const Bytes& bytes) {
            if (self) self->OnServerConfigLoaded(configId, version, bytes);
        },
        onFailed);
}

void BalanceConfigProvider::OnServerConfigLoaded(const std::string& configId, int version, const Bytes& bytes) {
    // Requests can overlap: if version 4 arrives while version 3 is still on its way, the late 3
    // is dropped here.
    if (version < _balanceVersion) return;  // a newer one came first
    auto config = DeserializeBalance(bytes, configId);
    if (!config) {
        // Without this the service could hand out the same unusable bytes again at the next
        // request.
        if (engine::Ref<IResourcesProvider> resources; core::ProjectContext::TryGetInstance(resources))
            resources->InvalidateResource(configId);
        return;
    }
    // A failed write is only reported; the set is already in memory and still takes effect for new
    // games.
    try {
        engine::NewFile(BalanceConfigsPath() / configId, bytes).putInPlace();
    } catch (const std::exception& error) {
        Report(HandledExceptionReason::write_exception, configId, error.what());
    }
    _balanceConfig = std::move(config);
    _balanceVersion = version;
}

void BalanceConfigProvider::CleanupOldConfigs() const {
    // With the default set in use no stored file is the current one, and the loop would delete
    // them all.
    if (_balanceConfig->ConfigId == DefaultConfigId) return;
    std::error_code ignored;
    for (const auto& file : fs::directory_iterator(BalanceConfigsPath(), ignored))
        if (file.path().filename() != _balanceConfig->ConfigId) fs::remove(file, ignored);
}

}  // namespace quillora::game
