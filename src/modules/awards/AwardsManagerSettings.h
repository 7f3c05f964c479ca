#pragma once

#include "engine/assets/Asset.h"
#include "engine/draw/Texture.h"
#include "modules/awards/AwardModels.h"

namespace quillora::awards {

struct CrownSettings {
    MedalSubType CrownType = MedalSubType::None;
    engine::Ref<engine::Sprite> CrownSprite;
    engine::Color RankColor;  ///< of the place that is written on it

    REFLECT(CrownSettings, (), CrownType, CrownSprite, RankColor)
};

class CrownAwardSettings : public engine::Settings {
public:
    /// The first of that type.
    bool TryGetSettingsByMedalType(MedalSubType subType, CrownSettings& settings) const;

private:
    std::vector<CrownSettings> _crowns;

    REFLECT(CrownAwardSettings, (engine::Settings), _crowns)
};

class AwardsManagerSettings : public engine::Settings {
public:
    ActiveOptions GetOptions() const { return Options; }
    bool EnabledSwipes() const { return _enabledSwipes; }
    /// Whether a cup without a day has a progress bar.
    bool ShowProgressOnZero() const { return _showProgressOnZero; }
    bool ShowNewAwardsBadges() const { return _showNewAwardsBadges; }
    const engine::Ref<awards::CrownAwardSettings>& CrownAwardSettings() const { return _crownAwardSettings; }

    /// Of the service that keeps each player's awards.
    std::string UpServerUrl() const;
    /// Of the service of catalog and migration; the call's name follows directly.
    std::string AwardsServerUrl() const;

    ActiveOptions Options = ActiveOptions::None;

private:
    bool _enabledSwipes = false, _showProgressOnZero = true, _showNewAwardsBadges = false;
    engine::Ref<awards::CrownAwardSettings> _crownAwardSettings;
    std::string _upServerHost, _awardsServerHost;  ///< with their schemes

    REFLECT(AwardsManagerSettings, (engine::Settings), Options, _enabledSwipes, _showProgressOnZero,
            _showNewAwardsBadges, _crownAwardSettings, _upServerHost, _awardsServerHost)
};

}  // namespace quillora::awards
