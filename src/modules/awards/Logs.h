/*
 * Forwards the module's messages to the core logger under a common set of tags. Callers choose a
 * level by the method and a part of the module by its sub tag; there is no state beyond the
 * constant tags.
 */
#pragma once

#include "core/log/VLog.h"

namespace quillora::awards {

/// The module's debug lines. This build writes none.
struct Logs {
    static inline const log::Tag Tag{"[Awards]"};

    struct SubTags {
        static inline const log::Tag BackendApi{"[BackendApi]"}, Backend{"[Backend]"},
            AssetBundles{"[AwardsAssetBundlesResourceManager]"}, Events{"[Events]"}, Challenges{"[Challenges]"},
            AwardsScreen{"[AwardsScreen]"}, ScrollSnap{"[ScrollSnap]"}, CellView{"[CellView]"},
            ChallengeAward{"[ChallengeAward]"}, AwardsTabEvents{"[AwardsTabEvents]"}, Localization{"[Localization]"},
            ResourceManager{"[ResourceManager]"}, AwardsSystem{"[AwardsSystem]"}, Migration{"[Migration]"},
            Fallbacks{"[Fallbacks]"}, DataManager{"[DataManager]"}, Extensions{"[Extensions]"}, Sync{"[Sync]"};
    };

    // The methods below don't ask this themselves, so a caller can check it before building a
    // costly message.
    static bool IsLog() { return log::VLog::IsLog(Tag); }
    static void Log(std::string_view subTag, std::string_view message) { log::VDebug::LogD(subTag, message); }
    static void LogW(std::string_view subTag, std::string_view message) { log::VDebug::LogW(subTag, message); }
    static void LogE(std::string_view subTag, std::string_view message) { log::VDebug::LogE(subTag, message); }
    // Takes no sub tag: the message itself has to say where it comes from.
    static void LogForce(std::string_view message) { log::VDebug::Log(message); }
};

}  // namespace quillora::awards
