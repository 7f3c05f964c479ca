/*
 * Declares the events of this module and the fixed sets of values they may carry, so that callers
 * pass members rather than free text. Everything is static, and both events and failure reports go
 * through the one Module constant, which gives them the same identity.
 */
#pragma once

#include "modules/awards/Constants.h"
#include "modules/common/failures/ModuleIdentity.h"

namespace quillora::awards {

/// The events of the awards. Enumerations are sent by their members' names.
struct Analytics {
    enum class AwardsActions { back, dc_calendar, retry };
    enum class ToastType { offline, error };
    // Counting starts at 1, so `content` is 4 and a zero is no reason at all.
    enum class AwardsLoadFailReason { server = 1, disk_space, config_error, content };
    enum class MigrationExceptionMessage { no_awards, missing_awards, excess_awards, unknown_award };
    using GameHandledException = modules::FailureReason;

    static constexpr modules::ModuleIdentity Module{Constants::PackageShortName, Constants::VersionStr};

    static void Open();
    static void Action(AwardsActions action);
    static void DownloadSuccess(std::int32_t uid, std::int32_t time1s, std::int64_t diskSpaceBytes);
    static void DownloadError(std::int32_t uid, AwardsLoadFailReason reason, std::string_view message,
                              std::int32_t time1s);
    static void ToastShow(ToastType type);
    static void SendGameHandledException(std::string_view source, GameHandledException reason,
                                         platform::OptionalText object = {}, platform::OptionalText message = {}) {
        Module.ReportFailure(source, reason, object, message);
    }
};
// These lists repeat the members above. A new member belongs in both places, and renaming one
// changes what is sent.
ENUM_NAMES(Analytics::AwardsActions, back, dc_calendar, retry)
ENUM_NAMES(Analytics::ToastType, offline, error)
ENUM_NAMES(Analytics::AwardsLoadFailReason, server, disk_space, config_error, content)
ENUM_NAMES(Analytics::MigrationExceptionMessage, no_awards, missing_awards, excess_awards, unknown_award)

}  // namespace quillora::awards
