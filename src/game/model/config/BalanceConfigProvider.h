#pragma once

#include <filesystem>
#include <functional>

#include "core/di/ProjectContext.h"
#include "core/log/Tag.h"
#include "game/model/config/BalanceConfig.h"
#include "platform/config/IConfigController.h"

namespace quillora::game {

/// What the balance needs of the service that downloads resources and keeps them. Answers come on the main thread.
class IResourcesProvider {
public:
    virtual ~IResourcesProvider() = default;
    virtual bool IsResourceCached(const std::string& resourceId) const = 0;
    /// After a failure the bytes may still come, when a later try succeeds.
    virtual void GetResourceAsBytesArray(const std::string& resourceId, std::function<void(const Bytes&)> onSuccess,
                                         std::function<void()> onFailed) = 0;
    /// Forgets what it has kept, so that it is downloaded again when it is next asked for.
    virtual void InvalidateResource(const std::string& resourceId) = 0;

    REFLECT(IResourcesProvider, ())
};

class BalanceSettings : public engine::Settings {
public:
    /// The configuration that ships with the game, as a record; none when the game's own numbers hold.
    std::optional<Bytes> DefaultBalance() const;

private:
    std::string _defaultBalance;  // an asset file

    REFLECT(BalanceSettings, (engine::Settings), _defaultBalance)
};

/// Has the numbers that balance the game: those that ship with it, or newer ones from the server. A saved game goes on
/// with the ones it began with.
class BalanceConfigProvider : public core::VInitializeBase {
public:
    using Config = std::shared_ptr<const game::BalanceConfig>;
    static inline const log::Tag LogTag{"[BalanceConfigProvider]"};
    static constexpr std::string_view DefaultConfigId = "config_default";

    explicit BalanceConfigProvider(engine::Ref<BalanceSettings> settings) : _settings(std::move(settings)) {}

    /// For new games.
    const Config& BalanceConfig() const { return _balanceConfig; }
    int BalanceVersion() const { return _balanceVersion; }
    /// None when it isn't there any more.
    Config GetBalanceConfig(const std::string& configId) const;
    /// Deletes those that no new game uses.
    void CleanupOldConfigs() const;

protected:
    void OnInitialize() override;

private:
    Config LoadDefaultBalanceConfig() const;
    void OnAdsConfigUpdated();
    void DownloadBalanceConfig(const std::string& configId, int version);
    void OnServerConfigLoaded(const std::string& configId, int version, const Bytes& bytes);

    const engine::Ref<BalanceSettings> _settings;
    engine::Ref<platform::IConfigController> _configController;
    Config _balanceConfig;
    int _balanceVersion = 0;

    REFLECT(BalanceConfigProvider, (core::VInitializeBase))
};

class BalanceContext : public core::ScriptableContext {
protected:
    void InitContainer() override { Container().Bind(std::make_shared<BalanceConfigProvider>(_balanceSettings)); }

private:
    engine::Ref<BalanceSettings> _balanceSettings;

    REFLECT(BalanceContext, (core::ScriptableContext), _balanceSettings)
};

}  // namespace quillora::game
