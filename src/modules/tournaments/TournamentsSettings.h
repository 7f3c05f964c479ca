/*
 * Holds the values by which a game adapts the tournaments module: whether it is on, its fonts,
 * text keys, widgets, awards and sorting orders, with defaults for what a game doesn't set.
 * AppInfoProvider keeps a reference to one TournamentsSettings and passes parts of it on. The
 * smaller structs are values inside it, while the debug settings are a class of their own. Each of
 * these types names all its data members in REFLECT, and a new member has to follow that to be
 * reflected.
 */
#pragma once

#include "engine/assets/Template.h"
#include "engine/draw/Material.h"
#include "engine/text/FontAsset.h"
#include "modules/tournaments/content/TournamentsBundleData.h"
#include "modules/tournaments/data/Kinds.h"
#include "ui/widgets/standard/NimboBaseWidgetController.h"
#include "ui/widgets/standard/NimboPromoWidgetContent.h"

namespace quillora::platform {
class IConfigController;
}

namespace quillora::tournaments {

struct TournamentsNimboWidgetIdSettings {
    std::uint32_t SystemId = 1, SubSystemId = 0, ItemId = 0;

    // The order is system, subsystem, item: the defaults give {1, 0, 0}, and a changed ItemId
    // moves only the last part.
    widgets::NimboWidgetId Get() const { return {SystemId, SubSystemId, ItemId}; }

    REFLECT(TournamentsNimboWidgetIdSettings, (), SystemId, SubSystemId, ItemId)
};

struct AwardInfo {
    std::string ResourceId;
    // Both kinds start as None, so an entry that sets only ResourceId names neither a trophy nor a
    // leaderboard.
    TrophyType Type = TrophyType::None;
    tournaments::LeaderboardType LeaderboardType = tournaments::LeaderboardType::None;

    REFLECT(AwardInfo, (), ResourceId, Type, LeaderboardType)
};

/// How the game wants its tournaments. Keys are those of texts.
class TournamentsSettings : public engine::Settings {
public:
    /// By the remote configuration, which may leave it to `IsTournamentsEnabled`.
    bool GetTournamentsEnabled(const platform::IConfigController& config) const;

    bool IsTournamentsEnabled = true;
    // GetNameFont in AppInfoProvider hands out the medium one for bold names and the default one
    // for the others.
    engine::Ref<engine::FontAsset> DefaultGameboxFont, MediumGameboxFont;  ///< of names
    bool UseSwipeForLeaderboards = false;
    std::string DefaultBundleDataName;  ///< the remote resource for a tournament that names none

    std::string CalibrationFinishKey = "tournaments_calibration_finish_description_points";
    std::string CalibrationOneLevelLeftKey = "tournaments_calibration_description_1";
    std::string CalibrationManyLevelsLeftKey = "tournaments_calibration_description";
    std::string BannerDescKey = "tournaments_banner_score";
    std::string WidgetCalibrationSingleLevelKey = "tournaments_widget_calibration_1";
    std::string WidgetCalibrationLevelKey = "tournaments_widget_calibration";
    std::vector<std::string> TutorialDescKey{"tournaments_tutorial_description_1",
                                             "tournaments_tutorial_description_2_wordsearch",
                                             "tournaments_tutorial_description_3"};
    std::string AvatarsPromotionPopupCustomKey, WidgetSecondRowTotalCustomKey, WidgetSecondRowMaxCustomKey;
    bool TutorialIsStars = true;  ///< else it shows a cup
    bool UseStarIconForPlayerOnLeaderboard = false, UseStarIconOnWidget = false;

    int PopUpSortingOrder = -1, ScreenSortingOrder = -1;  ///< negative ones leave the order to the windows
    engine::Ref<engine::Material> ParticlesMaterial;
    std::vector<AwardInfo> CustomAwards;

    // Both share SystemId 1 and SubSystemId 0; ItemId alone tells them apart, so the promo widget
    // is {1, 0, 0} and the progress widget {1, 0, 1}. Equal values would give two widgets one id.
    TournamentsNimboWidgetIdSettings PromoWidgetId, ProgressWidgetId{.ItemId = 1};
    // A widget whose template is missing isn't offered.
    engine::TemplateOf<widgets::NimboBaseWidgetController> BaseWidgetPrefab;
    engine::TemplateOf<widgets::NimboPromoWidgetContent> PromoWidgetContentPrefab;
    engine::TemplateOf<widgets::AbstractWidgetController> ProgressWidgetPrefab;

    REFLECT(TournamentsSettings, (engine::Settings), IsTournamentsEnabled, DefaultGameboxFont, MediumGameboxFont,
            UseSwipeForLeaderboards, DefaultBundleDataName, CalibrationFinishKey, CalibrationOneLevelLeftKey,
            CalibrationManyLevelsLeftKey, BannerDescKey, WidgetCalibrationSingleLevelKey, WidgetCalibrationLevelKey,
            TutorialDescKey, AvatarsPromotionPopupCustomKey, WidgetSecondRowTotalCustomKey, WidgetSecondRowMaxCustomKey,
            TutorialIsStars, UseStarIconForPlayerOnLeaderboard, UseStarIconOnWidget, PopUpSortingOrder,
            ScreenSortingOrder, ParticlesMaterial, CustomAwards, PromoWidgetId, ProgressWidgetId, BaseWidgetPrefab,
            PromoWidgetContentPrefab, ProgressWidgetPrefab)
};

/// For trying the module out.
class TournamentsDebugSettings : public engine::Settings {
public:
    engine::Ref<TournamentsBundleData> DebugBundleData;
    std::string DebugQaid = "100100", DebugQuid;
    // In minutes, whereas NextTimePopUpSkipInSeconds of AppInfoProvider counts seconds: the 60
    // here corresponds to 3600 there, against its default of 172800.
    int NextTimePopUpSkipInMinutes = 60;

    REFLECT(TournamentsDebugSettings, (engine::Settings), DebugBundleData, DebugQaid, DebugQuid,
            NextTimePopUpSkipInMinutes)
};

}  // namespace quillora::tournaments
