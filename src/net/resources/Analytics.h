#pragma once

#include "core/log/Tag.h"
#include "platform/config/IConfigController.h"

namespace quillora::qgas {

struct QgasLogTag {
    static inline const log::Tag Tag{"[qgas]"};
};

/// Why something failed that the client of the remote resources then lived with.
enum class GameHandledException {
    no_data,
    invalid_value,
    parse_error,
    serialize_error,
    no_file,
    read_exception,
    write_exception,
    download_error,
    delete_exeption
};
ENUM_NAMES(GameHandledException, no_data, invalid_value, parse_error, serialize_error, no_file, read_exception,
           write_exception, download_error, delete_exeption)

/// What has become of a resource on the device.
enum class ResourceState { downloaded, updated, invalidated, deleted_expired, deleted_cache_failed };
ENUM_NAMES(ResourceState, downloaded, updated, invalidated, deleted_expired, deleted_cache_failed)

/// What the client tells of itself. It may do so on any thread; the events are sent on the main one.
class Analytics {
public:
    static constexpr std::string_view ModuleShortName = "QGAS", PackageVersion = "1.6.1";

    /// The configuration says whether the states of resources are sent.
    static void Init(engine::Ref<platform::IConfigController> configController);

    static void SendGameHandledException(GameHandledException reason, std::string object, std::string message);
    /// The same, and writes it to the error log.
    static void ReportError(GameHandledException reason, std::string object, std::string message);
    /// Runs the step. An error becomes a report, and the answer false.
    template <class Step>
    static bool Guard(GameHandledException reason, const std::string& object, Step step) {
        try {
            step();
            return true;
        } catch (const std::exception& error) {
            ReportError(reason, object, error.what());
            return false;
        }
    }

    static void SendResourceStateChanged(std::string resourceId, ResourceState state);

private:
    static void UpdateResourceStateAnalyticsEnabledParam();

    static engine::Ref<platform::IConfigController> _ConfigController;
};

}  // namespace quillora::qgas
