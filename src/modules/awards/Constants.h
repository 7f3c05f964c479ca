#pragma once

#include <cstdint>

#include "engine/motion/Ease.h"

namespace quillora::awards {

struct Constants {
    // What follows the hosts of the settings.
    static constexpr char UpServerPath[] = "/api/v2/awards", AwardsServerPath[] = "/api/v1/";
    static constexpr char AwardMetaCall[] = "awards", MigrateCall[] = "migrate";

    static constexpr char QuidHeader[] = "x-nimbo-quid", QaidHeader[] = "x-nimbo-qaid", EtagHeader[] = "x-nimbo-etag",
                          FromHeader[] = "x-nimbo-from", LanguageHeader[] = "accept-language",
                          IfNoneMatchHeader[] = "If-None-Match", UserAgentHeader[] = "user-agent";
    static constexpr int NotModified = 304;
    /// Of one attempt. Without it a host that never answers would keep a slot of the request queue for the whole run.
    static constexpr float RequestTimeOutSeconds = 20;

    static constexpr char Version160[] = "1.6.0", Version200[] = "2.0.0", VersionStr[] = "2.2.0";
    static constexpr const char* ActualVersion = VersionStr;
    static constexpr char PackageId[] = "com.quillora.awards", PackageShortName[] = "awards";
    static constexpr char MigrationGameHandledException[] = "Awards.MigrateTo200";

    static constexpr char ModuleSaveFileName[] = "ModuleData", SavedCatalogFileName[] = "Catalog";
    // In the settings store.
    static constexpr char DataKey[] = "AwardsManager.Data", SavedCatalogEtagKey[] = "Awards.CatalogEtag",
                          SavedUserAwardsTimestampKey[] = "Awards.UserAwardsTimestamp";

    // The change of tabs on a tablet, in seconds.
    static constexpr float AnimInnerTotalDuration = 0.3f, AnimInnerChangeDuration = 0.15f, AnimInnerChangeDelay = 0.15f;
    static inline const auto AnimInnerEase = engine::inOutCubic;

    // Display parameters of a cup in the catalog.
    static constexpr char DcMonth[] = "dc_month", DcYear[] = "dc_year";

    struct Ui {
        static constexpr char ScreenNameQdm[] = "Awards";
    };
    struct AdditionalParams {
        static constexpr std::uint16_t CrownTypeKey = 1;  ///< a `MedalSubType`
        static constexpr std::uint16_t RankKey = 2;       ///< the player's place
    };
};

}  // namespace quillora::awards
