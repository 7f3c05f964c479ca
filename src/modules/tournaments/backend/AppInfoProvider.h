#pragma once

#include "modules/tournaments/TournamentsInitializationData.h"
#include "modules/tournaments/TournamentsSettings.h"

namespace quillora::tournaments {

/// What the module knows of the application. The two identifiers are those of its start.
class AppInfoProvider {
public:
    AppInfoProvider(engine::Ref<TournamentsSettings> settings, const TournamentsInitializationData& data);

    const TournamentsSettings& Settings() const { return *_settings; }
    const std::string& Qaid() const { return _qaid; }  ///< of the installation
    const std::string& Quid() const { return _quid; }  ///< of the user; tournaments know players by it
    std::string AppVersion() const;
    std::vector<std::string> ActualGroups() const;
    const std::string& DefaultBundleDataName() const { return _settings->DefaultBundleDataName; }
    bool UseSwipeForLeaderboards() const { return _settings->UseSwipeForLeaderboards; }
    engine::Ref<engine::FontAsset> GetNameFont(bool isBold) const {
        return isBold ? _settings->MediumGameboxFont : _settings->DefaultGameboxFont;
    }
    /// Until the service is asked again when it doesn't say.
    int NextUpdateDefaultValueInHours() const;
    /// An editor needs nothing of its own.
    void ConfigureForEditor() {}

    /// After the end, who missed it isn't told any more.
    int NextTimePopUpSkipInSeconds = 2 * 86400;
    /// For trying content out; none unless somebody sets it.
    engine::Ref<TournamentsBundleData> DebugBundleData;

private:
    engine::Ref<TournamentsSettings> _settings;
    engine::Ref<platform::INimboAbController> _abController;
    engine::Ref<platform::IConfigController> _configController;
    const std::string _qaid, _quid;
};

}  // namespace quillora::tournaments
